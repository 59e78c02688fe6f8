/*
 * Decides from the level's difficulty data and the player's tries which help is given. OnMove
 * fetches the data and sets the flags for a bomb and for a run of one colour; the two Trigger
 * methods take them back as they are used up. The umbrella helps have no flag and are worked out
 * whenever they are asked for.
 */
#include "match3/play/difficulty_adjust_mgr.h"

#include <algorithm>

#include "engine/base/random.h"
#include "match3/board/elements/element_type.h"
#include "match3/board/levels/level_data.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/game_shell.h"
#include "match3/play/match3_level_mgr.h"

namespace Match3Engine {

// An interval of 0 means never, and keeps the remainder from dividing by zero. With 5, moves 5, 10
// and 15 are due.
static bool IsDue(int moveCount, int interval) { return interval != 0 && moveCount % interval == 0; }

// Fetches the data only once. Before that IsOn says no to every strategy.
void DifficultyAdjustMgr::Init() {
    if (!m_DifficultyAdjustData)
        m_DifficultyAdjustData = Match3EngineMgr::S->Match3LevelMgr()->LevelData()->difficultyAdjustData;
}

bool DifficultyAdjustMgr::IsOn(bool DifficultyAdjustData::*strategy) const {
    if (!m_DifficultyAdjustData || !m_DifficultyAdjustData->isDifficultyAdjustEnabled) return false;
    // The present try counts as one.
    const int tries = GameShell::S->GetPassLevelCount(Match3EngineMgr::S->Match3LevelMgr()->CurLevel());
    // With triesBefore at 2, help starts when the count is 3. The maximum keeps a count of 0 from
    // becoming -1, which would fail even a triesBefore of 0.
    return (*m_DifficultyAdjustData).*strategy &&
           std::max(tries - 1, 0) >= m_DifficultyAdjustData->triesBefore;
}

void DifficultyAdjustMgr::OnMove(int moveCount) {
    Init();
    CheckSpawnBomb(moveCount);
    CheckSpawnSameColorItem(moveCount);
}

void DifficultyAdjustMgr::CheckSpawnBomb(int moveCount) {
    if (!IsOn(&DifficultyAdjustData::isSpawnBombStrategyEnabled)) return;
    const SpawnBombStrategy& strategy = m_DifficultyAdjustData->spawnBombStrategy;
    // Worked out anew at each move, so a bomb due at move 5 but not triggered lapses at move 6 and
    // isn't counted.
    m_ShouldSpawnBomb =
        IsDue(moveCount, strategy.triggerInterval) && m_SpawnBombTriggerCount < strategy.maxCountPerLevel;
}

void DifficultyAdjustMgr::CheckSpawnSameColorItem(int moveCount) {
    if (!IsOn(&DifficultyAdjustData::isSpawnSameColorItemStrategyEnabled)) return;
    const SpawnSameColorItemStrategy& strategy = m_DifficultyAdjustData->spawnSameColorItemStrategy;
    m_ShouldSpawnSameColorItem = IsDue(moveCount, strategy.triggerInterval) &&
                                 m_SpawnSameColorItemTriggerCount < strategy.maxCountPerLevel;
    // A new move also cuts off a run that hasn't reached its length.
    m_ItemCount = 0;
    m_ItemColor = -1;
    if (!m_ShouldSpawnSameColorItem) return;
    // One of the level's own.
    const auto& colors = Match3EngineMgr::S->Match3LevelMgr()->GetColorLimitDataList();
    // With a limit of 4 and six colours in the list, only the first four can be drawn.
    const int count = std::min(Match3EngineMgr::S->Match3LevelMgr()->LevelData()->colorLimit,
                               static_cast<int>(colors.size()));
    if (count < 1) return;
    m_ItemColor = colors[static_cast<size_t>(Engine::Random::Range(0, count))].subId;
    // A run counts from its start, even if it is cut short, whereas a bomb counts only when it is
    // triggered.
    ++m_SpawnSameColorItemTriggerCount;
}

ElementSubType DifficultyAdjustMgr::GetBombType() const {
    if (!m_DifficultyAdjustData) return ElementSubType::None;
    const auto& bombs = m_DifficultyAdjustData->spawnBombStrategy.bombTypeList;
    if (bombs.empty()) return ElementSubType::None;
    return bombs[static_cast<size_t>(Engine::Random::Range(0, static_cast<int>(bombs.size())))];
}

void DifficultyAdjustMgr::TriggerSpawnBomb() {
    m_ShouldSpawnBomb = false;
    ++m_SpawnBombTriggerCount;
}

// Counts one piece of the run and needs the data to be loaded. At a length of 9 the first eight
// calls leave the run on, and the ninth ends it.
void DifficultyAdjustMgr::TriggerSpawnSameColorItem() {
    if (++m_ItemCount < m_DifficultyAdjustData->spawnSameColorItemStrategy.maxItemCountWithSameColor) return;
    m_ShouldSpawnSameColorItem = false;
    m_ItemColor = -1;
}

bool DifficultyAdjustMgr::ShouldTriggerDoubleUmbrella() const {
    return IsOn(&DifficultyAdjustData::isTriggerDoubleUmbrellaStrategyEnabled) &&
           m_DoubleUmbrellaTriggerCount <
               m_DifficultyAdjustData->triggerDoubleUmbrellaStrategy.maxCountPerLevel;
}

float DifficultyAdjustMgr::GetUmbrellaPowerReduceValue() const {
    return IsOn(&DifficultyAdjustData::isReduceUmbrellaNeedPowerStrategyEnabled)
               ? m_DifficultyAdjustData->reduceUmbrellaNeedPowerStrategy.reducePowerValue
               : 0;
}

} // namespace Match3Engine
