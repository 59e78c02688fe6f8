/*
 * Keeps one resource object per name, makes it through ResFactory on request and drops it once no
 * reference is left. Removal is delayed: letting go sets a flag, and OnFrame then sweeps the list.
 * Load tasks run as coroutines from two queues, with a limit on each. The asset tables behind the
 * names are read here too; a changed install is noticed on the way, and outdated downloaded
 * bundles are deleted before the downloaded tables join the shared one.
 */
#include "framework/resources/res_mgr.h"

#include <cstdlib>

#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "framework/core/config/project_path_config.h"
#include "framework/core/log/log.h"
#include "framework/resources/bundles/asset_bundle_res.h"
#include "framework/resources/bundles/asset_data_table.h"
#include "framework/resources/file_mgr.h"
#include "framework/resources/file_path.h"
#include "framework/resources/res_factory.h"

namespace Tovin {

using Engine::Settings;

void ResMgr::InitResMgr() {
    Log::i("Init[ResMgr]");
    ReloadABTable();
}

// --- the tables of asset bundles ---

namespace {

std::vector<std::string> DownloadedTables() {
    std::vector<std::string> files;
    FilePath::GetFileInFolder(FilePath::persistentDataPath4Res(), ProjectPathConfig::S->abConfigfileName(),
                              files);
    return files;
}

// Settings hold 32 bits.
int StoredBuildTime(const AssetDataPackage& package) { return static_cast<int32_t>(package.buildTime()); }

} // namespace

void ResMgr::ReloadABTable() {
    AssetDataTable& table = *AssetDataTable::S;
    table.Reset();
    // The table is empty by now, so without a config no name is found in it and ResFactory turns
    // to its other creators.
    if (!ProjectPathConfig::S) return; // then there are only built-in resources
    std::vector<std::string> shipped;
    FileMgr::S->GetFileInInner(ProjectPathConfig::S->abConfigfileName(), shipped);
    for (const std::string& file : shipped) table.LoadPackageFromFile(file);
    ProcessNewInstall(); // while only these are known
    for (const std::string& file : DownloadedTables()) table.LoadPackageFromFile(file);
    table.SwitchLanguage("cn");
}

bool ResMgr::CheckIsNewInstall() const {
    const std::string key = Settings::GetText(INNER_RES_PACKAGE);
    const AssetDataTable::Package package =
        key.empty() ? nullptr : AssetDataTable::S->GetAssetDataPackage(key);
    // Either no key was stored yet, or the stored one belongs to no package in the table. Both
    // count as new.
    if (!package) return true;
    // Widened to 64 bits so that the subtraction can't overflow. A difference of 1 is tolerated:
    // against a stored 100, 101 is the same install and 102 a new one.
    const int64_t difference = int64_t{StoredBuildTime(*package)} - Settings::GetInt(INNER_RES_BUILDTIME);
    return std::abs(difference) > 1;
}

void ResMgr::ProcessNewInstall() {
    const bool isNew = CheckIsNewInstall();
    Log::i("Check Is New Install:{0}", isNew);
    if (!isNew) return;

    // Downloaded bundles that this install brings newer ones of would outrank them.
    AssetDataTable downloaded;
    // These go into a table of their own, since the shared one must hold just the shipped packages
    // for the comparison and for front() below.
    for (const std::string& file : DownloadedTables()) downloaded.LoadPackageFromFile(file);
    for (const ABUnit& bundle : ABUnitHelper::CalculateLateList(downloaded, *AssetDataTable::S, false)) {
        Engine::Files::Delete(ProjectPathConfig::S->AssetBundleName2ExterUrl(bundle.abName));
    }

    const std::vector<AssetDataTable::Package>& packages = AssetDataTable::S->allAssetDataPackages();
    if (packages.empty()) return;
    // Stored after the deletions: if the program stops before this, the next start still finds the
    // install new and repeats them.
    Settings::SetText(INNER_RES_PACKAGE, packages.front()->key());
    Settings::SetInt(INNER_RES_BUILDTIME, StoredBuildTime(*packages.front()));
    Settings::Save();
}

// --- the resources ---

Ref<IRes> ResMgr::GetRes(const std::string& name, bool createNew) {
    if (const auto found = m_ResDictionary.find(name); found != m_ResDictionary.end()) return found->second;
    if (!createNew) return {};
    const Ref<IRes> made = ResFactory::Create(name);
    if (made) {
        // List and dictionary change together, here and in RemoveUnusedRes. A name that yields
        // nothing isn't remembered, so the factory is asked again next time.
        m_ResDictionary[name] = made;
        m_ResList.push_back(made);
    }
    return made;
}

void ResMgr::PostIEnumeratorTask(IEnumeratorTask* task) {
    if (!task) return;
    // Each queue counts its own running tasks, so outside work can't use up the places of the
    // rest. The queue keeps a bare pointer, so the task has to stay alive while it waits.
    TaskQueue& queue = task->IsFromOutside() ? m_OutsideTasks : m_OwnTasks;
    queue.waiting.push_back(task);
    TryStartNextIEnumeratorTask(queue);
}

void ResMgr::TryStartNextIEnumeratorTask(TaskQueue& queue) {
    if (queue.waiting.empty() || queue.runningCount >= m_MaxTaskCount) return;
    IEnumeratorTask* const task = queue.waiting.front();
    queue.waiting.pop_front();
    // The place is taken before the routine starts. With a limit of 8, a ninth task waits until
    // one of the eight calls back, which frees one place and starts one successor.
    ++queue.runningCount;
    StartRoutine(task->StartIEnumeratorTask([this, &queue] {
        --queue.runningCount;
        TryStartNextIEnumeratorTask(queue);
    }));
}

void ResMgr::OnFrame() {
    if (m_IsResMapDirty) RemoveUnusedRes();
}

void ResMgr::RemoveUnusedRes() {
    // Cleared first, so that a resource let go of during this pass is looked at in the next frame.
    m_IsResMapDirty = false;
    // Backwards, so that erasing an entry doesn't shift those still to be visited.
    for (size_t i = m_ResList.size(); i-- > 0;) {
        const Ref<IRes> res = m_ResList[i];
        if (res->refCount() > 0 || res->resState() == eResState::kLoading || !res->ReleaseRes()) continue;
        m_ResList.erase(m_ResList.begin() + static_cast<std::ptrdiff_t>(i));
        m_ResDictionary.erase(res->name());
        // Comes last, as the name is still needed to find the dictionary entry.
        res->Recycle2Cache();
    }
}

void ResMgr::OnGone() {
    // The game ends. What is still held goes with it, as loaders release nothing any more.
    for (const Ref<IRes>& res : m_ResList) delete res.Get();
}

TimeDebugger& ResMgr::timeDebugger() {
    if (!m_TimeDebugger) m_TimeDebugger = std::make_unique<TimeDebugger>("#Res");
    return *m_TimeDebugger;
}

void ResMgr::Dump() const {
    std::string text =
        "## BEGIN DUMP ALL AssetBundle State# ActiveCount:" + std::to_string(AssetBundleRes::activeCount()) +
        "\n";
    for (const Ref<IRes>& res : m_ResList) {
        if (res.As<AssetBundleRes>()) text += "    #ABName:" + res->name() + "\n";
    }
    Log::i(text + "## END DUMP ALL AssetBundle State");
}

} // namespace Tovin
