#pragma once

#include "engine/scene/component_class.h"

namespace Engine {

// Shows a part of the world, without perspective, looking along its object's z axis. Points of the screen are
// pixels from the bottom left, points of the viewport run from 0 to 1; z is the distance ahead of the camera.
class Camera final : public Component {
public:
    // Half the height of what it shows, in units of the world.
    float OrthographicSize() const { return m_OrthographicSize; }
    void SetOrthographicSize(float size) { m_OrthographicSize = size; }
    // One bit for each layer of objects that it shows.
    uint32_t LayerMask() const { return m_LayerMask; }
    void SetLayerMask(uint32_t mask) { m_LayerMask = mask; }
    bool Sees(int layer) const { return layer >= 0 && layer < 32 && (m_LayerMask >> layer & 1); }

    Vec3 WorldToViewport(Vec3 world) const;
    Vec3 ViewportToWorld(Vec3 viewport) const;
    Vec3 WorldToScreen(Vec3 world) const;
    Vec3 ScreenToWorld(Vec3 screen) const;
    Vec3 ScreenToViewport(Vec3 screen) const;
    Vec3 ViewportToScreen(Vec3 viewport) const;

    template <class V> void Fields(V& v) {
        v("m_OrthographicSize", m_OrthographicSize);
        v("m_LayerMask", m_LayerMask);
    }

private:
    float m_OrthographicSize = 5;
    uint32_t m_LayerMask = ~0u;
};

} // namespace Engine
