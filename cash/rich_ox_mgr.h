#pragma once

#include "framework/core/actors/singleton.h"
#include "game/game_services.h"

namespace Tovin {

// The door to the cash-reward service. It never gets ready as long as there is no service, and what is asked
// of it before it is ready has no effect and no answer.
class RichOXMgr final : public TSingleton<RichOXMgr> {
public:
    using MissionCallback = Corvanta::Game::ICashRewards::Callback;

    void Init() {}
    void DoMission(const std::string&, MissionCallback) {}
    void DoVariableMission(const std::string&, double, MissionCallback) {}
};

} // namespace Tovin
