#include "engine/render/sprite_mask.h"

#include "engine/scene/look.h"
#include "engine/scene/scene_object.h"

namespace Engine {

static const RegisterComponent<SpriteMask> registered;

namespace {
std::vector<SpriteMask*> s_Active;
}

void SpriteMask::OnEnabled() {
    m_Layer = SortingLayerRank(m_SortingLayer);
    s_Active.push_back(this);
}
void SpriteMask::OnDisabled() { std::erase(s_Active, this); }

Rect SpriteMask::WorldRect() const {
    const Shift shift = Look::ShiftOf(Node());
    const Vec2 size = m_Size * glm::abs(Vec2(Node().WorldScale()) * shift.scale);
    return {Vec2(shift(Node().Position())) - size * 0.5f, size};
}

bool SpriteMask::Show(DrawList& list, const DrawState& state, std::span<const Vertex, 4> quad,
                      const Texture* texture, const Material* material) {
    Vec2 min(state.shift(quad[0].position)), max = min;
    for (const Vertex& vertex : quad) {
        const Vec2 corner(state.shift(vertex.position));
        min = glm::min(min, corner);
        max = glm::max(max, corner);
    }
    bool hasMask = false;
    for (const SpriteMask* mask : s_Active) {
        if (mask->m_Layer != state.order.sortingLayer) continue;
        hasMask = true;
        const Rect rect = mask->WorldRect();
        const Vec2 end = rect.Max();
        if (rect.size.x <= 0 || rect.size.y <= 0) continue;
        if (min.x >= end.x || min.y >= end.y || max.x <= rect.min.x || max.y <= rect.min.y) continue;
        Clip clip;
        clip.toShape[0][0] = 1 / rect.size.x;
        clip.toShape[1][1] = 1 / rect.size.y;
        clip.toShape[3] = Vec4(-rect.min / rect.size, 0, 1);
        clip.outer = state.clip;
        DrawState masked = state;
        masked.clip = list.AddClip(clip);
        list.AddQuads(masked, quad, texture, material);
    }
    return hasMask;
}

} // namespace Engine
