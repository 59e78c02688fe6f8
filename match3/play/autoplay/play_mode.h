#pragma once

namespace Match3Engine {

enum class PlayMode {
    Manual,
    AutoInstantly, // the bot plays, without effects and flights
    AutoWithAnim,  // the bot plays for somebody who watches
};

// Whether a level is played in AutoInstantly.
bool IsPlayingInstantly();

} // namespace Match3Engine
