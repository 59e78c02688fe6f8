/*
 * Reads files from the package or the disk, told apart by whether the path starts with the package
 * file and "/!/". The archive stays open and shared until the package file changes; holders of the
 * old one keep it alive.
 */
#include "engine/assets/package.h"

#include "engine/base/application.h"
#include "engine/base/console.h"
#include "engine/storage/files.h"

namespace Engine {

namespace {
constexpr std::string_view kInside = "/!/";
}

std::shared_ptr<const ZipArchive> Package::Archive() {
    static std::mutex lock;
    static std::shared_ptr<const ZipArchive> archive;
    std::lock_guard guard(lock);
    const std::string& file = Application::PackageFile();
    if (!archive || archive->File() != file) archive = ZipArchive::Open(file);
    return archive;
}

std::string Package::AssetsFolder() { return Application::PackageFile() + std::string(kInside) + "assets"; }

std::optional<std::string> Package::ReadAnywhere(const std::string& path) {
    const std::string inside = Application::PackageFile() + std::string(kInside);
    if (!path.starts_with(inside)) return Files::ReadWhole(path);
    try {
        // What follows the prefix is the entry's name, such as "assets/a.txt".
        return Archive()->Read(path.substr(inside.size()));
    } catch (const std::exception& error) {
        Console::Error(error.what());
        return {};
    }
}

} // namespace Engine
