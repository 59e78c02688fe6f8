/*
 * Compares the current play mode with AutoInstantly and answers no while there is no engine or
 * level manager.
 */
#include "match3/play/autoplay/play_mode.h"

#include "match3/board/match3_engine_mgr.h"
#include "match3/play/match3_level_mgr.h"

namespace Match3Engine {

bool IsPlayingInstantly() {
    const Ref<Match3EngineMgr> level = Match3EngineMgr::S;
    return level && level->Match3LevelMgr() &&
           level->Match3LevelMgr()->CurPlayMode() == PlayMode::AutoInstantly;
}

} // namespace Match3Engine
