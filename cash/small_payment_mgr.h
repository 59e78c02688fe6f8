#pragma once

#include "framework/core/actors/singleton.h"

namespace Corvanta::Game {

// Which ways there are for the player to be paid out. None yet.
class SmallPaymentMgr final : public Tovin::TSingleton<SmallPaymentMgr> {
public:
    void Init() {}

    bool isSmallPaymentActive = false;
    bool isDiamondPaymentActive = false;
};

} // namespace Corvanta::Game
