/*
 * Calls the components' frame hooks in a fixed order and frees destroyed objects when the queue
 * runs, not at once. A component that runs for the first time goes through List into
 * s_NewComponents; RunFirstFrames gives it its first frame and only then enters it in the call
 * lists of the hooks it has. Destroy marks its target gone and queues it, and RunDestroyQueue
 * later runs the last hooks and deletes it. The lists hold plain pointers, so Forget must take a
 * component out of them before it is deleted.
 */
#include "engine/scene/lifecycle.h"

#include <algorithm>
#include <utility>

#include "engine/base/clock.h"
#include "engine/base/console.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/routine.h"
#include "engine/scene/scene_object.h"

namespace Engine {

// The components that have one kind of frame hook, in the order they are called in.
struct Lifecycle::Calls {
    struct Entry {
        int order;
        int id;
        Component* component; // none: removed since the last call
        // Lower order first, then lower id: (-5, 9) comes before (0, 3), and that before (0, 7).
        // The id tells entries of equal order apart, so Remove can find one by binary search.
        bool operator<(const Entry& other) const {
            return order != other.order ? order < other.order : id < other.id;
        }
    };
    std::vector<Entry> entries;
    bool hasGaps = false;

    void Add(Component& component, int order) {
        const Entry entry{order, component.InstanceId(), &component};
        entries.insert(std::upper_bound(entries.begin(), entries.end(), entry), entry);
    }

    void Remove(Component& component, int order) {
        const Entry entry{order, component.InstanceId(), &component};
        const auto found = std::lower_bound(entries.begin(), entries.end(), entry);
        if (found == entries.end() || found->component != &component) return;
        // Leaves a gap rather than erasing. Order and id stay in the entry, so the list remains
        // sorted for the searches in Add and Remove until the next Run drops all gaps in one pass.
        found->component = nullptr;
        hasGaps = true;
    }

    template <class Hook> void Run(Hook hook) {
        if (std::exchange(hasGaps, false))
            std::erase_if(entries, [](const Entry& e) { return !e.component; });
        // Nothing is added or removed while this runs: that happens between the walks.
        for (const Entry& entry : entries) {
            Component& component = *entry.component;
            // A component stays in the list while it is switched off, and a hook called earlier in
            // this walk may have switched it off or destroyed it, so both are checked right before
            // the call.
            if (!component.m_IsRunning || component.IsGone()) continue;
            Guarded([&] { hook(component); }, [&] { return component.Describe(); });
        }
    }
};

Lifecycle::Calls Lifecycle::s_FixedSteps;
Lifecycle::Calls Lifecycle::s_Frames;
Lifecycle::Calls Lifecycle::s_LateFrames;

namespace {

// At most one of delayed, object and component is set. An entry with none of them is spent and
// gets erased at the end of RunDestroyQueue.
struct Doomed {
    Ref<SceneObject> delayed; // lives on until it is due
    double due = 0;
    SceneObject* object = nullptr;
    Component* component = nullptr;
};

std::vector<Component*> s_NewComponents;
std::vector<Doomed> s_Doomed;

} // namespace

void Lifecycle::List(Component& component) {
    // The flag stays set after the first frame, so a component that is switched off and on again
    // doesn't get a second one.
    if (component.m_IsListed) return;
    component.m_IsListed = true;
    s_NewComponents.push_back(&component);
}

void Lifecycle::RunFixedStep() {
    s_FixedSteps.Run([](Component& component) { component.OnFixedStep(); });
}
void Lifecycle::RunFrames() {
    s_Frames.Run([](Component& component) { component.OnFrame(); });
}
void Lifecycle::RunLateFrames() {
    s_LateFrames.Run([](Component& component) { component.OnLateFrame(); });
}

void Lifecycle::RunFirstFrames() {
    // Grows while it runs: what a first frame creates has its own in the same frame.
    for (size_t i = 0; i < s_NewComponents.size(); ++i) {
        Component* component = s_NewComponents[i];
        if (!component || component->IsGone()) continue;
        if (!component->m_IsRunning) {
            // Switched off meanwhile: its turn comes when it is enabled again.
            component->m_IsListed = false;
            continue;
        }
        Guarded([&] { component->OnFirstFrame(); }, [&] { return component->Describe(); });
        const ComponentClass& type = *component->m_Class;
        // Added even if the first frame switched the component off or destroyed it: Run skips it,
        // and Forget finds it by the same orders. Fixed steps all use order 0, which leaves them
        // sorted by id.
        if (type.hasFixedStep) s_FixedSteps.Add(*component, 0);
        if (type.hasFrame) s_Frames.Add(*component, type.order.frame);
        if (type.hasLateFrame) s_LateFrames.Add(*component, type.order.lateFrame);
    }
    s_NewComponents.clear();
}

// Marks the object and its own components but not its children; those are marked when Remove
// reaches them.
void Lifecycle::MarkGone(SceneObject& object) {
    for (Component* component : object.m_Components) MarkGone(*component);
    object.MarkGone();
}

void Lifecycle::MarkGone(Component& component) {
    Routines::StopAllOf(component);
    component.MarkGone();
}

void Destroy(const Ref<SceneObject>& object, float delay) {
    if (!object) return;
    // A delayed object isn't marked gone yet. With a delay of 2 at time 10 it falls due at 12,
    // while a delay of zero or less queues it for removal right away.
    if (delay > 0) {
        s_Doomed.push_back({object, Clock::Time() + delay});
        return;
    }
    s_Doomed.push_back({{}, 0, object.Get()});
    Lifecycle::MarkGone(*object);
}

void Destroy(const Ref<Component>& component) {
    if (!component) return;
    s_Doomed.push_back({{}, 0, nullptr, component.Get()});
    Lifecycle::MarkGone(*component);
}

void Lifecycle::RunDestroyQueue() {
    // By index, as hooks destroy further objects.
    for (size_t i = 0; i < s_Doomed.size(); ++i) {
        // A copy, as hooks may add to s_Doomed and so move its storage. A delayed object that is
        // due goes through Destroy again, which appends it, and this same loop then removes it.
        const Doomed doomed = s_Doomed[i];
        if (doomed.component) Remove(*doomed.component);
        else if (doomed.object) Remove(*doomed.object);
        else if (doomed.delayed && doomed.due <= Clock::Time()) Destroy(doomed.delayed);
        else continue;
        s_Doomed[i] = {};
    }
    // Keeps what isn't due yet.
    std::erase_if(s_Doomed, [](const Doomed& doomed) { return !doomed.delayed; });
}

void Lifecycle::Clear() {
    RunDestroyQueue();
    s_Doomed.clear();
}

void Lifecycle::Remove(SceneObject& object) {
    if (object.m_IsActive) object.Deactivate();
    const auto runHooks = [](auto& self, SceneObject& part) -> void {
        for (size_t i = 0; i < part.m_Components.size(); ++i) {
            Component& component = *part.m_Components[i];
            // The flag is cleared before the call, so OnGone runs at most once, and not at all for
            // a component that never woke.
            if (!std::exchange(component.m_HasWoken, false)) continue;
            Guarded([&] { component.OnGone(); }, [&] { return component.Describe(); });
        }
        MarkGone(part);
        // A child that a hook moves away survives, so the list may shrink.
        const std::vector<SceneObject*> children = part.m_Children;
        for (SceneObject* child : children)
            if (child->m_Parent == &part) self(self, *child);
    };
    runHooks(runHooks, object);
    object.Detach();

    // A second pass, after the hooks have had their chance to move children away: what still
    // stands below the object goes with it and has to leave the call lists first.
    const auto forget = [](auto& self, SceneObject& part) -> void {
        for (Component* component : part.m_Components) Forget(*component);
        for (SceneObject* child : part.m_Children) self(self, *child);
    };
    forget(forget, object);
    // What is queued itself must not be freed twice.
    for (Doomed& doomed : s_Doomed) {
        const SceneObject* node = doomed.component ? &doomed.component->Node() : doomed.object;
        if (node && node->IsInside(object)) doomed = {};
    }
    delete &object;
}

void Lifecycle::Remove(Component& component) {
    component.UpdateEnabledState();
    if (std::exchange(component.m_HasWoken, false)) {
        Guarded([&] { component.OnGone(); }, [&] { return component.Describe(); });
    }
    Forget(component);
    SceneObject& node = component.Node();
    // The node lives on, so neither its list nor its m_Rect may keep a pointer to the component.
    std::erase(node.m_Components, &component);
    if (static_cast<Component*>(node.m_Rect) == &component) node.m_Rect = nullptr;
    delete &component;
}

void Lifecycle::Forget(Component& component) {
    if (!component.m_IsListed) return;
    const ComponentClass& type = *component.m_Class;
    if (type.hasFixedStep) s_FixedSteps.Remove(component, 0);
    if (type.hasFrame) s_Frames.Remove(component, type.order.frame);
    if (type.hasLateFrame) s_LateFrames.Remove(component, type.order.lateFrame);
    // Set to null rather than erased, since RunFirstFrames walks this list by index and would
    // otherwise skip an entry.
    std::replace(s_NewComponents.begin(), s_NewComponents.end(), &component,
                 static_cast<Component*>(nullptr));
}

} // namespace Engine
