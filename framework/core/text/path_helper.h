#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Tovin {

// From asset paths to the bare names by which panels and assets are known.
class PathHelper {
public:
    // A name that starts with its only dot keeps it.
    static std::string FileNameWithoutSuffix(std::string_view name);
    // "UI/Panels/Main.png" gives "Main".
    static std::string FullAssetPath2Name(std::string_view fullPath);
    // The full path of the file's folder, with a "/" at the end.
    static std::string GetFolderPath(const std::string& filePath);
};

namespace Helper {

// "a/b/c.txt" gives "c", with either kind of slash; a name without a suffix gives nothing.
std::string GetFileNameFromPath(std::string_view url);
// Up to the last slash of either kind, which become "/".
std::string GetDirFromPath(std::string_view url);
// The folder so many floors up: "a/b/c/d" and 2 give "a/b".
std::string BackDir(std::string_view dir, int floor);
// The whole file; nothing, and logged, when it can't be read.
std::optional<std::string> LoadDataFromFile(const std::string& path);

} // namespace Helper
} // namespace Tovin
