#pragma once

namespace Corvanta::Game {

// Boosters by how often they were chosen for the level. Empty again with every new one.
struct TempLevelManager {
    static inline int BoostColorfullBomb = 0;
    static inline int BoostPackage = 0;
    static inline int BoostStriped = 0;
    static inline int BoostMarmalade = 0;
    static inline int BoostSmallColorBottle = 0;
    static inline int BoostBigColorBottle = 0;
    static inline int BoostPowerUmbrella = 0;

    static void ClearData() {
        BoostColorfullBomb = BoostPackage = BoostStriped = BoostMarmalade = 0;
        BoostSmallColorBottle = BoostBigColorBottle = BoostPowerUmbrella = 0;
    }
};

} // namespace Corvanta::Game
