#pragma once

#include <atomic>
#include <mutex>
#include <string_view>

#include "engine/base/application.h"
#include "engine/scene/component_class.h"
#include "framework/core/actors/singleton.h"

namespace Tovin {

class GameObjectHelper {
public:
    // The scene object at a path such as "[Tools]/Timer": an active one of the first name anywhere, then
    // child by child. With `build`, what is missing is made, the first one kept across scenes if
    // `dontDestroy`.
    static Ref<SceneObject> FindGameObject(std::string_view path, bool build, bool dontDestroy);
};

// Where a singleton's scene object stands. Classes that name the same path share the object. Declared as a
// public member: static constexpr TMonoSingletonAttribute kPlace{"[Tools]/Timer"};
struct TMonoSingletonAttribute {
    std::string_view m_AbsolutePath;
};

class MonoSingleton : public Component {
public:
    // From here on no singleton is built any more; those that exist can still be reached.
    static bool isApplicationQuit() { return Engine::Application::IsQuitting(); }

    // An active T that already stands in a scene, perhaps in the middle of waking, else a new one at the
    // place its class declares. Nothing once the game quits.
    template <class T> static Ref<T> CreateMonoSingleton() {
        if (isApplicationQuit()) return {};
        if (Component* const found = FindActive([](Component& component) { return Is<T>(component); })) {
            return static_cast<T*>(found);
        }
        if constexpr (requires { T::kPlace; }) {
            return CreateComponentOnGameObject<T>(T::kPlace.m_AbsolutePath, true);
        } else {
            return CreateComponentOnGameObject<T>("", true);
        }
    }

    // Without a path, on an object called "Singleton of " and the class's short name.
    template <class T> static Ref<T> CreateComponentOnGameObject(std::string_view path, bool dontDestroy) {
        return static_cast<T*>(&Create(Engine::ComponentClass::Of<T>(), path, dontDestroy));
    }

private:
    template <class T> static bool Is(Component& component) {
        return dynamic_cast<T*>(&component) != nullptr;
    }
    static Component* FindActive(bool (*fits)(Component& component));
    static Component& Create(const Engine::ComponentClass& componentClass, std::string_view path,
                             bool dontDestroy);
};

// Base of a component that has one instance, reached through `S` and built on first use, on the main thread:
//     class Timer : public TMonoSingleton<Timer> { ... };
// One that is also something else names that as its base:
//     class GameMgr : public TMonoSingleton<GameMgr, AbstractModuleMgr> { ... };
template <class T, class Base = MonoSingleton> class TMonoSingleton : public Base, public ISingleton {
public:
    static constexpr SingletonAccess<T> S{};

    ~TMonoSingleton() override {
        TMonoSingleton* self = this;
        m_Instance.compare_exchange_strong(self, nullptr);
    }

protected:
    // On the first use of `S`, also when the component had long stood in the scene.
    void OnSingletonInit() override {}

private:
    friend SingletonAccess<T>;

    static T* Live() {
        TMonoSingleton* const instance = m_Instance.load(std::memory_order_acquire);
        return instance && !instance->IsGone() ? static_cast<T*>(instance) : nullptr;
    }
    static T* Instance() {
        if (T* const instance = Live()) [[likely]]
            return instance;
        const std::lock_guard guard(s_lock);
        if (T* const instance = Live()) return instance;
        const Ref<T> made = MonoSingleton::CreateMonoSingleton<T>();
        // The component may have used its own `S` while it woke, and have been adopted there.
        if (made && made != Live()) {
            m_Instance = made.Get();
            static_cast<TMonoSingleton*>(made.Get())->OnSingletonInit();
        }
        return made.Get();
    }

    static inline std::atomic<TMonoSingleton*> m_Instance = nullptr;
    static inline std::recursive_mutex s_lock;
};

} // namespace Tovin
