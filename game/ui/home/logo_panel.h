#pragma once

#include "framework/ui/abstract_panel.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Gone as soon as it is open: the loading screen shows the logo.
class LogoPanel final : public Tovin::AbstractPanel {
protected:
    void OnPanelOpen(Tovin::Args) override { CloseSelfPanel(); }
};

} // namespace Corvanta::Game
