#pragma once

#include "engine/render/draw.h"
#include "engine/scene/component_class.h"

namespace Engine {

// Shows what stands below it only within its rectangle, or only where the sprite of the Image beside it is
// opaque, which is stretched to it as a whole. To use a sprite as a shape without showing it, disable the
// Image. Touches count within the rectangle.
class Mask final : public Component, public IDrawScope {
public:
    IDrawScope* AsDrawScope() override { return IsEnabled() ? this : nullptr; }
    void Enter(DrawList& list, DrawState& state) override;

    template <class V> void Fields(V&) {}
};

} // namespace Engine
