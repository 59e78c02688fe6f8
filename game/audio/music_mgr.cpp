/*
 * Starts the music and keeps the id it gets in a shared static, which stopping, pausing and
 * resuming then use; PlayBgMusic therefore has to come first. The flag follows these calls and
 * isn't read back from the audio.
 */
#include "game/audio/music_mgr.h"

#include "framework/resources/audio/audio_mgr.h"
#include "framework/tables/sheets/const_type.h"
#include "framework/tables/sheets/td_const_table.h"

namespace Corvanta::Game {

using Tovin::AudioMgr;

void MusicMgr::PlayBgMusic() {
    m_IsBgMusicPlaying = true;
    AudioUnitID::MUSIC_BGID =
        AudioMgr::S->PlayBg(Tovin::TDConstTable::QueryString(Tovin::ConstType::MUSIC_BG, ""));
    AudioMgr::S->SetVolume(AudioUnitID::MUSIC_BGID, 0);
}

void MusicMgr::StopBgMusic() {
    m_IsBgMusicPlaying = false;
    AudioMgr::S->Stop(AudioUnitID::MUSIC_BGID);
}

void MusicMgr::PauseBgMusic() {
    m_IsBgMusicPlaying = false;
    AudioMgr::S->Pause(AudioUnitID::MUSIC_BGID);
}

void MusicMgr::ResumeBgMusic() {
    m_IsBgMusicPlaying = true;
    AudioMgr::S->Resume(AudioUnitID::MUSIC_BGID);
}

} // namespace Corvanta::Game
