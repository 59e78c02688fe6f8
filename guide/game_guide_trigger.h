#pragma once

#include <functional>

#include "framework/guide/i_trigger.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

// Ready once its event was sent, until it is stopped. Many then hand over to the next one of a chain by
// sending that one's event. The sheets know them by the names that RegisterAll gives them.
class GameGuideTrigger final : public Tovin::ITrigger {
public:
    using Run = std::function<void()>;
    GameGuideTrigger(EventID event, Run afterStop) : m_Event(event), m_AfterStop(std::move(afterStop)) {}

    bool isReady() const override { return m_CanStart; }
    void Start(Tovin::TriggerListener listener) override;
    void Stop() override;

    static void RegisterAll();

private:
    void OnEvent(int key, Tovin::Args args);

    const EventID m_Event;
    const Run m_AfterStop;
    Tovin::TriggerListener m_Listener;
    bool m_CanStart = false;
};

} // namespace Corvanta::Game
