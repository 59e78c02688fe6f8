/*
 * Queues the answers of simulated services and gives them out as frames come, from the front, once
 * their delay is over and their own condition holds. The queue belongs to one desk, made at first
 * need; delay and hold are static and outlast it.
 */
#include "outside/service_desk.h"

#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"

namespace Outside {

using Engine::Clock;

ServiceDesk& ServiceDesk::Current() {
    static Engine::Ref<ServiceDesk> current; // made anew for each game that a process plays
    if (!current) {
        const auto node = Engine::SceneObject::Create("[Outside]/Services");
        node->KeepAcrossScenes();
        current = node->Add<ServiceDesk>();
    }
    return *current;
}

void ServiceDesk::Answer(std::string call, std::function<void()> answer, std::function<bool()> isReady) {
    m_Waiting.push_back(
        {std::move(call), Clock::RealTime() + s_Delay, std::move(answer), std::move(isReady)});
}

std::vector<std::string> ServiceDesk::Waiting() const {
    std::vector<std::string> calls;
    for (const Due& due : m_Waiting) calls.push_back(due.call);
    return calls;
}

void ServiceDesk::LetGo(size_t index) {
    const auto place = m_Waiting.begin() + static_cast<std::ptrdiff_t>(index);
    // Taken out and erased before it runs, since the answer may itself call Answer or LetGo and
    // change the queue.
    const auto answer = std::move(m_Waiting.at(index).answer);
    m_Waiting.erase(place);
    answer();
}

void ServiceDesk::OnFrame() {
    const double now = Clock::RealTime();
    while (!s_IsHeld && !m_Waiting.empty() && m_Waiting.front().IsReady(now)) LetGo(0);
}

} // namespace Outside
