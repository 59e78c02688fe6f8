/*
 * Gets bare names and folders out of paths, and reads whole files. The names come from text search
 * alone, while GetFolderPath completes a relative path with the working directory.
 */
#include "framework/core/text/path_helper.h"

#include <algorithm>
#include <filesystem>

#include "engine/storage/files.h"
#include "framework/core/log/log.h"

namespace Tovin {
namespace {

// A mark at the very front counts as part of the name.
bool IsInside(size_t at) { return at != std::string_view::npos && at > 0; }

// Nothing without the mark.
std::string_view UpToLast(std::string_view text, char mark) {
    const size_t at = text.rfind(mark);
    return at == std::string_view::npos ? std::string_view() : text.substr(0, at);
}

} // namespace

std::string PathHelper::FileNameWithoutSuffix(std::string_view name) {
    const size_t dot = name.rfind('.');
    // "a.b.png" gives "a.b", and ".png" stays as it is.
    return std::string(IsInside(dot) ? name.substr(0, dot) : name);
}

std::string PathHelper::FullAssetPath2Name(std::string_view fullPath) {
    const std::string path = FileNameWithoutSuffix(fullPath);
    const size_t slash = path.rfind('/');
    // A slash at the very front doesn't count as a folder: "/Main.png" gives "/Main".
    return IsInside(slash) ? path.substr(slash + 1) : path;
}

std::string PathHelper::GetFolderPath(const std::string& filePath) {
    // "." and ".." are resolved in the text alone, so links aren't followed.
    const std::string folder = std::filesystem::absolute(filePath).lexically_normal().parent_path().string();
    // The root folder already ends with its slash.
    return folder.ends_with('/') ? folder : folder + "/";
}

std::string Helper::GetFileNameFromPath(std::string_view url) {
    // Only the last suffix goes: "a.b.txt" gives "a.b", and ".txt" gives an empty name.
    return std::string(UpToLast(url.substr(url.find_last_of("/\\") + 1), '.'));
}

std::string Helper::GetDirFromPath(std::string_view url) {
    std::string path(url);
    // With one kind of slash left, a single search finds the last: "a\b\c.txt" gives "a/b".
    std::replace(path.begin(), path.end(), '\\', '/');
    return std::string(UpToLast(path, '/'));
}

std::string Helper::BackDir(std::string_view dir, int floor) {
    // Going up past the top gives an empty text, as "a/b" and 2 do; 0 or less changes nothing.
    for (; floor > 0; --floor) dir = UpToLast(dir, '/');
    return std::string(dir);
}

std::optional<std::string> Helper::LoadDataFromFile(const std::string& path) {
    auto bytes = Engine::Files::ReadWhole(path);
    if (!bytes) Log::e("Can't read file: " + path);
    return bytes;
}

} // namespace Tovin
