#pragma once

#include "framework/ui/abstract_panel.h"

namespace Corvanta::Game {

// Unseen, above everything and gone after a moment: so that the second of two quick taps doesn't hit what the first
// one brought up.
class TopMaskPanel final : public Tovin::AbstractPanel {
protected:
    // May name the seconds.
    void OnPanelOpen(Tovin::Args args) override;

private:
    void Finish();
    float m_CloseDelayTime = 0.5f;
};

} // namespace Corvanta::Game
