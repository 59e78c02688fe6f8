#pragma once

#include "engine/base/maths.h"
#include "engine/scene/component.h"

namespace Engine {

enum class ForceMode { Force, Acceleration, Impulse, VelocityChange };

// What is known of an object's motion. Nothing here moves it: this game's pieces follow their own rules.
class RigidBody final : public Component {
public:
    bool isKinematic = false; // feels no forces
    float mass = 1;
    float drag = 0;
    float angularDrag = 0.05f;
    Vec3 velocity{0, 0, 0};

    void AddForce(Vec3 force, ForceMode mode = ForceMode::Force);

    template <class V> void Fields(V& v) {
        v("m_IsKinematic", isKinematic);
        v("m_Mass", mass);
        v("m_Drag", drag);
        v("m_AngularDrag", angularDrag);
    }
};

} // namespace Engine
