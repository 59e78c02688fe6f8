#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Tovin {

// Where the game's files live: the player's folders, which can be written, and what came with the installed
// package, which can't. Folders end in a slash, so that a file's name can follow.
class FilePath {
public:
    static std::string persistentDataPath();
    // What the package brought. These paths lead into the package's archive: see FileMgr::OpenReadStream.
    static std::string streamingAssetsPath();
    // Downloaded files, which take precedence over the package's. Made when missing, as are the next two.
    static std::string persistentDataPath4Res();
    // Ends in a backslash, which is part of the picture files' names.
    static std::string persistentDataPath4Photo();
    static std::string persistentDownloadCachePath();

    // A folder under persistentDataPath, made when missing.
    static std::string GetPersistentPath(std::string_view subFolder);
    // The downloaded copy of a file if there is one, else its place in the package, whether it is there or
    // not.
    static std::string GetResPathInPersistentOrStream(std::string_view relativePath);
    // "a/b/c" one floor up is "a/b".
    static std::string GetParentDir(std::string_view folder, int floor = 1);

    // Adds the full path of every file, or folder, of exactly that name, at any depth.
    static void GetFileInFolder(const std::string& folder, std::string_view fileName,
                                std::vector<std::string>& outResult);
    static void GetFolderInFolder(const std::string& folder, std::string_view name,
                                  std::vector<std::string>& outResult);

    // Whether a relative path from outside stays below the folder it is joined to: not absolute, no "..".
    static bool StaysInside(std::string_view relativePath);
};

} // namespace Tovin
