/*
 * Keeps the level to play next, the start counts and the best results apart. PassLevel advances
 * the first and OnLevelPassed stores a result, so neither does the other's work. Start counts are
 * found by level number, results by their place in the list.
 */
#include "game/data/level_info_data.h"

#include <algorithm>

#include "engine/base/sum.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "game/cash_missions.h"
#include "game/game_services.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

void LevelInfoData::SetDefaultValue() {
    currentLevel = 1;
    SetDataDirty();
}

void LevelInfoData::PassLevel() {
    // Both reports need the level just passed, so they come before the step up. Passing level 7
    // reports 7, then sets both fields to 8, which is what listeners of the event find.
    GameServices::LevelReports().UpdateLevelCount(currentLevel);
    CashMissions::Complete("10004", currentLevel);
    Tovin::Log::e("QXN:当前通过关卡:{0}", currentLevel);
    m_maxLevel = currentLevel = Engine::AddWithinLimits(currentLevel, 1);
    Tovin::EventSystem::S->Send(EventID::OnLevelSuccessed);
    SetDataDirty();
}

void LevelInfoData::UpdatePassLevelCountData(int level, int count) {
    const auto found = std::find_if(passLevelDataList.begin(), passLevelDataList.end(),
                                    [&](const PassLevelData& data) { return data.level == level; });
    // Adds to the stored count: 2 starts and a count of 1 make 3.
    if (found != passLevelDataList.end()) found->count = Engine::AddWithinLimits(found->count, count);
    else passLevelDataList.push_back({level, count});
    SetDataDirty();
}

int LevelInfoData::GetPassLevelCount(int level) const {
    for (const PassLevelData& data : passLevelDataList) {
        if (data.level == level) return data.count;
    }
    return 0;
}

LevelItemDBData* LevelInfoData::GetLevelDataByLevelID(int level) {
    // Level 0 wraps round to a huge place here, which the check for at least 1 turns away.
    const size_t place = static_cast<size_t>(level) - 1;
    return level >= 1 && place < levelList.size() ? &levelList[place] : nullptr;
}

void LevelInfoData::OnLevelPassed(int level, int score, int star) {
    if (LevelItemDBData* const best = GetLevelDataByLevelID(level)) {
        // Score and stars are kept separately: 900 with 2 stars, then 700 with 3, leaves 900 with
        // 3.
        best->score = std::max(best->score, score);
        best->star = std::max(best->star, star);
    } else {
        levelList.push_back({level, score, star});
    }
    SetDataDirty();
}

int LevelInfoData::GetMaxLevel() const {
    // Without entries max_element returns the end, which must not be read.
    if (levelList.empty()) return 1;
    return std::max_element(levelList.begin(), levelList.end(),
                            [](const auto& a, const auto& b) { return a.level < b.level; })
        ->level;
}

} // namespace Corvanta::Game
