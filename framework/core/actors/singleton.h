#pragma once

#include <atomic>
#include <mutex>

#include "framework/core/types.h"

namespace Tovin {

// What `S` is in every class that has one instance: a checked handle to it, which creates it on first use.
//
//     UIMgr::S->OpenPanel(id);
//     if (Timer::S) Timer::S->Cancel(m_TimerId);
//
// It reads as empty only where no instance can be had, as that of a scene object not yet made when the game
// already quits, and throws MissingObject when used empty.
template <class T> class SingletonAccess {
public:
    T* Get() const { return T::Instance(); }
    explicit operator bool() const { return Get() != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (T* const instance = Get()) [[likely]]
            return *instance;
        throw Engine::MissingObject(Engine::TypeName<T>());
    }
    operator Ref<T>() const { return Get(); }
};

class ISingleton {
public:
    virtual ~ISingleton() = default;
    // Once, when the instance is made.
    virtual void OnSingletonInit() = 0;
};

// All plain singletons there are, whatever their class.
class Singletons {
public:
    // Ends them, newest first; each is made anew on its next use. For tests that play several games in one
    // process; those on scene objects go with FrameLoop::ShutDown.
    static void Reset();

private:
    template <class T> friend class TSingleton;
    using End = void (*)(void* instance);
    static void Add(void* instance, End end);
};

// Base of a class that has one instance in the whole process, reached through `S` from any thread:
//     class SoundBook : public TSingleton<SoundBook> { ... };
template <class T> class TSingleton : public ISingleton {
public:
    static constexpr SingletonAccess<T> S{};

    // Puts a fresh instance in the place of the present one, which stays for those who still hold it.
    static T* ResetInstance() {
        m_Instance = nullptr;
        s_Made = nullptr;
        return Instance();
    }

protected:
    // May already use its own `S`; other threads wait until it is over.
    void OnSingletonInit() override {}

private:
    friend SingletonAccess<T>;

    static T* Instance() {
        if (T* const instance = m_Instance.load(std::memory_order_acquire)) [[likely]]
            return instance;
        const std::lock_guard guard(s_lock);
        if (!s_Made) {
            s_Made = new T;
            Singletons::Add(s_Made, &Delete);
            static_cast<TSingleton*>(s_Made)->OnSingletonInit();
            m_Instance.store(s_Made, std::memory_order_release);
        }
        return s_Made;
    }
    static void Delete(void* instance) {
        delete static_cast<T*>(instance);
        if (s_Made != instance) return;
        m_Instance = nullptr;
        s_Made = nullptr;
    }

    static inline std::atomic<T*> m_Instance = nullptr;
    static inline T* s_Made = nullptr; // under the lock; published as m_Instance once initialised
    static inline std::recursive_mutex s_lock;
};

} // namespace Tovin
