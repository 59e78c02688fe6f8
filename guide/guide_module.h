#pragma once

#include "framework/core/actors/abstract_com.h"

namespace Corvanta::Game {

// Brings the game's guides to the guide engine: what their sheets may name, and the start.
class GuideModule final : public Tovin::AbstractModule {
public:
    // Once, with the sheets and the save loaded. Nothing happens when the app configuration wants no guides.
    void StartGuide();

private:
    static void InitCustomTrigger();
    static void InitCustomCommand();
    static void AllowNames();
};

} // namespace Corvanta::Game
