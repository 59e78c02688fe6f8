#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/storage/zip_archive.h"

namespace Engine {

// The installed package: one zip with everything that comes with the game, its entries under "assets/". May
// be read from any thread.
class Package {
public:
    // Opened when first asked for. Throws std::runtime_error when it can't be.
    static std::shared_ptr<const ZipArchive> Archive();

    // What stands for the package's "assets" in paths: "<package>/!/assets". No folder on disk, so only
    // ReadAnywhere reads what lies below it.
    static std::string AssetsFolder();
    // The content of a file on disk or below AssetsFolder.
    static std::optional<std::string> ReadAnywhere(const std::string& path);
};

} // namespace Engine
