#pragma once

#include "engine/scene/component.h"

namespace Match3Engine {

// Puts its object behind the board, in the middle of what the camera shows of the level.
class BoardBackground final : public Engine::Component {
protected:
    void OnFirstFrame() override;
};

} // namespace Match3Engine
