/*
 * Completes a loaded save: missing records are created, and each record is tied to the shared
 * recorder of changes.
 */
#include "game/data/game_data.h"

#include "game/data/game_data_handler.h"

namespace Corvanta::Game {

GameData::GameData() { SetDirtyRecorder(&GameDataHandler::s_DataDirtyRecorder); }

void GameData::OnDataLoadFinish() {
    Finish(playerInfoData);
    Finish(propsDbData);
    propsDbData->OnDataLoadFinish();
    Finish(levelInfoData);
    Finish(lifeInfoData);
}

MainTaskData& GameData::GetMainTaskData() {
    if (!mainTaskData) mainTaskData = std::make_shared<MainTaskData>();
    // Repeated at each call, since a task record read from the file hasn't passed through Finish.
    mainTaskData->SetDirtyRecorder(m_Recorder);
    return *mainTaskData;
}

template <class Record> void GameData::Finish(std::shared_ptr<Record>& record) {
    const bool isMissing = !record;
    if (isMissing) record = std::make_shared<Record>();
    record->SetDirtyRecorder(m_Recorder);
    // After the recorder is set, so changes marked here reach it.
    if (isMissing) record->SetDefaultValue();
}

} // namespace Corvanta::Game
