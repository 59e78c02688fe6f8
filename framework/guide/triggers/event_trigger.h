#pragma once

#include "framework/core/events/event_system.h"
#include "framework/guide/i_trigger.h"

namespace Tovin {

// Ready for good once an event was sent: "EventTrigger:Tovin.EngineEventID,OnDateUpdate". GuideNames knows
// which events there are.
class EventTrigger final : public ITrigger {
public:
    bool isReady() const override { return m_IsReady; }
    void SetParam(const GuideParams& params) override;
    void Start(TriggerListener listener) override;
    void Stop() override;

private:
    void OnEventListener(int key, Args args);

    int m_EventID = -1; // which no event has
    bool m_IsReady = false;
    TriggerListener m_Listener;
};

} // namespace Tovin
