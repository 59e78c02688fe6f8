#pragma once

#include "engine/scene/look.h"
#include "framework/resources/res_loader.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

// The manager's record of one panel instance, open or cached. Pooled.
class UIMgr::PanelInfo final : public Object, public ICacheAble {
public:
    // --- what it is ---

    int m_PanelID = -1; // of this instance
    int m_UIID = -1;
    UIData* uiData() const { return UIDataTable::Get(m_UIID); }
    bool isReady() const { return bool(m_Panel); }
    int sortIndex() const;
    // The one that the root gave it; -1 where it follows from a master's.
    int handedOutSortIndex() const { return m_NextMaster == m_PanelID ? sortIndex() : -1; }
    PanelHideMask hideMask() const;
    int maxSortingOrder() const;

    Ref<AbstractPanel> m_Panel; // empty until the template has been instantiated
    int m_NextMaster = -1;      // for whom it is to be open
    int m_CurrentMaster = -1;   // for whom it has heard that it is
    int m_SortIndex = -1;
    bool m_IsStateDirty = false; // the next pass applies the state even if it is the same
    std::vector<PanelListener> m_OpenListeners;

    // --- masters ---

    // The newest request of a master takes the place of its older one. Each change makes the panel hear of
    // its opening again.
    void AddMaster(int masterID, int sortIndexOffset, std::vector<Arg> args);
    // By its own id also the master it is shown for.
    void RemoveMaster(int panelID);

    // --- the instance ---

    // Unless that is under way.
    void LoadPanelResAsync();
    // Tells the panel and the listeners that it is open, if they don't know yet and it has woken.
    void OpenPanel();
    void SetActive(bool visible, bool interactive);
    void SetCustomVisibleFlag(bool visible);
    // Leaves nothing of the opening that has ended for the next one.
    void ForgetOpening();

    // --- pages ---

    struct PageWrap {
        int m_UIID;
        Ref<AbstractPage> m_Page = {};
        std::vector<PageListener> m_Listeners = {}; // wait for it to arrive
        bool m_HasArrived = false;
    };
    Ref<AbstractPage> FindPage(int uiID);
    void AttachPage(int uiID, const Ref<SceneObject>& parent, PageListener listener, bool singleton);

    void OnCacheReset() override;

private:
    enum class ePanelState : uint8_t { UnInit, Loading, Ready, UnVisible, OnlyVisible, Interactive };

    // A master's wish that the panel be open.
    struct OpenParam final : ICacheAble {
        int MasterID = -1;
        std::vector<Arg> Args;
        int SortIndexOffset = 0;
        void OnCacheReset() override;
    };
    friend class UIMgr;

    OpenParam* FindRequest(int masterID) const;
    void RemoveRequest(int masterID);
    void SelectNextMaster();

    ResLoader& Loader();
    void OnPanelResLoadFinish(bool succeeded, const Ref<IRes>& res);
    void OnPanelResLoadSuccess(const Ref<SceneObject>& prefab);
    static void CheckClass(const AbstractPage& page, const UIData& data);
    void BindPanel(const Ref<AbstractPanel>& panel);

    PageWrap* FindPageWrap(int uiID);
    void OnPageResLoadFinish(int uiID, const Ref<SceneObject>& parent, const Ref<SceneObject>& prefab,
                             const PageListener& listener, bool singleton);
    Ref<AbstractPage> MakePage(int uiID, const Ref<SceneObject>& parent, const Ref<SceneObject>& prefab);

    std::vector<Pooled<OpenParam>> m_OpenInfoList; // oldest first
    Engine::Vec3 m_DefaultPos{0, 0, 0};
    // A tween of the game may still bring a parked panel back over the others; nobody may touch it there.
    Engine::Look m_ParkedLook;
    ePanelState m_PanelState = ePanelState::UnInit;
    bool m_CustomVisibleFlag = true; // the owner's wish
    Ref<ResLoader> m_ResLoader;
    std::vector<PageWrap> m_PageWrapList;
};

} // namespace Tovin
