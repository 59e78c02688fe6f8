#pragma once

#include <vector>

#include "framework/core/saves/data_dirty.h"

namespace Corvanta::Game {

struct LevelItemDBData {
    int level = 0;
    int score = 0;
    int star = 0;

    template <class V> void Fields(V& v) {
        v("level", level);
        v("score", score);
        v("star", star);
    }
};

struct PassLevelData {
    int level = 0;
    int count = 0;

    template <class V> void Fields(V& v) {
        v("level", level);
        v("count", count);
    }
};

// How far the player has come.
class LevelInfoData final : public Tovin::DataDirtyHandler {
public:
    std::vector<LevelItemDBData> levelList;
    int mapID = 101;      // where the current level lies
    int currentLevel = 1; // the one to play next
    int m_maxLevel = 1;
    std::vector<PassLevelData> passLevelDataList;

    void SetDefaultValue();

    // The current level was passed: reports it and goes on to the next.
    void PassLevel();

    // How often a level was started.
    void UpdatePassLevelCountData(int level, int count);
    int GetPassLevelCount(int level) const;

    // The best result at a place of the list, counted from 1. Nothing outside the list.
    LevelItemDBData* GetLevelDataByLevelID(int level);
    void OnLevelPassed(int level, int score, int star);
    // The highest one with a result; 1 without any.
    int GetMaxLevel() const;

    template <class V> void Fields(V& v) {
        v("levelList", levelList);
        v("mapID", mapID);
        v("currentLevel", currentLevel);
        v("m_maxLevel", m_maxLevel);
        v("passLevelDataList", passLevelDataList);
    }
};

} // namespace Corvanta::Game
