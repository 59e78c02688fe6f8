#pragma once

#include "framework/core/actors/singleton.h"
#include "game/data/game_data_handler.h"

namespace Corvanta::Game {

// Where the rest of the game finds the player's data. It is read on first use and stays in memory.
//
// What changes in the records reaches the file with the next Save: every minute of play, when a level is won
// or a booster earned, and whenever the game is paused or loses the focus. Closing the window counts as both.
class GameDataMgr final : public Tovin::TSingleton<GameDataMgr> {
public:
    // Once at start-up, before anything uses the data: lets the records follow the time.
    void Init();
    void Save() { GameDataHandler::Save(); }
    void SaveInBackground() { GameDataHandler::SaveInBackground(); }
    // Takes the player's coins.
    void OnReset() { GetPlayerInfoData().OnReset(); }

    GameData& GetGameData() { return *m_GameDataHandler.data(); }
    PlayerInfoData& GetPlayerInfoData() { return *GetGameData().playerInfoData; }
    PropsDbData& GetPropsDbData() { return *GetGameData().propsDbData; }
    LevelInfoData& GetLevelInfoData() { return *GetGameData().levelInfoData; }
    LifeInfoData& GetLifeInfoData() { return *GetGameData().lifeInfoData; }
    MainTaskData& GetMainTaskData() { return GetGameData().GetMainTaskData(); }

private:
    GameDataHandler m_GameDataHandler;
};

} // namespace Corvanta::Game
