/*
 * Starts a timer on enabling that deactivates the object when it fires, and cancels it if the
 * object is disabled earlier.
 */
#include "framework/ui/widgets/auto_disable_behaviour.h"

#include "engine/scene/scene_object.h"
#include "framework/core/time/timer.h"

namespace Tovin {

static const Engine::RegisterComponent<AutoDisableBehaviour> registeredAutoDisableBehaviour;

void AutoDisableBehaviour::OnEnabled() {
    if (m_DelayTime > 0)
        m_TimeItemID = Timer::S->Post2Scale(Bind<&AutoDisableBehaviour::OnTimeReach>(this), m_DelayTime);
}

void AutoDisableBehaviour::OnDisabled() {
    const int id = std::exchange(m_TimeItemID, 0);
    if (id != 0 && Timer::S) Timer::S->Cancel(id);
}

void AutoDisableBehaviour::OnTimeReach(int) {
    // Cleared first, so that OnDisabled finds no timer left to cancel.
    m_TimeItemID = 0;
    Node().SetActive(false);
}

} // namespace Tovin
