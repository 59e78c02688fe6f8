#pragma once

#include <array>
#include <charconv>
#include <concepts>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/enum_name.h"
#include "engine/base/fields.h"
#include "engine/base/maths.h"
#include "engine/storage/json.h"

namespace Engine {

// Finds what a text in the data refers to: a path from the component's own node to another node, or the path
// of an asset. Throws with a clear message when there is none.
class RefResolver {
public:
    virtual ~RefResolver() = default;
    // "." is the node itself, "../Title" its sibling, "Panel/Title" a descendant, "@UI/Coin" an asset. `fits`
    // tells whether an object or one of its components is of the wanted type and picks it. Nothing when what
    // lies there is of another type.
    virtual Object* Resolve(const std::string& text, Object* (*fits)(Object*)) = 0;
};

namespace Detail {
template <class F> inline constexpr bool CanBeNull = std::is_same_v<F, JsonDocument>;
template <class T> inline constexpr bool CanBeNull<std::shared_ptr<T>> = true;
} // namespace Detail

// Fills a class's fields from a JSON object. A field that the data doesn't name keeps its value. Faults are
// thrown as std::runtime_error that name the field, or put into a list where one is given: then a faulty
// field keeps its value and the others are still read.
class FieldReader {
public:
    explicit FieldReader(JsonView data, RefResolver* refs = nullptr,
                         std::vector<std::string>* faults = nullptr)
        : m_Data(data), m_Refs(refs), m_Faults(faults) {}

    template <class F> void operator()(const char* name, F& field) {
        m_Known.push_back(name);
        const JsonView value = m_Data[name];
        if (!value.Exists() || (m_AllowsUnknown && value.IsNull() && !Detail::CanBeNull<F>)) return;
        if (!m_Faults) return ReadNamed(name, value, field);
        try {
            ReadNamed(name, value, field);
        } catch (const std::exception& error) {
            m_Faults->push_back(error.what());
        }
    }

    // Names in the data that no field has, most likely misspelt.
    std::vector<std::string> UnknownNames() const;
    // Unknown names in records within the data are a fault, unless it is called for: saved data may come from
    // a version of the game that had other fields. Nor is null where a value is expected: it counts as not
    // given.
    void AllowUnknownNames() { m_AllowsUnknown = true; }

private:
    template <class F> void ReadNamed(std::string_view name, JsonView value, F& field) {
        try {
            Read(value, field);
        } catch (const std::exception& error) {
            ThrowWithin(name, error);
        }
    }
    template <class F> void ReadItem(size_t index, JsonView value, F& field) {
        try {
            Read(value, field);
        } catch (const std::exception& error) {
            ThrowWithin(index, error);
        }
    }

    void Read(JsonView value, bool& field);
    void Read(JsonView value, std::string& field);
    void Read(JsonView value, Vec2& field);
    void Read(JsonView value, Vec3& field);
    void Read(JsonView value, Vec4& field);
    void Read(JsonView value, Vector2Int& field);
    // Left, bottom, width and height.
    void Read(JsonView value, Rect& field);
    // "#RRGGBB", "#RRGGBBAA" or numbers from 0 to 1.
    void Read(JsonView value, Color& field);
    void Read(JsonView value, JsonDocument& field);

    void Read(JsonView value, uint64_t& field);
    template <std::integral T> void Read(JsonView value, T& field) {
        const int64_t number = CheckedInteger(value);
        if (!std::in_range<T>(number)) ThrowOutOfRange(value);
        field = static_cast<T>(number);
    }
    template <std::floating_point T> void Read(JsonView value, T& field) {
        field = static_cast<T>(CheckedNumber(value));
    }
    // Its member's name or its number.
    template <class T>
    requires std::is_enum_v<T>
    void Read(JsonView value, T& field) {
        field = static_cast<T>(CheckedMember(value, EnumMembers::Of<T>()));
    }
    template <class T> void Read(JsonView value, std::vector<T>& field) {
        Expect(value.IsArray(), value, "a list");
        std::vector<T> items(value.Size());
        for (size_t i = 0; i < items.size(); ++i) {
            T item{};
            ReadItem(i, value[i], item);
            items[i] = std::move(item);
        }
        field = std::move(items);
    }
    template <class T, size_t N> void Read(JsonView value, std::array<T, N>& field) {
        Expect(value.IsArray() && value.Size() <= N, value, "a list of at most " + std::to_string(N));
        for (size_t i = 0; i < value.Size(); ++i) ReadItem(i, value[i], field[i]);
    }
    // Keys may be texts or whole numbers.
    template <class K, class T> void Read(JsonView value, std::map<K, T>& field) {
        Expect(value.IsObject(), value, "an object");
        std::map<K, T> items;
        value.ForEachMember([&](const std::string& name, JsonView item) {
            if constexpr (std::same_as<K, std::string>) {
                ReadNamed(name, item, items[name]);
            } else {
                K key{};
                const auto end = name.data() + name.size();
                const auto parsed = std::from_chars(name.data(), end, key);
                if (parsed.ec != std::errc() || parsed.ptr != end) {
                    throw std::runtime_error("expected whole numbers as keys, found '" + name + "'");
                }
                ReadNamed(name, item, items[key]);
            }
        });
        field = std::move(items);
    }
    template <class T> void Read(JsonView value, std::shared_ptr<T>& field) {
        const auto made = value.IsNull() ? nullptr : std::make_shared<T>();
        if (made) Read(value, *made);
        field = made;
    }
    template <class T> void Read(JsonView value, Ref<T>& field) {
        Object* found = ResolveRef(value, [](Object* o) { return dynamic_cast<T*>(o) ? o : nullptr; });
        if (!found && !value.Text().empty()) {
            throw std::runtime_error("'" + value.Text() + "' is no " + std::string(ShortTypeName<T>()));
        }
        field = dynamic_cast<T*>(found);
    }
    template <class T>
    requires HasFields<T, FieldReader>
    void Read(JsonView value, T& field) {
        Expect(value.IsObject(), value, "an object");
        FieldReader inner(value, m_Refs);
        inner.m_AllowsUnknown = m_AllowsUnknown;
        field.Fields(inner);
        if (!m_AllowsUnknown) inner.RefuseUnknown();
    }

    void RefuseUnknown() const;
    static void Expect(bool met, JsonView value, const std::string& wanted);
    static int64_t CheckedInteger(JsonView value);
    static int64_t CheckedMember(JsonView value, const EnumMembers& members);
    static double CheckedNumber(JsonView value);
    [[noreturn]] static void ThrowOutOfRange(JsonView value);
    // The same fault, with the place where it was met in front.
    [[noreturn]] static void ThrowWithin(std::string_view name, const std::exception& error);
    [[noreturn]] static void ThrowWithin(size_t index, const std::exception& error);
    Object* ResolveRef(JsonView value, Object* (*fits)(Object*));

    JsonView m_Data;
    RefResolver* m_Refs;
    std::vector<std::string>* m_Faults;
    bool m_AllowsUnknown = false;
    std::vector<std::string_view> m_Known; // as the class names them, so they last
};

} // namespace Engine
