/*
 * Takes a package through a check and then an update, with m_Loader as the mark that work is under
 * way. The check downloads the server's table into the download cache, compares it with
 * AssetDataTable::S and leaves the bundles to fetch in m_NeedUpdateFileList. The update works from
 * that list, so a check has to come first: it writes bundles into the resources folder, notes each
 * arrival in m_Record, repeats failed ones after a pause and moves the new table into place last.
 * Fetching the package as one archive uses the same loader, but neither the list nor the record.
 */
#include "framework/resources/bundles/res_package_handler.h"

#include <algorithm>
#include <utility>

#include "engine/storage/files.h"
#include "framework/core/log/log.h"
#include "framework/core/time/timer.h"
#include "framework/resources/bundles/hot_update_res.h"
#include "framework/resources/file_path.h"
#include "framework/resources/res_mgr.h"
#include "framework/resources/zip_mgr.h"

namespace Tovin {

using Engine::Files;

ResPackageHandler::~ResPackageHandler() {
    // Above 0 means a retry is pending. Its callback is bound to this handler, so it must not fire
    // once the handler is gone.
    if (m_RetryTimer > 0 && Timer::S) Timer::S->Cancel(m_RetryTimer);
    ReleaseLoader();
}

std::string ResPackageHandler::AssetName2ResName(const std::string& name) {
    return HotUpdateRes::PREFIX_KEY + name;
}

const std::string& ResPackageHandler::currentUpdateFile() const { return WWWDownloader::S->targetFile(); }

bool ResPackageHandler::TakeLoader() {
    if (m_Loader) {
        Log::w("Package Handler is Working.");
        return false;
    }
    m_Loader = ResLoader::Allocate("ResPackageHolder");
    return true;
}

void ResPackageHandler::ReleaseLoader() {
    // The member is emptied before the loader is recycled, so a second call finds nothing to do.
    if (const Ref<ResLoader> loader = std::exchange(m_Loader, {})) loader->Recycle2Cache();
}

// Needs a loader from TakeLoader. The name is registered with the loader first; the resource is
// then looked up in ResMgr under the same prefixed name and told its source and target. That has
// to happen before LoadAsync starts the work.
void ResPackageHandler::Add2Load(const std::string& name, ResListener listener, const std::string& localPath,
                                 const std::string& url, int fileSize, OnDownloadValidCheck checker) {
    const std::string resName = AssetName2ResName(name);
    m_Loader->Add2Load(resName, std::move(listener));
    ResMgr::S->GetRes<HotUpdateRes>(resName)->SetUpdateInfo(localPath, url, fileSize, std::move(checker));
}

// --- what needs an update ---

void ResPackageHandler::CheckUpdateList(Listener callback) {
    if (!TakeLoader()) return;
    // What an update that was interrupted has brought counts as present.
    m_Record = std::make_unique<ResUpdateRecord>(*m_Package);
    // Load has to come before ModifyAssetDataTable, which enters just what the record's list
    // holds. The table changed here is the shared one that CompareTables later takes as the local
    // side.
    m_Record->Load();
    m_Record->ModifyAssetDataTable(*AssetDataTable::S);

    m_CheckListener = std::move(callback);
    const std::string table = m_Package->configFile();
    Add2Load(table, Bind<&ResPackageHandler::OnRemoteABConfigDownloadFinish>(this),
             FilePath::persistentDownloadCachePath() + table, m_Package->GetAssetUrl(table), 1000);
    m_Loader->LoadAsync();
}

void ResPackageHandler::OnRemoteABConfigDownloadFinish(bool result, const Ref<IRes>&) {
    if (result) CompareTables();
    else Log::e("Download remote abConfig File Failed.");
    // The loader goes back before the callback runs, so the callback can call StartUpdate right
    // away without being turned down as busy. It runs after a failed download too, with the list
    // as it was before.
    ReleaseLoader();
    if (const Listener callback = std::exchange(m_CheckListener, {})) callback(*this);
}

void ResPackageHandler::CompareTables() {
    AssetDataTable remote;
    remote.LoadPackageFromFile(FilePath::persistentDownloadCachePath() + m_Package->configFile());
    m_NeedUpdateFileList = ABUnitHelper::CalculateLateList(*AssetDataTable::S, remote, true);
    std::erase_if(m_NeedUpdateFileList, [this](const ABUnit& bundle) {
        const std::vector<std::string>& never = m_Package->updateBlackList();
        return std::find(never.begin(), never.end(), bundle.abName) != never.end();
    });
    // Counted after the blacklist was applied, so the totals cover just what will be fetched: two
    // bundles of 300 and 200 bytes left give a count of 2 and a size of 500.
    m_NeedUpdateFileCount = static_cast<int>(m_NeedUpdateFileList.size());
    m_NeedUpdateFileSize = 0;
    for (const ABUnit& bundle : m_NeedUpdateFileList)
        m_NeedUpdateFileSize += static_cast<float>(bundle.fileSize);
}

std::vector<ABUnit> ResPackageHandler::CalculateDeleteList(const AssetDataTable& localTable,
                                                           const AssetDataTable& remoteTable) {
    std::vector<ABUnit> gone;
    const std::vector<ABUnit> bundles = localTable.GetAllABUnit();
    // Walks from the back, so the result is in reverse table order. The test reads i before
    // lowering it: with 3 bundles the body sees 2, 1, 0, and with none it isn't entered, though i
    // is unsigned.
    for (size_t i = bundles.size(); i-- > 0;) {
        if (!remoteTable.GetABUnit(bundles[i].abName)) gone.push_back(bundles[i]);
    }
    return gone;
}

// --- the update ---

void ResPackageHandler::StartUpdate(Listener callback) {
    if (m_NeedUpdateFileList.empty()) {
        Log::i("No Update List For Update");
        if (callback) callback(*this);
        return;
    }
    // Tested before anything is overwritten, as the listener and the counters below belong to the
    // update that is running.
    if (m_Loader) return Log::w("Package Handler is Working.");
    m_UpdateListener = std::move(callback);
    // Reset here and not in DownloadBundles, which also runs for each retry: the progress and the
    // number of retries add up over the whole update.
    m_AlreadyUpdateFileSize = 0;
    m_AlreadyUpdateFileCount = 0;
    m_RetryCount = 0;
    if (!m_Record) m_Record = std::make_unique<ResUpdateRecord>(*m_Package);
    DownloadBundles(m_NeedUpdateFileList);
}

void ResPackageHandler::DownloadBundles(const std::vector<ABUnit>& bundles) {
    if (!TakeLoader()) return;
    m_UpdateUnitMap.clear();
    m_UpdateFailedList.clear();
    for (const ABUnit& bundle : bundles) {
        // Keyed by the prefixed name because OnResUpdateFinish is handed the resource and looks
        // its bundle up by res->name().
        m_UpdateUnitMap[AssetName2ResName(bundle.abName)] = bundle;
        const std::string path = m_Package->GetABLocalRelativePath(bundle.abName);
        // The check on the content holds its own copy of the bundle, since it runs when the data
        // has arrived and this loop is long over.
        Add2Load(bundle.abName, Bind<&ResPackageHandler::OnResUpdateFinish>(this),
                 FilePath::persistentDataPath4Res() + path, m_Package->GetAssetUrl(path), bundle.fileSize,
                 [bundle](std::string_view raw) { return bundle.IsFile(raw); });
    }
    m_Loader->LoadAsync(Bind<&ResPackageHandler::OnPackageUpdateFinish>(this));
}

void ResPackageHandler::OnResUpdateFinish(bool result, const Ref<IRes>& res) {
    const auto found = m_UpdateUnitMap.find(res->name());
    if (found == m_UpdateUnitMap.end()) return;
    const ABUnit& bundle = found->second;
    if (result) {
        m_AlreadyUpdateFileSize += static_cast<float>(bundle.fileSize);
        ++m_AlreadyUpdateFileCount;
        // Written as soon as the bundle is there, not at the end, so an interruption costs just
        // the bundles that hadn't finished.
        m_Record->AddRecord(bundle.abName, bundle.md5, bundle.fileSize, bundle.buildTime);
    } else {
        Log::e("Update Res Failed:" + res->name());
        m_UpdateFailedList.push_back(bundle);
    }
}

void ResPackageHandler::OnPackageUpdateFinish() {
    if (m_UpdateFailedList.empty()) return FinishUpdate(m_Loader->IsAllResLoadSuccess());
    // The count is compared before it is raised: rounds that end with 0, 1 or 2 get another try,
    // and 3 gives up. That makes four rounds at most, the first one included. During the pause
    // m_Loader stays taken, so no other work can slip in between.
    if (m_RetryCount++ == kMaxRetries) return FinishUpdate(false);
    m_RetryTimer = Timer::S->Post2Really(Bind<&ResPackageHandler::OnFailedStartTimeReach>(this), kRetryPause);
}

void ResPackageHandler::OnFailedStartTimeReach(int) {
    m_RetryTimer = 0;
    Log::w("## Try Start Update Failed Res.");
    ReleaseLoader();
    // The failed list is moved out into a temporary because DownloadBundles clears
    // m_UpdateFailedList before it reads its argument. Passing the member itself would leave
    // nothing to retry.
    DownloadBundles(std::exchange(m_UpdateFailedList, {}));
}

void ResPackageHandler::FinishUpdate(bool result) {
    m_UpdateResult = result;
    ReleaseLoader();
    // After a failure the record stays, so that the next update only fetches the rest.
    if (result) {
        // An empty list turns needUpdate() false, from which ResUpdateMgr tells success. The count
        // and size of what was needed stay, so progress can still be shown against them.
        m_NeedUpdateFileList.clear();
        m_UpdateUnitMap.clear();
        const std::string table = FilePath::persistentDataPath4Res() + m_Package->configFile();
        Files::CreateFolder(FilePath::GetParentDir(table));
        // The new table moves in after the bundles it lists have arrived. After a failure this
        // step is skipped and the table in the resources folder stays as it was. The record goes
        // last, as it is needed until the table takes over.
        Files::Rename(FilePath::persistentDownloadCachePath() + m_Package->configFile(), table);
        m_Record->Delete();
    }
    if (const Listener callback = std::exchange(m_UpdateListener, {})) callback(*this);
}

// --- the whole package at once ---

void ResPackageHandler::DownloadPackage(Listener callback) {
    if (!TakeLoader()) return;
    m_DownloadListener = std::move(callback);
    // The lambda holds a Ref to the handler until the download ends. The listener is called
    // whichever way it ended.
    const auto onFinish = [handler = Ref(this)](bool, const Ref<IRes>&) {
        handler->ReleaseLoader();
        if (const Listener listener = std::exchange(handler->m_DownloadListener, {})) listener(*handler);
    };
    Add2Load(m_Package->packageName(), onFinish,
             FilePath::persistentDownloadCachePath() + m_Package->relativeLocalParentFolder() +
                 m_Package->zipFileName(),
             m_Package->zipUrl(), 10'000);
    m_Loader->LoadAsync();
}

// Reads the archive from the place where DownloadPackage put it, so that download has to have
// ended first. The files land under the same relative folder, but below the resources folder.
void ResPackageHandler::UnZipPackage() {
    const std::string folder = m_Package->relativeLocalParentFolder();
    ZipMgr::S->UnZip(FilePath::persistentDownloadCachePath() + folder + m_Package->zipFileName(),
                     FilePath::persistentDataPath4Res() + folder);
}

void ResPackageHandler::Dump() const {
    std::string text = "#DUMP Package:" + m_Package->packageName() + "\n";
    for (const ABUnit& bundle : m_NeedUpdateFileList) text += bundle.ToString() + "\n";
    Log::i(needUpdate() ? text : text + "Not Need 2 Update");
}

} // namespace Tovin
