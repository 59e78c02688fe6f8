/*
 * Holds all known packages in one list and those of the current language in another, both sharing
 * ownership of the packages. Loading or building changes only the full list, so SwitchLanguage
 * must run afterwards before lookups of assets, paths and dependencies see the new packages. Those
 * lookups take the first active package that knows a name, while lookups over all packages start
 * from the latest. ABUnitHelper compares two such tables to find the bundles that need an update.
 */
#include "framework/resources/bundles/asset_data_table.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "framework/core/config/project_path_config.h"
#include "framework/core/log/log.h"
#include "framework/core/saves/serialize_helper.h"
#include "framework/resources/file_mgr.h"
#include "framework/resources/file_path.h"

namespace Tovin {

void AssetDataTable::Reset() {
    m_ActiveAssetDataPackages.clear();
    m_AllAssetDataPackages.clear();
}

std::optional<AssetDataPackage::SerializeData> AssetDataTable::ReadTable(const std::string& path) {
    const auto bytes = FileMgr::S->OpenReadStream(path);
    auto data =
        bytes ? SerializeHelper::DeserializeBinary<AssetDataPackage::SerializeData>(*bytes) : std::nullopt;
    if (!data) {
        Log::e("Failed Deserialize AssetDataTable:" + path);
        return {};
    }
    // Bundles are read, written and deleted by these names, and a table may have been downloaded.
    const bool isSafe =
        std::all_of(data->abUnitArray.begin(), data->abUnitArray.end(),
                    [](const ABUnit& bundle) { return FilePath::StaysInside(bundle.abName); });
    if (isSafe) return data;
    Log::e("Failed Load AssetDataTable:" + path);
    return {};
}

void AssetDataTable::LoadPackageFromFile(const std::string& path) {
    if (path.empty()) return;
    auto data = ReadTable(path);
    if (!data) return;
    const Package older = GetAssetDataPackage(data->key);
    // Only a strictly older table is refused, so one with the same build time replaces what is
    // there.
    if (older && data->buildTime < older->buildTime()) return;
    // The replacement goes to the end of the list, not into the old place. The active list may
    // still hold the old package, which lives on there until the next SwitchLanguage.
    std::erase(m_AllAssetDataPackages, older);
    m_AllAssetDataPackages.push_back(std::make_shared<AssetDataPackage>(std::move(*data), path));
}

void AssetDataTable::SwitchLanguage(const std::string& key) {
    // For "cn" the tag is "[cn]", so "i18res/[cn]" is kept, "i18res/[en]" is left out and "ui",
    // having no language, is kept. The brackets keep a key from matching part of a longer one.
    const std::string tag = "[" + key + "]";
    m_ActiveAssetDataPackages.clear();
    for (const Package& package : m_AllAssetDataPackages) {
        const bool hasLanguage = package->key().find("i18res") != std::string::npos;
        if (!hasLanguage || package->key().find(tag) != std::string::npos)
            m_ActiveAssetDataPackages.push_back(package);
    }
    Log::i("AssetDataTable Switch 2 Language:" + key);
}

const AssetData* AssetDataTable::GetAssetData(std::string_view assetName) const {
    for (const Package& package : m_ActiveAssetDataPackages) {
        if (const AssetData* data = package->GetAssetData(assetName)) return data;
    }
    return nullptr;
}

std::string AssetDataTable::GetAssetBundleName(std::string_view assetName, int index) const {
    std::string result;
    for (const Package& package : m_ActiveAssetDataPackages) {
        if (package->GetAssetBundleName(assetName, index, result)) return result;
    }
    Log::w("Failed GetAssetBundleName : {0} - Index:{1}", assetName, index);
    return {};
}

std::string AssetDataTable::GetAssetBundlePath(std::string_view assetName) const {
    std::string result;
    for (const Package& package : m_ActiveAssetDataPackages) {
        if (package->GetAssetBundlePath(assetName, result)) return result;
    }
    Log::w("Failed GetAssetBundlePath : {0}", assetName);
    return {};
}

std::vector<std::string> AssetDataTable::GetAllDependenciesByUrl(const std::string& url) const {
    const std::string name = ProjectPathConfig::S->AssetBundleUrl2Name(url);
    std::vector<std::string> result;
    for (const Package& package : m_ActiveAssetDataPackages) {
        // A package that doesn't know the bundle empties the result, so nothing is left over from
        // it. A known bundle without dependencies also ends the search.
        if (package->GetAssetBundleDepends(name, result)) break;
    }
    return result;
}

AssetDataTable::Package AssetDataTable::GetAssetDataPackage(std::string_view key) const {
    for (size_t i = m_AllAssetDataPackages.size(); i-- > 0;) {
        if (m_AllAssetDataPackages[i]->key() == key) return m_AllAssetDataPackages[i];
    }
    return nullptr;
}

// This also finds bundles of languages that aren't active. The pointer belongs to the package and
// may become invalid when a bundle is added to it.
ABUnit* AssetDataTable::GetABUnit(std::string_view name) const {
    for (size_t i = m_AllAssetDataPackages.size(); i-- > 0;) {
        if (ABUnit* bundle = m_AllAssetDataPackages[i]->GetABUnit(name)) return bundle;
    }
    return nullptr;
}

std::vector<ABUnit> AssetDataTable::GetAllABUnit() const {
    std::vector<ABUnit> all;
    for (size_t i = m_AllAssetDataPackages.size(); i-- > 0;) {
        const std::vector<ABUnit>& bundles = m_AllAssetDataPackages[i]->GetAllABUnit();
        all.insert(all.end(), bundles.begin(), bundles.end());
    }
    return all;
}

namespace {

struct PackageName {
    std::string key;
    std::string exportPath;
};

// "ui/common" belongs to the package "ui", "i18res/cn/ui" to "i18res/[cn]" in the folder "i18res/cn".
PackageName GetPackageKeyFromABName(const std::string& name) {
    const size_t slash = name.find('/');
    // A name without a slash is a package of its own, and an empty one gives an empty key.
    if (slash == name.npos) return {name, name};
    for (const std::string_view special : {"i18res", "subres"}) {
        const size_t found = name.find(special);
        if (found == name.npos) continue;
        // The extra 1 skips the slash. For "i18res/cn/ui" the start is 0 + 6 + 1 = 7. The limit
        // keeps substr from throwing when the name ends with the special word, as in "ui/i18res",
        // which then falls back to "ui".
        const size_t start = std::min(found + special.size() + 1, name.size());
        const std::string above = name.substr(0, start);
        // The next slash is at 9, so 9 - 7 = 2 characters give "cn". Without another slash the
        // count is huge and substr takes the rest.
        const std::string folder = name.substr(start, name.find('/', start) - start);
        if (!folder.empty()) return {above + "[" + folder + "]", above + folder};
        break;
    }
    return {name.substr(0, slash), name.substr(0, slash)};
}

} // namespace

int AssetDataTable::AddAssetBundleName(const std::string& name, std::vector<std::string> depends,
                                       std::string md5, int fileSize, int64_t buildTime, Package& package) {
    package = nullptr;
    const auto [key, exportPath] = GetPackageKeyFromABName(name);
    // This also covers a name that starts with a slash. The caller gets a null package along with
    // -1.
    if (key.empty()) return -1;
    package = GetAssetDataPackage(key);
    if (!package) {
        package = std::make_shared<AssetDataPackage>(key, exportPath, Engine::Clock::LocalTicks());
        m_AllAssetDataPackages.push_back(package);
        Log::i("#Create Config Group:" + key);
    }
    return package->AddAssetBundleName(name, std::move(depends), std::move(md5), fileSize, buildTime);
}

bool AssetDataTable::AddAssetData(const std::string& key, const AssetData& data) {
    // Unlike AddAssetBundleName, this never creates a package, so the bundle has to be added
    // first.
    if (const Package package = GetAssetDataPackage(key)) return package->AddAssetData(data);
    Log::e("Not Find Group:" + key);
    return false;
}

void AssetDataTable::Save(const std::string& outputFolder) const {
    for (const Package& package : m_AllAssetDataPackages) package->Save(outputFolder);
}

void AssetDataTable::Dump() const {
    Log::i("#DUMP AssetDataTable BEGIN");
    for (const Package& package : m_AllAssetDataPackages) package->Dump();
    Log::i("#DUMP AssetDataTable END");
}

std::vector<ABUnit> ABUnitHelper::CalculateLateList(const AssetDataTable& oldTable,
                                                    const AssetDataTable& newTable, bool addNew) {
    std::vector<ABUnit> late;
    const std::vector<ABUnit> bundles = newTable.GetAllABUnit();
    // GetAllABUnit lists the latest package first, so going backwards puts the earliest package's
    // bundles first, each package's own in reverse.
    for (size_t i = bundles.size(); i-- > 0;) {
        const ABUnit* old = oldTable.GetABUnit(bundles[i].abName);
        // Both conditions are needed: a rebuild with the same content is skipped, and so is
        // different content with an earlier build time. With differing hashes, times of 10 and 20
        // count as newer, 20 and 10 do not.
        const bool isNewer = old && old->md5 != bundles[i].md5 && old->buildTime < bundles[i].buildTime;
        if (old ? isNewer : addNew) late.push_back(bundles[i]);
    }
    return late;
}

} // namespace Tovin
