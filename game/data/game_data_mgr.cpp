/*
 * Readies the player's info, then the lives, whose reload resumes their countdowns.
 */
#include "game/data/game_data_mgr.h"

namespace Corvanta::Game {

void GameDataMgr::Init() {
    GetPlayerInfoData().Init();
    GetLifeInfoData().ReloadData();
}

} // namespace Corvanta::Game
