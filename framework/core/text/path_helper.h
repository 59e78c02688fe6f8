#pragma once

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

} // namespace Tovin
