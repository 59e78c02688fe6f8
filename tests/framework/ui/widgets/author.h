#pragma once

#include <string>

#include "engine/scene/scene_object.h"
#include "engine/storage/json.h"
#include "engine/templates/node_resolver.h"

// Sets a component's fields as a template does, references included.
template <class T> void Author(const Engine::Ref<T>& component, const std::string& json) {
    const auto data = Engine::JsonDocument::Parse(json, "test");
    Engine::NodeResolver nodes(component->Node(), "test");
    Engine::FieldReader reader(data.Root(), &nodes);
    component->Fields(reader);
}

// A component that wakes with its fields set.
template <class T>
Engine::Ref<T> AddAuthored(const Engine::Ref<Engine::SceneObject>& node, const std::string& json) {
    node->SetActive(false);
    const auto component = node->Add<T>();
    Author(component, json);
    node->SetActive(true);
    return component;
}
