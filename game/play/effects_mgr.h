#pragma once

#include "framework/core/actors/singleton.h"

namespace Corvanta::Game {

// The effects of boosters on the board. There is no board yet that could show any.
class EffectsMgr final : public Tovin::TSingleton<EffectsMgr> {
public:
    void Init() {}
    void Update() {}
};

} // namespace Corvanta::Game
