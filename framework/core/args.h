#pragma once

#include <any>
#include <cstdint>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>

#include "engine/base/object.h"
#include "engine/base/type_name.h"

namespace Tovin {

namespace Detail {
template <class T> struct PointsTo { using Type = void; };
template <class T> struct PointsTo<T*> { using Type = T; };
template <class T> struct PointsTo<Engine::Ref<T>> { using Type = T; };
template <class T> inline constexpr bool kIsRef = false;
template <class T> inline constexpr bool kIsRef<Engine::Ref<T>> = true;
} // namespace Detail

// A value of any type on its way to a listener that knows what to expect. Numbers, enumerations and texts
// convert as in a call; scene objects and components arrive as Refs; all else comes out as the type it was.
class Arg {
public:
    Arg();
    Arg(std::nullptr_t) : Arg() {}
    Arg(const Arg&);
    Arg(Arg&&) noexcept;
    Arg& operator=(const Arg&);
    Arg& operator=(Arg&&) noexcept;
    ~Arg();
    template <class T>
    requires(!std::same_as<std::remove_cvref_t<T>, Arg>) Arg(T&& value)
        : m_Value(Hold(std::forward<T>(value))) {}

    bool IsNothing() const { return std::holds_alternative<std::monostate>(m_Value); }

    // Whether it holds just that kind: a truth value, a whole number, a float, a double, a text, or a value
    // of any other type.
    template <class T> bool Is() const {
        if constexpr (std::is_integral_v<T> && !std::same_as<T, bool>) {
            return std::holds_alternative<int64_t>(m_Value);
        } else if constexpr (std::is_arithmetic_v<T> || std::same_as<T, std::string>) {
            return std::holds_alternative<T>(m_Value);
        } else {
            const std::any* const value = std::get_if<std::any>(&m_Value);
            return value && std::any_cast<T>(value);
        }
    }

    // Throws when it holds something else. An object of another class, or gone, reads as an empty Ref.
    template <class T> decltype(auto) Get() const {
        if constexpr (std::same_as<T, bool>) {
            return bool(Held<T, bool>());
        } else if constexpr (std::is_enum_v<T> || std::is_integral_v<T>) {
            return static_cast<T>(Held<T, int64_t>());
        } else if constexpr (std::is_floating_point_v<T>) {
            if (const float* number = std::get_if<float>(&m_Value)) return static_cast<T>(*number);
            if (const int64_t* number = std::get_if<int64_t>(&m_Value)) return static_cast<T>(*number);
            return static_cast<T>(Held<T, double>());
        } else if constexpr (std::same_as<T, std::string>) {
            return Held<T, std::string>(); // by reference
        } else if constexpr (Detail::kIsRef<T>) {
            if (IsNothing()) return T();
            return Held<T, Engine::Ref<Engine::Object>>().template As<typename Detail::PointsTo<T>::Type>();
        } else {
            const T* const value = std::any_cast<T>(&Held<T, std::any>());
            if (!value) ThrowMismatch<T>();
            return static_cast<const T&>(*value);
        }
    }

private:
    using Value = std::variant<std::monostate, bool, int64_t, float, double, std::string,
                               Engine::Ref<Engine::Object>, std::any>;

    template <class T> static Value Hold(T&& value) {
        using V = std::decay_t<T>;
        using Target = typename Detail::PointsTo<V>::Type;
        if constexpr (std::same_as<V, bool> || std::same_as<V, float> || std::same_as<V, double>) {
            return Value(std::in_place_type<V>, value);
        } else if constexpr (std::is_enum_v<V> || std::is_integral_v<V>) {
            return Value(std::in_place_type<int64_t>, static_cast<int64_t>(value));
        } else if constexpr (std::is_convertible_v<V, std::string_view>) {
            return Value(std::in_place_type<std::string>, std::forward<T>(value));
        } else if constexpr (Detail::kIsRef<V>) {
            return Value(std::in_place_type<Engine::Ref<Engine::Object>>, AsObject(value.Get()));
        } else if constexpr (std::is_base_of_v<Engine::Object, Target>) {
            return Value(std::in_place_type<Engine::Ref<Engine::Object>>, value);
        } else {
            return Value(std::in_place_type<std::any>, std::forward<T>(value));
        }
    }
    template <class T> static Engine::Object* AsObject(T* object) {
        if constexpr (std::is_base_of_v<Engine::Object, T>) return object;
        else return dynamic_cast<Engine::Object*>(object);
    }
    template <class Wanted, class T> const T& Held() const {
        const T* const value = std::get_if<T>(&m_Value);
        if (!value) ThrowMismatch<Wanted>();
        return *value;
    }
    template <class T> [[noreturn]] static void ThrowMismatch() {
        throw std::invalid_argument("The argument is no " + Engine::TypeName<T>());
    }

    Value m_Value;
};

// The arguments of one call, as listeners get them: args.Get<bool>(0). Only a view: who needs them later
// copies them into a std::vector<Arg>.
class Args {
public:
    Args() = default;
    Args(std::span<const Arg> list) : m_List(list) {}

    int Count() const { return static_cast<int>(m_List.size()); }
    const Arg& operator[](int index) const {
        if (index < 0 || index >= Count()) throw std::out_of_range("No argument " + std::to_string(index));
        return m_List[static_cast<size_t>(index)];
    }
    template <class T> decltype(auto) Get(int index) const { return (*this)[index].Get<T>(); }
    std::span<const Arg> List() const { return m_List; }

private:
    std::span<const Arg> m_List;
};

} // namespace Tovin
