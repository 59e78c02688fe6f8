#pragma once

#include "framework/ui/abstract_anim_panel.h"

namespace Corvanta::Game {

// A window that comes up in front of everything else, which is blurred meanwhile, and goes with an animation.
//
// Who overrides a hook calls this class's first.
class PopupPanel : public Tovin::AbstractAnimPanel {
protected:
    // Leaves with its backdrop, and closes once it is out of sight.
    void HideWithBackdrop();

    void OnOpen() override;
    void OnPanelHideComplete() override { CloseSelfPanel(); }

private:
    void OnPanelUpdate(int key, Tovin::Args args);

    Tovin::Ref<Tovin::AbstractAnimPanel> m_Backdrop;
};

} // namespace Corvanta::Game
