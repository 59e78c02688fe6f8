#pragma once

#include "cash/ui/hud/hud_button.h"

namespace Corvanta::Game {

// Leaves room for the strip that hangs from a level's upper bar, while there is one.
class BelowCashStrip final : public HudButton {
protected:
    void OnWake() override;

private:
    void MakeRoom(int key, Tovin::Args args);

    bool m_HasRoom = false;
};

} // namespace Corvanta::Game
