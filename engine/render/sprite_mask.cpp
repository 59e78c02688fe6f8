/*
 * Cuts sprites to the rectangles of the masks on their sorting layer. Enabled masks stand in one
 * list; the first Show of each drawing sorts their rectangles by layer into grids, and later calls
 * only search these. Show then adds the quad once for each mask that the grid finds near it, with
 * that mask as clip.
 */
#include "engine/render/sprite_mask.h"

#include "engine/render/rect_grid.h"
#include "engine/scene/look.h"
#include "engine/scene/scene_object.h"

namespace Engine {

static const RegisterComponent<SpriteMask> registeredSpriteMask;

namespace {

std::vector<SpriteMask*> s_Masks;

// By rank; none behind the last that had a mask.
struct Layer {
    std::vector<Rect> masks;
    RectGrid grid;
    bool hasMasks = false; // also while all are scaled to nothing
};
std::vector<Layer> s_Layers;
// Set back to 0 when a mask comes or goes, so that the next Show collects them anew.
uint64_t s_FoundFor = 0; // the drawing

} // namespace

void SpriteMask::OnEnabled() {
    // The rank is read only here, so another layer name takes effect when the mask is next
    // enabled.
    m_Layer = SortingLayerRank(m_SortingLayer);
    m_Place = s_Masks.size();
    s_Masks.push_back(this);
    s_FoundFor = 0;
}
void SpriteMask::OnDisabled() {
    // The last mask fills the gap and learns its new place, which avoids a search. This also holds
    // when the mask is itself the last.
    s_Masks[m_Place] = s_Masks.back();
    s_Masks[m_Place]->m_Place = m_Place;
    s_Masks.pop_back();
    s_FoundFor = 0;
}

Rect SpriteMask::WorldRect() const {
    const Shift shift = Look::ShiftOf(Node());
    // A mirrored object has a negative scale, but the size has to stay positive.
    const Vec2 size = m_Size * glm::abs(Vec2(Node().WorldScale()) * shift.scale);
    return {Vec2(shift(Node().Position())) - size * 0.5f, size};
}

void SpriteMask::FindAll() {
    for (Layer& layer : s_Layers) {
        layer.masks.clear();
        layer.hasMasks = false;
    }
    for (const SpriteMask* mask : s_Masks) {
        const auto rank = static_cast<size_t>(mask->m_Layer);
        if (rank >= s_Layers.size()) s_Layers.resize(rank + 1);
        s_Layers[rank].hasMasks = true;
        const Rect rect = mask->WorldRect();
        // Show divides by the size, so empty rectangles stay out. The layer is marked before this,
        // so its sprites stay hidden.
        if (rect.size.x > 0 && rect.size.y > 0) s_Layers[rank].masks.push_back(rect);
    }
    for (Layer& layer : s_Layers) layer.grid.Index(layer.masks);
}

bool SpriteMask::Show(DrawList& list, const DrawState& state, std::span<const Vertex, 4> quad,
                      const Texture* texture, const Material* material) {
    if (std::exchange(s_FoundFor, list.Drawing()) != list.Drawing()) FindAll();
    const auto rank = static_cast<size_t>(state.order.sortingLayer);
    if (rank >= s_Layers.size() || !s_Layers[rank].hasMasks) return false;
    Vec2 min(state.shift(quad[0].position)), max = min;
    for (const Vertex& vertex : quad) {
        const Vec2 corner(state.shift(vertex.position));
        min = glm::min(min, corner);
        max = glm::max(max, corner);
    }
    // A quad across two masks is added twice, each time whole and cut by its clip.
    s_Layers[rank].grid.ForEachIn(min, max, [&](const Rect& rect) {
        Clip clip;
        clip.toShape[0][0] = 1 / rect.size.x;
        clip.toShape[1][1] = 1 / rect.size.y;
        // Maps the mask to 0 to 1: with a left edge at 2 and a width of 4, x = 3 gives 3 / 4 - 2 /
        // 4 = 0.25.
        clip.toShape[3] = Vec4(-rect.min / rect.size, 0, 1);
        // Keeps the clip that already applied, so the mask narrows it further.
        clip.outer = state.clip;
        DrawState masked = state;
        masked.clip = list.AddClip(clip);
        list.AddQuads(masked, quad, texture, material);
    });
    return true;
}

} // namespace Engine
