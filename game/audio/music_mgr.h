#pragma once

#include "framework/core/actors/singleton.h"

namespace Corvanta::Game {

// Not used by the game yet.
// The game's background music by its row in the sheet of constants. It starts unheard: who wants to hear it
// turns it up.
class MusicMgr final : public Tovin::TSingleton<MusicMgr> {
public:
    void PlayBgMusic();
    void StopBgMusic();
    void PauseBgMusic();
    void ResumeBgMusic();

    bool IsBgMusicPlaying() const { return m_IsBgMusicPlaying; }

private:
    bool m_IsBgMusicPlaying = false;
};

// What the AudioMgr knows it by.
struct AudioUnitID {
    static inline int MUSIC_BGID = -1;
};

} // namespace Corvanta::Game
