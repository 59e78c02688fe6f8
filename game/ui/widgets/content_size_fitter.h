#pragma once

#include "engine/scene/component_class.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Makes its rectangle as high as what stands in it. To be called after the children have changed.
class ContentSizeFitter final : public Engine::Component {
public:
    void BuildRect();

    template <class V> void Fields(V& v) { v("offset", offset); }

private:
    float offset = 0; // added to the height
};

} // namespace Corvanta::Game
