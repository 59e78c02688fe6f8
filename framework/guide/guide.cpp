/*
 * Takes one guide from its triggers through its steps to its end. ActiveSelf builds the steps
 * behind the saved one and TrackNextStep lets them wait side by side. Progress is a single mark,
 * m_LastFinishStepID: a step is done when its id isn't above it, so the rows have to come in
 * ascending order. OnStepFinish raises the mark, then tracks again or ends the guide through
 * GuideMgr.
 */
#include "framework/guide/guide.h"

#include <algorithm>

#include "framework/core/events/event_system.h"
#include "framework/guide/guide_mgr.h"

namespace Tovin {

Guide::Guide(int guideID) : m_Row(TDGuideTable::GetData(guideID)), m_GuideId(guideID) {}

bool Guide::CheckNeedJump() {
    if (!m_Row) return true;
    // It was cut short between its last step and its end.
    const auto lastStep = TDGuideStepTable::GetGuideLastStep(m_GuideId);
    if (lastStep && lastStep->id <= GuideMgr::S->GetGuideLastStep(m_GuideId)) return true;

    const auto triggers =
        GuideTriggers::Load(m_Row->jumpTrigger, m_Row->commonParam, {"guide", m_GuideId, "JumpTrigger"}).made;
    // all_of is true for an empty list, so without the first check a guide that has no jump
    // triggers would be skipped.
    return !triggers.empty() && std::all_of(triggers.begin(), triggers.end(),
                                            [](const auto& trigger) { return trigger->isReady(); });
}

Guide::TriggerList Guide::GetTriggerArray() {
    return GuideTriggers::Load(m_Row->trigger, m_Row->commonParam, {"guide", m_GuideId, "Trigger"}).made;
}

void Guide::OnAllTriggerEvent(bool isReady) {
    if (isReady) ActiveSelf();
}

bool Guide::ActiveSelf() {
    if (m_IsActive) return true;
    m_IsActive = true;
    if (m_GuideSteps.empty()) {
        const auto rows = TDGuideStepTable::GetDataAsGuideID(m_GuideId);
        if (rows.empty()) return false;
        m_LastFinishStepID = GuideMgr::S->GetGuideLastStep(m_GuideId);
        for (const auto& row : rows)
            if (row->id > m_LastFinishStepID) AddStep(std::make_unique<GuideStep>(row));
    }
    PassBrokenSteps();
    if (IsComplete()) {
        End();
        return false;
    }
    Log::i("#Guide Start:{0}", m_GuideId);
    EventSystem::S->Send(EngineEventID::OnGuideIdChange, m_GuideId);
    TrackNextStep();
    return true;
}

void Guide::AddStep(std::unique_ptr<GuideStep> step) {
    step->SetGuide(this);
    m_GuideSteps.push_back(std::move(step));
}

void Guide::TrackNextStep() {
    // m_IsActive is asked again each time, because a step that is over at once may end the guide
    // through OnStepFinish while this loop runs.
    for (size_t i = 0; m_IsActive && i < m_GuideSteps.size(); ++i) {
        GuideStep& step = *m_GuideSteps[i];
        if (IsStepFinish(step.stepID())) step.Finish();
        else step.StartTrack();
    }
}

// What comes after a row that can't be followed must not wait for it.
void Guide::PassBrokenSteps() {
    // With the mark at 10, a step 11 that can't run and a step 12 that can, the mark moves to 11
    // and the walk stops at 12.
    for (const auto& step : m_GuideSteps) {
        if (IsStepFinish(step->stepID())) continue;
        if (step->CanRun()) return;
        m_LastFinishStepID = step->stepID();
    }
}

bool Guide::IsComplete() const { return m_GuideSteps.empty() || IsStepFinish(m_GuideSteps.back()->stepID()); }

void Guide::OnStepFinish(GuideStep& step, bool forceFinishAllSteps) {
    if (!m_IsActive) return;
    if (!IsStepFinish(step.stepID())) {
        m_LastFinishStepID = step.stepID();
        // GuideMgr is given the finished step, not the mark, so steps passed here aren't saved as
        // reached.
        PassBrokenSteps();
        GuideMgr::S->FinishStep(step);
    }
    if (!forceFinishAllSteps && !IsComplete()) return TrackNextStep();
    End();
}

void Guide::End() {
    ClearSelf();
    // GuideMgr keeps a tracked guide in m_DoneGuides until the next frame, so the log below can
    // still read m_GuideId.
    GuideMgr::S->FinishGuide(*this);
    Log::i("#Guide Finish:{0}", m_GuideId);
}

void Guide::ClearSelf() {
    StopTrack();
    if (!m_IsActive) return;
    // Cleared before the steps finish, so that an OnStepFinish they cause returns at once and
    // doesn't end the guide twice.
    m_IsActive = false;
    for (const auto& step : m_GuideSteps) step->Finish();
}

void Guide::CheckTargets() {
    for (size_t i = 0; m_IsActive && i < m_GuideSteps.size(); ++i) m_GuideSteps[i]->CheckTargets();
}

} // namespace Tovin
