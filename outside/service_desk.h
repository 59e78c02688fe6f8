#pragma once

#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/object.h"
#include "engine/scene/component.h"

namespace Outside {

// Hands out the answers of a simulated service: never inside the call, and in the order of the calls unless a
// test has it otherwise. What waits when the game ends is never answered.
class ServiceDesk final : public Engine::Component {
public:
    // That of the running game.
    static ServiceDesk& Current();

    // Until it is ready an answer keeps waiting, and those after it with it.
    void Answer(std::string call, std::function<void()> answer, std::function<bool()> isReady = {});

    // --- for tests ---
    static constexpr double kUsualDelay = 0.15;
    static void SetDelay(double seconds) { s_Delay = seconds; }
    static void Hold(bool isHeld) { s_IsHeld = isHeld; }
    std::vector<std::string> Waiting() const;
    void LetGo(size_t index);

private:
    struct Due {
        std::string call;
        double time;
        std::function<void()> answer;
        std::function<bool()> isReady; // may be missing

        bool IsReady(double now) const { return time <= now && (!isReady || isReady()); }
    };

    void OnFrame() override;

    static inline double s_Delay = kUsualDelay;
    static inline bool s_IsHeld = false;

    std::deque<Due> m_Waiting;
};

} // namespace Outside
