#pragma once

#include "framework/ui/abstract_anim_panel.h"

namespace Corvanta::Game {

// A window about play money, over a darkened screen. It closes once it is out of sight.
//
// Who overrides a hook calls this class's first.
class CashPopup : public Tovin::AbstractAnimPanel {
protected:
    // From here on its buttons have nothing more to say.
    void Leave();
    bool IsLeaving() const { return m_IsLeaving; }

    void OnPanelOpen(Tovin::Args args) override;
    void OnPanelHideComplete() override { CloseSelfPanel(); }

private:
    bool m_IsLeaving = false;
};

} // namespace Corvanta::Game
