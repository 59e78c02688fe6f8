/*
 * Turns the Escape key into an offer to the event bus, and falls back to press twice to quit when
 * no listener marks the press as handled.
 */
#include "framework/core/input/key_code_tracker.h"

#include "engine/base/application.h"
#include "engine/base/clock.h"
#include "engine/input/input.h"
#include "framework/core/events/event_system.h"

namespace Tovin {

void KeyCodeTracker::LateUpdate() {
    if (Engine::Input::KeyWentDown(Engine::Key::Escape)) ProcessKeyDown();
}

void KeyCodeTracker::ProcessKeyDown() {
    constexpr double kSecondsToQuit = 2;

    // The same object goes out with each press, so an old mark would make this one look handled.
    m_BackKeyDownInfo.Reset();
    EventSystem::S->Send(EngineEventID::BackKeyDown, &m_BackKeyDownInfo);
    if (m_BackKeyDownInfo.IsProcess()) return;

    const double now = Engine::Clock::RealTime();
    if (const auto first = std::exchange(m_CurPressKeyRecord, std::nullopt)) {
        // First presses at 10.0 and then 11.5 seconds are 1.5 apart, so the second quits.
        if (now - first->m_PressTime <= kSecondsToQuit) Engine::Application::Quit();
        return;
    }
    m_CurPressKeyRecord = PressKeyRecord{now};
    if (m_DefaultProcessListener) m_DefaultProcessListener();
}

} // namespace Tovin
