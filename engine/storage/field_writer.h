/*
 * Walks a class's fields and writes each as JSON, without showing the JSON library to those who
 * include it. ToJson hands a writer to the object's Fields, which calls operator() per field; that
 * sets the key and picks a Write overload. The Write overloads break a value down, calling each
 * other for nested ones, until a Put stores a plain value. What they write has to stay in a form
 * that FieldReader accepts.
 */
#pragma once

#include <array>
#include <concepts>
#include <map>
#include <memory>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/base/fields.h"
#include "engine/base/maths.h"
#include "engine/storage/json.h"

namespace Engine {

// Turns a class's fields into a JSON object that FieldReader reads back. References aren't written: data that
// is saved has none.
class FieldWriter {
public:
    // Both are defined in the .cpp, as std::unique_ptr needs the whole State to delete it.
    FieldWriter();
    ~FieldWriter();

    template <class F> void operator()(const char* name, const F& field) {
        Key(name);
        Write(field);
    }

    template <class T> static std::string ToJson(const T& object) {
        FieldWriter writer;
        // Fields also serves FieldReader, which changes what it visits. Here operator() takes each
        // field as const, so the writer leaves the object as it was.
        const_cast<T&>(object).Fields(writer);
        return writer.Text();
    }

private:
    struct State;

    std::string Text() const;
    void Key(const std::string& name);
    void Put(bool value);
    void Put(int64_t value);
    void Put(uint64_t value);
    // JSON knows no endless numbers: they become 0.
    void Put(double value);
    void Put(const JsonDocument& value);
    void Put(const std::string& value);
    void PutNull();
    void Open(bool isArray);
    void Close();

    void Write(bool value) { Put(value); }
    void Write(const std::string& value) { Put(value); }
    template <std::signed_integral T> void Write(T value) { Put(static_cast<int64_t>(value)); }
    template <std::unsigned_integral T> void Write(T value) { Put(static_cast<uint64_t>(value)); }
    template <std::floating_point T> void Write(T value) { Put(static_cast<double>(value)); }
    // Stored by number: a member may be renamed without harm to saved data, but not given another
    // number.
    template <class T>
    requires std::is_enum_v<T>
    void Write(T value) { Put(static_cast<int64_t>(value)); }
    void Write(const Vec2& v) { Write(std::array{v.x, v.y}); }
    void Write(const Vec3& v) { Write(std::array{v.x, v.y, v.z}); }
    void Write(const Vec4& v) { Write(std::array{v.x, v.y, v.z, v.w}); }
    void Write(const Vector2Int& v) { Write(std::array{v.x, v.y}); }
    // Corner first, then size, as FieldReader puts them back.
    void Write(const Rect& r) { Write(std::array{r.min.x, r.min.y, r.size.x, r.size.y}); }
    void Write(const JsonDocument& document) { Put(document); }
    void Write(const Color& c) { Write(std::array{c.r, c.g, c.b, c.a}); }
    template <class T> void WriteAll(const T& items) {
        Open(true);
        for (const typename T::value_type& item : items) Write(item);
        Close();
    }
    template <class T> void Write(const std::vector<T>& items) { WriteAll(items); }
    template <class T, size_t N> void Write(const std::array<T, N>& items) { WriteAll(items); }
    template <class K, class T> void Write(const std::map<K, T>& items) {
        Open(false);
        for (const auto& [key, item] : items) {
            // The key has to be set before each item, as writing a nested item overwrites it. A
            // number such as 5 becomes "5".
            if constexpr (std::same_as<K, std::string>) Key(key);
            else Key(std::to_string(key));
            Write(item);
        }
        Close();
    }
    // An object that two pointers share is written twice and read back as two.
    template <class T> void Write(const std::shared_ptr<T>& value) { value ? Write(*value) : PutNull(); }
    template <class T>
    requires HasFields<T, FieldWriter>
    void Write(const T& value) {
        Open(false);
        const_cast<T&>(value).Fields(*this);
        Close();
    }

    std::unique_ptr<State> m_State;
};

} // namespace Engine
