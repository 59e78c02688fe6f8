#pragma once

#include "framework/ui/abstract_anim_panel.h"

namespace Corvanta::Game {

// A window that comes up in front of everything else, which is blurred meanwhile, and goes with an animation.
//
// A popup connects its buttons in OnWake and shows what it is about in OnPanelOpen, which may come again
// before it has closed. Who overrides a hook calls this class's first.
class PopupPanel : public Tovin::AbstractAnimPanel {
protected:
    // Leaves with its backdrop, and closes once it is out of sight.
    void HideWithBackdrop();
    // Its buttons can still be hit then, but have nothing more to say.
    bool IsLeaving() const { return m_IsLeaving; }

    void OnOpen() override;
    void OnPanelOpen(Tovin::Args args) override;
    void OnPanelHideComplete() override { CloseSelfPanel(); }
    void OnClose() override;

private:
    void OnPanelUpdate(int key, Tovin::Args args);
    void ShowBackdrop();
    void HideBackdrop();

    Tovin::Ref<Tovin::AbstractAnimPanel> m_Backdrop;
    bool m_IsLeaving = false;
};

} // namespace Corvanta::Game
