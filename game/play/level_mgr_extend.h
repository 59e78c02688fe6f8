#pragma once

#include "framework/core/actors/singleton.h"

namespace Corvanta::Game {

// The way from the home screen into a level.
class LevelMgrExtend final : public Tovin::Object, public Tovin::TSingleton<LevelMgrExtend> {
public:
    // The level to play next, and the one being played.
    int GetLevelId() const;

    // Leaves the home screen and loads the board behind the loading screen. Should that fail, the player is
    // back home.
    void StartLevel();

    // Moves bought in this level.
    int GetTotalAddedMovedCount() const { return m_AddedMoveCount; }
    void ResetMoveCount() { m_AddedMoveCount = m_PurchaseCount = 0; }

private:
    void LoadLevel();
    void LoadMatch3EngineScene();
    void OnSceneLoaded(bool succeeded);
    bool IsSceneReady() const { return m_IsSceneReady; }
    void OnLoadingPanelFinish();

    int m_AddedMoveCount = 0;
    int m_PurchaseCount = 0;
    bool m_IsSceneReady = false;
};

} // namespace Corvanta::Game
