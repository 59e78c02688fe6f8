/*
 * Draws a line as a row of separate quads, one for each pair of neighbouring points. The points
 * are already in world space, so the object's own place doesn't move them. Width and color run
 * from the start values to the end values by the point's number, not by the distance covered.
 */
#include "engine/render/line_renderer.h"

#include "engine/scene/component_class.h"

namespace Engine {

static const RegisterComponent<LineRenderer> registeredLineRenderer;

WorldRenderer::Bounds LineRenderer::WorldBounds() const {
    if (m_Points.empty()) return {};
    Bounds bounds{m_Points[0], m_Points[0]};
    // Half the larger width on both axes covers the band whichever way it runs.
    const Vec3 half(std::max(m_StartWidth, m_EndWidth) / 2, std::max(m_StartWidth, m_EndWidth) / 2, 0);
    for (const Vec3& point : m_Points) {
        bounds.min = glm::min(bounds.min, point - half);
        bounds.max = glm::max(bounds.max, point + half);
    }
    return bounds;
}

void LineRenderer::Draw(DrawList& list, const DrawState& state) {
    const Vec4 area = m_Sprite ? m_Sprite->Area() : Vec4(0, 0, 1, 1);
    const Texture* texture = m_Sprite ? m_Sprite->Picture() : nullptr;
    const DrawState placed = Placed(state);
    for (size_t i = 1; i < m_Points.size(); ++i) {
        const Vec3 &from = m_Points[i - 1], &to = m_Points[i];
        const Vec2 way(to - from);
        const float length = glm::length(way);
        // Points at the same x and y give no direction, and dividing by the length would fail.
        if (length <= 0) continue;
        // The way turned left by a quarter: (3, 4) has length 5 and gives (-0.8, 0.6).
        const Vec3 aside(-way.y / length, way.x / length, 0);
        const auto at = [&](size_t point) {
            // With 5 points, point 1 is at 0.25. The loop needs two points to run, so the divisor
            // is at least 1.
            return static_cast<float>(point) / static_cast<float>(m_Points.size() - 1);
        };
        const auto colorAt = [&](float t) {
            return Pack({Lerp(m_StartColor.r, m_EndColor.r, t), Lerp(m_StartColor.g, m_EndColor.g, t),
                         Lerp(m_StartColor.b, m_EndColor.b, t), Lerp(m_StartColor.a, m_EndColor.a, t)});
        };
        const Vec3 startSide = aside * (Lerp(m_StartWidth, m_EndWidth, at(i - 1)) / 2);
        const Vec3 endSide = aside * (Lerp(m_StartWidth, m_EndWidth, at(i)) / 2);
        const uint32_t start = colorAt(at(i - 1)), end = colorAt(at(i));
        const Vertex quad[]{{from - startSide, {area.x, area.y}, start},
                            {from + startSide, {area.x, area.y + area.w}, start},
                            {to + endSide, {area.x + area.z, area.y + area.w}, end},
                            {to - endSide, {area.x + area.z, area.y}, end}};
        list.AddQuads(placed, quad, texture, SharedMaterial().Get());
    }
}

} // namespace Engine
