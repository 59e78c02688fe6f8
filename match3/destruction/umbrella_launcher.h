#pragma once

#include "engine/scene/component.h"
#include "match3/types.h"

namespace Match3Engine {

class ElementItemController;

// The power umbrella's flight from its gauge onto a piece, which becomes an umbrella.
class UmbrellaLauncher final : public Component {
public:
    // The effect is what flies, somewhere on the panels' canvas.
    void ShowUmbrella(const Ref<SceneObject>& effect, const Ref<ElementItemController>& item);
};

} // namespace Match3Engine
