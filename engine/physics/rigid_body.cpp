/*
 * Turns a push into an immediate change of velocity; the mode decides whether time step and mass
 * count.
 */
#include "engine/physics/rigid_body.h"

#include "engine/base/clock.h"
#include "engine/scene/component_class.h"

namespace Engine {

static const RegisterComponent<RigidBody> registeredRigidBody;

void RigidBody::AddForce(Vec3 force, ForceMode mode) {
    if (isKinematic) return;
    const bool isLasting = mode == ForceMode::Force || mode == ForceMode::Acceleration;
    const bool feelsMass = mode == ForceMode::Force || mode == ForceMode::Impulse;
    if (isLasting) force *= static_cast<float>(Clock::kFixedStep);
    // With mass 2, an Impulse of 4 adds 2, a VelocityChange of 4 adds 4.
    velocity += feelsMass ? force / mass : force;
}

} // namespace Engine
