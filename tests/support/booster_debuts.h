#pragma once

#include <algorithm>

#include "match3/play/skills/booster_debut.h"

// How a booster comes to the player today. Zeros for one that never does.
inline Match3Engine::BoosterDebut DebutOf(Match3Engine::BoostType type) {
    const auto& all = Match3Engine::kBoosterDebuts;
    const auto found = std::ranges::find(all, type, &Match3Engine::BoosterDebut::type);
    return found == all.end() ? Match3Engine::BoosterDebut{} : *found;
}
