#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "framework/resources/bundles/asset_data.h"

namespace Tovin {

// The table of one package of asset bundles: which there are, and what lies in them.
class AssetDataPackage {
public:
    // The package as it stands in a file.
    class SerializeData {
    public:
        static constexpr std::string_view kBinaryName = "Tovin.AssetDataPackage+SerializeData";

        std::string key;
        std::vector<ABUnit> abUnitArray;
        std::vector<AssetData> assetDataArray;
        int64_t buildTime = 0;

        template <class V> void Fields(V& v) {
            v("m_Key", key);
            v("m_ABUnitArray", abUnitArray);
            v("m_AssetDataArray", assetDataArray);
            v("m_BuildTime", buildTime);
        }
    };

    AssetDataPackage(std::string key, std::string exportPath, int64_t buildTime);
    AssetDataPackage(SerializeData data, std::string path);

    // Two packages of one key are two versions of the same.
    const std::string& key() const { return m_Key; }
    int64_t buildTime() const { return m_BuildTime; }
    // The folder that Save puts it in.
    const std::string& exportPath() const { return m_ExportPath; }

    // The form in which names are stored and looked up.
    static std::string InLowerCase(std::string_view name);

    // By name, whatever the case of its letters.
    const AssetData* GetAssetData(std::string_view name) const;
    // The bundle that the name lies in, or is.
    ABUnit* GetABUnit(std::string_view assetName);
    const std::vector<ABUnit>& GetAllABUnit() const { return m_ABUnitArray; }

    // -1 when there is none of exactly that name.
    int GetAssetBundleIndex(std::string_view bundleName) const;
    // Only for names in lower case, as tables store them.
    bool GetAssetBundleName(std::string_view assetName, int index, std::string& result) const;
    bool GetAssetBundlePath(std::string_view assetName, std::string& result);
    bool GetAssetBundleDepends(std::string_view bundleName, std::vector<std::string>& result);

    // --- to build one ---
    // The first of a name stays: false, and logged, for another.
    bool AddAssetData(const AssetData& data);
    // The bundle's index, also if it was there already.
    int AddAssetBundleName(const std::string& name, std::vector<std::string> depends, std::string md5,
                           int fileSize, int64_t buildTime);
    void Reset();
    // Takes another table's content in place of its own. Logged when the file can't be read.
    void LoadFromFile(const std::string& path);
    SerializeData GetSerializeData() const;
    void Save(const std::string& outputFolder) const;

    void Dump() const;

private:
    void SetSerizlizeData(SerializeData data);

    std::string m_Key;
    int64_t m_BuildTime = 0;
    std::string m_ExportPath;
    std::string m_FolderPath; // of the file it was read from
    std::vector<ABUnit> m_ABUnitArray;
    std::map<std::string, AssetData, std::less<>> m_AssetDataMap; // by name in lower case
};

} // namespace Tovin
