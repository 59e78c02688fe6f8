#pragma once

#include "engine/flow/routine.h"
#include "framework/core/mono_singleton.h"

namespace Corvanta::Game {

// The variants of the game that are being compared. Each install plays the default ones.
class ABTestMgr_CHS final : public Tovin::TMonoSingleton<ABTestMgr_CHS> {
public:
    // Says at once that they are known.
    Engine::Routine CheckABRemoteInit(Tovin::Run<bool> callback);
};

} // namespace Corvanta::Game
