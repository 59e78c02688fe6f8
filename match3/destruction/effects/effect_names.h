#pragma once

#include <array>
#include <span>
#include <string>
#include <vector>

namespace Match3Engine {

enum class ExplosionType : int;

// The board's effects by the names of their pools. Some are spelled oddly; templates and pools agree on it.
namespace EffectNames {

using Names = std::span<const std::string>;

struct Pool {
    std::string name;
    std::string path; // of the template
    int maxCached;
    int createdAtStart;
};
// With those of the kinds of elements, whose configuration must be loaded.
std::vector<Pool> AllPools();
inline constexpr std::array kMonkeyLaunchers{"Effect/ClearEffect/MonkeyMissile_1",
                                             "Effect/ClearEffect/MonkeyMissile_2",
                                             "Effect/ClearEffect/MonkeyMissile_3"};

// --- one for each colour of piece ---
using ByColor = std::array<std::string, 5>;
extern const ByColor kClearedPieces, kCollectionSprings, kTrailsToTarget, kTrailsToPowerUmbrella;
// Empty for a colour that isn't a piece's.
const std::string& OfColor(const ByColor& names, int color);

// --- one for each number of layers ---
extern const std::array<std::string, 2> kIceIdle;

// --- explosions: what belongs together, in the order of showing ---
Names OfExplosion(ExplosionType type);
Names OfFloorGlow(ExplosionType type);

// --- horizontal, then vertical ---
extern const std::array<std::string, 4> kSwitchingTrails; // and the two diagonals
extern const std::array<std::string, 2> kSwitchingLights, kTwoBombs, kTwoUmbrellas;

} // namespace EffectNames
} // namespace Match3Engine
