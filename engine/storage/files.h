#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// Files and folders on disk. Paths are UTF-8 with forward slashes. Nothing here throws: what fails for
// another reason than a missing file is logged and answered with "nothing" or false. May be called from any
// thread.
class Files {
public:
    // Nothing when there is no such file or it can't be read. The flag tells the latter apart: such a file
    // may be whole and only out of reach for a moment, so nobody should write over it.
    static std::optional<std::string> ReadWhole(const std::string& file, bool* isUnreadable = nullptr);
    // Replaces the file in one step: whatever happens, a reader finds the old content or the new one, whole.
    // Makes missing folders. A crash on the way leaves "<file>.new" behind, which the next write takes away.
    static bool WriteWhole(const std::string& file, std::string_view bytes);
    // The same, and what the file held before stays as OlderOf(file), for when the new one gets damaged.
    static bool WriteKeepingOlder(const std::string& file, std::string_view bytes);
    static std::string OlderOf(const std::string& file) { return file + ".older"; }

    // A file, not a folder.
    static bool Exists(const std::string& file);
    static bool FolderExists(const std::string& folder);
    // With all folders above it. True when it stands afterwards.
    static bool CreateFolder(const std::string& folder);
    // True when a file was there and is gone.
    static bool Delete(const std::string& file);
    // With everything in it. True when it is gone or never was.
    static bool DeleteFolder(const std::string& folder);
    // Replaces a file of the new name. Both must lie on the same disk.
    static bool Rename(const std::string& from, const std::string& to);
    // Gives a file that turned out broken another name beside its own, so that writing anew doesn't lose it.
    // Logged, with the new name.
    static bool MoveAside(const std::string& file);

    // Names directly in the folder, without its path, in alphabetical order.
    static std::vector<std::string> FilesIn(const std::string& folder);
    static std::vector<std::string> FoldersIn(const std::string& folder);
};

} // namespace Engine
