#pragma once

namespace Tovin {

// The constants that the game asks the sheet "const" for. Those for sounds and music are audio resources.
enum class ConstType {
    MUSIC_BG,
    SOUND_BUTTONCLICK,
    SOUND_TABSWITCH,
    SOUND_PLAYERLEVELUP,
    SOUND_EARNGOLDSINGLE,
    SOUND_PUTBOATONSEA,
    MUSIC_MONSTERBATTLE,
    SOUND_MONSTERAPPEAR,
    SOUND_MONSTERHURT,
    SOUND_SEAATMOSPHERE,
    SOUND_RECYCLESHIP,
    SOUND_MONSTERFLEE,
    SOUND_UNLOCKNSHIP,
    SOUND_WARNING,
    SOUND_UNLOCKLAND,
    SOUND_HIT,
    SOUND_SEAGULL1,
    SOUND_SEAGULL2,
    SOUND_DEFAULT_BUTTON,
};

} // namespace Tovin
