#pragma once

#include "framework/core/types.h"
#include "framework/guide/guide_params.h"

namespace Tovin {

class GuideStep;

// What a guide's step does while it is active. All commands of a step run side by side, and the first one
// that calls FinishStep ends it. Sheets name commands by their short class name, see
// GuideMgr::RegisterGuideCommand.
//
// A command may finish its step anywhere, even in OnStart: OnFinish has then run before FinishStep returns.
// The object lasts until the end of the frame, so code behind the call may still use its fields.
class AbstractGuideCommand : public Object {
public:
    // Once, and only if the sheet has any. What it throws is logged with the row; what it read so far stays.
    virtual void SetParam(const GuideParams&) {}
    // Whether it ever finishes its step by itself. One that only adds something to others says no.
    virtual bool CanFinishStep() const { return true; }

    // Nothing happens to one that runs already, or doesn't.
    void Start();
    void Finish(bool forceClean);
    // The step is done, if there is one.
    void FinishStep();

    Ref<GuideStep> guideStep() const { return m_GuideStep; }
    void SetGuideStep(const Ref<GuideStep>& step) { m_GuideStep = step; }
    bool isRunning() const { return m_IsRunning; }
    // Whether the object that it works on has vanished.
    bool HasLostTarget() const;

protected:
    virtual void OnStart() {}
    // Once for each OnStart. `forceClean`: the step is only suspended, as what it waits for no longer holds,
    // and everything shown or changed has to go; it may start again later. Otherwise the step is over, and
    // the next one may take over what is left standing.
    virtual void OnFinish(bool /*forceClean*/) {}

    // To be called with what the player is to look at or touch. Should it be destroyed or deactivated before
    // the command finishes, the step is suspended, so that nobody is left in front of a mask without a way
    // out. It goes on when one of its triggers reports again.
    void WatchTarget(const Ref<SceneObject>& target) {
        m_WatchedTarget = target;
        m_IsWatching = bool(target);
    }

    // Of the step, for events that name one; -1 without.
    int stepID() const;

private:
    Ref<SceneObject> m_WatchedTarget;
    bool m_IsWatching = false;
    Ref<GuideStep> m_GuideStep;
    bool m_IsRunning = false;
};

} // namespace Tovin
