/*
 * Cuts paths at slashes and dots by text search alone, without asking the file system, and reads
 * whole files. The path functions share one cut at the last mark, so a missing mark gives an empty
 * text.
 */
#include "framework/core/text/helper_path.h"

#include <algorithm>

#include "engine/storage/files.h"
#include "framework/core/log/log.h"

namespace Tovin::Helper {
namespace {

// Nothing without the mark.
std::string_view UpToLast(std::string_view text, char mark) {
    const size_t at = text.rfind(mark);
    return at == std::string_view::npos ? std::string_view() : text.substr(0, at);
}

} // namespace

// Without a slash, npos + 1 wraps to 0 and the whole text is the name.
std::string GetFileNameFromPath(std::string_view url) {
    return std::string(UpToLast(url.substr(url.find_last_of("/\\") + 1), '.'));
}

std::string GetDirFromPath(std::string_view url) {
    std::string path(url);
    std::replace(path.begin(), path.end(), '\\', '/');
    return std::string(UpToLast(path, '/'));
}

std::string BackDir(std::string_view dir, int floor) {
    for (; floor > 0; --floor) dir = UpToLast(dir, '/');
    return std::string(dir);
}

std::optional<std::string> LoadDataFromFile(const std::string& path) {
    auto bytes = Engine::Files::ReadWhole(path);
    if (!bytes) Log::e("Can't read file: " + path);
    return bytes;
}

} // namespace Tovin::Helper
