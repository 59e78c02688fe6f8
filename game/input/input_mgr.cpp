/*
 * Passes gestures to a list of observers, in the order in which they were added. After Init it
 * looks through the touches at every update and reports those that have just begun; other gestures
 * arrive through the public calls.
 */
#include "game/input/input_mgr.h"

#include <algorithm>

#include "engine/input/input.h"
#include "framework/core/log/log.h"
#include "framework/core/start/app_loop_mgr.h"

namespace Corvanta::Game {

using Tovin::Ref;

void InputMgr::Init() {
    // A second call must not subscribe again, or each touch would be reported twice.
    if (std::exchange(m_IsStarted, true)) return;
    Tovin::AppLoopMgr::S->onUpdate.Add(Tovin::Bind<&InputMgr::OnUpdate>(this));
}

void InputMgr::OnUpdate() {
    for (const Engine::Touch& touch : Engine::Input::Touches()) {
        // A touch that has just begun is still where it started, so both positions are the same
        // and the time stays 0.
        if (touch.phase == Engine::Touch::Phase::Began)
            On_TouchStart({touch.id, touch.position, touch.position});
    }
}

void InputMgr::AddTouchObserver(Ref<IInputObserver> observer) {
    // An observer added twice would be told everything twice.
    const bool isKnown = std::ranges::find(m_TouchObservers, observer) != m_TouchObservers.end();
    if (observer && !isKnown) m_TouchObservers.push_back(observer);
}
void InputMgr::RemoveTouchObserver(const Ref<IInputObserver>& observer) {
    std::erase(m_TouchObservers, observer);
}

void InputMgr::On_Drag(const Gesture& gesture, bool isTouchStartFromUI) {
    if (m_IsDragEnabled) Tell(&IInputObserver::On_Drag, gesture, isTouchStartFromUI);
}

void InputMgr::CheckLongTimeNoTouch(int) {
    Tovin::Log::i("show hand click tip");
    // Stays set until SetLongTimeNoTouch clears it; a new touch doesn't do so here.
    m_LongTimeNoTouch = true;
}

} // namespace Corvanta::Game
