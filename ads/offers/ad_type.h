#pragma once

namespace Corvanta::Game {

// Not used by the game yet.
// The boosts that players may earn by watching an ad. Not Tovin::AdType, which tells formats apart.
enum class AdType {
    PowerUp,
    SummonGiant,
    SummonReinforcements,
    Supply,
    SummonPowerUp,
    AutoDoubleSummon,
    DoubleIncome,
    InstantCoin,
};

} // namespace Corvanta::Game
