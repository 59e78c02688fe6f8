#pragma once

#include <string>
#include <vector>

#include "match3/board/levels/level_data.h"

// What in a level can't work, as far as that can be told without playing it. Needs the element
// configurations.
std::vector<std::string> FaultsOf(Match3Engine::LevelData& level);
