#pragma once

#include "engine/scene/component.h"
#include "match3/types.h"

namespace Match3Engine {

class ElementItemController;

// The power umbrella's flight from its gauge onto a piece, which becomes an umbrella.
class UmbrellaLauncher final : public Component {
public:
    // The effect is what flies, on the panels' canvas. The piece gets its umbrella even if that goes.
    void ShowUmbrella(const Ref<SceneObject>& effect, const Ref<ElementItemController>& item);

    template <class V> void Fields(V& v) {
        v("bezierPointLengthRatio", bezierPointLengthRatio);
        v("bezierPointRotateAngle", bezierPointRotateAngle);
    }

private:
    // The point that bends the way: how far from the start, as a share of the whole way, and turned by how
    // many degrees.
    float bezierPointLengthRatio = 0.5f;
    float bezierPointRotateAngle = 160;
};

} // namespace Match3Engine
