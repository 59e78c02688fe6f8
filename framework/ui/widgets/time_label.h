#pragma once

#include <cstdint>
#include <string>

#include "engine/flow/tweens.h"
#include "engine/scene/component_class.h"
#include "engine/ui/text.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// A clock on a label that counts whole seconds of game time, also while its object is inactive.
class TimeLabel final : public Component {
public:
    enum class TimeMode { Normal, CoundDown }; // up and down

    // Counts the first second at once: a countdown of 10 shows 9.
    void SetTime(int seconds);
    int time() const { return m_Time; }
    TimeMode timeMode() const { return m_TimeMode; }
    void SetTimeMode(TimeMode mode) { m_TimeMode = mode; }
    bool isRunning() const { return m_IsRunning; }
    void SetRunning(bool isRunning) { m_IsRunning = isRunning; }
    // Whether 0 is shown in place of a negative time.
    bool zeroPretect() const { return m_ZeroPretect; }
    void SetZeroPretect(bool protects) { m_ZeroPretect = protects; }
    Ref<Engine::Text> textLabel() const { return m_TimeLabel; }
    void SetTextLabel(Ref<Engine::Text> label) { m_TimeLabel = std::move(label); }

    // Once after each new time, when a countdown has passed 0.
    Run<> OnTimeReach;
    // What to show in place of the usual two units, such as "02:03".
    using TimeFormater = Delegate<std::string(int64_t seconds)>;
    TimeFormater CustomFormater;

    template <class V> void Fields(V& v) {
        v("m_TimeLabel", m_TimeLabel);
        v("m_ZeroPretect", m_ZeroPretect);
        v("m_TimeMode", m_TimeMode);
    }

protected:
    void OnWake() override;
    void OnGone() override { m_Ticks.Kill(); }

private:
    void Tick();

    Ref<Engine::Text> m_TimeLabel; // by default the one on the same object
    bool m_ZeroPretect = false;
    TimeMode m_TimeMode = TimeMode::CoundDown;
    int m_Time = -1;
    bool m_HasTimeReach = true;
    bool m_IsRunning = true;
    Engine::Tween m_Ticks;
};

} // namespace Tovin
