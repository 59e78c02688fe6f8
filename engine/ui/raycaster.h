#pragma once

#include <vector>

#include "engine/scene/component_class.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"

namespace Engine {

// A graphic found under a point of the screen.
struct RaycastHit {
    Ref<Graphic> graphic;
    Ref<Camera> camera; // that shows it
    DrawOrder order;
    int place = 0; // in hierarchy order

    SceneObject& Node() const { return graphic->Node(); }
};

// Lets the pointer find the graphics of the canvas on the same object. A canvas without one, or with a
// disabled one, is not touchable; canvases nested in it have their own.
class Raycaster final : public Component {
public:
    // What it finds itself, even while disabled, into a list that is cleared first. Topmost first.
    void Raycast(Vec2 screenPoint, std::vector<RaycastHit>& hits) const;
    // What all enabled ones find, topmost first, exactly as it is drawn.
    static void RaycastAll(Vec2 screenPoint, std::vector<RaycastHit>& hits);

    template <class V> void Fields(V&) {}
};

} // namespace Engine
