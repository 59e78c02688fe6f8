/*
 * Loads a level as an asset named LEVEL_DATA followed by the number, without padding.
 */
#include "match3/board/editing/scriptable_level_mgr.h"

#include "engine/assets/assets.h"
#include "match3/board/match3_define.h"

namespace Match3Engine {

Ref<LevelData> ScriptableLevelMgr::LoadLevel(int level) {
    return Engine::Assets::Load<LevelData>(Match3Define::LEVEL_DATA + std::to_string(level));
}

} // namespace Match3Engine
