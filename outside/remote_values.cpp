#include "outside/remote_values.h"

#include <deque>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/base/background.h"
#include "engine/base/clock.h"

namespace Outside {
namespace {

using Answer = std::function<void()>;

struct Service {
    std::mutex lock;
    RemoteValues::Script script;
    RemoteValues::Texts defaults, active, activeNextTime;
    std::deque<Answer> answers;
    std::vector<Answer> held;
    bool isAnswering = false;
    std::jthread thread; // last: it uses the others until it has ended

    // On the thread, in the order of the questions. The first one of several comes from the main thread.
    void AnswerLater(Answer answer) {
        const std::lock_guard guard(lock);
        if (script.isHeld) held.push_back(std::move(answer));
        else Queue(std::move(answer));
    }
    void Queue(Answer answer) {
        answers.push_back(std::move(answer));
        if (std::exchange(isAnswering, true)) return;
        thread = std::jthread([this, work = Engine::BackgroundWork("Remote values")] {
            while (const Answer next = Next()) next();
        });
    }
    // On the main thread. A repeatable run also repeats the order of its log's lines, so nothing may happen
    // beside it.
    void Settle() {
        if (Engine::Clock::IsDrivenByHand() && thread.joinable()) thread.join();
    }
    Answer Next() {
        const std::lock_guard guard(lock);
        isAnswering = !answers.empty();
        if (!isAnswering) return {};
        Answer next = std::move(answers.front());
        answers.pop_front();
        return next;
    }
};
Service s_Service;

std::string Find(const RemoteValues::Texts& texts, const std::string& key) {
    const auto found = texts.find(key);
    return found == texts.end() ? "" : found->second;
}

} // namespace

void RemoteValues::CheckDependencies(std::function<void(const std::string& status)> onChecked) {
    std::string status;
    {
        const std::lock_guard guard(s_Service.lock);
        for (auto& [key, value] : s_Service.activeNextTime) s_Service.active[key] = value;
        status = s_Service.script.dependencies;
    }
    s_Service.AnswerLater([onChecked = std::move(onChecked), status] { onChecked(status); });
    s_Service.Settle();
}
bool RemoteValues::HasApp() {
    const std::lock_guard guard(s_Service.lock);
    return s_Service.script.hasApp;
}

void RemoteValues::SetDefaults(Texts defaults) {
    const std::lock_guard guard(s_Service.lock);
    s_Service.defaults = std::move(defaults);
}
void RemoteValues::Fetch(std::function<void()> onEnd) { s_Service.AnswerLater(std::move(onEnd)); }
RemoteValues::FetchStatus RemoteValues::LastFetchStatus() {
    const std::lock_guard guard(s_Service.lock);
    return s_Service.script.fetch;
}
void RemoteValues::FetchAndActivate() {
    const std::lock_guard guard(s_Service.lock);
    s_Service.activeNextTime = s_Service.script.values;
}
std::string RemoteValues::Text(const std::string& key) {
    const std::lock_guard guard(s_Service.lock);
    const std::string active = Find(s_Service.active, key);
    return active.empty() ? Find(s_Service.defaults, key) : active;
}

void RemoteValues::LogEvent(const std::string& event, const EventValues& parameters) {
    EventLog::Write("firebase", event, parameters);
}

void RemoteValues::Play(Script script) {
    const std::lock_guard guard(s_Service.lock);
    s_Service.script = std::move(script);
}
void RemoteValues::Forget() {
    const std::lock_guard guard(s_Service.lock);
    s_Service.script = {};
    s_Service.active.clear();
    s_Service.activeNextTime.clear();
    s_Service.held.clear();
}
void RemoteValues::LetGo() {
    {
        const std::lock_guard guard(s_Service.lock);
        s_Service.script.isHeld = false;
        for (Answer& answer : std::exchange(s_Service.held, {})) s_Service.Queue(std::move(answer));
    }
    s_Service.Settle();
}

} // namespace Outside
