/*
 * Keeps the enabled colliders in one list sorted by InstanceId and answers questions about points
 * and balls by walking through it. Each shape only supplies Closest, in its own local space;
 * Contains and Touches turn that into an answer for world positions.
 */
#include "engine/physics/collider.h"

#include <algorithm>

#include "engine/scene/scene_object.h"

namespace Engine {

static const RegisterComponent<BoxCollider> registeredBox;
static const RegisterComponent<CircleCollider> registeredCircle;

namespace {

// All that can be hit, in order of creation.
std::vector<Collider*> s_Colliders;

bool IsOlder(const Collider* a, const Collider* b) { return a->InstanceId() < b->InstanceId(); }

// Scaled to nothing in x or y, an object has no area.
bool HasArea(const SceneObject& node) {
    const Mat4& world = node.WorldMatrix();
    return Vec3(world[0]) != Vec3(0) && Vec3(world[1]) != Vec3(0);
}

} // namespace

void Collider::OnEnabled() {
    // One that is enabled again returns to its old place, not to the end.
    s_Colliders.insert(std::lower_bound(s_Colliders.begin(), s_Colliders.end(), this, IsOlder), this);
}

void Collider::OnDisabled() {
    // Erases what the search finds, so the collider must be in the list.
    s_Colliders.erase(std::lower_bound(s_Colliders.begin(), s_Colliders.end(), this, IsOlder));
}

bool Collider::Contains(Vec2 worldPoint) const {
    if (!HasArea(Node())) return false;
    // What lies exactly between two neighbours must not, by rounding, lie in neither.
    constexpr float kRounding = 1e-4f;
    const Vec2 local = Node().ToLocal(Vec3(worldPoint, Node().Position().z));
    // Measured in local units: at scale 10 the tolerance is 1e-3 in the world.
    return glm::distance(Closest(local), local) <= kRounding;
}

bool Collider::Touches(Vec3 worldCenter, float radius) const {
    // The distance is taken in the world, so scaling the object doesn't distort the ball.
    const Vec3 closest = Node().ToWorld(Vec3(Closest(Node().ToLocal(worldCenter)), 0));
    return glm::distance(closest, worldCenter) <= radius;
}

Vec2 BoxCollider::Closest(Vec2 local) const {
    // With center 0 and size 1, (2, 0.2) becomes (0.5, 0.2).
    return glm::clamp(local, center - size * 0.5f, center + size * 0.5f);
}

Vec2 CircleCollider::Closest(Vec2 local) const {
    const float distance = glm::distance(local, center);
    // A point at the center returns early, before a division by zero. With radius 0.5, (2, 0) is
    // scaled by 0.25 to (0.5, 0).
    return distance <= radius ? local : center + (local - center) * (radius / distance);
}

Ref<Collider> Physics::OverlapPoint(Vec2 worldPoint, int layer) {
    Collider* top = nullptr;
    for (Collider* collider : s_Colliders) {
        if (collider->Node().Layer() != layer || collider->IsGone() || !collider->Contains(worldPoint))
            continue;
        // The list runs from oldest to newest, so <= gives a tie to the newer.
        if (!top || collider->Node().Position().z <= top->Node().Position().z) top = collider;
    }
    return top;
}

std::vector<Ref<Collider>> Physics::OverlapSphere(Vec3 worldCenter, float radius) {
    std::vector<Ref<Collider>> found;
    for (Collider* collider : s_Colliders) {
        if (!collider->IsGone() && collider->Touches(worldCenter, radius)) found.push_back(collider);
    }
    return found;
}

} // namespace Engine
