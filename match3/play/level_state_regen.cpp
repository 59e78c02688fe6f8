/*
 * Neither entering nor leaving this state has an effect here.
 */
#include "match3/play/level_state_regen.h"

namespace Match3Engine {

void LevelStateRegen::Enter(Match3LevelMgr&) {}
void LevelStateRegen::Exit(Match3LevelMgr&) {}

} // namespace Match3Engine
