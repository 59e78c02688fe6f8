#pragma once

#include <memory>
#include <vector>

#include "framework/guide/guide_lists.h"

namespace Tovin {

// What guides and their steps have in common: both wait until all of their triggers are ready.
//
// Triggers and commands call back into the engine from within its own calls, and that may end the very thing
// that is being worked on. All walks here and in the derived classes are made for that.
class GuideTriggerHandler : public Object {
public:
    // Starts the triggers, or only looks at them again. False when it needs no tracking, or can't be tracked.
    bool StartTrack();
    void StopTrack();
    bool isTracking() const { return m_IsTracking; }
    void CheckAllTriggerState();
    // What a trigger says of itself doesn't count; all are read again.
    void OnTriggerEvent(bool isReady, ITrigger* trigger);

protected:
    using TriggerList = std::vector<std::unique_ptr<ITrigger>>;

    // Whether it is as good as finished before it begins.
    virtual bool CheckNeedJump() { return false; }
    virtual void OnAllTriggerEvent(bool /*isReady*/) {}
    virtual TriggerList GetTriggerArray() { return {}; }

    // Makes them, once. False when there are none.
    bool HasTriggers();

private:
    TriggerList m_Trigger;
    bool m_HasLoadedTriggers = false;
    bool m_IsTracking = false;
};

} // namespace Tovin
