#pragma once

#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/base/type_name.h"

namespace Engine {

// What a map from full names holds for a class that data names in full ("Tovin.SomeHandler") or by its short
// name. Nothing when it is unknown; throws std::runtime_error when several have that short name.
template <class Map>
auto FindClass(Map& classes, std::string_view name) -> decltype(&classes.begin()->second) {
    if (const auto found = classes.find(name); found != classes.end()) return &found->second;
    auto found = classes.end();
    for (auto entry = classes.begin(); entry != classes.end(); ++entry) {
        if (!entry->first.ends_with(name) || Detail::AfterLastDot(entry->first) != name) continue;
        if (found != classes.end())
            throw std::runtime_error("'" + std::string(name) + "' may be " + found->first + " or " +
                                     entry->first);
        found = entry;
    }
    return found == classes.end() ? nullptr : &found->second;
}

// Classes that data names by text, grouped by the base they are used as. What isn't registered can't be
// created by data.
template <class Base> class ClassRegistry {
public:
    // Of the class that FindClass finds.
    static std::unique_ptr<Base> Create(std::string_view name) {
        const Maker* const create = FindClass(All(), name);
        return create ? (*create)() : nullptr;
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
