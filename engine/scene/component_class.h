#pragma once

#include <concepts>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/fields.h"
#include "engine/base/type_name.h"
#include "engine/scene/component.h"
#include "engine/storage/field_reader.h"

namespace Engine {

// What the engine knows of a component's class: how to make one and how to reach its authored fields.
struct ComponentClass {
    std::string fullName;
    std::string shortName;
    FrameOrder order;
    // Which of the frame hooks it has; the others are never called.
    bool hasFixedStep, hasFrame, hasLateFrame;
    Component* (*create)();
    void (*read)(Component&, FieldReader&);
    void (*copy)(const Component& from, Component& to);
    void (*remap)(Component&, const RefMap&);

    template <class T> static const ComponentClass& Of();

    // Of a registered class, by full or short name; see FindClass.
    static const ComponentClass* Find(std::string_view name);
    static void Register(const ComponentClass& componentClass);
};

// Lets templates name the class. One line in its source:
//     static const RegisterComponent<LoadingPanel> registeredLoadingPanel;
template <class T> struct RegisterComponent {
    RegisterComponent() { ComponentClass::Register(ComponentClass::Of<T>()); }
};

// What SceneObject::Add does, for headers that need no more of it than this.
Component& Attach(SceneObject& object, const ComponentClass& componentClass);
template <class T> Ref<T> Attach(SceneObject& object) {
    return static_cast<T*>(&Attach(object, ComponentClass::Of<T>()));
}

template <class T> const ComponentClass& ComponentClass::Of() {
    static const ComponentClass made = [] {
        ComponentClass c;
        c.fullName = TypeName<T>();
        c.shortName = ShortTypeName<T>();
        if constexpr (requires { T::kFrameOrder; }) c.order = T::kFrameOrder;
        using Hook = void (Component::*)();
        c.hasFixedStep = !requires {
            { &T::OnFixedStep } -> std::same_as<Hook>;
        };
        c.hasFrame = !requires {
            { &T::OnFrame } -> std::same_as<Hook>;
        };
        c.hasLateFrame = !requires {
            { &T::OnLateFrame } -> std::same_as<Hook>;
        };
        c.create = []() -> Component* { return new T; };
        c.read = [](Component& to, FieldReader& reader) { VisitFields(static_cast<T&>(to), reader); };
        c.copy = [](const Component& from, Component& to) {
            CopyFields(static_cast<const T&>(from), static_cast<T&>(to));
        };
        c.remap = [](Component& object, const RefMap& map) { RemapFields(static_cast<T&>(object), map); };
        return c;
    }();
    return made;
}

} // namespace Engine
