#pragma once

#include <string>

#include "framework/core/actors/singleton.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Asks before a screen offers a video.
class AdsMgrExtend final : public Tovin::TSingleton<AdsMgrExtend> {
public:
    // Tells the player when there is none.
    bool AdsIsReadyByName() const;
    bool AdsIsReadyByName(const std::string& adInterface) const;
};

} // namespace Corvanta::Game
