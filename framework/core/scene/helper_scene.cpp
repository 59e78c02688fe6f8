/*
 * Walks scene trees to search them or change layers, shaders and colliders, and does small sums on
 * angles and distances. The changes that reach a whole tree mostly go through one recursive
 * visitor, which takes a parent before its children. Angles are first brought into a single turn,
 * and the smooth turn between two directions is built on that.
 */
#include "framework/core/scene/helper_scene.h"

#include <cmath>

#include "engine/physics/collider.h"
#include "engine/render/particle_system.h"

namespace Tovin::Helper {
namespace {

using Engine::Vec3;

constexpr float kPi = 3.1415927f;

// The parent first, then each child with all that it holds.
template <class Visit> void ForEach(SceneObject& parent, Visit&& visit) {
    visit(parent);
    // The count is read again at each step, and an empty child is skipped, so a visit may change
    // the tree below its object.
    for (int i = 0; i < parent.ChildCount(); ++i) {
        if (const Ref<SceneObject> child = parent.Child(i)) ForEach(*child, visit);
    }
}

} // namespace

void SetLocalPosition(const Ref<SceneObject>& tran, float x, float y, float z) {
    SetLocalPosition(tran, {x, y, z});
}
void SetLocalPosition(const Ref<SceneObject>& tran, Vec3 position) {
    if (tran) tran->SetLocalPosition(position);
}

void SetParent(const Ref<SceneObject>& go, const Ref<SceneObject>& parent, bool resetPosition) {
    if (!go || !parent) return;
    go->SetParent(parent);
    // Comes after the new parent is set, because the local values are relative to it.
    if (resetPosition) ResetTransform(go);
}

void ResetTransform(const Ref<SceneObject>& objTrans) {
    if (!objTrans) return;
    objTrans->SetLocalPosition(Vec3(0));
    objTrans->SetLocalScale(1);
    objTrans->SetLocalEuler(Vec3(0));
}

void DestroyChildren(const Ref<SceneObject>& parent) {
    if (!parent) return;
    // Going backwards keeps the remaining indices valid even if a child leaves the list at once:
    // three children go as 2, 1, 0.
    for (int i = parent->ChildCount(); i-- > 0;) Engine::Destroy(parent->Child(i));
}

bool IsMyChild(const Ref<SceneObject>& parent, const Ref<SceneObject>& child) {
    return parent && child && parent != child && child->IsInside(*parent);
}

Ref<SceneObject> FindChildRecursively(const Ref<SceneObject>& parent, std::string_view name) {
    if (!parent) return {};
    for (int i = 0; i < parent->ChildCount(); ++i) {
        const Ref<SceneObject> child = parent->Child(i);
        if (!child) continue;
        // Compares whole names, so a path with slashes isn't followed here.
        if (child->Name() == name) return child;
        if (const Ref<SceneObject> found = FindChildRecursively(child, name)) return found;
    }
    return {};
}

std::vector<Ref<SceneObject>> FindChildrenRecursively(const Ref<SceneObject>& parent, std::string_view name) {
    std::vector<Ref<SceneObject>> all;
    if (parent)
        ForEach(*parent, [&](SceneObject& object) {
            if (object.Name() == name) all.push_back(&object);
        });
    return all;
}

void PassLayer(const Ref<SceneObject>& from, const Ref<SceneObject>& go) {
    if (from) SetLayerRecursively(go, from->Layer());
}

void SetLayerRecursively(const Ref<SceneObject>& parent, int layer) {
    if (parent) ForEach(*parent, [&](SceneObject& object) { object.SetLayer(layer); });
}

// The walk doesn't stop at a child on another layer. For a chain on layers 5, 8, 5, switching 5 to
// 9 gives 9, 8, 9.
void SwitchLayerRecursively(const Ref<SceneObject>& parent, int newLayer, int originalLayer) {
    if (!parent || parent->Layer() != originalLayer) return;
    ForEach(*parent, [&](SceneObject& object) {
        if (object.Layer() == originalLayer) object.SetLayer(newLayer);
    });
}

void SetShaderRecursively(const Ref<SceneObject>& parent, const Ref<Engine::Shader>& shader) {
    if (!parent) return;
    ForEach(*parent, [&](SceneObject& object) {
        const auto renderer = object.Get<Engine::WorldRenderer>();
        // Leaves out this object alone; its children are still visited.
        if (!renderer || object.Get<Engine::ParticleSystem>()) return;
        const Ref<Engine::Material> material = renderer->OwnMaterial();
        if (material) material->SetShader(shader);
    });
}

void SetCollider(const Ref<SceneObject>& go, bool hasColider) {
    if (!go) return;
    for (const auto& collider : go->GetAllInChildren<Engine::Collider>()) collider->SetEnabled(hasColider);
}

Vec3 IgnoreHeight(Vec3 point) { return {point.x, 0, point.z}; }

// After fmod the angle lies between -360 and 360 with its sign kept, so one correction is enough:
// 270 becomes -90, -190 becomes 170, and 540 becomes 180 and then -180.
float AngleFit(float angle) {
    angle = std::fmod(angle, 360.0f);
    return angle < -180 ? angle + 360 : angle >= 180 ? angle - 360 : angle;
}
Vec3 EulerFit(Vec3 euler) { return {AngleFit(euler.x), AngleFit(euler.y), AngleFit(euler.z)}; }
float AngleFit2(float angle) {
    angle = std::fmod(angle, 360.0f);
    return angle < 0 ? angle + 360 : angle;
}
// The result may lie outside one turn, on purpose for blending: from 350 to 10 the difference -340
// becomes 20, and the result is 370, not 10.
Vec3 GetSmoothEulerDest(Vec3 begin, Vec3 dest) { return begin + EulerFit(dest - begin); }
float Angle2Radian(float angle) { return angle * kPi / 180; }
float Radian2Angle(float radian) { return radian * 180 / kPi; }

float Distance(Vec3 pos1, Vec3 pos2) { return glm::length(pos1 - pos2); }
float Distance2D(Vec3 pos1, Vec3 pos2) { return Distance(IgnoreHeight(pos1), IgnoreHeight(pos2)); }
// Compares squares to spare the root, so the distance must not be negative. An equal distance
// isn't longer: 3 and 4 apart against 5 is 25 > 25, false.
bool IsDistanceLonger(Vec3 pos1, Vec3 pos2, float distance) {
    return glm::dot(pos1 - pos2, pos1 - pos2) > distance * distance;
}

} // namespace Tovin::Helper
