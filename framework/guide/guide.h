#pragma once

#include "framework/guide/guide_step.h"

namespace Tovin {

// A guide that is waiting for its triggers or running. GuideMgr tells how guides are written.
class Guide final : public GuideTriggerHandler {
public:
    explicit Guide(int guideID);

    int guideID() const { return m_GuideId; }
    bool IsActive() const { return m_IsActive; }
    // Whether that step, or a later one, is done.
    bool IsStepFinish(int stepID) const { return m_LastFinishStepID >= stepID; }

    // False when there is nothing left to do.
    bool ActiveSelf();
    void AddStep(std::unique_ptr<GuideStep> step);
    // Lets all steps that are still to come wait for their triggers, and ends those that are done.
    void TrackNextStep();
    // Also finishes every step before it, and the whole guide after its last one, or at once.
    void OnStepFinish(GuideStep& step, bool forceFinishAllSteps);
    // Ends whatever runs.
    void ClearSelf();
    // See GuideStep.
    void CheckTargets();

private:
    bool IsComplete() const;
    void PassBrokenSteps();
    void End();
    bool CheckNeedJump() override;
    void OnAllTriggerEvent(bool isReady) override;
    TriggerList GetTriggerArray() override;

    const TDGuideTable::RowPtr m_Row; // nothing for an unknown id
    const int m_GuideId;
    std::vector<std::unique_ptr<GuideStep>> m_GuideSteps;
    bool m_IsActive = false;
    int m_LastFinishStepID = 0;
};

} // namespace Tovin
