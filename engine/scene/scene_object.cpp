/*
 * Keeps the tree of scene objects: who stands below whom, what is active and where things are. An
 * object hangs on a parent's child list or a scene's root list, or on neither while it is a
 * prototype or fresh copy. Create, SetParent and Instantiate link it first and then call
 * RefreshActivity, which wakes or disables the branch if its state changed. Placement setters call
 * PlacementChanged, which marks the branch stale; WorldMatrix computes it again when read.
 */
#include "engine/scene/scene_object.h"

#include <algorithm>

#include "engine/base/console.h"
#include "engine/scene/lifecycle.h"
#include "engine/scene/look.h"
#include "engine/scene/rect_transform.h"

namespace Engine {
namespace {

// Children to visit, while hooks may rearrange the tree. One stack for all nested walks, so that showing and
// hiding objects costs no memory.
std::vector<SceneObject*> s_Walk;

// Copies the children onto the top of s_Walk and drops them at the end. If an outer walk holds 3
// entries, a nested one starts at index 3 and cuts the stack back to 3. Goes by index, since a
// nested insert may move the vector's memory.
template <class Visit> void ForEachChild(std::span<SceneObject* const> children, Visit visit) {
    const size_t begin = s_Walk.size();
    s_Walk.insert(s_Walk.end(), children.begin(), children.end());
    const size_t end = s_Walk.size();
    for (size_t i = begin; i < end; ++i) visit(*s_Walk[i]);
    s_Walk.resize(begin);
}

} // namespace

Ref<SceneObject> SceneObject::Create(std::string name, Ref<SceneObject> parent) {
    auto* object = new SceneObject(std::move(name));
    if (parent) {
        object->LinkTo(parent.Get());
    } else {
        object->m_Scene = &Scenes::Main();
        object->m_Scene->m_Roots.push_back(object);
    }
    object->RefreshActivity();
    return object;
}

Ref<SceneObject> MakePrototype(std::string name) { return new SceneObject(std::move(name)); }

// Doesn't take the object off its parent's or scene's list; whoever deletes it does that first.
// The loop over m_Children relies on this, as a child erasing itself would upset the iteration.
SceneObject::~SceneObject() {
    for (Component* component : m_Components) delete component;
    for (SceneObject* child : m_Children) delete child;
    while (m_Looks) m_Looks->Clear();
}

// --- components ---

Component& SceneObject::Attach(const ComponentClass& componentClass) {
    Component* component = componentClass.create();
    // Node, class and the entry in the list are in place before OnWake, so the hook can use its
    // object and find itself there.
    component->m_Node = this;
    component->m_Class = &componentClass;
    m_Components.push_back(component);
    if (auto* rect = dynamic_cast<RectTransform*>(component)) {
        m_Rect = rect;
        PlacementChanged();
    }
    // On an inactive object waking is left to Activate. Clone relies on this to fill in fields
    // before hooks run.
    if (m_IsActive) {
        component->m_HasWoken = true;
        Guarded([&] { component->OnWake(); }, [&] { return component->Describe(); });
        component->UpdateEnabledState();
    }
    return *component;
}

Component& Attach(SceneObject& object, const ComponentClass& componentClass) {
    return object.Attach(componentClass);
}

Ref<Component> SceneObject::Add(std::string_view className) {
    const ComponentClass* componentClass = ComponentClass::Find(className);
    if (componentClass) return &Attach(*componentClass);
    Console::Error("Unknown component class: " + std::string(className));
    return {};
}

// --- hierarchy ---

void SceneObject::Detach() {
    if (m_Parent) std::erase(m_Parent->m_Children, this);
    if (m_Scene) std::erase(m_Scene->m_Roots, this);
    m_Parent = nullptr;
    m_Scene = nullptr;
}

// Appends as the last sibling and expects the object to be on no other list. Activity isn't
// refreshed, which lets Clone build its tree asleep; the other callers do so afterwards.
void SceneObject::LinkTo(SceneObject* parent) {
    m_Parent = parent;
    parent->m_Children.push_back(this);
    PlacementChanged();
}

void SceneObject::SetParent(Ref<SceneObject> parent, bool keepWorldPlacement) {
    if (parent && parent->IsInside(*this)) {
        Console::Error("'" + Name() + "' can't be moved below itself");
        return;
    }
    // A prototype has neither parent nor scene, so for it an empty parent is a change and puts it
    // into the main scene.
    if (parent.Get() == m_Parent && (m_Parent || m_Scene)) return;

    // Read before Detach, as these values and the scene are found through the parent. An object
    // lifted from below a kept one thus stays kept.
    const Vec3 position = Position();
    const Quat rotation = Rotation();
    const Vec3 scale = WorldScale();
    Scene* scene = parent ? nullptr : InScene();
    Detach();
    if (parent) {
        LinkTo(parent.Get());
    } else {
        m_Scene = scene ? scene : &Scenes::Main();
        m_Scene->m_Roots.push_back(this);
        PlacementChanged();
    }
    if (keepWorldPlacement) {
        SetRotation(rotation);
        const Vec3 above = m_Parent ? m_Parent->WorldScale() : Vec3(1);
        // A world scale of 6 below a parent scaled by 2 gives a local 3. Below a zero scale no
        // local value could restore it, so the old one stays.
        for (int i = 0; i < 3; ++i) m_Scale[i] = above[i] == 0 ? m_Scale[i] : scale[i] / above[i];
        PlacementChanged();
        SetPosition(position);
    }
    RefreshActivity();
}

Ref<SceneObject> SceneObject::Find(std::string_view path) const {
    const SceneObject* object = this;
    while (!path.empty()) {
        // For "Panel/Title" the first round finds Panel and leaves Title, the second empties the
        // path. The first match is final: with two children named Panel, a Title that stands only
        // below the second isn't found.
        const size_t slash = path.find('/');
        const std::string_view name = path.substr(0, slash);
        path = slash == std::string_view::npos ? std::string_view() : path.substr(slash + 1);
        const auto found =
            std::find_if(object->m_Children.begin(), object->m_Children.end(),
                         [&](auto* child) { return !child->IsGone() && child->Name() == name; });
        if (found == object->m_Children.end()) return {};
        object = *found;
    }
    return const_cast<SceneObject*>(object);
}

bool SceneObject::IsInside(const SceneObject& ancestor) const {
    for (const SceneObject* object = this; object; object = object->m_Parent) {
        if (object == &ancestor) return true;
    }
    return false;
}

int SceneObject::SiblingIndex() const {
    const auto& siblings = m_Parent ? m_Parent->m_Children : m_Scene ? m_Scene->m_Roots : m_Children;
    const auto found = std::find(siblings.begin(), siblings.end(), this);
    return found == siblings.end() ? 0 : static_cast<int>(found - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
    if (!m_Parent && !m_Scene) return;
    auto& siblings = m_Parent ? m_Parent->m_Children : m_Scene->m_Roots;
    // Taken out first, so the index counts the remaining siblings: with A, B, C, moving A to 1
    // gives B, A, C.
    std::erase(siblings, this);
    const int last = static_cast<int>(siblings.size());
    siblings.insert(siblings.begin() + std::clamp(index, 0, last), this);
}

void SceneObject::KeepAcrossScenes() {
    if (m_Parent) {
        Console::Warning("'" + Name() + "' stands below another object and can't be kept by itself");
        return;
    }
    Scenes::MoveInto(Scenes::Kept(), this);
}

Scene* SceneObject::InScene() const {
    const SceneObject* top = this;
    while (top->m_Parent) top = top->m_Parent;
    return top->m_Scene;
}

// --- activity ---

void SceneObject::SetActive(bool active) {
    m_IsActiveSelf = active;
    RefreshActivity();
}

void SceneObject::RefreshActivity() {
    // The parent's flag already sums up everything above it. Standing in no scene counts as
    // inactive, which keeps prototypes and fresh copies asleep.
    const bool above = m_Parent ? m_Parent->m_IsActive : m_Scene != nullptr;
    const bool active = m_IsActiveSelf && above && !IsGone();
    if (active == m_IsActive) return;
    active ? Activate() : Deactivate();
}

void SceneObject::Activate() {
    // All flags first: a waking parent already finds its children active.
    const auto mark = [](auto& self, SceneObject& object) -> void {
        object.m_IsActive = true;
        for (SceneObject* child : object.m_Children) {
            if (child->m_IsActiveSelf && !child->IsGone()) self(self, *child);
        }
    };
    mark(mark, *this);
    const auto wake = [](auto& self, SceneObject& object) -> void {
        // By index and with the size read anew, as OnWake may attach components. Stops when a hook
        // switches the object off.
        for (size_t i = 0; i < object.m_Components.size() && object.m_IsActive; ++i) {
            Component& component = *object.m_Components[i];
            if (component.IsGone()) continue;
            // Set before the call, so the component isn't woken twice, even if its hook switches
            // the object off and on. Later activations just update the enabled state.
            if (!std::exchange(component.m_HasWoken, true)) {
                Guarded([&] { component.OnWake(); }, [&] { return component.Describe(); });
            }
            component.UpdateEnabledState();
        }
        ForEachChild(object.m_Children, [&](SceneObject& child) {
            if (child.m_IsActive) self(self, child);
        });
    };
    wake(wake, *this);
}

void SceneObject::Deactivate() {
    // The flags of the whole branch go down first, so hooks find it inactive throughout.
    const auto mark = [](auto& self, SceneObject& object) -> void {
        object.m_IsActive = false;
        for (SceneObject* child : object.m_Children)
            if (child->m_IsActive) self(self, *child);
    };
    mark(mark, *this);
    const auto disable = [](auto& self, SceneObject& object) -> void {
        for (size_t i = 0; i < object.m_Components.size() && !object.m_IsActive; ++i) {
            Routines::StopAllOf(*object.m_Components[i]);
            object.m_Components[i]->UpdateEnabledState();
        }
        ForEachChild(object.m_Children, [&](SceneObject& child) {
            if (!child.m_IsActive) self(self, child);
        });
    };
    disable(disable, *this);
}

// --- placement ---

void SceneObject::PlacementChanged() {
    // Whoever looks at a placement looks at all above it too, so below an unseen change all are unseen.
    if (std::exchange(m_IsChangeUnseen, true)) return;
    // After a look at version 1, a first move makes it 2 and a second one returns above, leaving
    // 2. A reader that remembers 1 still notices.
    ++m_PlacementVersion;
    m_IsWorldStale = true;
    for (SceneObject* child : m_Children) child->PlacementChanged();
}

uint32_t SceneObject::PlacementVersion() const {
    // Asking counts as looking. The loop can stop at the first ancestor already seen, as those
    // above it are seen too.
    for (const SceneObject* o = this; o && o->m_IsChangeUnseen; o = o->m_Parent) o->m_IsChangeUnseen = false;
    return m_PlacementVersion;
}

void SceneObject::ResolvePlacement() const {
    if (!m_Rect) return;
    const Vec2 position = m_Rect->AnchorPoint() + m_Rect->AnchoredPosition();
    m_LocalPosition.x = position.x;
    m_LocalPosition.y = position.y;
}

Vec3 SceneObject::LocalPosition() const {
    ResolvePlacement();
    return m_LocalPosition;
}

void SceneObject::SetLocalPosition(Vec3 position) {
    // The reverse of ResolvePlacement, which would otherwise bring back the old x and y on the
    // next read. For (110, 45) with the anchor point at (100, 50) it stores (10, -5).
    if (m_Rect) m_Rect->m_AnchoredPosition = Vec2(position) - m_Rect->AnchorPoint();
    m_LocalPosition = position;
    PlacementChanged();
}

void SceneObject::SetPosition(Vec3 position) {
    SetLocalPosition(m_Parent ? m_Parent->ToLocal(position) : position);
}

void SceneObject::SetLocalRotation(Quat rotation) {
    m_Rotation = rotation;
    PlacementChanged();
}

Quat SceneObject::Rotation() const { return m_Parent ? m_Parent->Rotation() * m_Rotation : m_Rotation; }

void SceneObject::SetRotation(Quat rotation) {
    SetLocalRotation(m_Parent ? glm::inverse(m_Parent->Rotation()) * rotation : rotation);
}

void SceneObject::SetLocalScale(Vec3 scale) {
    m_Scale = scale;
    PlacementChanged();
}

// Multiplies axis by axis and ignores rotation. Below a parent scaled by (2, 1, 1), an unscaled
// child turned 90 degrees about z reports 2 for x, though its x axis runs along the parent's y.
Vec3 SceneObject::WorldScale() const { return m_Parent ? m_Parent->WorldScale() * m_Scale : m_Scale; }

const Mat4& SceneObject::WorldMatrix() const {
    if (!m_IsWorldStale) return m_World;
    ResolvePlacement();
    const glm::mat3 axes = glm::mat3_cast(m_Rotation);
    const Mat4 local(Vec4(axes[0] * m_Scale.x, 0), Vec4(axes[1] * m_Scale.y, 0), Vec4(axes[2] * m_Scale.z, 0),
                     Vec4(m_LocalPosition, 1));
    m_World = m_Parent ? m_Parent->WorldMatrix() * local : local;
    // Both are cleared together: were the change still unseen, the next PlacementChanged would
    // return early and m_World would stay outdated.
    m_IsWorldStale = m_IsChangeUnseen = false;
    return m_World;
}

Vec3 SceneObject::ToLocal(Vec3 world) const {
    // Step by step from the top, so that a scale of zero costs only its own axis.
    Vec3 local = m_Parent ? m_Parent->ToLocal(world) : world;
    // Undoes the steps of WorldMatrix in reverse: at x = 10 with a scale of 2 and no rotation, 14
    // becomes 4, then 2.
    local = glm::inverse(m_Rotation) * (local - LocalPosition());
    for (int i = 0; i < 3; ++i) local[i] = m_Scale[i] == 0 ? 0 : local[i] / m_Scale[i];
    return local;
}

// --- copies ---

SceneObject* SceneObject::Clone() const {
    RefMap copies;
    size_t parts = 0;
    VisitTree(Inactive::Include, [&](const SceneObject& object) {
        parts += 1 + object.m_Components.size();
        return false;
    });
    copies.reserve(parts);
    const auto copyTree = [&](auto& self, const SceneObject& from) -> SceneObject* {
        auto* to = new SceneObject(from.Name());
        copies[&from] = to;
        to->m_LocalPosition = from.m_LocalPosition;
        to->m_Rotation = from.m_Rotation;
        to->m_Scale = from.m_Scale;
        to->m_Layer = from.m_Layer;
        to->m_Tag = from.m_Tag;
        to->m_IsActiveSelf = from.m_IsActiveSelf;
        for (const Component* component : from.m_Components) {
            if (component->IsGone()) continue;
            Component& copy = to->Attach(*component->m_Class);
            copy.SetName(component->Name());
            copy.m_IsEnabled = component->m_IsEnabled;
            component->m_Class->copy(*component, copy);
            copies[component] = &copy;
        }
        for (const SceneObject* child : from.m_Children) {
            if (!child->IsGone()) self(self, *child)->LinkTo(to);
        }
        return to;
    };
    SceneObject* copy = copyTree(copyTree, *this);
    // A second pass, as a component may refer to something copied after it, such as a later
    // sibling. The cast passes over the objects in the map.
    for (auto& [from, to] : copies) {
        if (auto* component = dynamic_cast<Component*>(to)) component->m_Class->remap(*component, copies);
    }
    return copy;
}

Ref<SceneObject> Instantiate(const Ref<SceneObject>& original, Ref<SceneObject> parent) {
    SceneObject* copy = original->Clone();
    if (parent) {
        copy->LinkTo(parent.Get());
    } else {
        copy->m_Scene = &Scenes::Main();
        copy->m_Scene->m_Roots.push_back(copy);
    }
    // Hooks run only now, with the copy complete, its references remapped and its place in the
    // tree taken.
    copy->RefreshActivity();
    return copy;
}

Ref<SceneObject> FindObject(std::string_view name) {
    const auto find = [&](auto& self, SceneObject& object) -> SceneObject* {
        // Cuts off the whole branch, as what stands below an inactive object is inactive too.
        if (object.IsGone() || !object.IsActive()) return nullptr;
        if (object.Name() == name) return &object;
        for (SceneObject* child : object.Children()) {
            if (SceneObject* found = self(self, *child)) return found;
        }
        return nullptr;
    };
    for (Scene* scene : Scenes::All()) {
        for (SceneObject* root : scene->Roots()) {
            if (SceneObject* found = find(find, *root)) return found;
        }
    }
    return {};
}

} // namespace Engine
