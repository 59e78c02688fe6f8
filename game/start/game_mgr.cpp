/*
 * Leads the game from the loading screen into gameplay and watches the application's focus. Waking
 * opens the loading panel with two callbacks, and starting adds the StartProcessModule. When that
 * finishes, gameplay is initialised; once IsGameplayReady() holds and the panel is full,
 * OnLogoPanelFinish() ends the loading.
 */
#include "game/start/game_mgr.h"

#include "framework/core/log/log.h"
#include "framework/core/platform/services_above.h"
#include "framework/core/text/custom_extensions.h"
#include "framework/ui/ui_mgr.h"
#include "game/data/game_data_mgr.h"
#include "game/game_services.h"
#include "game/play/gameplay_mgr.h"
#include "game/start/asset_preloader_mgr.h"
#include "game/start/start_process_module.h"
#include "game/start/ui_data_module.h"

namespace Corvanta::Game {

using Tovin::Bind;
using Tovin::UIID;

// Only logs and reports the start; the real work hangs on the actor's own callbacks below.
void GameMgr::InitGameMgr() {
    Tovin::Log::i("Init[GameMgr]");
    Tovin::ServicesAbove::Analysis().CustomEvent("c_game_start", "");
}

void GameMgr::OnActorAwake() {
    ShowLogoPanel();
    GameServices::LoadAttribution();
    GameDataMgr::S->Init();
    GameServices::StartCashRewards();
    Engine::Application::FocusChanged().Add(Bind<&GameMgr::OnFocusChanged>(this));
}

void GameMgr::OnActorStart() {
    const auto startProcess = AddMonoCom<StartProcessModule>();
    startProcess->SetFinishListener(Bind<&GameMgr::OnStartProcessFinish>(this));
}

void GameMgr::OnActorDestroy() {
    // Takes back what OnActorAwake() added, so that the event doesn't call into a destroyed actor.
    Engine::Application::FocusChanged().Remove(Bind<&GameMgr::OnFocusChanged>(this));
}

void GameMgr::ShowLogoPanel() {
    // The panels have to be registered before the first of them can be opened by its id.
    UIDataModule::RegisterStaticPanel();
    const Tovin::Run<> whenFull = Bind<&GameMgr::OnLogoPanelFinish>(this);
    const Tovin::Delegate<bool()> isReady = Bind<&GameMgr::IsGameplayReady>(this);
    Tovin::UIMgr::S->OpenTopPanel(UIID::LoadingPanel, {}, {whenFull, isReady});
}

bool GameMgr::IsGameplayReady() const {
    // The counter is tested first, so GameplayMgr isn't asked before the start process has
    // finished.
    return m_GameplayInitSchedule > 0 && GameplayMgr::S->IsInitFinished() &&
           AssetPreloaderMgr::S->IsPreloaderDone();
}

void GameMgr::OnLogoPanelFinish() { GameplayMgr::S->LoadingEnd(); }

void GameMgr::OnStartProcessFinish() {
    Tovin::Log::i("Start process finished");
    ++m_GameplayInitSchedule;
    TryStartGameplay();
}

void GameMgr::TryStartGameplay() {
    if (m_GameplayInitSchedule > 0) GameplayMgr::S->InitGameplay();
}

// Whoever comes back after a while is due an ad.
void GameMgr::OnFocusChanged(bool hasFocus) {
    constexpr int kLongForOrganic = 90, kLongForOthers = 45; // seconds
    const int64_t now = Tovin::CustomExtensions::CurrentTimeMillis() / 1000;
    const int64_t gap = now - lastTimeStampSec;
    // Has to be worked out before the time stamp is overwritten. The -1 stands for no focus change
    // so far, so the first focus never counts as a return.
    const bool wasAway = hasFocus && lastTimeStampSec != -1;
    lastTimeStampSec = now;
    if (!hasFocus) return;
    Tovin::Log::i("QXN:差值时间秒：{0}", gap);
    // Focus lost at second 1000 and regained at 1050 makes a gap of 50: enough for the limit of
    // 45, but not for the 90 of organic installs.
    if (wasAway && gap >= (GameServices::IsOrganicInstall() ? kLongForOrganic : kLongForOthers))
        PlaySplashAd();
}

void GameMgr::PlaySplashAd() { Tovin::Log::i("QXN:播放开屏"); }

} // namespace Corvanta::Game
