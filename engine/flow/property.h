#pragma once

#include <functional>
#include <type_traits>

#include "engine/base/maths.h"
#include "engine/base/object.h"

namespace Engine {

// Something of an object that can change smoothly, seen as up to four numbers whatever its type.
struct Property {
    Vec4 (*get)(Object&);
    void (*set)(Object&, const Vec4&);

    template <auto Get, class T> using Value = std::remove_cvref_t<std::invoke_result_t<decltype(Get), T&>>;

    // The one that a class reads and writes by the two methods given.
    template <class T, auto Get, auto Set> static const Property& Of() {
        static constexpr Property property{
            [](Object& object) { return ToNumbers(std::invoke(Get, static_cast<T&>(object))); },
            [](Object& object, const Vec4& numbers) {
                std::invoke(Set, static_cast<T&>(object), FromNumbers<Value<Get, T>>(numbers));
            }};
        return property;
    }

    static Vec4 ToNumbers(float value) { return {value, 0, 0, 0}; }
    static Vec4 ToNumbers(Vec2 value) { return {value, 0, 0}; }
    static Vec4 ToNumbers(Vec3 value) { return {value, 0}; }
    static Vec4 ToNumbers(Vec4 value) { return value; }
    static Vec4 ToNumbers(Color value) { return {value.r, value.g, value.b, value.a}; }

    template <class V> static V FromNumbers(const Vec4& numbers) {
        if constexpr (std::is_same_v<V, bool>) return numbers.x >= 0.5f;
        else if constexpr (std::is_floating_point_v<V>) return numbers.x;
        else if constexpr (std::is_integral_v<V>) return static_cast<V>(std::lround(numbers.x));
        else if constexpr (std::is_same_v<V, Color>) return {numbers.x, numbers.y, numbers.z, numbers.w};
        else return V(numbers);
    }
};

} // namespace Engine
