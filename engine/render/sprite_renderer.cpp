/*
 * Draws a sprite as one quad placed by its object. The local rectangle follows from size, pivot
 * and flips, and its corners are taken to the world both for the bounds and for drawing. The quad
 * goes to the sprite masks first and straight to the draw list only if its layer has none.
 */
#include "engine/render/sprite_renderer.h"

#include "engine/render/sprite_mask.h"
#include "engine/scene/scene_object.h"

namespace Engine {

static const RegisterComponent<SpriteRenderer> registeredSpriteRenderer;

namespace {

// Goes from the bottom left by way of the top left to the bottom right; Draw pairs its texture
// coordinates with this order.
std::array<Vec3, 4> Corners(const SceneObject& node, const Rect& rect) {
    const Vec2 max = rect.Max();
    return {node.ToWorld({rect.min, 0}), node.ToWorld({rect.min.x, max.y, 0}), node.ToWorld({max, 0}),
            node.ToWorld({max.x, rect.min.y, 0})};
}

} // namespace

Rect SpriteRenderer::LocalRect() const {
    if (!m_Sprite) return {};
    const Vec2 size = m_Sprite->Size() / Sprite::kPixelsPerUnit;
    const Vec2 pivot = m_Sprite->Pivot();
    // Flipping mirrors the pivot too, so the sprite turns over around its object: 2 units wide
    // with a pivot of 0.25, it reaches from -0.5 to 1.5, and flipped from -1.5 to 0.5.
    return {-size * Vec2(m_FlipX ? 1 - pivot.x : pivot.x, m_FlipY ? 1 - pivot.y : pivot.y), size};
}

WorldRenderer::Bounds SpriteRenderer::WorldBounds() const {
    const auto corners = Corners(Node(), LocalRect());
    Bounds bounds{corners[0], corners[0]};
    // All four are needed, as a turned object can have any of them outermost.
    for (const Vec3& corner : corners) {
        bounds.min = glm::min(bounds.min, corner);
        bounds.max = glm::max(bounds.max, corner);
    }
    return bounds;
}

void SpriteRenderer::Draw(DrawList& list, const DrawState& state) {
    if (!m_Sprite || m_Color.a <= 0) return;
    const auto corners = Corners(Node(), LocalRect());
    const Vec4 area = m_Sprite->Area();
    // Swapping the ends mirrors the picture, while the corners keep their order.
    const float left = m_FlipX ? area.x + area.z : area.x, right = m_FlipX ? area.x : area.x + area.z;
    const float bottom = m_FlipY ? area.y + area.w : area.y, top = m_FlipY ? area.y : area.y + area.w;
    const uint32_t color = Pack(m_Color);
    const Vertex quad[]{{corners[0], {left, bottom}, color},
                        {corners[1], {left, top}, color},
                        {corners[2], {right, top}, color},
                        {corners[3], {right, bottom}, color}};
    const DrawState placed = Placed(state);
    const Texture* texture = m_Sprite->Picture();
    const Material* material = SharedMaterial().Get();
    if (!SpriteMask::Show(list, placed, quad, texture, material))
        list.AddQuads(placed, quad, texture, material);
}

} // namespace Engine
