/*
 * Answers permission requests on a thread of its own, from answers set beforehand. Request either
 * puts the question aside while the player hesitates or starts a thread that asks for one
 * permission after another and tells the listener each result; LetGo repeats what was put aside.
 * The lock guards the answers and the granted set, which that thread shares with the callers.
 */
#include "outside/permissions.h"

#include <functional>
#include <map>
#include <mutex>
#include <set>
#include <thread>

#include "engine/base/background.h"

namespace Outside {
namespace {

using Answer = Permissions::Answer;

struct PermissionService {
    std::mutex lock;
    std::map<std::string, Answer> answers;
    std::set<std::string> granted;
    bool isHesitating = false;
    std::vector<std::function<void()>> held;
    std::jthread asking; // last: its thread uses the others until it has ended

    Answer Ask(const std::string& permission) {
        const std::lock_guard guard(lock);
        const auto set = answers.find(permission);
        const Answer answer = set == answers.end() ? Answer::Grant : set->second;
        if (answer == Answer::Grant) granted.insert(permission);
        return answer;
    }
};
PermissionService s_Permissions;

void Tell(IPermissionListener& listener, const std::string& permission, Answer answer) {
    switch (answer) {
        case Answer::Grant:
            return listener.OnPermissionGranted(permission);
        case Answer::Deny:
            return listener.OnPermissionDenied(permission);
        case Answer::DenyForGood:
            return listener.OnPermissionDeniedAndDontAskAgain(permission);
    }
}

} // namespace

bool Permissions::IsGranted(const std::string& permission) {
    const std::lock_guard guard(s_Permissions.lock);
    return s_Permissions.granted.contains(permission);
}

void Permissions::Request(std::vector<std::string> permissions,
                          std::shared_ptr<IPermissionListener> listener) {
    if (s_Permissions.isHesitating) {
        s_Permissions.held.push_back([=] { Request(permissions, listener); });
        return;
    }
    // Assigning joins the thread of an earlier request, so the caller waits here until those
    // answers are out.
    s_Permissions.asking = std::jthread([permissions = std::move(permissions), listener = std::move(listener),
                                         work = Engine::BackgroundWork("Asking for permissions")] {
        // Ask gives the lock back before Tell runs, so a listener may call IsGranted without a
        // deadlock.
        for (const std::string& permission : permissions)
            Tell(*listener, permission, s_Permissions.Ask(permission));
    });
}

void Permissions::SetAnswer(const std::string& permission, Answer answer) {
    const std::lock_guard guard(s_Permissions.lock);
    s_Permissions.answers[permission] = answer;
}

void Permissions::Hesitate() { s_Permissions.isHesitating = true; }
void Permissions::LetGo() {
    s_Permissions.isHesitating = false;
    // The list is emptied first, so a request that is held anew during the loop doesn't change
    // what it runs over.
    for (const auto& ask : std::exchange(s_Permissions.held, {})) ask();
}

void Permissions::Reset() {
    // Joins the thread before the lock is taken: it needs that lock to finish, and would wait for
    // ever the other way round.
    s_Permissions.asking = {};
    s_Permissions.isHesitating = false;
    s_Permissions.held.clear();
    const std::lock_guard guard(s_Permissions.lock);
    s_Permissions.answers.clear();
    s_Permissions.granted.clear();
}

} // namespace Outside
