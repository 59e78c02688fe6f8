#pragma once

#include <vector>

#include "framework/core/actors/singleton.h"
#include "match3/board/i_match3_mgr.h"
#include "match3/play/skills/boost_type.h"

namespace Match3Engine {

// The props that the player chose for the coming level, and those that lie on the board of this one. They are
// paid for with the first move.
class PropMgr final : public Tovin::TSingleton<PropMgr>, public IMatch3Mgr {
public:
    void Init() override;
    void OnUpdate() override {}
    void Destroy() override {}

    const std::vector<BoostType>& SelectedPropList() const { return m_SelectedPropList; }
    void OnPropSelected(BoostType type);
    void OnPropDeselected(BoostType type);
    void ClearSelectPropData() { m_SelectedPropList.clear(); }

    const std::vector<BoostType>& LevelUsedPropList() const { return m_LevelUsedPropList; }
    void AddLevelUsedProp(BoostType type);
    // Takes them from the player.
    void SpendLevelUsedProp();
    void ClearLevelUsedProp() { m_LevelUsedPropList.clear(); }

    // As reports name a booster; empty for those that aren't in the game.
    static const char* GetPropIDByBoostType(BoostType type);

private:
    std::vector<BoostType> m_SelectedPropList;
    std::vector<BoostType> m_LevelUsedPropList;
};

} // namespace Match3Engine
