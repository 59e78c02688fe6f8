#pragma once

#include "engine/render/world_renderer.h"

namespace Engine {

// A band through points of the world. A sprite is stretched along each part of it, and gives it soft edges.
class LineRenderer final : public WorldRenderer {
public:
    const std::vector<Vec3>& Points() const { return m_Points; }
    void SetPoints(std::vector<Vec3> points) { m_Points = std::move(points); }
    void SetWidth(float start, float end) { m_StartWidth = start, m_EndWidth = end; }
    void SetColors(Color start, Color end) { m_StartColor = start, m_EndColor = end; }

    Bounds WorldBounds() const override;
    void Draw(DrawList& list, const DrawState& state) override;

    template <class V> void Fields(V& v) {
        WorldRenderer::Fields(v);
        v("m_Points", m_Points);
        v("m_StartWidth", m_StartWidth);
        v("m_EndWidth", m_EndWidth);
        v("m_StartColor", m_StartColor);
        v("m_EndColor", m_EndColor);
        v("m_Sprite", m_Sprite);
    }

private:
    std::vector<Vec3> m_Points;
    float m_StartWidth = 0.1f, m_EndWidth = 0.1f;
    Color m_StartColor, m_EndColor;
    Ref<Sprite> m_Sprite;
};

} // namespace Engine
