#pragma once

#include "framework/core/actors/abstract_actor.h"
#include "framework/core/actors/mono_singleton.h"

namespace Corvanta::Game {

// The game's root actor, whose modules live as long as the game. Waking, it shows the loading screen and
// loads the save; then it takes the game through its start-up steps and hands over to GameplayMgr.
class GameMgr final : public Tovin::TMonoSingleton<GameMgr, Tovin::AbstractModuleMgr> {
public:
    static constexpr Tovin::TMonoSingletonAttribute kPlace{"[Game]/GameMgr"};

    void InitGameMgr();

protected:
    void OnActorAwake() override;
    void OnActorStart() override;
    void OnActorDestroy() override;

private:
    void ShowLogoPanel();
    bool IsGameplayReady() const;
    void OnLogoPanelFinish();
    void OnStartProcessFinish();
    void TryStartGameplay();
    void OnFocusChanged(bool hasFocus);
    void PlaySplashAd();

    int m_GameplayInitSchedule = 0; // what gameplay waited for and is there
    int64_t lastTimeStampSec = -1;  // when the focus last changed
};

} // namespace Corvanta::Game
