/*
 * Entering or leaving this state does nothing and sends no event.
 */
#include "match3/play/level_state_prewin.h"

namespace Match3Engine {

void LevelStatePrewin::Enter(Match3LevelMgr&) {}
void LevelStatePrewin::Exit(Match3LevelMgr&) {}

} // namespace Match3Engine
