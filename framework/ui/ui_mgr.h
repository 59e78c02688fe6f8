#pragma once

#include <concepts>
#include <initializer_list>
#include <string>
#include <unordered_map>
#include <vector>

#include "framework/core/actors/mono_singleton.h"
#include "framework/core/events/event_system.h"
#include "framework/ui/panel_ids.h"
#include "framework/ui/panel_types.h"
#include "framework/ui/ui_data.h"
#include "framework/ui/ui_root.h"

namespace Engine {
class Text;
}

namespace Tovin {

// Opens, stacks, hides and closes all panels: every screen, dialog, mask and toast.
//
//     UIMgr::S->OpenPanel(UIID::SettingPanel);
//     UIMgr::S->OpenPanel(UIID::LevelStartPanel, {levelId});
//     UIMgr::S->OpenTopPanel(UIID::GuideMaskPanel, [](const Ref<AbstractPanel>& panel) { ... });
//     UIMgr::S->ClosePanelAsUIID(UIID::SettingPanel);
//
// An open call makes the panel at once, but nobody sees it before the re-sort pass, at the latest at the end
// of the frame. There it wakes, hears of its opening, and then the listener given to the call gets it. Where
// the instance was there before, the listener gets it inside the call.
//
// A panel is open on behalf of masters: itself when it was opened directly, or other panels that it depends
// on. It closes with the last of them. What goes wrong is logged and the call returns without effect.
class UIMgr final : public TMonoSingleton<UIMgr> {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[Tools]/UIMgr"};
    // Sees what the others did in the frame before, and in this one.
    static constexpr Engine::FrameOrder kFrameOrder{-100, 100};
    // Between the canvases of one panel, in sorting order.
    static constexpr int CANVAS_OFFSET = 10;

    // --- opening ---

    void OpenPanel(AnyUIID uiID, PanelType type, PanelListener listener, std::vector<Arg> args);
    void OpenPanel(AnyUIID uiID, std::vector<Arg> args = {}) {
        OpenPanel(uiID, PanelType::Auto, {}, std::move(args));
    }
    template <std::invocable<const Ref<AbstractPanel>&> Listener>
    void OpenPanel(AnyUIID uiID, Listener listener, std::vector<Arg> args = {}) {
        OpenPanel(uiID, PanelType::Auto, std::move(listener), std::move(args));
    }
    void OpenTopPanel(AnyUIID uiID, PanelListener listener = {}, std::vector<Arg> args = {}) {
        OpenPanel(uiID, PanelType::Top, std::move(listener), std::move(args));
    }
    void OpenBottomPanel(AnyUIID uiID, PanelListener listener = {}, std::vector<Arg> args = {}) {
        OpenPanel(uiID, PanelType::Bottom, std::move(listener), std::move(args));
    }
    // Lies so far above its master, or below, and closes with it.
    void OpenDependPanel(int masterPanelID, AnyUIID uiID, PanelListener listener = {},
                         int sortIndexOffset = 1, std::vector<Arg> args = {});

    // --- closing ---

    // On behalf of itself and of the master it is shown for. Another master may keep it open.
    void ClosePanel(const Ref<AbstractPanel>& panel);
    void ClosePanelAsUIID(AnyUIID uiID);
    // Also those to which others lead as they close.
    void ClosePanelsOf(PanelRole role);
    void CloseDependPanel(int masterPanelID, AnyUIID uiID);
    // The panel it is shown for, or the one at the end of that chain.
    void CloseParentPanel(const Ref<AbstractPanel>& panel, bool allParent);
    // Those that the filter accepts, all without one; and everything cached.
    void DestroyAllPanel(const PanelFilter& filter = {});

    // --- looking up ---

    // The topmost open one. Nothing while its template couldn't be loaded.
    template <class T = AbstractPanel> Ref<T> FindPanel(AnyUIID uiID) const {
        const Ref<AbstractPanel> panel = FindOpenPanel(uiID);
        if constexpr (std::same_as<T, AbstractPanel>) return panel;
        else return panel.template As<T>();
    }
    // Whether this instance is, and not only kept for reuse.
    bool IsOpen(const Ref<AbstractPanel>& panel) const;
    // A singleton page that was attached to an open panel.
    Ref<AbstractPage> FindPanelPage(int panelID, AnyUIID uiID) const;
    // The topmost panel's id; with a filter, that of the topmost among those listed (`white`) or not listed.
    // -1 when there is none.
    int FindTopPanel() const;
    int FindTopPanel(const std::vector<AnyUIID>& filter, bool white) const;
    // Of one of these roles. Those without a template don't count.
    int FindTopPanel(std::initializer_list<PanelRole> roles) const;

    // --- state ---

    // An invisible panel stays open.
    void SetPanelVisible(AnyUIID uiID, bool visible);
    void SetPanelVisible(const Ref<AbstractPanel>& panel, bool visible);
    // Laid over all panels, the topmost included.
    PanelHideMask topPanelHideMask() const { return m_TopPanelHideMask; }
    void SetTopPanelHideMask(PanelHideMask mask);
    void SetPanelSortingOrderDirty() { m_PanelSortingOrderDirty = true; }
    // The next pass gives the panel's state to everything in it again, as to raycasters added since.
    void SetPanelStateDirtyByPanelId(int panelID);
    // Keeps one more closed instance for reuse, until taken back.
    void ShortCachePanel(AnyUIID uiID);
    // `clean` destroys cached instances that nothing entitles any more.
    void UnShortCachePanel(AnyUIID uiID, bool clean);

    Ref<UIRoot> uiRoot() const { return m_UIRoot; }
    // Of ViewEvents, by the id of the panel they concern.
    Ref<EventSystem> uiEventSystem() const { return m_UIEventSystem.get(); }
    int nextPanelID() { return ++m_NextPanelID; }

    Ref<IPanelEventLogger> panelEventLogger() const { return m_PanelEventLogger; }
    void SetPanelEventLogger(Ref<IPanelEventLogger> logger) { m_PanelEventLogger = logger; }
    void LogPanelOpen(const std::string& panelName, PanelEventLogType type) const;
    void LogPanelClose(const std::string& panelName, PanelEventLogType type) const;

    // The next control that the player selects counts as new, even if it is the same.
    void ResetCurrentSelectedObj() { m_CurrentSelectedObj.Reset(); }

    // Rolls the number shown in the text to another while the object hops.
    void RefreshTextAndImage(const Ref<SceneObject>& object, const Ref<Engine::Text>& text, int count);

    // --- for pages ---

    // Loads a page into an open panel, below `parent`. A singleton one is loaded once.
    void AttachPage(int panelID, AnyUIID uiID, const Ref<SceneObject>& parent, PageListener listener = {},
                    bool singleton = true);
    // The panel's object was destroyed by others.
    void OnPanelForceDestroy(const AbstractPanel& panel);

    ~UIMgr() override;

protected:
    void OnSingletonInit() override;
    void OnFrame() override;
    void OnLateFrame() override;

private:
    class PanelInfo;
    using PanelInfoList = std::vector<Ref<PanelInfo>>;

    void InitUIRoot();

    // Opening and closing.
    Ref<AbstractPanel> FindOpenPanel(AnyUIID uiID) const;
    Ref<PanelInfo> FindPanelInfo(int panelID) const;
    Ref<PanelInfo> FindLastOpen(int uiID) const;
    Ref<PanelInfo> LoadPanelInfo(int uiID);
    void OpenFor(const Ref<PanelInfo>& info, int masterPanelID, int sortIndexOffset, PanelListener listener,
                 std::vector<Arg> args);
    void AddPanelInfo(const Ref<PanelInfo>& info);
    void RemovePanelInfo(const Ref<PanelInfo>& info);
    void ClosePanelInfo(const Ref<PanelInfo>& info);
    void ClosePanelInfos(const std::vector<int>& panelIDs);
    // Those that depended on it alone go, too.
    void CheckNeedClosePanel(int panelID);
    void DestroyPanelInfo(const Ref<PanelInfo>& info);
    void Retire(const Ref<PanelInfo>& info);
    int GetActiveAndCachedUICount(int uiID) const;

    // The re-sort pass.
    void UpdateOrder();
    void ReSortPanel();
    void SortActivePanelInfo();
    void ApplyVisibility();
    bool DeliverOpenings();
    void UpdateTopMaskPanel();
    void OnBackKeyDownEvent(int key, Args args);

    Pooled<EventSystem> m_UIEventSystem{ObjectPool<EventSystem>::S->Allocate()};
    Ref<UIRoot> m_UIRoot;
    int m_NextPanelID = 0;

    PanelInfoList m_ActivePanelInfoList; // lowest first once sorted, new ones at the end
    std::unordered_map<int, Ref<PanelInfo>> m_ActivePanelInfoMap;
    PanelInfoList m_CachedPanelList;  // closed, oldest first
    PanelInfoList m_RetiredPanelList; // go back to their pool when nobody can be walking over them
    std::vector<int> m_RetiredPanelIDs;

    bool m_PanelSortingOrderDirty = false;
    bool m_IsPanelInfoListChange = false;
    PanelHideMask m_TopPanelHideMask = PanelHideMask::None;
    Ref<IPanelEventLogger> m_PanelEventLogger;
    Ref<SceneObject> m_CurrentSelectedObj;
};

} // namespace Tovin
