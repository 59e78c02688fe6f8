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

struct Service {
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
Service s_Service;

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
    const std::lock_guard guard(s_Service.lock);
    return s_Service.granted.contains(permission);
}

void Permissions::Request(std::vector<std::string> permissions,
                          std::shared_ptr<IPermissionListener> listener) {
    if (s_Service.isHesitating) {
        s_Service.held.push_back([=] { Request(permissions, listener); });
        return;
    }
    s_Service.asking = std::jthread([permissions = std::move(permissions), listener = std::move(listener),
                                     work = Engine::BackgroundWork("Asking for permissions")] {
        for (const std::string& permission : permissions)
            Tell(*listener, permission, s_Service.Ask(permission));
    });
}

void Permissions::SetAnswer(const std::string& permission, Answer answer) {
    const std::lock_guard guard(s_Service.lock);
    s_Service.answers[permission] = answer;
}

void Permissions::Hesitate() { s_Service.isHesitating = true; }
void Permissions::LetGo() {
    s_Service.isHesitating = false;
    for (const auto& ask : std::exchange(s_Service.held, {})) ask();
}

void Permissions::Reset() {
    s_Service.asking = {};
    s_Service.isHesitating = false;
    s_Service.held.clear();
    const std::lock_guard guard(s_Service.lock);
    s_Service.answers.clear();
    s_Service.granted.clear();
}

} // namespace Outside
