/*
 * Runs coroutines over many frames on behalf of components. Start takes over the coroutine, lists
 * it in s_Running and resumes it up to its first wait; await_transform records what it waits for,
 * and the Resume functions for the frame loop go on with those that are due. End is the one way
 * out, whether a routine finishes, is stopped or loses its owner. Walks go by index and may nest,
 * so ended routines leave null entries that DropGaps erases only when no walk is under way.
 */
#include "engine/scene/routine.h"

#include <algorithm>
#include <exception>
#include <vector>

#include "engine/base/clock.h"
#include "engine/base/console.h"
#include "engine/base/recycled.h"
#include "engine/scene/component.h"

namespace Engine {
namespace {

using Promise = Routine::promise_type;

// In order of start. Ended ones leave a gap until the current walk is over.
std::vector<Promise*> s_Running;
int s_Walks = 0;
int64_t s_FixedSteps = 0;

void DropGaps() {
    if (s_Walks == 0) std::erase(s_Running, nullptr);
}

} // namespace

void* Promise::operator new(size_t size) { return Recycled::operator new(size); }
void Promise::operator delete(void* memory, size_t size) { Recycled::operator delete(memory, size); }

void Promise::unhandled_exception() {
    const std::exception_ptr thrown = std::current_exception();
    // Thrown again inside Guarded so that it is handled there, under the owner's name. The
    // coroutine then counts as done, and Resume ends it like any other.
    Guarded([&] { std::rethrow_exception(thrown); }, [&] { return "Routine of " + owner->Describe(); });
}

Promise::Pause Promise::await_transform(Wait next) {
    wait = std::move(next);
    since = wait.kind == Wait::Kind::FixedStep ? s_FixedSteps : Clock::FrameNumber();
    if (wait.kind == Wait::Kind::Seconds) due = Clock::Time() + wait.seconds;
    if (wait.kind == Wait::Kind::RealSeconds) due = Clock::RealTime() + wait.seconds;
    // Going on without a pause is possible only when the other routine has already ended, for
    // example because it never had to wait.
    return {!isStopped && wait.kind == Wait::Kind::Other && !wait.other.IsRunning()};
}

Promise::Pause Promise::await_transform(Routine other) {
    if (isStopped) return {false};
    // Start runs the other routine up to its first wait before returning. If the owner is
    // inactive, the handle isn't running and the caller goes on at once.
    return await_transform(Routines::Start(*owner, std::move(other)));
}

void RoutineHandle::Stop() {
    // The promise is freed when the routine ends, so m_Promise may be used only while the token
    // says it is alive.
    if (IsRunning()) Routines::End(*static_cast<Promise*>(m_Promise));
}

RoutineHandle Routines::Start(Component& owner, Routine routine) {
    RoutineHandle handle;
    if (!owner.IsActive()) {
        Console::Warning("Routine not started, its owner is inactive: " + owner.Describe());
        return handle;
    }
    // From here on the Routine no longer destroys the coroutine; End does. On the early return
    // above it still does so itself.
    Promise& promise = std::exchange(routine.m_Handle, nullptr).promise();
    promise.owner = &owner;
    handle.m_Promise = &promise;
    handle.m_Life = promise.life.Take();
    s_Running.push_back(&promise);
    ++owner.m_RoutineCount;
    Resume(promise);
    return handle;
}

void Routines::Resume(Promise& promise) {
    auto handle = std::coroutine_handle<Promise>::from_promise(promise);
    promise.isRunning = true;
    handle.resume();
    promise.isRunning = false;
    if (handle.done() || promise.isStopped) End(promise);
}

void Routines::End(Promise& promise) {
    // A routine that stops itself comes here twice: first from Stop, which does the bookkeeping,
    // then from Resume once it has suspended, which only destroys it.
    if (!promise.life.HasEnded()) {
        --promise.owner->m_RoutineCount;
        promise.life.End();
        std::replace(s_Running.begin(), s_Running.end(), &promise, static_cast<Promise*>(nullptr));
        DropGaps();
    }
    // One that stops itself lives until its next wait.
    promise.isStopped = true;
    if (!promise.isRunning) std::coroutine_handle<Promise>::from_promise(promise).destroy();
}

void Routines::StopAllOf(const Component& owner) {
    if (owner.m_RoutineCount == 0) return;
    // Counts as a walk so that End doesn't close gaps and shift the entries under the index.
    ++s_Walks;
    for (size_t i = 0; i < s_Running.size(); ++i) {
        if (s_Running[i] && s_Running[i]->owner == &owner) End(*s_Running[i]);
    }
    --s_Walks;
    DropGaps();
}

bool Routines::IsDue(Promise& promise) {
    const Wait& wait = promise.wait;
    // The count goes up just before the walk. A wait begun at count 7 is due in the walk at 8; one
    // begun during that walk has to wait for 9.
    if (wait.kind == Wait::Kind::FixedStep) return s_FixedSteps > promise.since;
    if (wait.kind == Wait::Kind::EndOfFrame) return true;
    if (wait.kind == Wait::Kind::Other) return !wait.other.IsRunning();
    if (Clock::FrameNumber() <= promise.since) return false;
    switch (wait.kind) {
        case Wait::Kind::Seconds:
            // The small tolerance keeps rounding in the clock from costing a frame: a wait due at
            // 0.5 is met at 0.4999995.
            return Clock::Time() >= promise.due - 1e-6;
        case Wait::Kind::RealSeconds:
            return Clock::RealTime() >= promise.due - 1e-6;
        case Wait::Kind::Until: {
            // A condition that throws can't be asked again: the routine goes on and meets the fault itself.
            bool met = true;
            // It may stop its own routine, which then has to last until it returns.
            promise.isRunning = true;
            Guarded([&] { met = wait.condition(); },
                    [&] { return "Condition in a routine of " + promise.owner->Describe(); });
            promise.isRunning = false;
            if (!promise.isStopped) return met;
            End(promise);
            return false;
        }
        default:
            return true;
    }
}

void Routines::ResumeWhere(bool (*applies)(Wait::Kind)) {
    ++s_Walks;
    // Those started or re-armed during the walk wait for the next one.
    const size_t count = s_Running.size();
    bool anyEnded = false;
    for (size_t i = 0; i < count; ++i) {
        Promise* promise = s_Running[i];
        if (!promise || promise->isRunning || !applies(promise->wait.kind) || !IsDue(*promise)) continue;
        Resume(*promise);
        // Asks the slot and not the promise, which may have been destroyed by now. The slot still
        // belongs to it, as no gaps are closed during a walk.
        anyEnded |= s_Running[i] == nullptr;
    }
    // A routine goes on in the same frame in which the one it waits for ended, whichever was started first.
    while (anyEnded) {
        // Repeats until a pass resumes nothing: if A waits for B and B for C, the end of C lets B
        // go on, and the end of B then lets A go on.
        anyEnded = false;
        for (size_t i = 0; i < s_Running.size(); ++i) {
            Promise* promise = s_Running[i];
            if (!promise || promise->isRunning || promise->wait.kind != Wait::Kind::Other) continue;
            if (promise->wait.other.IsRunning()) continue;
            Resume(*promise);
            anyEnded = true;
        }
    }
    --s_Walks;
    DropGaps();
}

void Routines::ResumeAfterFixedStep() {
    ++s_FixedSteps;
    ResumeWhere([](Wait::Kind kind) { return kind == Wait::Kind::FixedStep; });
}

void Routines::ResumeAfterUpdates() {
    ResumeWhere(
        [](Wait::Kind kind) { return kind != Wait::Kind::FixedStep && kind != Wait::Kind::EndOfFrame; });
}

void Routines::ResumeAtEndOfFrame() {
    ResumeWhere([](Wait::Kind kind) { return kind == Wait::Kind::EndOfFrame; });
}

size_t Routines::Count() {
    return static_cast<size_t>(std::count_if(s_Running.begin(), s_Running.end(), [](auto* p) { return p; }));
}

} // namespace Engine
