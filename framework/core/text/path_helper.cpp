#include "framework/core/text/path_helper.h"

#include <filesystem>

namespace Tovin {
namespace {

// A mark at the very front counts as part of the name.
bool IsInside(size_t at) { return at != std::string_view::npos && at > 0; }

} // namespace

std::string PathHelper::FileNameWithoutSuffix(std::string_view name) {
    const size_t dot = name.rfind('.');
    return std::string(IsInside(dot) ? name.substr(0, dot) : name);
}

std::string PathHelper::FullAssetPath2Name(std::string_view fullPath) {
    const std::string path = FileNameWithoutSuffix(fullPath);
    const size_t slash = path.rfind('/');
    return IsInside(slash) ? path.substr(slash + 1) : path;
}

std::string PathHelper::GetFolderPath(const std::string& filePath) {
    const std::string folder = std::filesystem::absolute(filePath).lexically_normal().parent_path().string();
    return folder.ends_with('/') ? folder : folder + "/";
}

} // namespace Tovin
