/*
 * Wraps a callable of any fitting type in a move-only object. The bytes in m_Place hold the
 * callable, or an OnHeap that points to it, and m_Kind points to the functions that call, move and
 * destroy what lies there. Both forms go through Hold, so the other methods needn't know which one
 * they have. m_Kind is null exactly when m_Place holds nothing.
 */
#pragma once

#include <cstddef>
#include <memory>
#include <new>
#include <type_traits>
#include <utility>

namespace Engine {

template <class Signature> class Callback;

// A callback with one owner, for lambdas that run soon and are then dropped. Holds captures of a few handles
// in place, where std::function would allocate for each.
template <class R, class... Args> class Callback<R(Args...)> {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}

    template <class F>
    requires(!std::same_as<std::remove_cvref_t<F>, Callback> &&
             std::is_invocable_r_v<R, std::decay_t<F>&, Args...>) Callback(F&& callable) {
        using Held = std::decay_t<F>;
        // A null function pointer or an empty std::function makes an empty Callback, not one that
        // fails when called.
        if constexpr (std::is_constructible_v<bool, Held&>) {
            if (!static_cast<bool>(callable)) return;
        }
        // A capture of 56 bytes stays in place, one of 64 goes to the heap. The move must not
        // throw, because the noexcept move of Callback runs it.
        if constexpr (sizeof(Held) <= kInPlace && alignof(Held) <= alignof(void*) &&
                      std::is_nothrow_move_constructible_v<Held>) {
            Hold(Held(std::forward<F>(callable)));
        } else {
            Hold(OnHeap<Held>{std::make_unique<Held>(std::forward<F>(callable))});
        }
    }

    Callback(Callback&& other) noexcept { TakeFrom(other); }
    Callback& operator=(Callback&& other) noexcept {
        // Reset would otherwise destroy the callable before it could be taken.
        if (this == &other) return *this;
        Reset();
        TakeFrom(other);
        return *this;
    }
    ~Callback() { Reset(); }

    explicit operator bool() const { return m_Kind != nullptr; }
    // An empty one does nothing.
    R operator()(Args... args) const {
        // Gives 0 for an int, so R must be void or have a default value.
        if (!m_Kind) return R();
        return m_Kind->call(m_Place, std::forward<Args>(args)...);
    }

private:
    static constexpr size_t kInPlace = 56;

    struct Kind {
        R (*call)(void*, Args...);
        void (*move)(void* from, void* to);
        void (*destroy)(void*);
    };
    template <class F> struct OnHeap {
        std::unique_ptr<F> callable;
        R operator()(Args... args) { return static_cast<R>((*callable)(std::forward<Args>(args)...)); }
    };

    template <class Held> void Hold(Held&& callable) {
        // One table for each held type; being static, it outlives the callbacks that point to it.
        static constexpr Kind kind{
            [](void* held, Args... args) -> R {
                return static_cast<R>((*static_cast<Held*>(held))(std::forward<Args>(args)...));
            },
            [](void* from, void* to) {
                new (to) Held(std::move(*static_cast<Held*>(from)));
                // The source is destroyed here, so TakeFrom must clear its m_Kind or it would be
                // destroyed twice.
                static_cast<Held*>(from)->~Held();
            },
            [](void* held) { static_cast<Held*>(held)->~Held(); }};
        new (m_Place) Held(std::move(callable));
        m_Kind = &kind;
    }
    void TakeFrom(Callback& other) {
        if (!other.m_Kind) return;
        other.m_Kind->move(other.m_Place, m_Place);
        m_Kind = std::exchange(other.m_Kind, nullptr);
    }
    void Reset() {
        // Cleared first, so a destructor that comes back to this callback finds it empty.
        if (const Kind* kind = std::exchange(m_Kind, nullptr)) kind->destroy(m_Place);
    }

    const Kind* m_Kind = nullptr;
    // Mutable because calling is const while the callable may change its own captures.
    alignas(void*) mutable std::byte m_Place[kInPlace];
};

} // namespace Engine
