#pragma once

#include <vector>

#include "engine/base/maths.h"
#include "engine/scene/component.h"

namespace Engine {

// The area of an object that can be hit: a flat shape in the object's own x and y, which turns and grows with
// it. Counts while it is enabled on an active object.
class Collider : public Component {
public:
    bool Contains(Vec2 worldPoint) const;
    // Whether a ball reaches it.
    bool Touches(Vec3 worldCenter, float radius) const;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    // Of the shape's points the one closest to `local`.
    virtual Vec2 Closest(Vec2 local) const = 0;
};

class BoxCollider final : public Collider {
public:
    Vec2 center{0, 0};
    Vec2 size{1, 1};

    template <class V> void Fields(V& v) {
        v("m_Center", center);
        v("m_Size", size);
    }

private:
    Vec2 Closest(Vec2 local) const override;
};

class CircleCollider final : public Collider {
public:
    Vec2 center{0, 0};
    float radius = 0.5f;

    template <class V> void Fields(V& v) {
        v("m_Center", center);
        v("m_Radius", radius);
    }

private:
    Vec2 Closest(Vec2 local) const override;
};

// Asks which colliders lie where.
class Physics {
public:
    // The one nearest to the camera, which looks along z, whatever its height: a lower z wins, then the
    // newer.
    static Ref<Collider> OverlapPoint(Vec2 worldPoint, int layer);
    // On all layers, oldest first.
    static std::vector<Ref<Collider>> OverlapSphere(Vec3 worldCenter, float radius);
};

} // namespace Engine
