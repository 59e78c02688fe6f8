/*
 * Takes one panel from request to screen: it keeps who wants it open, loads its template, shows or
 * hides it and attaches pages. Whoever wants it is a master with one OpenParam; SelectNextMaster
 * picks the one that sets the sort index, and OpenPanel then makes it current and tells the panel
 * and the waiting listeners. An m_NextMaster below 0 means that nobody wants the panel any more,
 * which late load results check first. The object is reused, so OnCacheReset must clear what the
 * next use would trip over.
 */
#include "framework/ui/panel_info.h"

#include <algorithm>
#include <utility>

#include "engine/scene/layers.h"
#include "engine/scene/scene_object.h"
#include "framework/core/log/e_runner.h"
#include "framework/ui/abstract_panel.h"
#include "framework/ui/ui_tools.h"

namespace Tovin {

int UIMgr::PanelInfo::sortIndex() const {
    // A fixed index counts only above 0; both 0 and -1 fall back to the one worked out from the
    // masters.
    const int fixed = m_Panel ? m_Panel->sortIndex() : -1;
    return fixed > 0 ? fixed : m_SortIndex;
}

PanelHideMask UIMgr::PanelInfo::hideMask() const {
    // A panel hidden by its own flag masks nothing below it.
    return m_Panel && m_CustomVisibleFlag ? m_Panel->hideMask() : PanelHideMask::None;
}

int UIMgr::PanelInfo::maxSortingOrder() const { return m_Panel ? m_Panel->maxSortingOrder() : -1; }

void UIMgr::PanelInfo::OnCacheReset() {
    m_Panel.Reset();
    m_ParkedLook.Clear();
    m_PanelID = m_UIID = -1;
    m_NextMaster = m_CurrentMaster = -1;
    m_SortIndex = -1;
    m_PanelState = ePanelState::UnInit;
    m_CustomVisibleFlag = true;
    m_IsStateDirty = false;
    m_OpenListeners.clear();
    m_OpenInfoList.clear();
    m_PageWrapList.clear();
    if (m_ResLoader) m_ResLoader->Recycle2Cache();
    m_ResLoader.Reset();
}

void UIMgr::PanelInfo::OpenParam::OnCacheReset() {
    MasterID = -1;
    Args.clear();
}

// --- masters ---

void UIMgr::PanelInfo::AddMaster(int masterID, int sortIndexOffset, std::vector<Arg> args) {
    // Keeps -1, the mark for no master, from becoming a request.
    if (masterID <= 0) return;
    // There is one request per master. Asking again replaces the arguments and moves the request
    // to the end, where it wins on equal indexes.
    RemoveRequest(masterID);
    Pooled<OpenParam> request(ObjectPool<OpenParam>::S->Allocate());
    request->MasterID = masterID;
    request->SortIndexOffset = sortIndexOffset;
    request->Args = std::move(args);
    m_OpenInfoList.push_back(std::move(request));
    SelectNextMaster();
}

void UIMgr::PanelInfo::RemoveMaster(int panelID) {
    if (panelID <= 0) return;
    const bool isShownForIt = panelID == m_PanelID || panelID == m_NextMaster;
    // Closing the panel by its own id also drops the request it is shown for, whoever made it.
    // Take panel 7 with requests of 7, 3 and 5, shown for 5: removing 7 drops 7 and 5, while 3
    // remains and keeps it open.
    if (panelID == m_PanelID) RemoveRequest(m_NextMaster);
    RemoveRequest(panelID);
    // When some other request went, the choice stands and the panel isn't told again that it
    // opened.
    if (isShownForIt) SelectNextMaster();
}

UIMgr::PanelInfo::OpenParam* UIMgr::PanelInfo::FindRequest(int masterID) const {
    const auto found = std::find_if(m_OpenInfoList.begin(), m_OpenInfoList.end(),
                                    [&](const auto& request) { return request->MasterID == masterID; });
    return found == m_OpenInfoList.end() ? nullptr : found->get();
}

void UIMgr::PanelInfo::RemoveRequest(int masterID) {
    std::erase_if(m_OpenInfoList, [&](const auto& request) { return request->MasterID == masterID; });
}

void UIMgr::PanelInfo::SelectNextMaster() {
    // With the current master cleared, the next OpenPanel goes through even if the same master
    // wins again, so a repeated request delivers its new arguments.
    m_NextMaster = m_CurrentMaster = -1;
    // Requests of masters that are gone go first, as the loop below uses what FindPanelInfo
    // returns without a check.
    std::erase_if(m_OpenInfoList,
                  [](const auto& request) { return !UIMgr::S->FindPanelInfo(request->MasterID); });

    int highest = -1;
    int offset = 0;
    // On equal indexes the later request wins.
    for (size_t i = m_OpenInfoList.size(); i-- > 0;) {
        const OpenParam& request = *m_OpenInfoList[i];
        // For a request under the panel's own id this reads its present index, as m_SortIndex
        // isn't overwritten until the end.
        const int index = UIMgr::S->FindPanelInfo(request.MasterID)->sortIndex();
        if (index <= highest) continue;
        highest = index;
        m_NextMaster = request.MasterID;
        offset = request.MasterID == m_PanelID ? 0 : request.SortIndexOffset;
    }
    // Masters at 10 and 30, each with an offset of 1, give 30 + 1 = 31. With no request left it is
    // -1 + 0 = -1.
    m_SortIndex = highest + offset;
}

// --- loading ---

ResLoader& UIMgr::PanelInfo::Loader() {
    // One loader serves the panel and its pages, so their resources are let go together in
    // OnCacheReset.
    if (!m_ResLoader) m_ResLoader = ResLoader::Allocate("PanelInfo");
    return *m_ResLoader;
}

void UIMgr::PanelInfo::LoadPanelResAsync() {
    // In all other states the instance was lost, or its load failed: another try.
    if (m_PanelState == ePanelState::Loading) return;
    // Set before the load, whose callback changes the state again and may run before LoadSync
    // returns.
    m_PanelState = ePanelState::Loading;
    const UIData* const data = uiData();
    if (!data) return;
    const OpenParam* const request = FindRequest(m_NextMaster);
    // Queued ahead of the template, so that LoadSync brings in both. The arguments are those of
    // the request the panel will be shown for.
    data->AddDynamicResources(Loader(), request ? Args(request->Args) : Args());
    const bool isKnown = Loader().Add2Load(data->fullPath(), Bind<&PanelInfo::OnPanelResLoadFinish>(this));
    if (isKnown) Loader().LoadSync();
    else OnPanelResLoadFinish(false, {});
}

void UIMgr::PanelInfo::OnPanelResLoadFinish(bool succeeded, const Ref<IRes>& res) {
    if (m_NextMaster < 0) {
        Log::i("PanelInfo Already Close，But Still Call OnPanelResLoadSuccess");
        // Closed while it was loading. From this state a later opening can load again.
        m_PanelState = ePanelState::UnInit;
        return;
    }
    const Ref<SceneObject> prefab = succeeded ? res->asset().As<SceneObject>() : nullptr;
    if (prefab) return OnPanelResLoadSuccess(prefab);
    Log::e("Failed to Load UI Prefab:{0} Path:{1}", m_UIID, uiData()->fullPath());
    // The next open call tries again, with all it needs.
    m_PanelState = ePanelState::UnInit;
    m_ResLoader->ReleaseAllRes();
}

void UIMgr::PanelInfo::OnPanelResLoadSuccess(const Ref<SceneObject>& prefab) {
    const Ref<UIRoot> root = UIMgr::S->uiRoot();
    const Ref<SceneObject> object = Engine::Instantiate(prefab, root->hideRoot());
    // Switched off before it moves to the panel root, so that it arrives asleep and wakes only in
    // SetActive, after BindPanel has given it its ids.
    object->SetActive(false);
    object->SetParent(root->panelRoot(), false);
    const Ref<AbstractPanel> panel = object->Get<AbstractPanel>();
    if (!panel) {
        object->SetActive(true);
        // Stays in this state, as trying again would only leave another such object behind.
        return Log::e("Not Find Panel Class In Prefab For Panel:" + std::to_string(m_UIID));
    }
    CheckClass(*panel, *uiData());
    BindPanel(panel);
}

void UIMgr::PanelInfo::CheckClass(const AbstractPage& page, const UIData& data) {
    // On a reference, typeid gives the class of the actual object, so one derived from the
    // registered class is reported too. A mismatch is only logged, and the opening goes on.
    if (data.m_PanelClassType && data.m_PanelClassType->type != typeid(page))
        Log::e("The class in the template isn't the registered one:" + data.m_Name);
}

void UIMgr::PanelInfo::BindPanel(const Ref<AbstractPanel>& panel) {
    // A flag that was set while the template was loading is handed on to the new panel.
    panel->m_CustomVisibleFlag = m_CustomVisibleFlag;
    panel->m_PanelID = m_PanelID;
    panel->m_UIID = m_UIID;
    m_Panel = panel;
    m_PanelState = ePanelState::Ready;
    // The place given by the template, to which SetActive brings the panel back after parking.
    m_DefaultPos = panel->Node().LocalPosition();
    UIMgr::S->SetPanelSortingOrderDirty();
}

// --- showing and hiding ---

void UIMgr::PanelInfo::OpenPanel() {
    // Equal ids mean that this master was already announced, or that there is none.
    if (m_NextMaster == m_CurrentMaster) return;
    if (m_NextMaster < 0) {
        m_CurrentMaster = m_NextMaster;
        return;
    }
    // One that was hidden before it was ever shown hears of it when it wakes.
    if (!m_Panel || !m_Panel->Node().IsActive()) return;
    // Moved up only here: if the panel was asleep above, the two ids stay different and a later
    // call gets past the first check.
    m_CurrentMaster = m_NextMaster;
    const OpenParam* const request = FindRequest(m_CurrentMaster);
    if (!request) {
        m_NextMaster = m_CurrentMaster = -1;
        return;
    }
    // Copies, as the panel may close or open itself in there.
    const std::vector<Arg> args = request->Args;
    const Ref<AbstractPanel> panel = m_Panel;
    ERunner::Run([&] { panel->OnPanelOpen(true, Args(args)); });
    // Taken out in one go, so each listener is called once, and one that is added during these
    // calls waits for the next opening.
    const std::vector<PanelListener> listeners = std::exchange(m_OpenListeners, {});
    for (const PanelListener& listener : listeners)
        if (panel) ERunner::Run(listener, panel);
}

void UIMgr::PanelInfo::SetActive(bool visible, bool interactive) {
    const Ref<AbstractPanel> panel = m_Panel;
    if (!panel) return;
    // The custom flag can only take visibility away, not grant it.
    visible = visible && m_CustomVisibleFlag;
    const ePanelState state = !visible      ? ePanelState::UnVisible
                              : interactive ? ePanelState::Interactive
                                            : ePanelState::OnlyVisible;
    // A dirty state has the work done again even when nothing seems to have changed.
    if (state == m_PanelState && !m_IsStateDirty) return;
    const bool wasVisible =
        m_PanelState == ePanelState::OnlyVisible || m_PanelState == ePanelState::Interactive;
    // Stored before any panel code runs: should that lead back here with the same state, the call
    // ends at the check above. The old state must be read before this.
    m_PanelState = state;
    m_IsStateDirty = false;

    SceneObject& object = panel->Node();
    UIRoot& root = *UIMgr::S->uiRoot();
    if (visible) {
        object.SetActive(true);
        // It may have closed itself as it woke.
        if (!panel || m_Panel != panel) return;
        UITools::SetObjectLayer(object, Engine::Layers::kUi);
        UITools::SetGraphicRaycasterState(object, interactive);
        // Only from where it was parked: while it is seen, an animation may be moving it.
        if (!wasVisible) {
            // A parking place is known by its height, so it must be given back before the position
            // is overwritten.
            root.ReleaseFreePos(object.LocalPosition().y);
            object.SetLocalPosition(m_DefaultPos);
            m_ParkedLook.Clear();
        }
        // Reached as well when a panel already in view merely gains or loses input, not just when
        // it appears.
        ERunner::Run([&] { panel->OnBecomeVisible(); });
    } else {
        // One that was never shown is still switched off and needs no parking.
        if (!object.IsActiveSelf()) return;
        // A hidden panel stays active: it goes to the hidden layer and a free place, and stops
        // taking touches. Showing it again therefore doesn't have to wake it.
        UITools::SetObjectLayer(object, Engine::Layers::kHidden);
        object.SetLocalPosition(root.RequireNextFreePos());
        m_ParkedLook.Show(object, {.isTouchable = false});
        ERunner::Run([&] { panel->OnBecomeHide(); });
    }
}

void UIMgr::PanelInfo::SetCustomVisibleFlag(bool visible) {
    // Kept here too, as there may be no panel yet; BindPanel passes it on.
    m_CustomVisibleFlag = visible;
    if (m_Panel) m_Panel->SetCustomVisibleFlag(visible);
}

void UIMgr::PanelInfo::ForgetOpening() {
    // Listeners still waiting are dropped without a call, and a hidden flag doesn't carry over to
    // the next opening.
    m_OpenListeners.clear();
    m_CustomVisibleFlag = true;
    if (m_Panel) m_Panel->m_CustomVisibleFlag = true;
}

// --- pages ---

UIMgr::PanelInfo::PageWrap* UIMgr::PanelInfo::FindPageWrap(int uiID) {
    const auto found = std::find_if(m_PageWrapList.begin(), m_PageWrapList.end(),
                                    [&](const PageWrap& wrap) { return wrap.m_UIID == uiID; });
    // Points into the list, so it holds only until an entry is added or removed.
    return found == m_PageWrapList.end() ? nullptr : &*found;
}

Ref<AbstractPage> UIMgr::PanelInfo::FindPage(int uiID) {
    const PageWrap* const wrap = FindPageWrap(uiID);
    return wrap ? wrap->m_Page : nullptr;
}

void UIMgr::PanelInfo::AttachPage(int uiID, const Ref<SceneObject>& parent, PageListener listener,
                                  bool singleton) {
    if (singleton) {
        // One whose object was destroyed since is made anew.
        std::erase_if(m_PageWrapList, [&](const PageWrap& wrap) {
            // A page still loading has an empty m_Page as well. m_HasArrived tells the two apart,
            // so that a pending entry and its listeners aren't dropped.
            return wrap.m_UIID == uiID && wrap.m_HasArrived && !wrap.m_Page;
        });
        if (PageWrap* const wrap = FindPageWrap(uiID)) {
            if (!listener) return;
            if (wrap->m_Page) ERunner::Run(listener, Ref<AbstractPage>(wrap->m_Page));
            else wrap->m_Listeners.push_back(std::move(listener));
            return;
        }
        // The entry goes in before the load, so a second call meanwhile finds it and adds its
        // listener instead of loading again.
        m_PageWrapList.push_back({uiID});
        if (listener) m_PageWrapList.back().m_Listeners.push_back(std::move(listener));
        // For a singleton the entry holds the listeners, so none is passed along with the load.
        listener = {};
    }
    const UIData& data = *UIDataTable::Get(uiID);
    const std::string path = data.fullPath();
    data.AddDynamicResources(Loader(), {});
    const auto onLoaded = [self = Ref<PanelInfo>(this), panelID = m_PanelID, uiID, parent, listener,
                           singleton](bool succeeded, const Ref<IRes>& res) {
        // During the load this object may have been reset and given to another panel, which shows
        // in a different id.
        if (self->m_PanelID != panelID) return;
        self->OnPageResLoadFinish(uiID, parent, succeeded ? res->asset().As<SceneObject>() : nullptr,
                                  listener, singleton);
    };
    if (Loader().Add2Load(path, onLoaded)) Loader().LoadSync();
    else onLoaded(false, {});
}

void UIMgr::PanelInfo::OnPageResLoadFinish(int uiID, const Ref<SceneObject>& parent,
                                           const Ref<SceneObject>& prefab, const PageListener& listener,
                                           bool singleton) {
    if (m_NextMaster < 0) return Log::i("PanelInfo Already Close，But Still Call OnPageResLoadSuccess");
    if (!prefab) {
        Log::e("Failed to Attach Page!");
        // So that the next call tries again.
        m_ResLoader->ReleaseRes(UIDataTable::Get(uiID)->fullPath());
        // Only a singleton has an entry to take back. The listeners waiting in it go too, without
        // being called.
        std::erase_if(m_PageWrapList, [&](const PageWrap& wrap) { return singleton && wrap.m_UIID == uiID; });
        return;
    }
    const Ref<AbstractPage> page = MakePage(uiID, parent, prefab);
    if (!singleton) {
        if (listener) ERunner::Run(listener, page);
        return;
    }
    // Gone when the page has closed the panel.
    PageWrap* const wrap = FindPageWrap(uiID);
    if (!wrap) return;
    wrap->m_Page = page;
    wrap->m_HasArrived = bool(page);
    // Moved out first, because a listener may attach another page and so grow the list that wrap
    // points into.
    const std::vector<PageListener> listeners = std::exchange(wrap->m_Listeners, {});
    for (const PageListener& waiting : listeners) ERunner::Run(waiting, page);
}

Ref<AbstractPage> UIMgr::PanelInfo::MakePage(int uiID, const Ref<SceneObject>& parent,
                                             const Ref<SceneObject>& prefab) {
    const Ref<SceneObject> object = Engine::Instantiate(prefab, UIMgr::S->uiRoot()->hideRoot());
    // Asleep until its id and parent page are set, since waking it may run the page's own code.
    object->SetActive(false);
    object->SetParent(parent, false);
    if (!m_Panel) {
        Log::e("AttachPage Failed To Find Panel:" + std::to_string(m_PanelID));
        return {};
    }
    m_Panel->SetSortingOrderDirty();
    const Ref<AbstractPage> page = object->Get<AbstractPage>();
    if (!page) {
        Log::e("Failed To Find Page In UI:" + std::to_string(uiID));
        object->SetActive(true);
        return {};
    }
    CheckClass(*page, *UIDataTable::Get(uiID));
    page->m_UIID = uiID;
    page->SetParentPage(m_Panel);
    object->SetActive(true);
    // Below a panel that hasn't woken yet it sleeps on, but is to be set up before it opens.
    if (page) page->InitUI();
    // Asked again after each step, as the page's code may have destroyed it, in which case the
    // result is empty.
    if (page) page->OpenPage();
    return page;
}

} // namespace Tovin
