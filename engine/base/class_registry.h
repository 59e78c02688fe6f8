#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/type_name.h"

namespace Engine {

// Classes that data names by text, grouped by the base they are used as. What isn't registered can't be
// created by data.
template <class Base> class ClassRegistry {
public:
    // By full name ("Tovin.SomeHandler") or else by short name; nothing when unknown.
    static std::unique_ptr<Base> Create(std::string_view name) {
        if (auto found = All().find(name); found != All().end()) return found->second();
        for (auto& [fullName, create] : All()) {
            if (Detail::AfterLastDot(fullName) == name) return create();
        }
        return nullptr;
    }

    // Under T's name. Another class may be made in its place, such as one that knows how to handle T.
    template <class T, class Made = T> static void Add() {
        All()[TypeName<T>()] = []() -> std::unique_ptr<Base> { return std::make_unique<Made>(); };
    }

private:
    using Maker = std::unique_ptr<Base> (*)();
    static std::map<std::string, Maker, std::less<>>& All() {
        static std::map<std::string, Maker, std::less<>> all;
        return all;
    }
};

// One line in the class's source: static const RegisterClass<SomeHandler, IHandler> registeredSomeHandler;
template <class T, class Base> struct RegisterClass {
    RegisterClass() { ClassRegistry<Base>::template Add<T>(); }
};

} // namespace Engine
