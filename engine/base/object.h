#pragma once

#include <concepts>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <type_traits>

#include "engine/base/life.h"
#include "engine/base/recycled.h"
#include "engine/base/type_name.h"

namespace Engine {

// Anything that game code holds by Ref: scene objects, components, pictures, sounds, templates.
class Object {
public:
    Object();
    virtual ~Object() = default;
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    const std::string& Name() const { return m_Name; }
    void SetName(std::string name) { m_Name = std::move(name); }

    // Unique in this run, rising in order of creation.
    int InstanceId() const { return m_InstanceId; }

    bool IsGone() const { return m_Life.HasEnded(); }
    Life::Token TakeLife() const { return m_Life.Take(); }
    // Every Ref taken so far reads as empty. Pools do this, so that nobody reaches into an object's next use.
    void RenewLife() { m_Life.Renew(); }

protected:
    // From here on every Ref to this object reads as empty, though its memory may stay a while.
    void MarkGone() { m_Life.End(); }

private:
    std::string m_Name;
    Life m_Life;
    int m_InstanceId;
};

// What using an empty Ref throws. The engine catches and logs it at the callback's boundary.
class MissingObject : public std::runtime_error {
public:
    explicit MissingObject(const std::string& typeName);
};

// A checked handle: reads as empty once its object is destroyed and throws MissingObject when used empty.
template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : m_Object(object) {
        if (object) m_Life = LifeOf(object);
    }
    template <class U>
    requires std::convertible_to<U*, T*> Ref(const Ref<U>& other)
        : m_Object(other.Get()), m_Life(other.m_Life) {}

    // Nothing when empty or destroyed.
    T* Get() const { return m_Life.IsAlive() ? m_Object : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }

    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!m_Life.IsAlive()) [[unlikely]]
            throw MissingObject(std::string(TypeName<T>()));
        return *m_Object;
    }

    void Reset() { *this = Ref(); }

    // This handle as one of another type; empty when the object isn't of it.
    template <class U> Ref<U> As() const { return Ref<U>(dynamic_cast<U*>(Get())); }

    template <class U> bool operator==(const Ref<U>& other) const { return Get() == other.Get(); }
    bool operator==(const T* other) const { return Get() == other; }
    bool operator==(std::nullptr_t) const { return Get() == nullptr; }

private:
    template <class U> friend class Ref;

    static Life::Token LifeOf(T* object) {
        if constexpr (std::is_base_of_v<Object, T>) return static_cast<const Object*>(object)->TakeLife();
        else if (auto* base = dynamic_cast<const Object*>(object)) return base->TakeLife();
        else return {};
    }

    T* m_Object = nullptr;
    Life::Token m_Life;
};

} // namespace Engine

template <class T> struct std::hash<Engine::Ref<T>> {
    size_t operator()(const Engine::Ref<T>& ref) const { return std::hash<T*>()(ref.Get()); }
};

// Play makes lists of handles all the time, and each is soon gone.
template <class T> class std::allocator<Engine::Ref<T>> : public Engine::RecycledMemory<Engine::Ref<T>> {
public:
    allocator() = default;
    template <class U> allocator(const allocator<U>&) noexcept {}
};
