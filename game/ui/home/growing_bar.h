#pragma once

#include "engine/ui/image.h"

namespace Corvanta::Game {

// Makes the image beside it a bar with two round ends: as wide as its fill amount says, never narrower than
// it is high, and nothing at 0. The image must be sliced and hang on its left edge.
class GrowingBar final : public Engine::Component {
protected:
    void OnWake() override;
    void OnLateFrame() override;

private:
    float m_FullWidth = 0;
};

} // namespace Corvanta::Game
