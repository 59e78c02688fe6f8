/*
 * Simulates a server's values from a script. Questions become replies in a queue that one thread
 * works off in order; while the script holds them they gather in a second list until LetGo moves
 * them over. Fetched values take a longer way: FetchAndActivate sets them aside, and the next
 * CheckDependencies makes them active, where Text prefers them to the defaults.
 */
#include "outside/remote_values.h"

#include <deque>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/base/background.h"
#include "engine/base/clock.h"

namespace Outside {
namespace {

using Reply = std::function<void()>;

struct ValueService {
    std::mutex lock;
    RemoteValues::Script script;
    RemoteValues::Texts defaults, active, activeNextTime;
    std::deque<Reply> answers;
    std::vector<Reply> held;
    bool isAnswering = false;
    std::jthread thread; // last: it uses the others until it has ended

    // On the thread, in the order of the questions. The first one of several comes from the main thread.
    void AnswerLater(Reply answer) {
        const std::lock_guard guard(lock);
        if (script.isHeld) held.push_back(std::move(answer));
        else Queue(std::move(answer));
    }
    // The caller must hold the lock. The old thread can still be joined under it, as it cleared
    // isAnswering in its last turn with the lock and takes it no more.
    void Queue(Reply answer) {
        answers.push_back(std::move(answer));
        // A running thread will find the new reply by itself. This also keeps a reply that asks
        // again from reaching the assignment below, where the thread would join itself.
        if (std::exchange(isAnswering, true)) return;
        thread = std::jthread([this, work = Engine::BackgroundWork("Remote values")] {
            while (const Reply next = Next()) next();
        });
    }
    // On the main thread. A repeatable run also repeats the order of its log's lines, so nothing may happen
    // beside it.
    void Settle() {
        // Must be called without the lock, which the thread needs to take its next reply.
        if (Engine::Clock::IsDrivenByHand() && thread.joinable()) thread.join();
    }
    Reply Next() {
        const std::lock_guard guard(lock);
        // Set under the same lock as Queue's test, so a reply can't slip in between the last look
        // and the thread's end and stay unanswered.
        isAnswering = !answers.empty();
        if (!isAnswering) return {};
        Reply next = std::move(answers.front());
        answers.pop_front();
        return next;
    }
};
ValueService s_Values;

std::string Find(const RemoteValues::Texts& texts, const std::string& key) {
    const auto found = texts.find(key);
    return found == texts.end() ? "" : found->second;
}

} // namespace

void RemoteValues::CheckDependencies(std::function<void(const std::string& status)> onChecked) {
    std::string status;
    {
        const std::lock_guard guard(s_Values.lock);
        for (auto& [key, value] : s_Values.activeNextTime) s_Values.active[key] = value;
        status = s_Values.script.dependencies;
    }
    s_Values.AnswerLater([onChecked = std::move(onChecked), status] { onChecked(status); });
    s_Values.Settle();
}
bool RemoteValues::HasApp() {
    const std::lock_guard guard(s_Values.lock);
    return s_Values.script.hasApp;
}

void RemoteValues::SetDefaults(Texts defaults) {
    const std::lock_guard guard(s_Values.lock);
    s_Values.defaults = std::move(defaults);
}
void RemoteValues::Fetch(std::function<void()> onEnd) { s_Values.AnswerLater(std::move(onEnd)); }
RemoteValues::FetchStatus RemoteValues::LastFetchStatus() {
    const std::lock_guard guard(s_Values.lock);
    return s_Values.script.fetch;
}
void RemoteValues::FetchAndActivate() {
    const std::lock_guard guard(s_Values.lock);
    // With a default of 5, nothing active and 7 in the script, Text still gives 5 after this, and
    // 7 once CheckDependencies has run.
    s_Values.activeNextTime = s_Values.script.values;
}
std::string RemoteValues::Text(const std::string& key) {
    const std::lock_guard guard(s_Values.lock);
    const std::string active = Find(s_Values.active, key);
    // An active value that is empty counts as none, so the default shows through.
    return active.empty() ? Find(s_Values.defaults, key) : active;
}

void RemoteValues::LogEvent(const std::string& event, const EventValues& parameters) {
    EventLog::Write("firebase", event, parameters);
}

void RemoteValues::Play(Script script) {
    const std::lock_guard guard(s_Values.lock);
    s_Values.script = std::move(script);
}
void RemoteValues::Forget() {
    const std::lock_guard guard(s_Values.lock);
    s_Values.script = {};
    s_Values.active.clear();
    s_Values.activeNextTime.clear();
    s_Values.held.clear();
}
void RemoteValues::LetGo() {
    {
        const std::lock_guard guard(s_Values.lock);
        s_Values.script.isHeld = false;
        for (Reply& answer : std::exchange(s_Values.held, {})) s_Values.Queue(std::move(answer));
    }
    s_Values.Settle();
}

} // namespace Outside
