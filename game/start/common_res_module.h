#pragma once

#include "framework/core/actors/abstract_com.h"

namespace Corvanta::Game {

// What all screens share: the click of buttons, and whatever was queued to be loaded at the start.
class CommonResModule final : public Tovin::AbstractModule {
protected:
    void OnComAwake() override;
};

} // namespace Corvanta::Game
