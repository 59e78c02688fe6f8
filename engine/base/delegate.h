#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/object.h"

// Which callback to use: Delegate where it may be removed again or its object may go first, Callback for a
// lambda that runs once and has one owner, std::function for one that is kept and copied.

namespace Engine {

// Whether there is nothing to call: an empty std::function or Delegate, or a null pointer.
template <class F> bool IsEmptyCallback(const F& callable) {
    // Lambdas without captures would convert to bool, too, by way of a function pointer.
    if constexpr (std::is_pointer_v<F> || requires { callable.operator bool(); })
        return !static_cast<bool>(callable);
    else return false;
}

template <class Signature> class Delegate;

// A callback that can be compared: equal when it names the same method of the same object. Made with
// Bind<&Class::Method>(object). Calling one whose object was destroyed does nothing.
// A lambda converts too, for callbacks that run once; it equals only copies of itself.
template <class R, class... Args> class Delegate<R(Args...)> {
public:
    Delegate() = default;
    Delegate(std::nullptr_t) {}

    template <class F>
    requires(!std::same_as<std::remove_cvref_t<F>, Delegate> && std::is_invocable_r_v<R, F&, Args...>)
        Delegate(F callable) {
        if (IsEmptyCallback(callable)) return;
        m_Held = std::allocate_shared<F>(RecycledMemory<F>(), std::move(callable));
        m_Object = m_Held.get();
        m_Call = [](void* object, Args... args) -> R {
            return (*static_cast<F*>(object))(std::forward<Args>(args)...);
        };
    }

    explicit operator bool() const { return m_Call != nullptr; }
    // Whose method it calls; nothing for lambdas and free functions.
    const void* Target() const { return m_Held ? nullptr : m_Object; }

    R operator()(Args... args) const {
        if (!m_Call || IsExpired()) return R();
        // The callback may drop the last reference to itself.
        const auto held = m_Held;
        return m_Call(m_Object, std::forward<Args>(args)...);
    }

    // Whether the object whose method it calls was destroyed.
    bool IsExpired() const { return m_IsTracked && !m_Life.IsAlive(); }

    // A new object may stand where a destroyed one stood, hence the second line.
    bool operator==(const Delegate& other) const {
        return m_Object == other.m_Object && m_Call == other.m_Call && IsExpired() == other.IsExpired();
    }

    template <auto Method, class T> static Delegate To(T* object) {
        Delegate made;
        made.m_Object = const_cast<void*>(static_cast<const void*>(object));
        made.m_Call = [](void* target, Args... args) -> R {
            return static_cast<R>(std::invoke(Method, static_cast<T*>(target), std::forward<Args>(args)...));
        };
        if constexpr (std::is_base_of_v<Object, T>) {
            made.m_IsTracked = true;
            made.m_Life = object->TakeLife();
        }
        return made;
    }
    template <auto Function> static Delegate To() {
        Delegate made;
        made.m_Call = [](void*, Args... args) -> R { return Function(std::forward<Args>(args)...); };
        return made;
    }

private:
    void* m_Object = nullptr;
    R (*m_Call)(void*, Args...) = nullptr;
    std::shared_ptr<void> m_Held;
    Life::Token m_Life;
    bool m_IsTracked = false;
};

namespace Detail {
template <class M> struct MethodTraits;
template <class R, class C, class... Args> struct MethodTraits<R (C::*)(Args...)> {
    using Class = C;
    using Type = Delegate<R(Args...)>;
};
template <class R, class C, class... Args> struct MethodTraits<R (C::*)(Args...) const> {
    using Class = C;
    using Type = Delegate<R(Args...)>;
};
template <class F> struct FunctionTraits;
template <class R, class... Args> struct FunctionTraits<R (*)(Args...)> {
    using Type = Delegate<R(Args...)>;
};
} // namespace Detail

template <auto Method, class T> auto Bind(T* object) {
    using Traits = Detail::MethodTraits<decltype(Method)>;
    return Traits::Type::template To<Method>(static_cast<typename Traits::Class*>(object));
}
template <auto Function> auto Bind() {
    return Detail::FunctionTraits<decltype(Function)>::Type::template To<Function>();
}

// Listeners called in the order they were added. The same one may be in it twice. Listeners may add and
// remove while being called: an added one is first called next time, a removed one no more.
template <class... Args> class Signal {
public:
    using Listener = Delegate<void(Args...)>;

    void Add(Listener listener) { m_Listeners.push_back(std::move(listener)); }
    // Takes out the most recently added equal listener.
    void Remove(const Listener& listener) {
        for (size_t i = m_Listeners.size(); i-- > 0;) {
            if (!(m_Listeners[i] == listener) || !m_Listeners[i]) continue;
            m_Listeners[i] = nullptr;
            if (m_Depth == 0) m_Listeners.erase(m_Listeners.begin() + static_cast<std::ptrdiff_t>(i));
            return;
        }
    }
    void Clear() {
        if (m_Depth == 0) m_Listeners.clear();
        else
            for (Listener& listener : m_Listeners) listener = nullptr;
    }
    bool IsEmpty() const {
        for (const Listener& listener : m_Listeners)
            if (listener) return false;
        return true;
    }

    void operator()(Args... args) {
        struct Walk {
            Signal& signal;
            explicit Walk(Signal& s) : signal(s) { ++s.m_Depth; }
            ~Walk() {
                if (--signal.m_Depth == 0) std::erase_if(signal.m_Listeners, [](auto& l) { return !l; });
            }
        } walk(*this);
        const size_t count = m_Listeners.size();
        for (size_t i = 0; i < count; ++i) {
            // A copy, as the list may move while the listener runs.
            const Listener listener = m_Listeners[i];
            listener(args...);
        }
    }

private:
    std::vector<Listener> m_Listeners;
    int m_Depth = 0;
};

} // namespace Engine
