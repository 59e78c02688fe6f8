/*
 * Tracks a list of triggers and passes on whether all of them are ready. A report from one of
 * them, or another StartTrack, has the whole list read again.
 */
#include "framework/guide/guide_trigger_handler.h"

#include <algorithm>

#include "framework/core/log/e_runner.h"

namespace Tovin {

bool GuideTriggerHandler::HasTriggers() {
    // The flag is set even where the list turns out empty, so it is asked for only once.
    if (!std::exchange(m_HasLoadedTriggers, true)) m_Trigger = GetTriggerArray();
    return !m_Trigger.empty();
}

bool GuideTriggerHandler::StartTrack() {
    if (!m_IsTracking) {
        if (CheckNeedJump() || !HasTriggers()) return false;
        // Set before the triggers start, as CheckAllTriggerState ignores what they report until
        // then.
        m_IsTracking = true;
        // One may report at once, and that may already be all there was to do.
        for (const auto& trigger : m_Trigger) {
            if (!m_IsTracking) break;
            ERunner::Run([&] { trigger->Start(Bind<&GuideTriggerHandler::OnTriggerEvent>(this)); });
        }
    }
    CheckAllTriggerState();
    return true;
}

void GuideTriggerHandler::StopTrack() {
    if (!m_IsTracking) return;
    // Cleared first, so that a report during Stop has no effect.
    m_IsTracking = false;
    for (const auto& trigger : m_Trigger) ERunner::Run([&] { trigger->Stop(); });
}

void GuideTriggerHandler::CheckAllTriggerState() {
    if (!m_IsTracking) return;
    OnAllTriggerEvent(std::all_of(m_Trigger.begin(), m_Trigger.end(),
                                  [](const auto& trigger) { return trigger->isReady(); }));
}

void GuideTriggerHandler::OnTriggerEvent(bool, ITrigger*) { CheckAllTriggerState(); }

} // namespace Tovin
