#pragma once

#include <memory>

#include "framework/core/actors/singleton.h"
#include "framework/core/args.h"
#include "match3/types.h"

namespace Match3Engine {
class LevelData;
class Match3LevelMgr;
} // namespace Match3Engine

namespace Corvanta::Game {

// The way from the home screen into a level, out of it and back.
class LevelMgrExtend final : public Tovin::Object, public Tovin::TSingleton<LevelMgrExtend> {
public:
    // The level to play next, and the one being played until it is won: from then on, the one after it.
    int GetLevelId() const;
    // The one on the board, also when it is won already. Without a board the next one.
    int GetPlayedLevelId() const;
    // What the current level is made of. Nothing, and a line in the log, when it is missing or damaged.
    std::shared_ptr<Match3Engine::LevelData> LoadDataNowWithOutOpenScene();
    // That of the level on the board.
    Tovin::Ref<Match3Engine::Match3LevelMgr> GetLevelmanager() const;

    // Leaves the home screen and loads the board behind the loading screen. Should that fail, the player is
    // back home.
    void StartLevel();
    // The level can't be played: home again, and the props chosen for it stay there.
    void CancelLevel();
    void GoToHome();
    // The player leaves in the middle of a level. False where all targets were done, and so nothing was lost.
    bool GiveUp();
    // Tells the analysis how the player left a level that wasn't won.
    void ReportLevelEnd(const char* endType) const;

    // Whether the level's screen is open, which tells so itself.
    bool IsPlayingMatch3() const { return m_IsPlayingMatch3; }
    void SetIsPlayingMatch3(bool isPlaying) { m_IsPlayingMatch3 = isPlaying; }

    // The player has bought moves and goes on.
    void AddMoveCountFromBuy(int deltaCount);
    // Moves bought in this level.
    int GetTotalAddedMovedCount() const { return m_AddedMoveCount; }
    void ResetMoveCount() { m_AddedMoveCount = m_PurchaseCount = 0; }

protected:
    void OnSingletonInit() override;

private:
    void LoadLevel();
    void UnloadScene();
    void LoadMatch3EngineScene();
    void OnSceneLoaded(bool succeeded);
    bool IsSceneReady() const { return !m_IsLoadingScene; }
    void OnLoadingPanelFinish();

    void HandleEvent(int key, Tovin::Args args);
    void PassLevel();
    void EndLevel(bool isPassLevel);

    std::shared_ptr<Match3Engine::LevelData> LevelDatanow;
    int m_AddedMoveCount = 0;
    int m_PurchaseCount = 0;
    bool m_IsPlayingMatch3 = false;
    bool m_IsLoadingScene = false;
    bool m_IsUnloadingScene = false;
};

} // namespace Corvanta::Game
