#pragma once

#include <array>

#include "ads/offers/ad_type.h"
#include "framework/core/actors/singleton.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Feeds PopAdMgr with offers for two places of a screen. Each place has two boosts, in turns, and a time of
// its own before the next one.
class AdTimeControl final : public Tovin::TSingleton<AdTimeControl> {
public:
    void StartPopAd();
    void StartPostion1Ad() { m_Positions[0].Start(); }
    void StartPostion2Ad() { m_Positions[1].Start(); }
    // Lengthens, or shortens, the time of place 1 or 2 within its limits, and starts its next offer.
    void AddPositionTime(int position, int seconds);

private:
    struct Position {
        std::array<AdType, 2> types;
        int next;        // seconds before the next offer
        int later;       // and before all after that
        int least, most; // of the latter
        bool isSecond = false;

        void Start();
    };
    std::array<Position, 2> m_Positions{{
        {{AdType::PowerUp, AdType::SummonPowerUp}, 60, 90, 90, 120},
        {{AdType::SummonGiant, AdType::SummonReinforcements}, 40, 40, 40, 60},
    }};
};

} // namespace Corvanta::Game
