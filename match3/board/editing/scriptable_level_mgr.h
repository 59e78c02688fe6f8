#pragma once

#include "match3/board/levels/level_data.h"

namespace Match3Engine::ScriptableLevelMgr {

// Not used by the game yet.
// The level as it was loaded, not a copy. Empty, with the reason in the log, where there is none that can be
// played.
Ref<LevelData> LoadLevel(int level);

} // namespace Match3Engine::ScriptableLevelMgr
