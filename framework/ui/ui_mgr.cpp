/*
 * Keeps the books on panels: a record is active, cached or retired, and the active ones stand both
 * in a list that gives their order and in a map by panel id. An opening takes a cached record, an
 * open singleton's or a new one, notes the master it is opened for, then reopens the panel or
 * starts loading it. A closing takes masters away; once none is left the record is cached or
 * retired, and the panels that hung on it follow. Changes only raise flags here, and the re-sort
 * pass turns them into what is seen.
 */
#include "framework/ui/ui_mgr.h"

#include <algorithm>

#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "framework/core/config/project_path_config.h"
#include "framework/core/log/e_runner.h"
#include "framework/ui/abstract_panel.h"
#include "framework/ui/panel_info.h"

namespace Tovin {

// --- start and end ---

void UIMgr::OnSingletonInit() {
    // A second call ends here once there is a root, so the back key handler isn't registered
    // twice.
    if (m_UIRoot) return;
    InitUIRoot();
    ObjectPool<PanelInfo>::S->SetMaxCacheCount(10);
    ObjectPool<PanelInfo::OpenParam>::S->SetMaxCacheCount(20);
    EventSystem::S->Register(EngineEventID::BackKeyDown, Bind<&UIMgr::OnBackKeyDownEvent>(this));
}

// A root that already lies in the scene is taken as it is; only without one is the prefab loaded
// and instantiated.
void UIMgr::InitUIRoot() {
    m_UIRoot = Engine::FindComponent<UIRoot>();
    if (!m_UIRoot) {
        const Ref<ResLoader> loader = ResLoader::Allocate("UIMgr");
        const Ref<ProjectPathConfig> config = ProjectPathConfig::S;
        // Without a shared config, one made on the spot gives the path.
        const std::string path = config ? config->uiRootPath() : ProjectPathConfig().uiRootPath();
        if (const Ref<SceneObject> prefab = loader->LoadSync(path).As<SceneObject>()) {
            const Ref<SceneObject> root = Engine::Instantiate(prefab);
            root->KeepAcrossScenes();
            m_UIRoot = root->Get<UIRoot>();
        }
        loader->Recycle2Cache();
    }
    // While there is no root, LoadPanelInfo turns down each opening before anything is recorded,
    // and the uses of m_UIRoot further down rely on that.
    if (!m_UIRoot) return Log::e("Error:UIRoot Is Null.");
    // On an active one panels would wake before they know who they are.
    m_UIRoot->hideRoot()->SetActive(false);
}

// A record rests in one of the three lists, since each move takes it out of the old one, so none
// goes back to the pool twice.
UIMgr::~UIMgr() {
    for (const PanelInfoList* list : {&m_ActivePanelInfoList, &m_CachedPanelList, &m_RetiredPanelList})
        for (const Ref<PanelInfo>& info : *list) ObjectPool<PanelInfo>::S->Recycle(info.Get());
}

// --- opening ---

void UIMgr::OpenPanel(AnyUIID uiID, PanelType type, PanelListener listener, std::vector<Arg> args) {
    const Ref<PanelInfo> info = LoadPanelInfo(uiID);
    if (!info) return;
    // Asked for only once there is a record, so that a failed opening uses up no place in the
    // order. The panel then becomes its own master, with offset 0.
    info->m_SortIndex = m_UIRoot->RequireNextPanelSortingOrder(type);
    OpenFor(info, info->m_PanelID, 0, std::move(listener), std::move(args));
}

void UIMgr::OpenDependPanel(int masterPanelID, AnyUIID uiID, PanelListener listener, int sortIndexOffset,
                            std::vector<Arg> args) {
    // The master has to be open: one that is merely cached isn't in the map and counts as not
    // found.
    if (!FindPanelInfo(masterPanelID))
        return Log::e("OpenDependPanel Not Find PanelID:" + std::to_string(masterPanelID));
    // No place is asked of the root here, as master and offset go into the record instead.
    if (const Ref<PanelInfo> info = LoadPanelInfo(uiID))
        OpenFor(info, masterPanelID, sortIndexOffset, std::move(listener), std::move(args));
}

// Looks in the cache first, then for an open singleton, and makes a new record last. A cached
// record keeps its panel id and its loaded panel, so its opening needs no loading.
Ref<UIMgr::PanelInfo> UIMgr::LoadPanelInfo(int uiID) {
    const UIData* const data = UIDataTable::Get(uiID);
    if (!data) {
        Log::e("Failed to OpenPanel, Not Find UIData for UIID:" + std::to_string(uiID));
        return {};
    }
    if (!m_UIRoot) {
        Log::e("Error:UIRoot Is Null.");
        return {};
    }
    // The list is oldest first, so the walk from its end finds the instance closed last.
    const auto cached = std::find_if(m_CachedPanelList.rbegin(), m_CachedPanelList.rend(),
                                     [&](const Ref<PanelInfo>& info) { return info->m_UIID == uiID; });
    if (cached != m_CachedPanelList.rend()) {
        // Held by its own Ref, as the erase makes the iterator invalid.
        const Ref<PanelInfo> info = *cached;
        std::erase(m_CachedPanelList, info);
        AddPanelInfo(info);
        return info;
    }
    // Others get another record for each opening: two calls with an empty cache give two panels
    // with different ids.
    if (data->m_IsSingleton) {
        if (const Ref<PanelInfo> open = FindLastOpen(uiID)) return open;
    }
    const Ref<PanelInfo> info = ObjectPool<PanelInfo>::S->Allocate();
    // Ids start at 1, which is why an m_NextMaster of 0 or less can mean that no master is left.
    info->m_PanelID = nextPanelID();
    info->m_UIID = uiID;
    AddPanelInfo(info);
    return info;
}

void UIMgr::OpenFor(const Ref<PanelInfo>& info, int masterPanelID, int sortIndexOffset,
                    PanelListener listener, std::vector<Arg> args) {
    // Comes before any panel code or loading: an active record without a master would be closed by
    // the next CheckNeedClosePanel.
    info->AddMaster(masterPanelID, sortIndexOffset, std::move(args));
    if (const Ref<AbstractPanel> panel = info->m_Panel) {
        // An open singleton wasn't added to the list just now, so nothing else would ask for the
        // pass that its new place needs.
        SetPanelSortingOrderDirty();
        ERunner::Run([&] { panel->OnReopen(); });
        if (listener) ERunner::Run(listener, panel);
    } else {
        // Calls that come before the template is there each leave their listener, in the order of
        // the calls.
        if (listener) info->m_OpenListeners.push_back(std::move(listener));
        info->LoadPanelResAsync();
    }
}

void UIMgr::AddPanelInfo(const Ref<PanelInfo>& info) {
    // The map decides, so that list and map stay in step: an id already in it leaves the list
    // untouched.
    if (!m_ActivePanelInfoMap.emplace(info->m_PanelID, info).second)
        return Log::e("Already Add Panel to Mgr.");
    m_ActivePanelInfoList.push_back(info);
    m_IsPanelInfoListChange = true;
}

void UIMgr::RemovePanelInfo(const Ref<PanelInfo>& info) {
    if (m_ActivePanelInfoMap.erase(info->m_PanelID) == 0)
        return Log::w("Already Remove Panel:" + std::to_string(info->m_UIID));
    std::erase(m_ActivePanelInfoList, info);
    m_IsPanelInfoListChange = true;
}

// --- closing ---

void UIMgr::ClosePanel(const Ref<AbstractPanel>& panel) {
    if (!panel) return;
    if (const Ref<PanelInfo> info = FindPanelInfo(panel->panelID())) {
        ClosePanelInfo(info);
        // Needed even if another master keeps the panel open: the list hasn't changed then, but
        // the panel's place may have.
        return SetPanelSortingOrderDirty();
    }
    // Compared by uiID, so the call is taken as a repeated closing as soon as any instance of that
    // kind is cached.
    const bool isCached =
        std::any_of(m_CachedPanelList.begin(), m_CachedPanelList.end(),
                    [&](const Ref<PanelInfo>& info) { return info->m_UIID == panel->uiID(); });
    if (isCached) return;
    Log::e("Not Find PanelInfo For Panel:" + panel->Node().Name());
    // A panel without a record has no masters and no cache place to look at, so it is closed for
    // good.
    panel->OnPanelClose(true);
    // Asked again because OnPanelClose runs the panel's own code, which may have got rid of the
    // object.
    if (panel) Engine::Destroy(Ref<SceneObject>(&panel->Node()));
}

void UIMgr::ClosePanelAsUIID(AnyUIID uiID) {
    // Closing one may close others: the size is looked at anew each time.
    for (size_t i = m_ActivePanelInfoList.size(); i-- > 0;) {
        // With five open, closing the one at 4 may take three others along; 3, 2 and 1 are then
        // skipped and 0 is still looked at.
        if (i >= m_ActivePanelInfoList.size() || m_ActivePanelInfoList[i]->m_UIID != uiID) continue;
        // A copy, as the closing erases the list entry it comes from.
        ClosePanelInfo(Ref<PanelInfo>(m_ActivePanelInfoList[i]));
        SetPanelSortingOrderDirty();
    }
}

void UIMgr::ClosePanelsOf(PanelRole role) {
    // One that can't be closed must not hold up the game.
    for (int last = -1, top = FindTopPanel({role}); top >= 0 && top != last; top = FindTopPanel({role}))
        ClosePanelAsUIID(last = top);
}

void UIMgr::CloseDependPanel(int masterPanelID, AnyUIID uiID) {
    std::vector<int> orphans; // topmost first
    for (size_t i = m_ActivePanelInfoList.size(); i-- > 0;) {
        PanelInfo& info = *m_ActivePanelInfoList[i];
        if (info.m_UIID != uiID) continue;
        info.RemoveMaster(masterPanelID);
        SetPanelSortingOrderDirty();
        // Only noted here, since a closing would change the list during the walk. A panel that is
        // also open for itself keeps a master and stays.
        if (info.m_NextMaster <= 0) orphans.push_back(info.m_PanelID);
    }
    ClosePanelInfos(orphans);
}

// Say 3 is shown for 2, 2 for 1, and 1 for itself. With allParent the walk goes 3, 2, 1 and closes
// 1; without it, it takes one step and closes 2. A panel without another open master is closed
// itself.
void UIMgr::CloseParentPanel(const Ref<AbstractPanel>& panel, bool allParent) {
    if (!panel) return;
    Ref<PanelInfo> info = FindPanelInfo(panel->panelID());
    // No chain is longer than the list, but one may end in a circle.
    for (size_t links = allParent ? m_ActivePanelInfoList.size() : 1; info && links > 0; --links) {
        const Ref<PanelInfo> master = FindPanelInfo(info->m_CurrentMaster);
        if (!master || master == info) break;
        info = master;
    }
    // Nothing was found when the panel isn't open; ClosePanel then sorts out whether it is cached
    // or unknown.
    if (info) ClosePanelInfo(info);
    else ClosePanel(panel);
    SetPanelSortingOrderDirty();
}

// The one way by which a panel leaves the screen on account of its masters. Either a master
// remains and the record stays active, or it goes to the cache or is destroyed, and its dependants
// are looked at afterwards.
void UIMgr::ClosePanelInfo(const Ref<PanelInfo>& info) {
    const int handedOutIndex = info->handedOutSortIndex();
    info->RemoveMaster(info->m_PanelID);
    if (info->m_NextMaster > 0) return;

    const UIData* const data = info->uiData();
    const int cacheCount = data ? data->cacheCount() : 0;
    // The count includes this panel, so it must be taken before RemovePanelInfo. With a cacheCount
    // of 2 and one instance cached, 2 >= 2 keeps this one; with a further one open the count is 3
    // and it is destroyed. One that never finished loading isn't kept.
    const bool isCached =
        info->isReady() && cacheCount > 0 && cacheCount >= GetActiveAndCachedUICount(info->m_UIID);
    // Copied because DestroyPanelInfo resets the record before the id is needed for the
    // dependants.
    const int panelID = info->m_PanelID;
    RemovePanelInfo(info);
    m_UIRoot->ReleasePanelSortingOrder(handedOutIndex);
    if (isCached) {
        // In the cache and cleared before OnPanelClose runs: an opening from in there can then
        // take this very record, and ForgetOpening doesn't wipe what it has just noted.
        m_CachedPanelList.push_back(info);
        info->ForgetOpening();
        info->m_Panel->OnPanelClose(false);
        // It may have been opened again in there.
        if (!FindPanelInfo(panelID)) info->SetActive(false, false);
    } else {
        DestroyPanelInfo(info);
    }
    CheckNeedClosePanel(panelID);
}

// Closings run down the chain through here: if 2 hangs on 1 and 3 on 2, closing 1 frees 2, whose
// closing frees 3. It comes to an end because each closed record has left the active list.
void UIMgr::CheckNeedClosePanel(int panelID) {
    std::vector<int> orphans; // topmost first
    for (size_t i = m_ActivePanelInfoList.size(); i-- > 0;) {
        PanelInfo& info = *m_ActivePanelInfoList[i];
        // The panel itself can be in the list again if it was reopened while closing, and must
        // then keep itself as master.
        if (info.m_PanelID != panelID) info.RemoveMaster(panelID);
        if (info.m_NextMaster <= 0) orphans.push_back(info.m_PanelID);
    }
    ClosePanelInfos(orphans);
}

// The ids come topmost first and are walked from the back, so the lowest panel closes first. One
// that went along with an earlier one is no longer found and is passed over.
void UIMgr::ClosePanelInfos(const std::vector<int>& panelIDs) {
    // By id, as each may take others along.
    for (size_t i = panelIDs.size(); i-- > 0;) {
        if (const Ref<PanelInfo> info = FindPanelInfo(panelIDs[i])) ClosePanelInfo(info);
    }
}

// Callers first take the record out of the active or cached list, so that OnPanelForceDestroy, if
// it is called during this, finds nothing to retire a second time. Without a panel only the record
// is dealt with.
void UIMgr::DestroyPanelInfo(const Ref<PanelInfo>& info) {
    if (const Ref<AbstractPanel> panel = info->m_Panel) {
        panel->OnPanelClose(true);
        if (panel) Engine::Destroy(Ref<SceneObject>(&panel->Node()));
    }
    Retire(info);
}

// The id is noted before the reset; OnFrame later has the event system forget it and gives the
// record to the pool.
void UIMgr::Retire(const Ref<PanelInfo>& info) {
    // Somebody further up may still be busy with it, and must not find another panel's record in its place.
    m_RetiredPanelIDs.push_back(info->m_PanelID);
    info->OnCacheReset();
    m_RetiredPanelList.push_back(info);
}

// Masters and cache counts have no say here, and the filter is asked about open panels only.
void UIMgr::DestroyAllPanel(const PanelFilter& filter) {
    for (size_t i = m_ActivePanelInfoList.size(); i-- > 0;) {
        if (i >= m_ActivePanelInfoList.size()) continue;
        const Ref<PanelInfo> info = m_ActivePanelInfoList[i];
        if (filter && !filter(info->m_PanelID, info->m_UIID)) continue;
        m_UIRoot->ReleasePanelSortingOrder(info->handedOutSortIndex());
        RemovePanelInfo(info);
        DestroyPanelInfo(info);
    }
    // Taken from the end until nothing is left, as a panel's OnPanelClose may put others into the
    // cache meanwhile.
    while (!m_CachedPanelList.empty()) {
        const Ref<PanelInfo> info = m_CachedPanelList.back();
        m_CachedPanelList.pop_back();
        DestroyPanelInfo(info);
    }
}

void UIMgr::OnPanelForceDestroy(const AbstractPanel& panel) {
    // Without its object a cached record can't serve another opening, so it leaves the cache at
    // once.
    std::erase_if(m_CachedPanelList, [&](const Ref<PanelInfo>& info) {
        const bool isIts = info->m_PanelID == panel.panelID();
        if (isIts) Retire(info);
        return isIts;
    });
    const Ref<PanelInfo> info = FindPanelInfo(panel.panelID());
    // Opened again in the meantime, it has a new instance.
    if (!info || info->isReady()) return;
    const int panelID = info->m_PanelID;
    RemovePanelInfo(info);
    Retire(info);
    CheckNeedClosePanel(panelID);
    SetPanelSortingOrderDirty();
}

// Panels still loading count too, as they are active from the moment of the call.
int UIMgr::GetActiveAndCachedUICount(int uiID) const {
    const auto isIt = [&](const Ref<PanelInfo>& info) { return info->m_UIID == uiID; };
    return static_cast<int>(std::count_if(m_CachedPanelList.begin(), m_CachedPanelList.end(), isIt) +
                            std::count_if(m_ActivePanelInfoList.begin(), m_ActivePanelInfoList.end(), isIt));
}

// --- looking up ---

Ref<UIMgr::PanelInfo> UIMgr::FindPanelInfo(int panelID) const {
    const auto found = m_ActivePanelInfoMap.find(panelID);
    return found == m_ActivePanelInfoMap.end() ? nullptr : found->second;
}

// From the end, so a panel opened since the last pass counts as the topmost even before it is
// sorted.
Ref<UIMgr::PanelInfo> UIMgr::FindLastOpen(int uiID) const {
    for (size_t i = m_ActivePanelInfoList.size(); i-- > 0;)
        if (m_ActivePanelInfoList[i]->m_UIID == uiID) return m_ActivePanelInfoList[i];
    return {};
}

Ref<AbstractPanel> UIMgr::FindOpenPanel(AnyUIID uiID) const {
    const Ref<PanelInfo> info = FindLastOpen(uiID);
    return info ? info->m_Panel : nullptr;
}

bool UIMgr::IsOpen(const Ref<AbstractPanel>& panel) const { return panel && FindPanelInfo(panel->panelID()); }

Ref<AbstractPage> UIMgr::FindPanelPage(int panelID, AnyUIID uiID) const {
    const Ref<PanelInfo> info = FindPanelInfo(panelID);
    return info ? info->FindPage(uiID) : nullptr;
}

// Unlike the search by role, this also counts a panel whose template is still loading.
int UIMgr::FindTopPanel() const {
    return m_ActivePanelInfoList.empty() ? -1 : m_ActivePanelInfoList.back()->m_UIID;
}

int UIMgr::FindTopPanel(const std::vector<AnyUIID>& filter, bool white) const {
    for (size_t i = m_ActivePanelInfoList.size(); i-- > 0;) {
        const int uiID = m_ActivePanelInfoList[i]->m_UIID;
        const bool isListed = std::any_of(filter.begin(), filter.end(), [&](int id) { return id == uiID; });
        // With 4, 7 and 9 open from the bottom up and 9 listed, white gives 9 and its opposite 7.
        // An empty list gives -1 with white and the topmost without.
        if (isListed == white) return uiID;
    }
    return -1;
}

int UIMgr::FindTopPanel(std::initializer_list<PanelRole> roles) const {
    for (size_t i = m_ActivePanelInfoList.size(); i-- > 0;) {
        const PanelInfo& info = *m_ActivePanelInfoList[i];
        const UIData* const data = info.isReady() ? info.uiData() : nullptr;
        if (data && std::find(roles.begin(), roles.end(), data->m_Role) != roles.end()) return data->m_UIID;
    }
    return -1;
}

// --- state ---

void UIMgr::SetPanelVisible(AnyUIID uiID, bool visible) {
    for (const Ref<PanelInfo>& info : m_ActivePanelInfoList)
        if (info->m_UIID == uiID) info->SetCustomVisibleFlag(visible);
}

void UIMgr::SetPanelVisible(const Ref<AbstractPanel>& panel, bool visible) {
    if (!panel) return;
    if (const Ref<PanelInfo> info = FindPanelInfo(panel->panelID())) info->SetCustomVisibleFlag(visible);
}

void UIMgr::SetTopPanelHideMask(PanelHideMask mask) {
    // Setting the same mask again costs no pass.
    if (mask == m_TopPanelHideMask) return;
    m_TopPanelHideMask = mask;
    SetPanelSortingOrderDirty();
}

void UIMgr::SetPanelStateDirtyByPanelId(int panelID) {
    // Marks the record without asking for a pass.
    if (const Ref<PanelInfo> info = FindPanelInfo(panelID)) info->m_IsStateDirty = true;
}

void UIMgr::ShortCachePanel(AnyUIID uiID) {
    // Calls add up, so each needs its own UnShortCachePanel: a panel with a count of 0 allows 2
    // after two calls.
    if (UIData* const data = UIDataTable::Get(uiID)) ++data->m_ShortCacheCount;
}

void UIMgr::UnShortCachePanel(AnyUIID uiID, bool clean) {
    UIData* const data = UIDataTable::Get(uiID);
    if (!data) return;
    --data->m_ShortCacheCount;
    if (data->cacheCount() > 0 || !clean) return;
    // Goes through the whole cache, not only this id, and spares the records whose own count is
    // above 0.
    for (size_t i = m_CachedPanelList.size(); i-- > 0;) {
        if (i >= m_CachedPanelList.size()) continue;
        const Ref<PanelInfo> info = m_CachedPanelList[i];
        if (const UIData* const its = info->uiData(); its && its->cacheCount() > 0) continue;
        std::erase(m_CachedPanelList, info);
        DestroyPanelInfo(info);
    }
}

void UIMgr::LogPanelOpen(const std::string& panelName, PanelEventLogType type) const {
    if (m_PanelEventLogger && type != PanelEventLogType::None)
        m_PanelEventLogger->LogPanelOpen(panelName, type);
}

void UIMgr::LogPanelClose(const std::string& panelName, PanelEventLogType type) const {
    if (m_PanelEventLogger && type != PanelEventLogType::None)
        m_PanelEventLogger->LogPanelClose(panelName, type);
}

// --- pages ---

void UIMgr::AttachPage(int panelID, AnyUIID uiID, const Ref<SceneObject>& parent, PageListener listener,
                       bool singleton) {
    if (!parent) return Log::e("Failed to Open Page, parent is Null.");
    const Ref<PanelInfo> info = FindPanelInfo(panelID);
    if (!info) return Log::e("Not Find Panel To Attach Page:" + std::to_string(panelID));
    if (!UIDataTable::Get(uiID))
        return Log::e("Failed to load UI, Not Find UIData For:" + std::to_string(uiID));
    // The panel only has to be open; loading and keeping the page is the record's work.
    info->AttachPage(uiID, parent, std::move(listener), singleton);
}

} // namespace Tovin
