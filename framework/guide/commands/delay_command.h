#pragma once

#include "framework/guide/abstract_guide_command.h"

namespace Tovin {

// Ends the step after so many seconds of game time: "DelayCommand:1.5".
class DelayCommand final : public AbstractGuideCommand {
public:
    void SetParam(const GuideParams& params) override { m_Delay = params.Float(0); }

protected:
    void OnStart() override;
    void OnFinish(bool forceClean) override;

private:
    void OnTimeReach(int count);

    float m_Delay = 0;
    int m_Timer = -1;
};

} // namespace Tovin
