#pragma once

#include "engine/ui/graphic.h"

namespace Tovin {

// Not used by the game yet.
// Catches touches in its rectangle and shows nothing.
class RaycastArea final : public Engine::Graphic {
protected:
    void OnEnabled() override;
};

} // namespace Tovin
