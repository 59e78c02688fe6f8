#pragma once

#include <memory>
#include <vector>

#include "match3/board/editing/i_command.h"
#include "match3/board/levels/level_data.h"
#include "match3/play/targets/target_data.h"

// Not used by the game yet.
// Edits of everything in a level but its elements.

namespace Match3Engine {

// Undone it leaves the fences as it found them, also where the fence had been there before.
class AddFenceCmd : public ICommand {
public:
    AddFenceCmd(Ref<LevelData> level, const FenceItem& fence) : m_LevelData(level), m_Fence(fence) {}
    void Execute() override;
    void Undo() override { Fences().fenceDataList = m_Backup; }

protected:
    FenceData& Fences() const { return m_LevelData->fieldDBData->fenceData; }

    Ref<LevelData> m_LevelData;
    FenceItem m_Fence;
    std::vector<FenceItem> m_Backup;
};

class RemoveFenceCmd final : public AddFenceCmd {
public:
    using AddFenceCmd::AddFenceCmd;
    void Execute() override;
};

class ClearFenceCmd final : public ICommand {
public:
    explicit ClearFenceCmd(Ref<LevelData> level)
        : m_LevelData(level), m_Backup(level->fieldDBData->fenceData.fenceDataList) {}
    void Execute() override { m_LevelData->fieldDBData->fenceData.ClearAll(); }
    void Undo() override;

private:
    Ref<LevelData> m_LevelData;
    std::vector<FenceItem> m_Backup;
};

class ClearTeleportCmd final : public ICommand {
public:
    explicit ClearTeleportCmd(Ref<LevelData> level);
    void Execute() override;
    void Undo() override;

private:
    Ref<LevelData> m_LevelData;
    std::vector<TeleportData> m_Backup; // by cell
};

class AddTargetCmd final : public ICommand {
public:
    AddTargetCmd(Ref<LevelData> level, const TargetItemData& target) : m_LevelData(level), m_Target(target) {}
    void Execute() override;
    void Undo() override;

private:
    Ref<LevelData> m_LevelData;
    TargetItemData m_Target;
    bool m_IsNew = false; // and not one that the level had already
};

class RemoveTargetCmd final : public ICommand {
public:
    // Brings back the level's own target of that kind, if it has one.
    RemoveTargetCmd(Ref<LevelData> level, const TargetItemData& target);
    void Execute() override { m_LevelData->RemoveTarget(m_Target.elementSubType, m_Target.subId); }
    void Undo() override { m_LevelData->AddTarget(m_Target); }

private:
    Ref<LevelData> m_LevelData;
    TargetItemData m_Target;
};

// Does nothing where the level has no such target.
class ModifyTargetCmd final : public ICommand {
public:
    ModifyTargetCmd(Ref<LevelData> level, const TargetItemData& target, const TargetItemData& changed);
    void Execute() override;
    void Undo() override;

private:
    TargetItemData* Find(const TargetItemData& target) const;

    Ref<LevelData> m_LevelData;
    TargetItemData m_Origin, m_Changed;
    std::vector<TargetItemData> m_Backup; // there may be another of the changed kind
};

class ModifyMaxMoveCmd final : public ICommand {
public:
    // At least one.
    ModifyMaxMoveCmd(Ref<LevelData> level, int moves);
    void Execute() override { m_LevelData->maxMoveCount = m_Moves; }
    void Undo() override { m_LevelData->maxMoveCount = m_Origin; }

private:
    Ref<LevelData> m_LevelData;
    int m_Moves, m_Origin;
};

class ModifyLevelSizeCmd final : public ICommand {
public:
    ModifyLevelSizeCmd(Ref<LevelData> level, int columns, int rows);
    void Execute() override;
    // Brings back all that the cells held, too.
    void Undo() override;

private:
    Ref<LevelData> m_LevelData;
    int m_Columns, m_Rows;
    int m_OriginColumns, m_OriginRows;
    std::vector<std::shared_ptr<SquareData>> m_Backup;
};

} // namespace Match3Engine
