#pragma once

#include <span>

#include "engine/render/draw.h"
#include "engine/scene/component.h"

namespace Engine {

// A window for a sorting layer: while there are any for it, sprites on that layer show only inside them. They
// are upright rectangles around their objects and should touch but not overlap.
class SpriteMask final : public Component {
public:
    // Adds what shows through the masks of that layer. False when it has none and nothing was added.
    static bool Show(DrawList& list, const DrawState& state, std::span<const Vertex, 4> quad,
                     const Texture* texture, const Material* material);

    template <class V> void Fields(V& v) {
        v("m_SortingLayer", m_SortingLayer);
        v("m_Size", m_Size);
    }

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Rect WorldRect() const; // as it is seen
    // All there are, as they stand in the current drawing.
    static void FindAll();

    std::string m_SortingLayer = "Item mask";
    Vec2 m_Size{1, 1};
    int m_Layer = 0;    // rank of the sorting layer
    size_t m_Place = 0; // among the active ones
};

} // namespace Engine
