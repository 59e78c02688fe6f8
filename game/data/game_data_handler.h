#pragma once

#include "framework/core/saves/data_class_handler.h"
#include "game/data/game_data.h"

namespace Corvanta::Game {

// The save's file.
class GameDataHandler final : public Tovin::DataClassHandler<GameData> {
public:
    static inline Tovin::DataDirtyRecorder s_DataDirtyRecorder;

    GameDataHandler() { Load(); }
    // Both write it whole, whether or not anything is marked as changed.
    static void Save() { DataClassHandler::Save(true); }
    static void SaveInBackground() { DataClassHandler::SaveInBackground(true); }
};

} // namespace Corvanta::Game
