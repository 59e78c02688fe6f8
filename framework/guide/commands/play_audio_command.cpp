#include "framework/guide/commands/play_audio_command.h"

#include "framework/core/log/log.h"
#include "framework/resources/audio/audio_mgr.h"

namespace Tovin {

void PlayAudioCommand::SetParam(const GuideParams& params) {
    if (params.Count() == 0) return Log::w("PlayAudioCommand Init With Invalid Param.");
    m_AudioName = params.Text(0);
    m_FinishStep = params.Bool(1);
}

void PlayAudioCommand::OnStart() {
    m_AudioID = AudioMgr::S->PlaySound(m_AudioName);
    // Not only its proper end counts: nobody shall wait for a sound that turns out to be missing.
    if (const Ref<AudioUnit> unit = AudioUnit::GetAudioUnitByID(m_AudioID))
        unit->SetOnStopListener(Bind<&PlayAudioCommand::OnSoundOver>(this));
    else OnSoundOver(m_AudioID);
}

void PlayAudioCommand::OnSoundOver(int id) {
    if (id != m_AudioID) return;
    m_AudioID = -1;
    if (m_FinishStep) FinishStep();
}

void PlayAudioCommand::OnFinish(bool) {
    if (const int id = std::exchange(m_AudioID, -1); id > 0) AudioMgr::S->Stop(id);
}

} // namespace Tovin
