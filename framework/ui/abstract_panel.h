#pragma once

#include "framework/ui/abstract_page.h"

namespace Tovin {

// Base of every screen. Its template's top object carries it, a canvas and a raycaster.
//
// At the first opening: OnUIInit, OnBecomeVisible, OnOpen, OnPanelOpen, OnParamUpdate, then the listener
// given to the open call. Opened again while it is open it hears OnPanelOpen and OnParamUpdate only, with the
// new arguments.
class AbstractPanel : public AbstractPage {
public:
    PanelHideMask hideMask() const { return m_HideMask; }
    void SetHideMask(PanelHideMask mask);
    // Whether the panel wishes to be seen. While it doesn't, it stays open.
    bool customVisibleFlag() const { return m_CustomVisibleFlag; }
    void SetCustomVisibleFlag(bool visible);

    // A fixed place in the order of panels; -1: the one that the opening gives it.
    virtual int sortIndex() const { return -1; }
    // That of its first canvas, and the first one free above its last. -1 until it has been numbered.
    int GetSortOrder() const { return m_SortingOrder; }
    int maxSortingOrder() const { return m_MaxSortingOrder; }
    void SetMaxSortingOrder(int order) { m_MaxSortingOrder = order; }
    bool isOrderDirty() const { return m_IsOrderDirty; }
    // To be called after canvases were added to it.
    void SetSortingOrderDirty();
    void SetSiblingIndexAndSortingOrder(int siblingIndex, int sortingOrder);

    // The frame of its last opening, -1 before.
    int64_t lastOpenFrame() const { return m_LastOpenFrame; }

    template <class V> void Fields(V& v) {
        AbstractPage::Fields(v);
        v("m_HideMask", m_HideMask);
    }

protected:
    // At every opening.
    virtual void OnPanelOpen(Args) {}
    virtual void OnBecomeVisible() {}
    virtual void OnBecomeHide() {}
    // BackKey flags. Hidden panels are asked, too.
    virtual int OnBackKeyDown() { return BackKey::kNotHandled; }
    virtual void OnTransitionFinish(int) {}
    // Opened, maybe again, while its object stood ready: what was about to close it must not any more.
    virtual void OnReopen() {}

    void OnViewEvent(ViewEvent event, Args args) override;
    void BeforDestroy() override;
    void OnFirstFrame() override;

private:
    friend class TransitionPanel;
    friend class UIMgr;

    // The manager's steps.
    void OnPanelOpen(bool isFirstOpen, Args args);
    void OnPanelClose(bool destroy);
    void UpdateCanvasSortingOrder();

    PanelHideMask m_HideMask = PanelHideMask::None;
    bool m_CustomVisibleFlag = true;
    int m_SortingOrder = -1;
    int m_MaxSortingOrder = -1;
    bool m_IsOrderDirty = false;
    int64_t m_LastOpenFrame = -1;
};

} // namespace Tovin
