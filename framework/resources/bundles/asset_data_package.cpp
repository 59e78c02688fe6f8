/*
 * Keeps one package's table: an array of bundles and a map from lower-case names to entries, each
 * of which points into the array by index. Bundles have entries of their own in the map, so one
 * lookup serves assets and bundles alike. A table is either filled from serialized data or built
 * up by AddAssetBundleName and AddAssetData, then written by Save. Indices stay valid because
 * bundles are only appended, until the whole content is replaced or reset.
 */
#include "framework/resources/bundles/asset_data_package.h"

#include <openssl/evp.h>

#include <algorithm>
#include <cstdio>
#include <stdexcept>

#include "framework/core/config/project_path_config.h"
#include "framework/core/log/log.h"
#include "framework/core/saves/serialize_helper.h"
#include "framework/core/text/helper_text.h"
#include "framework/resources/bundles/asset_data_table.h"
#include "framework/resources/i_res.h"

namespace Tovin {

std::string ABUnit::ToString() const {
    std::string text = Format("ABName:{0}<{1}>-<{2}>-<{3}B>", abName, md5, buildTime, fileSize);
    for (const std::string& dependency : abDepends) text += " #:" + dependency;
    return text;
}

bool ABUnit::IsFile(std::string_view bytes) const {
    // The cheap comparison of sizes comes first, so the hash is computed only for a file of the
    // right length. The texts must match exactly, so md5 has to be in lower case.
    return bytes.size() == static_cast<size_t>(fileSize) && Md5(bytes) == md5;
}

std::string ABUnit::Md5(std::string_view bytes) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned int size = 0;
    if (!EVP_Digest(bytes.data(), bytes.size(), digest, &size, EVP_md5(), nullptr))
        throw std::runtime_error("no MD5");
    std::string text;
    for (unsigned int i = 0; i < size; ++i) {
        // Two digits and the closing zero. The width of 2 keeps leading zeros, so a byte of 10
        // gives "0a" and the 16 bytes of an MD5 always give 32 characters.
        char hex[3];
        std::snprintf(hex, sizeof hex, "%02x", digest[i]);
        text += hex;
    }
    return text;
}

AssetDataPackage::AssetDataPackage(std::string key, std::string exportPath, int64_t buildTime)
    : m_Key(std::move(key)), m_BuildTime(buildTime), m_ExportPath(std::move(exportPath)) {}

AssetDataPackage::AssetDataPackage(SerializeData data, std::string path) : m_FolderPath(std::move(path)) {
    SetSerizlizeData(std::move(data));
}

std::string AssetDataPackage::InLowerCase(std::string_view name) { return Helper::LowerCase(name); }

void AssetDataPackage::SetSerizlizeData(SerializeData data) {
    m_Key = std::move(data.key);
    m_BuildTime = data.buildTime;
    // The bundles must be in place before the entries are added, because AddAssetData looks up
    // their names when it reports a duplicate.
    m_ABUnitArray = std::move(data.abUnitArray);
    m_AssetDataMap.clear();
    for (const AssetData& entry : data.assetDataArray) AddAssetData(entry);
}

const AssetData* AssetDataPackage::GetAssetData(std::string_view name) const {
    const auto found = m_AssetDataMap.find(InLowerCase(name));
    return found == m_AssetDataMap.end() ? nullptr : &found->second;
}

ABUnit* AssetDataPackage::GetABUnit(std::string_view assetName) {
    const AssetData* data = GetAssetData(assetName);
    // An unknown name gives -1, which becomes the largest size_t and so fails the range check
    // below, as does a negative index from a file. The pointer returned is into the array, so
    // adding a bundle may invalidate it.
    const auto index = static_cast<size_t>(data ? data->assetBundleIndex() : -1);
    return index < m_ABUnitArray.size() ? &m_ABUnitArray[index] : nullptr;
}

int AssetDataPackage::GetAssetBundleIndex(std::string_view bundleName) const {
    for (size_t i = 0; i < m_ABUnitArray.size(); ++i)
        if (m_ABUnitArray[i].abName == bundleName) return static_cast<int>(i);
    Log::w("Failed Find AssetBundleIndex By Name:" + std::string(bundleName));
    return -1;
}

bool AssetDataPackage::GetAssetBundleName(std::string_view assetName, int index, std::string& result) const {
    result.clear();
    // The name only has to be known here. The bundle is chosen by the caller's index, which is not
    // compared with the one in the entry.
    if (static_cast<size_t>(index) >= m_ABUnitArray.size() || !m_AssetDataMap.contains(assetName))
        return false;
    result = m_ABUnitArray[static_cast<size_t>(index)].abName;
    return true;
}

bool AssetDataPackage::GetAssetBundlePath(std::string_view assetName, std::string& result) {
    const ABUnit* bundle = GetABUnit(assetName);
    result = bundle ? m_FolderPath + bundle->abName : "";
    return bundle != nullptr;
}

bool AssetDataPackage::GetAssetBundleDepends(std::string_view bundleName, std::vector<std::string>& result) {
    const ABUnit* bundle = GetABUnit(bundleName);
    result = bundle ? bundle->abDepends : std::vector<std::string>();
    return bundle != nullptr;
}

bool AssetDataPackage::AddAssetData(const AssetData& data) {
    const std::string key = InLowerCase(data.assetName());
    // A trailing space is only logged, and the entry is still added under that key.
    if (key.ends_with(' ')) Log::e("Asset Name Is InValid:" + key);
    // An existing entry is left untouched, and `entry` then refers to it, which gives the old
    // bundle for the message.
    const auto [entry, isNew] = m_AssetDataMap.try_emplace(key, data);
    if (isNew) return true;

    const auto nameOf = [this](const AssetData& which) {
        const auto index = static_cast<size_t>(which.assetBundleIndex());
        return index < m_ABUnitArray.size() ? m_ABUnitArray[index].abName : "";
    };
    const std::string oldBundle = nameOf(entry->second);
    const std::string text = Format("Already Add AssetData :{0} \n OldAB:{1}      NewAB:{2}",
                                    data.assetName(), oldBundle, nameOf(data));
    // Sets of pictures and animations are known to share names.
    const bool isExpected =
        data.assetName().ends_with("spritesdata") || oldBundle.find("anim") != std::string::npos;
    isExpected ? Log::w(text) : Log::e(text);
    return false;
}

int AssetDataPackage::AddAssetBundleName(const std::string& name, std::vector<std::string> depends,
                                         std::string md5, int fileSize, int64_t buildTime) {
    if (name.empty()) return -1;
    // The lookup ignores case, so "UI/Common" finds "ui/common". The details passed in are then
    // dropped and the stored bundle keeps its own.
    if (const AssetData* data = GetAssetData(name)) return data->assetBundleIndex();
    // The size before appending is the new bundle's index: with 3 bundles there, the new one gets
    // 3.
    const int index = static_cast<int>(m_ABUnitArray.size());
    m_ABUnitArray.push_back({name, std::move(depends), std::move(md5), buildTime, fileSize});
    AddAssetData({name, eResType::kAssetBundle, index});
    return index;
}

// The key, build time and paths stay, so the package can be filled again under the same identity.
void AssetDataPackage::Reset() {
    m_ABUnitArray.clear();
    m_AssetDataMap.clear();
}

void AssetDataPackage::LoadFromFile(const std::string& path) {
    // When the file can't be read, the present content stays as it was.
    if (auto data = AssetDataTable::ReadTable(path)) SetSerizlizeData(std::move(*data));
}

AssetDataPackage::SerializeData AssetDataPackage::GetSerializeData() const {
    SerializeData data{m_Key, m_ABUnitArray, {}, m_BuildTime};
    // The map is sorted, so the same content is always written in the same order. The entries keep
    // their names as they were given, and the lower-case keys are made anew on reading.
    for (const auto& [key, entry] : m_AssetDataMap) data.assetDataArray.push_back(entry);
    return data;
}

void AssetDataPackage::Save(const std::string& outputFolder) const {
    const std::string path =
        Format("{0}{1}/{2}", outputFolder, m_ExportPath, ProjectPathConfig::S->abConfigfileName());
    const SerializeData data = GetSerializeData();
    if (SerializeHelper::SerializeBinary(path, &data)) Log::i("Success Save AssetDataTable:" + path);
    else Log::e("Failed Save AssetDataTable:" + path);
}

void AssetDataPackage::Dump() const {
    std::string text = "#DUMP AssetDataGroup :" + m_Key + "\n #DUMP AssetBundleNameArray BEGIN\n";
    for (const ABUnit& bundle : m_ABUnitArray) text += bundle.ToString() + "\n";
    text += " #DUMP AssetBundleNameArray END\n #DUMP AssetBundleNameArray BEGIN\n";
    for (const auto& [key, entry] : m_AssetDataMap) text += key + "\n";
    Log::i(text + " #DUMP AssetBundleNameArray END\n#DUMP AssetDataGroup END");
}

} // namespace Tovin
