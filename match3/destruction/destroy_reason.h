#pragma once

namespace Match3Engine {

// Why something on the board is hit. "Auto" comes from the board itself, "Manual" from the player's hand.
enum class DestroyReason {
    AutoColorMatch,
    ManualColorMatch,
    AutoBonusCombine, // the match leaves a bonus piece
    ManualBonusCombine,
    AutoInExplosion,
    ManualInExplosion,
    MatchRangeClear, // beside a match
    Collected,       // left the board at an exit
    UmbreallaClear,
    MonkeyClear,
    UmbrellaRangeClear, // beside a piece that an umbrella took
    DoubleUmbrellaClear,
    Normal,
    SkillExplodeArea,
    SkillCrossClear,
};

constexpr bool MakesBonusItem(DestroyReason reason) {
    return reason == DestroyReason::AutoBonusCombine || reason == DestroyReason::ManualBonusCombine;
}

} // namespace Match3Engine
