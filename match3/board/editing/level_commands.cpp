/*
 * Edits a level's fences, teleports, targets and size, each as a command with its own way back.
 * Adding or removing a fence, changing a target and resizing keep a copy of the whole list, taken
 * in Execute just before the change. Clearing fences or teleports copies in the constructor
 * instead, so such a command should be made right before it runs.
 */
#include "match3/board/editing/level_commands.h"

#include <algorithm>

#include "framework/core/log/log.h"
#include "match3/board/elements/element_type.h"

namespace Match3Engine {

using Tovin::Log;

void AddFenceCmd::Execute() {
    m_Backup = Fences().fenceDataList;
    Fences().AddFence(m_Fence.square1Coord, m_Fence.square2Coord);
}

// The inherited Undo puts the whole list back, so it need not know whether there was such a fence.
void RemoveFenceCmd::Execute() {
    m_Backup = Fences().fenceDataList;
    Fences().RemoveFence(m_Fence.square1Coord, m_Fence.square2Coord);
}

// Appends to the list instead of replacing it, so it counts on Execute having emptied it.
void ClearFenceCmd::Undo() {
    auto& fences = m_LevelData->fieldDBData->fenceData.fenceDataList;
    fences.insert(fences.end(), m_Backup.begin(), m_Backup.end());
}

ClearTeleportCmd::ClearTeleportCmd(Ref<LevelData> level) : m_LevelData(level) {
    for (const auto& square : level->fieldDBData->squareDataArray) m_Backup.push_back(square->teleportData);
}

void ClearTeleportCmd::Execute() {
    for (const auto& square : m_LevelData->fieldDBData->squareDataArray) square->DisableTeleport();
}

void ClearTeleportCmd::Undo() {
    const auto& squares = m_LevelData->fieldDBData->squareDataArray;
    // The smaller size bounds the loop, so a board that has changed its size since is not overrun.
    for (size_t i = 0; i < std::min(squares.size(), m_Backup.size()); ++i)
        squares[i]->teleportData = m_Backup[i];
}

// --- targets ---

static std::string Describe(const TargetItemData& target) {
    return Engine::EnumName(target.elementSubType) + " subId: " + std::to_string(target.subId);
}

void AddTargetCmd::Execute() {
    Log::i("Add target cmd: " + Describe(m_Target));
    // Has to be asked before AddTarget, after which the level would have the target in any case.
    m_IsNew = !m_LevelData->GetTarget(m_Target.elementSubType, m_Target.subId);
    m_LevelData->AddTarget(m_Target);
}

void AddTargetCmd::Undo() {
    Log::i("Remove target cmd: " + Describe(m_Target));
    if (m_IsNew) m_LevelData->RemoveTarget(m_Target.elementSubType, m_Target.subId);
}

RemoveTargetCmd::RemoveTargetCmd(Ref<LevelData> level, const TargetItemData& target)
    : m_LevelData(level), m_Target(target) {
    // Takes over the level's own values, so that Undo brings back its count and not the caller's.
    if (const auto* own = level->GetTarget(target.elementSubType, target.subId)) m_Target = *own;
}

ModifyTargetCmd::ModifyTargetCmd(Ref<LevelData> level, const TargetItemData& target,
                                 const TargetItemData& changed)
    : m_LevelData(level), m_Origin(target), m_Changed(changed) {
    if (const auto* own = Find(target)) m_Origin = *own;
}

TargetItemData* ModifyTargetCmd::Find(const TargetItemData& target) const {
    return m_LevelData->GetTarget(target.elementSubType, target.subId);
}

void ModifyTargetCmd::Execute() {
    Log::i("Modify target cmd: {0} count: {1}", Describe(m_Origin), m_Changed.targetCount);
    auto* const target = Find(m_Origin);
    if (!target) return;
    // Copied before the write below, which may change the target's kind as well as its count.
    m_Backup = m_LevelData->targetData->targetItemList;
    *target = m_Changed;
}

void ModifyTargetCmd::Undo() {
    Log::i("Modify target cmd undo: {0} count: {1}", Describe(m_Changed), m_Origin.targetCount);
    // An empty backup means that Execute found no target and changed nothing.
    if (!m_Backup.empty()) m_LevelData->targetData->targetItemList = m_Backup;
}

// --- moves and size ---

ModifyMaxMoveCmd::ModifyMaxMoveCmd(Ref<LevelData> level, int moves)
    : m_LevelData(level), m_Moves(std::max(moves, 1)), m_Origin(level->maxMoveCount) {}

ModifyLevelSizeCmd::ModifyLevelSizeCmd(Ref<LevelData> level, int columns, int rows)
    : m_LevelData(level),
      m_Columns(columns),
      m_Rows(rows),
      m_OriginColumns(level->GetCol()),
      m_OriginRows(level->GetRow()) {}

void ModifyLevelSizeCmd::Execute() {
    Log::i("Change level size cmd, col: {0} row: {1}", m_Columns, m_Rows);
    // Copies the pointers, which keeps cells alive that the new size drops.
    m_Backup = m_LevelData->fieldDBData->squareDataArray;
    m_LevelData->SetCol(m_Columns);
    m_LevelData->SetRow(m_Rows);
}

void ModifyLevelSizeCmd::Undo() {
    Log::i("Change level size undo cmd, col: {0} row: {1}", m_OriginColumns, m_OriginRows);
    m_LevelData->SetCol(m_OriginColumns);
    m_LevelData->SetRow(m_OriginRows);
    // Comes after the size, so that the old cells are what remains, whatever resizing did to the
    // array.
    m_LevelData->fieldDBData->SetSquareArray(m_Backup);
}

} // namespace Match3Engine
