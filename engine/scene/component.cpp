/*
 * Derives from the enabled flag, waking and the object's activity whether a component runs, calls
 * the matching hook on each change, and keeps the registry of component classes.
 */
#include "engine/scene/component.h"

#include <map>

#include "engine/base/class_registry.h"
#include "engine/base/console.h"
#include "engine/scene/lifecycle.h"
#include "engine/scene/scene_object.h"

namespace Engine {

std::string Component::Describe() const {
    return (m_Class ? m_Class->shortName : ShortTypeNameOf(*this)) + " on '" +
           (m_Node ? m_Node->Name() : "") + "'";
}

bool Component::IsActive() const { return m_Node->m_IsActive && !IsGone(); }

void Component::SetEnabled(bool enabled) {
    if (m_IsEnabled == enabled) return;
    m_IsEnabled = enabled;
    // Before waking, only the wish is stored.
    if (m_HasWoken) UpdateEnabledState();
}

void Component::UpdateEnabledState() {
    const bool shouldRun = m_IsEnabled && m_HasWoken && IsActive();
    if (shouldRun == m_IsRunning) return;
    // Set before the hook, so that a change of state made inside it compares with the new value.
    m_IsRunning = shouldRun;
    if (shouldRun) Lifecycle::List(*this);
    Guarded([&] { shouldRun ? OnEnabled() : OnDisabled(); }, [&] { return Describe(); });
}

namespace {

std::map<std::string, ComponentClass, std::less<>>& Registered() {
    static std::map<std::string, ComponentClass, std::less<>> classes;
    return classes;
}

} // namespace

void ComponentClass::Register(const ComponentClass& componentClass) {
    // The first class registered under a name stays; emplace ignores later ones.
    Registered().emplace(componentClass.fullName, componentClass);
}

const ComponentClass* ComponentClass::Find(std::string_view name) { return FindClass(Registered(), name); }

} // namespace Engine
