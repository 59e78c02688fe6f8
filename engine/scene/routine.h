#pragma once

#include <coroutine>
#include <cstddef>
#include <cstdint>
#include <utility>

#include "engine/base/callback.h"
#include "engine/base/life.h"

namespace Engine {

class Component;
class Routine;

// A routine that was started. Stops nothing by going away; reads as finished once the routine ended.
class RoutineHandle {
public:
    RoutineHandle() = default;
    bool IsRunning() const { return m_Life.IsAlive(); }
    void Stop();

private:
    friend class Routines;
    void* m_Promise = nullptr;
    Life::Token m_Life;
};

// What a routine waits for, given to co_await.
struct Wait {
    enum class Kind : uint8_t { Frame, Seconds, RealSeconds, FixedStep, EndOfFrame, Until, Other };
    Kind kind = Kind::Frame;
    double seconds = 0;
    Callback<bool()> condition;
    RoutineHandle other;
};

inline Wait NextFrame() { return {Wait::Kind::Frame}; }
// Scaled seconds; 0 still waits for the next frame.
inline Wait Seconds(double seconds) { return {Wait::Kind::Seconds, seconds}; }
inline Wait RealSeconds(double seconds) { return {Wait::Kind::RealSeconds, seconds}; }
inline Wait NextFixedStep() { return {Wait::Kind::FixedStep}; }
inline Wait EndOfFrame() { return {Wait::Kind::EndOfFrame}; }
// Asked once a frame, first in the next one. A lambda that holds more than pointers and numbers gets a name
// before its co_await: g++ 12 destroys twice what one written inside it owns.
inline Wait Until(Callback<bool()> condition) { return {Wait::Kind::Until, 0, std::move(condition)}; }

// A function that runs over many frames:
//
//     Routine Slide(Ref<View> view) { co_await Seconds(0.5f); view->Settle(); }
//     ...
//     StartRoutine(Slide(view));
//
// Parameters are taken by value, and no capturing lambda may be one: its captures would be gone at the
// first wait. A method of the owning component may, as the routine ends with its owner.
class Routine {
public:
    struct promise_type {
        Routine get_return_object() {
            return Routine(std::coroutine_handle<promise_type>::from_promise(*this));
        }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception();

        // Suspends, unless what is waited for is another routine that has already ended. A stopped routine
        // always suspends: it is never resumed.
        struct Pause {
            bool isOver;
            bool await_ready() const noexcept { return isOver; }
            void await_suspend(std::coroutine_handle<>) const noexcept {}
            void await_resume() const noexcept {}
        };
        Pause await_transform(Wait next);
        Pause await_transform(RoutineHandle other) {
            return await_transform(Wait{Wait::Kind::Other, 0, {}, other});
        }
        // Runs the other routine under the same owner and goes on when it ends.
        Pause await_transform(Routine other);

        static void* operator new(size_t size);
        static void operator delete(void* memory, size_t size);

        Life life;
        Component* owner = nullptr;
        promise_type *previous = nullptr, *next = nullptr; // of the same owner
        size_t place = 0;                                  // among all
        Wait wait;
        double due = 0;
        int64_t since = 0;
        bool isRunning = false;
        bool isStopped = false;
    };

    Routine(Routine&& other) noexcept : m_Handle(std::exchange(other.m_Handle, nullptr)) {}
    ~Routine() {
        if (m_Handle) m_Handle.destroy();
    }
    Routine& operator=(Routine&&) = delete;

private:
    friend class Routines;
    explicit Routine(std::coroutine_handle<promise_type> handle) : m_Handle(handle) {}
    std::coroutine_handle<promise_type> m_Handle;
};

// All running routines. Game code uses Component::StartRoutine.
class Routines {
public:
    static RoutineHandle Start(Component& owner, Routine routine);
    static void StopAllOf(const Component& owner);

    // --- for the frame loop ---
    static void ResumeAfterFixedStep();
    static void ResumeAfterUpdates();
    static void ResumeAtEndOfFrame();
    static size_t Count();

private:
    friend class RoutineHandle;
    friend class Routine;
    using Promise = Routine::promise_type;
    static void Resume(Promise& promise);
    static void End(Promise& promise);
    static bool IsDue(Promise& promise);
    static void ResumeWhere(bool (*applies)(Wait::Kind));
};

} // namespace Engine
