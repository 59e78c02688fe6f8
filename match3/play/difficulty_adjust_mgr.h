#pragma once

#include <memory>

#include "engine/scene/component.h"
#include "match3/board/i_match3_mgr.h"
#include "match3/play/difficulty_adjust_data.h"

namespace Match3Engine {

// Helps the player along as the level's settings say: with every move it decides what falls in next.
class DifficultyAdjustMgr final : public Engine::Component, public IMatch3Mgr {
public:
    void Init() override;
    void OnUpdate() override {}
    void Destroy() override {}

    // So many moves were made by now.
    void OnMove(int moveCount);

    // --- for new pieces ---
    // A bomb is due; it waits until the next move at most.
    bool ShouldSpawnBomb() const { return m_ShouldSpawnBomb; }
    ElementSubType GetBombType() const; // None when the level names none
    void TriggerSpawnBomb();
    bool ShouldSpawnSameColorItem() const { return m_ShouldSpawnSameColorItem; }
    int ItemColor() const { return m_ItemColor; } // -1 without a run
    void TriggerSpawnSameColorItem();

    // --- for the power umbrella ---
    bool ShouldTriggerDoubleUmbrella() const;
    void TriggerDoubleUmbrella() { ++m_DoubleUmbrellaTriggerCount; }
    float GetUmbrellaPowerReduceValue() const;

private:
    bool IsOn(bool DifficultyAdjustData::*strategy) const;
    void CheckSpawnBomb(int moveCount);
    void CheckSpawnSameColorItem(int moveCount);

    std::shared_ptr<const DifficultyAdjustData> m_DifficultyAdjustData;
    int m_SpawnBombTriggerCount = 0;
    int m_SpawnSameColorItemTriggerCount = 0;
    int m_DoubleUmbrellaTriggerCount = 0;
    bool m_ShouldSpawnBomb = false;
    bool m_ShouldSpawnSameColorItem = false;
    int m_ItemColor = -1;
    int m_ItemCount = 0;
};

} // namespace Match3Engine
