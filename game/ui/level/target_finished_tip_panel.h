#pragma once

#include "framework/ui/abstract_panel.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Tells for a moment that all of the level's targets are done, and then lets the bonus show begin.
class TargetFinishedTipPanel final : public Tovin::AbstractPanel {
protected:
    void OnOpen() override;

private:
    Engine::Routine CloseSelfWithDelay(float delay);
};

} // namespace Corvanta::Game
