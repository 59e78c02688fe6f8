#pragma once

#include <string_view>
#include <vector>

#include "engine/render/material.h"
#include "engine/scene/scene_object.h"
#include "framework/core/types.h"

// Chores on the scene tree, on angles and on distances. A missing object is passed over in silence.
namespace Tovin::Helper {

// --- placement and parents ---

void SetLocalPosition(const Ref<SceneObject>& tran, float x, float y, float z);
void SetLocalPosition(const Ref<SceneObject>& tran, Engine::Vec3 position);
// With `resetPosition` the object then stands at its parent's own place, unturned and unscaled.
void SetParent(const Ref<SceneObject>& go, const Ref<SceneObject>& parent, bool resetPosition = true);
void ResetTransform(const Ref<SceneObject>& objTrans);
// The last one first.
void DestroyChildren(const Ref<SceneObject>& parent);
// At any depth. An object is no child of its own.
bool IsMyChild(const Ref<SceneObject>& parent, const Ref<SceneObject>& child);

// --- search, through inactive objects as well ---

// Nothing for an empty name; it may be a path such as "Panel/Title".
template <class T> Ref<T> FindChildComponent(const Ref<SceneObject>& parent, std::string_view childName) {
    if (!parent || childName.empty()) return {};
    const Ref<SceneObject> child = parent->Find(childName);
    return child ? child->template Get<T>() : Ref<T>();
}
// The first descendant of that name, a child's own ones before its next sibling.
Ref<SceneObject> FindChildRecursively(const Ref<SceneObject>& parent, std::string_view name);
// All of that name in hierarchy order, the parent included.
std::vector<Ref<SceneObject>> FindChildrenRecursively(const Ref<SceneObject>& parent, std::string_view name);
template <class T>
std::vector<Ref<T>> FindChildrenRecursively(const Ref<SceneObject>& parent, std::string_view name) {
    std::vector<Ref<T>> all;
    for (const auto& object : FindChildrenRecursively(parent, name)) {
        if (const Ref<T> found = object->template Get<T>()) all.push_back(found);
    }
    return all;
}
// The component, added where the object has none.
template <class T> Ref<T> AddComponent(const Ref<SceneObject>& go) {
    const Ref<T> present = go->template Get<T>();
    return present ? present : go->template Add<T>();
}

// --- layers and looks, of an object and all its descendants ---

// Gives them the template's layer.
void PassLayer(const Ref<SceneObject>& from, const Ref<SceneObject>& go);
void SetLayerRecursively(const Ref<SceneObject>& parent, int layer);
// Moves those on the original layer to the new one. Nothing happens unless the parent itself is on it.
void SwitchLayerRecursively(const Ref<SceneObject>& parent, int newLayer, int originalLayer);
// Of everything with a material but particles.
void SetShaderRecursively(const Ref<SceneObject>& parent, const Ref<Engine::Shader>& shader);
// Leaves out inactive objects.
void SetCollider(const Ref<SceneObject>& go, bool hasColider);

// --- angles in degrees ---

Engine::Vec3 IgnoreHeight(Engine::Vec3 point);
// From -180 up to but not including 180.
float AngleFit(float angle);
Engine::Vec3 EulerFit(Engine::Vec3 euler);
// From 0 up to but not including 360.
float AngleFit2(float angle);
// The same direction as `dest`, reached from `begin` by the shortest turn about each axis.
Engine::Vec3 GetSmoothEulerDest(Engine::Vec3 begin, Engine::Vec3 dest);
float Angle2Radian(float angle);
float Radian2Angle(float radian);

// --- distances ---

float Distance(Engine::Vec3 pos1, Engine::Vec3 pos2);
// Seen from above, along y.
float Distance2D(Engine::Vec3 pos1, Engine::Vec3 pos2);
bool IsDistanceLonger(Engine::Vec3 pos1, Engine::Vec3 pos2, float distance);

} // namespace Tovin::Helper
