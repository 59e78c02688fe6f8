#pragma once

#include <array>
#include <cstddef>
#include <map>
#include <memory>
#include <string>
#include <type_traits>
#include <unordered_map>
#include <vector>

#include "engine/base/object.h"

namespace Engine {

// A class that is authored, cloned or saved names its fields once, in a public method:
//
//     template <class V> void Fields(V& v) { Base::Fields(v); v("m_Title", m_Title); v("m_Root", m_Root); }
//
// Reading from and writing to JSON stands in engine/storage/field_reader.h and field_writer.h; copying and
// the re-mapping of references after a clone stand here.

class FieldReader;
class FieldWriter;

template <class T, class V>
concept HasFields = requires(T& object, V& visitor) {
    object.Fields(visitor);
};

template <class T, class V> void VisitFields(T& object, V& visitor) {
    if constexpr (HasFields<T, V>) object.Fields(visitor);
}

namespace Detail {

struct FieldAddresses {
    FieldAddresses() { all.reserve(32); }
    std::vector<void*> all;
    template <class F> void operator()(const char*, F& field) { all.push_back(&field); }
};

struct FieldAssigner {
    const std::vector<void*>& from;
    size_t next = 0;
    template <class F> void operator()(const char*, F& field) {
        field = *static_cast<const F*>(from[next++]);
    }
};

// Gives a copy its own of what it would else share with the original.
struct FieldUnsharer {
    template <class F> void operator()(const char*, F& field) { Unshare(field); }

    template <class T> void Unshare(std::shared_ptr<T>& value) {
        if (!value) return;
        value = std::make_shared<T>(*value);
        Unshare(*value);
    }
    template <class T> void Unshare(std::vector<T>& items) {
        if constexpr (!std::is_arithmetic_v<T>)
            for (T& item : items) Unshare(item);
    }
    template <class T, size_t N> void Unshare(std::array<T, N>& items) {
        for (T& item : items) Unshare(item);
    }
    template <class K, class T> void Unshare(std::map<K, T>& items) {
        for (auto& [key, item] : items) Unshare(item);
    }
    template <class T> void Unshare(T& value) { VisitFields(value, *this); }
};

} // namespace Detail

// Deep: nothing that is written in the copy shows in the original.
template <class T> void CopyFields(const T& from, T& to) {
    Detail::FieldAddresses addresses;
    VisitFields(const_cast<T&>(from), addresses);
    Detail::FieldAssigner assigner{addresses.all};
    VisitFields(to, assigner);
    Detail::FieldUnsharer unsharer;
    VisitFields(to, unsharer);
}

// From each original object to its copy.
using RefMap = std::unordered_map<const Object*, Object*>;

class FieldRemapper {
public:
    explicit FieldRemapper(const RefMap& map) : m_Map(map) {}
    template <class F> void operator()(const char*, F& field) { Remap(field); }

private:
    template <class T> void Remap(Ref<T>& ref) {
        if constexpr (std::is_polymorphic_v<T>) {
            const auto* object = dynamic_cast<const Object*>(ref.Get());
            const auto found = object ? m_Map.find(object) : m_Map.end();
            if (found != m_Map.end()) ref = dynamic_cast<T*>(found->second);
        }
    }
    template <class T> void Remap(std::vector<T>& items) {
        if constexpr (!std::is_arithmetic_v<T>)
            for (T& item : items) Remap(item);
    }
    template <class K, class T> void Remap(std::map<K, T>& items) {
        for (auto& [key, item] : items) Remap(item);
    }
    template <class T, size_t N> void Remap(std::array<T, N>& items) {
        for (T& item : items) Remap(item);
    }
    template <class T> void Remap(std::shared_ptr<T>& value) {
        if (value) Remap(*value);
    }
    template <class T> void Remap(T& value) { VisitFields(value, *this); }

    const RefMap& m_Map;
};

template <class T> void RemapFields(T& object, const RefMap& map) {
    FieldRemapper remapper(map);
    VisitFields(object, remapper);
}

} // namespace Engine
