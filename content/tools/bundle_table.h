#pragma once

#include <stdexcept>
#include <string>
#include <vector>

#include "engine/storage/zip_archive.h"
#include "framework/core/text/path_helper.h"
#include "framework/resources/bundles/asset_data_package.h"
#include "framework/resources/i_res.h"

// Enters asset bundles into the table by which the game finds what lies in them.

// An asset is known by its bare name, which must be the only one in all bundles; those in "Scenes" are
// scenes. Names are stored in lower case: others would never be found. Throws std::runtime_error for a name
// that is taken.
inline void AddBundle(Tovin::AssetDataPackage& table, const std::string& name, const std::string& bytes,
                      const std::vector<std::string>& depends, int64_t buildTime) {
    const auto add = [&](const std::string& entry, short type, int index) {
        if (table.GetAssetData(entry))
            throw std::runtime_error("the name '" + entry + "' exists twice, again in " + name);
        table.AddAssetData({entry, type, index});
    };
    const int index = table.AddAssetBundleName(name, depends, Tovin::ABUnit::Md5(bytes),
                                               static_cast<int>(bytes.size()), buildTime);
    const auto archive = Engine::ZipArchive::FromBytes(bytes, name);
    for (const std::string& path : archive->Names()) {
        if (path.ends_with('/')) continue;
        const bool isScene = path.starts_with("Scenes/");
        add(table.InLowerCase(Tovin::PathHelper::FullAssetPath2Name(path)),
            isScene ? Tovin::eResType::kABScene : Tovin::eResType::kABAsset, index);
    }
}
