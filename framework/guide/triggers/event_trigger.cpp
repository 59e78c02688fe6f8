/*
 * Waits for one event, found by two names, and stays ready after it came, even when stopped and
 * started again.
 */
#include "framework/guide/triggers/event_trigger.h"

#include "framework/guide/guide_names.h"

namespace Tovin {

void EventTrigger::SetParam(const GuideParams& params) {
    m_EventID = GuideNames::S->Event(params.Text(0), params.Text(1));
}

void EventTrigger::Start(TriggerListener listener) {
    m_Listener = std::move(listener);
    EventSystem::S->Register(m_EventID, Bind<&EventTrigger::OnEventListener>(this));
}

void EventTrigger::Stop() {
    m_Listener = {};
    EventSystem::S->UnRegister(m_EventID, Bind<&EventTrigger::OnEventListener>(this));
}

void EventTrigger::OnEventListener(int, Args) {
    // Set before the listener is called, as GuideTriggerHandler reads isReady() again from there.
    m_IsReady = true;
    m_Listener(true, this);
}

} // namespace Tovin
