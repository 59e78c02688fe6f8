#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/maths.h"
#include "engine/base/object.h"
#include "engine/scene/component_class.h"

namespace Engine {

class Look;
class RectTransform;
class Scene;

enum class Inactive { Skip, Include };

// A named node of the scene tree: a placement, components and children, which it owns.
class SceneObject final : public Object {
public:
    // A new active object, under the parent or at the top of the main scene.
    static Ref<SceneObject> Create(std::string name, Ref<SceneObject> parent = {});

    // --- components, in order of attaching ---

    // On an active object the component wakes before this returns.
    template <class T> Ref<T> Add() { return static_cast<T*>(&Attach(ComponentClass::Of<T>())); }
    // By full or short class name; empty and logged when not registered.
    Ref<Component> Add(std::string_view className);

    // The first component that is a T or derives from it. T may be an interface.
    template <class T> Ref<T> Get() const;
    template <class T> std::vector<Ref<T>> GetAll() const;
    // On this object, else in its descendants, in hierarchy order.
    template <class T> Ref<T> GetInChildren(Inactive inactive = Inactive::Skip) const;
    template <class T> std::vector<Ref<T>> GetAllInChildren(Inactive inactive = Inactive::Skip) const;
    // On this object, else on the nearest ancestor that has one.
    template <class T> Ref<T> GetInParents() const;
    std::span<Component* const> Components() const { return m_Components; }

    // --- hierarchy ---

    Ref<SceneObject> Parent() const { return m_Parent; }
    void SetParent(Ref<SceneObject> parent, bool keepWorldPlacement = true);
    std::span<SceneObject* const> Children() const { return m_Children; }
    int ChildCount() const { return static_cast<int>(m_Children.size()); }
    Ref<SceneObject> Child(int index) const { return m_Children.at(static_cast<size_t>(index)); }
    // A direct child by name, or a deeper one by "Panel/Title"; inactive ones too. "" is the object itself.
    Ref<SceneObject> Find(std::string_view path) const;
    bool IsInside(const SceneObject& ancestor) const; // true for the object itself
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    // As a player sees it: over or behind all its siblings. What is drawn later covers what came before.
    void MoveToFront() { SetSiblingIndex(1 << 30); }
    void MoveToBack() { SetSiblingIndex(0); }

    // --- state ---

    bool IsActiveSelf() const { return m_IsActiveSelf; }
    // Itself and through all its parents.
    bool IsActive() const { return m_IsActive; }
    // Wakes, enables or disables components before it returns, parents before children.
    void SetActive(bool active);

    int Layer() const { return m_Layer; }
    void SetLayer(int layer) { m_Layer = layer; }
    const std::string& Tag() const { return m_Tag; }
    void SetTag(std::string tag) { m_Tag = std::move(tag); }

    // The object stays when its scene is unloaded. Only for objects at the top.
    void KeepAcrossScenes();
    Scene* InScene() const;

    // --- placement; y points up, angles in degrees ---

    Vec3 LocalPosition() const;
    void SetLocalPosition(Vec3 position);
    Vec3 Position() const { return Vec3(WorldMatrix()[3]); }
    void SetPosition(Vec3 position);
    Quat LocalRotation() const { return m_Rotation; }
    void SetLocalRotation(Quat rotation);
    Vec3 LocalEuler() const { return ToEuler(m_Rotation); }
    void SetLocalEuler(Vec3 degrees) { SetLocalRotation(FromEuler(degrees)); }
    Quat Rotation() const;
    void SetRotation(Quat rotation);
    Vec3 LocalScale() const { return m_Scale; }
    void SetLocalScale(Vec3 scale);
    void SetLocalScale(float scale) { SetLocalScale(Vec3(scale)); }
    // Along the object's own axes, as far as parents allow to tell.
    Vec3 WorldScale() const;

    const Mat4& WorldMatrix() const;
    Vec3 ToWorld(Vec3 local) const { return Vec3(WorldMatrix() * Vec4(local, 1)); }
    // An axis that is scaled to zero gives 0.
    Vec3 ToLocal(Vec3 world) const;

    // The object's rectangle, if it is part of a canvas.
    RectTransform* Rect() const { return m_Rect; }
    // Changes whenever the world placement or the rectangle may have: lets others cache what they derive.
    uint32_t PlacementVersion() const;
    // Whether effects show it elsewhere or otherwise than it is, see Look.
    bool HasLook() const { return m_Looks; }

private:
    friend class Component;
    friend class Lifecycle;
    friend class Look;
    friend class RectTransform;
    friend class Scene;
    friend class Scenes;
    friend Ref<SceneObject> Instantiate(const Ref<SceneObject>&, Ref<SceneObject>);
    friend Ref<SceneObject> MakePrototype(std::string name);
    friend Component& Attach(SceneObject& object, const ComponentClass& componentClass);
    friend void Destroy(const Ref<SceneObject>& object, float delay);
    friend void Destroy(const Ref<Component>& component);

    explicit SceneObject(std::string name) { SetName(std::move(name)); }
    ~SceneObject() override;

    Component& Attach(const ComponentClass& componentClass);
    void Detach(); // from parent or scene
    void LinkTo(SceneObject* parent);
    void RefreshActivity();
    void Activate();
    void Deactivate();
    void PlacementChanged();
    void ResolvePlacement() const;
    // A deep copy in no scene, asleep.
    SceneObject* Clone() const;
    template <class Visit> bool VisitTree(Inactive inactive, Visit&& visit) const;

    std::vector<Component*> m_Components;
    std::vector<SceneObject*> m_Children;
    SceneObject* m_Parent = nullptr;
    Scene* m_Scene = nullptr; // only where it stands at the top of one
    RectTransform* m_Rect = nullptr;
    Look* m_Looks = nullptr;

    // With a rectangle, x and y follow from the parent's size and are brought up to date on reading.
    mutable Vec3 m_LocalPosition{0, 0, 0};
    Quat m_Rotation{1, 0, 0, 0};
    Vec3 m_Scale{1, 1, 1};
    mutable Mat4 m_World{1};
    mutable bool m_IsWorldStale = true;
    uint32_t m_PlacementVersion = 1;
    // Nobody has looked at the placement since it changed last, so further changes need no telling.
    mutable bool m_IsChangeUnseen = true;

    int m_Layer = 0;
    std::string m_Tag;
    bool m_IsActiveSelf = true;
    bool m_IsActive = false;
};

// A deep copy: components, authored fields and children, with references inside the copy pointing to the
// copied objects. Wakes before this returns when the parent is active. Without a parent it stands at the top
// of the main scene.
Ref<SceneObject> Instantiate(const Ref<SceneObject>& original, Ref<SceneObject> parent = {});
template <class T> Ref<T> Instantiate(const Ref<T>& original, Ref<SceneObject> parent = {}) {
    return Instantiate(Ref<SceneObject>(&original->Node()), parent)->template Get<T>();
}

// An object in no scene, only there to be instantiated. Never wakes.
Ref<SceneObject> MakePrototype(std::string name);

// Reads as gone at once; hooks run and memory goes after the frame's late updates. Children that are
// re-parented before then survive. Empty handles are fine. With a delay in scaled seconds it first lives on.
void Destroy(const Ref<SceneObject>& object, float delay = 0);
void Destroy(const Ref<Component>& component);

// Anywhere in the loaded scenes, active objects only.
Ref<SceneObject> FindObject(std::string_view name);
template <class T> Ref<T> FindComponent();
template <class T> std::vector<Ref<T>> FindComponents();

// --- templates' bodies ---

template <class T> Ref<T> SceneObject::Get() const {
    for (Component* component : m_Components) {
        if (auto* found = dynamic_cast<T*>(component); found && !component->IsGone()) return found;
    }
    return {};
}

template <class T> std::vector<Ref<T>> SceneObject::GetAll() const {
    std::vector<Ref<T>> all;
    for (Component* component : m_Components) {
        if (auto* found = dynamic_cast<T*>(component); found && !component->IsGone()) all.push_back(found);
    }
    return all;
}

// Stops when a visit returns true.
template <class Visit> bool SceneObject::VisitTree(Inactive inactive, Visit&& visit) const {
    if (inactive == Inactive::Skip && !m_IsActive) return false;
    if (visit(*this)) return true;
    for (SceneObject* child : m_Children) {
        if (!child->IsGone() && child->VisitTree(inactive, visit)) return true;
    }
    return false;
}

template <class T> Ref<T> SceneObject::GetInChildren(Inactive inactive) const {
    Ref<T> found;
    VisitTree(inactive, [&](const SceneObject& object) { return bool(found = object.Get<T>()); });
    return found;
}

template <class T> std::vector<Ref<T>> SceneObject::GetAllInChildren(Inactive inactive) const {
    std::vector<Ref<T>> all;
    VisitTree(inactive, [&](const SceneObject& object) {
        for (Component* component : object.m_Components) {
            if (auto* found = dynamic_cast<T*>(component); found && !component->IsGone())
                all.push_back(found);
        }
        return false;
    });
    return all;
}

template <class T> Ref<T> SceneObject::GetInParents() const {
    for (const SceneObject* object = this; object; object = object->m_Parent) {
        if (Ref<T> found = object->Get<T>()) return found;
    }
    return {};
}

} // namespace Engine

#include "engine/scene/scenes.h"

namespace Engine {

template <class T> Ref<T> FindComponent() {
    for (Scene* scene : Scenes::All()) {
        for (SceneObject* root : scene->Roots()) {
            if (root->IsGone()) continue;
            if (Ref<T> found = root->GetInChildren<T>()) return found;
        }
    }
    return {};
}

template <class T> std::vector<Ref<T>> FindComponents() {
    std::vector<Ref<T>> all;
    for (Scene* scene : Scenes::All()) {
        for (SceneObject* root : scene->Roots()) {
            if (root->IsGone()) continue;
            for (Ref<T>& found : root->GetAllInChildren<T>()) all.push_back(std::move(found));
        }
    }
    return all;
}

} // namespace Engine
