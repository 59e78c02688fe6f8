#pragma once

#include <memory>

#include "game/data/level_info_data.h"
#include "game/data/life_info_data.h"
#include "game/data/main_task_data.h"
#include "game/data/player_info_data.h"
#include "game/data/props_db_data.h"

namespace Corvanta::Game {

// All that the game remembers of its player, in one file. The names of the class, its records and their
// fields are those of the files that players have.
class GameData final : public Tovin::IDataClass {
public:
    // All there once the save is loaded.
    std::shared_ptr<PlayerInfoData> playerInfoData;
    std::shared_ptr<PropsDbData> propsDbData;
    std::shared_ptr<LevelInfoData> levelInfoData;
    std::shared_ptr<LifeInfoData> lifeInfoData;
    // Nothing until it is first asked for.
    std::shared_ptr<MainTaskData> mainTaskData;

    GameData();
    // Gives a record that the file didn't have a new player's values; the others stay as they are.
    void OnDataLoadFinish() override;
    MainTaskData& GetMainTaskData();

    template <class V> void Fields(V& v) {
        v("playerInfoData", playerInfoData);
        v("propsDbData", propsDbData);
        v("levelInfoData", levelInfoData);
        v("lifeInfoData", lifeInfoData);
        v("mainTaskData", mainTaskData);
    }

private:
    template <class Record> void Finish(std::shared_ptr<Record>& record);
};

} // namespace Corvanta::Game
