/*
 * Guards the life of a guide command. The flags change before the hooks run, so a Finish from
 * within OnStart still reaches OnFinish, and a second Finish does nothing.
 */
#include "framework/guide/abstract_guide_command.h"

#include "engine/scene/scene_object.h"
#include "framework/core/log/e_runner.h"
#include "framework/guide/guide_step.h"

namespace Tovin {

void AbstractGuideCommand::Start() {
    if (m_IsRunning) return;
    m_IsRunning = true;
    ERunner::Run([this] { OnStart(); });
}

void AbstractGuideCommand::Finish(bool forceClean) {
    if (!m_IsRunning) return;
    m_IsRunning = false;
    m_IsWatching = false;
    ERunner::Run([this, forceClean] { OnFinish(forceClean); });
}

void AbstractGuideCommand::FinishStep() {
    if (m_IsRunning && m_GuideStep) m_GuideStep->OnCommandFinish();
}

bool AbstractGuideCommand::HasLostTarget() const {
    // The flag tells a target that was destroyed from one that was never set.
    return m_IsWatching && !(m_WatchedTarget && m_WatchedTarget->IsActive());
}

int AbstractGuideCommand::stepID() const { return m_GuideStep ? m_GuideStep->stepID() : -1; }

} // namespace Tovin
