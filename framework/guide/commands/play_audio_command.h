#pragma once

#include "framework/guide/abstract_guide_command.h"

namespace Tovin {

// Plays a sound: "PlayAudioCommand:Audio/Hello,1". With a second parameter that is true the step ends with
// it.
class PlayAudioCommand final : public AbstractGuideCommand {
public:
    void SetParam(const GuideParams& params) override;
    bool CanFinishStep() const override { return m_FinishStep; }

protected:
    void OnStart() override;
    void OnFinish(bool forceClean) override;

private:
    void OnSoundOver(int id);

    std::string m_AudioName;
    bool m_FinishStep = false;
    int m_AudioID = -1;
};

} // namespace Tovin
