#pragma once

#include "framework/guide/abstract_guide_command.h"

namespace Corvanta::Game {

// Opens the step for its other commands after some seconds, in which nothing can be touched. Without a delay
// only those listed before it hear of the opening. When the step ends, tells the number of another one.
class MyDelayCommand final : public Tovin::AbstractGuideCommand {
public:
    // Seconds; the number to tell, and the whole seconds until then.
    void SetParam(const Tovin::GuideParams& params) override;
    bool CanFinishStep() const override { return false; }

protected:
    void OnStart() override;
    void OnFinish(bool forceClean) override;

private:
    float DelayTime = 0;
    int m_NextStepId = -1;
    int m_NextStepTime = 0;
};

} // namespace Corvanta::Game
