/*
 * Starts the remote check for the test variants as a routine on GameMgr and notes when it has come
 * back.
 */
#include "game/start/ab_test_module.h"

#include "engine/storage/settings.h"
#include "framework/core/log/log.h"
#include "framework/tables/ab_test_mgr_chs.h"
#include "game/start/game_mgr.h"

namespace Corvanta::Game {

// A setting that was never written reads as 1 and so counts as a first install.
bool ABTestModule::IsFirstInstall() { return Engine::Settings::GetInt("IsFirstInstall", 1) == 1; }

void ABTestModule::OnComAwake() {
    m_IsABLoadFinish = false;
    GameMgr::S->StartRoutine(
        Tovin::ABTestMgr_CHS::S->CheckABRemoteInit(Tovin::Bind<&ABTestModule::OnABLoadFinish>(this)));
}

void ABTestModule::OnABLoadFinish(bool succeeded) {
    // Set after a failure too: it tells that the check is over, not that it worked.
    m_IsABLoadFinish = true;
    Tovin::Log::i("AB test module load finish : {0}", succeeded);
}

} // namespace Corvanta::Game
