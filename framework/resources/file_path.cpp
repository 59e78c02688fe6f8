/*
 * Builds the folders' paths from the application's data folder and package file, and searches
 * folders on disk. Paths are put together as plain text, so callers rely on the closing separator
 * of the folders returned. The writable subfolders all go through GetPersistentPath, which means
 * that asking for such a path also touches the disk.
 */
#include "framework/resources/file_path.h"

#include "engine/base/application.h"
#include "engine/storage/files.h"

namespace Tovin {

using Engine::Application;
using Engine::Files;

std::string FilePath::persistentDataPath() { return Application::DataFolder() + "/"; }

std::string FilePath::streamingAssetsPath() { return Application::PackageFile() + "/!/assets/"; }

std::string FilePath::persistentDataPath4Res() { return GetPersistentPath("Res/"); }

std::string FilePath::persistentDataPath4Photo() { return GetPersistentPath("Photos\\"); }

std::string FilePath::persistentDownloadCachePath() { return GetPersistentPath("Download/"); }

std::string FilePath::GetPersistentPath(std::string_view subFolder) {
    std::string folder = persistentDataPath().append(subFolder);
    Files::CreateFolder(folder);
    return folder;
}

std::string FilePath::GetResPathInPersistentOrStream(std::string_view relativePath) {
    std::string downloaded = persistentDataPath4Res().append(relativePath);
    return Files::Exists(downloaded) ? downloaded : streamingAssetsPath().append(relativePath);
}

std::string FilePath::GetParentDir(std::string_view folder, int floor) {
    // Cuts at the last forward slash once per floor: "a/b/c" with 2 floors gives "a/b", then "a".
    // A closing slash uses up a floor, so "a/b/" gives "a/b". Without a slash rfind returns npos
    // and the text stays whole.
    for (; floor > 0; --floor) folder = folder.substr(0, folder.rfind('/'));
    return std::string(folder);
}

namespace {

std::string Join(const std::string& folder, const std::string& name) {
    return folder.ends_with('/') ? folder + name : folder + "/" + name;
}

} // namespace

void FilePath::GetFileInFolder(const std::string& folder, std::string_view fileName,
                               std::vector<std::string>& outResult) {
    // A folder's own matches come before those of its subfolders.
    for (const std::string& file : Files::FilesIn(folder)) {
        if (file == fileName) outResult.push_back(Join(folder, file));
    }
    for (const std::string& inner : Files::FoldersIn(folder)) {
        GetFileInFolder(Join(folder, inner), fileName, outResult);
    }
}

void FilePath::GetFolderInFolder(const std::string& folder, std::string_view name,
                                 std::vector<std::string>& outResult) {
    for (const std::string& inner : Files::FoldersIn(folder)) {
        if (inner == name) outResult.push_back(Join(folder, inner));
        // The search goes on inside a folder that matched, so for "x" both "a/x" and "a/x/x" are
        // listed, the outer one first.
        GetFolderInFolder(Join(folder, inner), name, outResult);
    }
}

// Judges the text alone, part by part, with both kinds of slash as separators. "a/../b" is refused
// at its second part, while "a..b" passes, as just a whole part of ".." counts. An empty path
// passes.
bool FilePath::StaysInside(std::string_view relativePath) {
    if (relativePath.starts_with('/') || relativePath.starts_with('\\')) return false;
    while (!relativePath.empty()) {
        const size_t end = relativePath.find_first_of("/\\");
        const std::string_view part = relativePath.substr(0, end);
        // A colon starts a drive or a stream on some systems.
        if (part == ".." || part.find(':') != part.npos) return false;
        // The last part has no separator behind it. Without this break end + 1 would wrap to 0,
        // nothing would be removed and the loop would never end.
        if (end == relativePath.npos) break;
        relativePath.remove_prefix(end + 1);
    }
    return true;
}

} // namespace Tovin
