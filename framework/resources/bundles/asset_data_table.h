#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "framework/core/actors/singleton.h"
#include "framework/resources/bundles/asset_data_package.h"

namespace Tovin {

// What asset bundles there are and what lies in them, from the tables of all packages: those that came with
// the game and those downloaded since. The packages of one language are active at a time. Where several know
// a name, the earliest one counts.
class AssetDataTable : public TSingleton<AssetDataTable> {
public:
    using Package = std::shared_ptr<AssetDataPackage>;

    void Reset();
    // Adds the table in a file, in place of an older one of the same key. A faulty file is logged and left
    // out.
    void LoadPackageFromFile(const std::string& path);
    // Packages without a language always stay active.
    void SwitchLanguage(const std::string& key);

    // --- of the active packages; nothing, or an empty text, when none knows the name ---
    const AssetData* GetAssetData(std::string_view assetName) const;
    std::string GetAssetBundleName(std::string_view assetName, int index) const;
    std::string GetAssetBundlePath(std::string_view assetName) const;
    // The bundles that a bundle needs, by its name or its path in the installed package.
    std::vector<std::string> GetAllDependenciesByUrl(const std::string& url) const;

    // --- of all packages ---
    const std::vector<Package>& allAssetDataPackages() const { return m_AllAssetDataPackages; }
    Package GetAssetDataPackage(std::string_view key) const;
    ABUnit* GetABUnit(std::string_view name) const;
    std::vector<ABUnit> GetAllABUnit() const;

    // --- to build tables ---
    // Adds the bundle to the package that its name stands for, made where missing, and tells which that is.
    // The result is its index there, -1 for a name without a package.
    int AddAssetBundleName(const std::string& name, std::vector<std::string> depends, std::string md5,
                           int fileSize, int64_t buildTime, Package& package);
    bool AddAssetData(const std::string& key, const AssetData& data);
    void Save(const std::string& outputFolder) const;

    void Dump() const;

    // Reads one table. Nothing, and logged, for a faulty file.
    static std::optional<AssetDataPackage::SerializeData> ReadTable(const std::string& path);

private:
    std::vector<Package> m_ActiveAssetDataPackages; // earliest first
    std::vector<Package> m_AllAssetDataPackages;
};

class ABUnitHelper {
public:
    // The bundles of the new table that are newer than those of the old one, with `addNew` also those that
    // the old one lacks.
    static std::vector<ABUnit> CalculateLateList(const AssetDataTable& oldTable,
                                                 const AssetDataTable& newTable, bool addNew);
};

} // namespace Tovin
