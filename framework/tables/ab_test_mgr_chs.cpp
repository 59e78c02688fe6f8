#include "framework/tables/ab_test_mgr_chs.h"

namespace Corvanta::Game {

Engine::Routine ABTestMgr_CHS::CheckABRemoteInit(Tovin::Run<bool> callback) {
    callback(true);
    co_await Engine::NextFrame();
}

} // namespace Corvanta::Game
