#pragma once

#include "framework/core/actors/abstract_com.h"

namespace Corvanta::Game {

// Brings the game's guides to the guide engine. There are none yet.
class GuideModule final : public Tovin::AbstractModule {
public:
    void StartGuide() {}
};

} // namespace Corvanta::Game
