#pragma once

#include <vector>

#include "framework/core/actors/singleton.h"
#include "framework/core/types.h"
#include "framework/tables/sheets/td_boost_items_table.h"
#include "match3/play/skills/boost_type.h"

namespace Corvanta::Game {

// The player's boosters as screens offer them: those of a level's start and those used in the middle of one.
// They are paid for where they are used. What is chosen the board's managers remember: SkillMgr the armed
// skill, PropMgr the props for the coming level.
class BoostMgr final : public Tovin::TSingleton<BoostMgr> {
public:
    using BoostType = Match3Engine::BoostType;

    void Init() {}

    // -1 for one that the inventory doesn't know.
    int GetBoostCount(BoostType type) const;
    // Whether the player has one. If not, it is offered for sale.
    bool CheckCanSelect(BoostType type);
    // The row of the booster last offered for sale.
    const Tovin::TDBoostItemsTable::RowPtr& SelectItems() const { return m_SelectTDBoostItems; }
    // By watching an ad; see CustomExtensions::PlayAd.
    void BuyBoost(Tovin::Run<bool> callback, Tovin::Run<> pay);

    // Tells the board what the player chose, or no longer wants. Nobody can choose a booster of which there
    // is none. `icon` is what was tapped, for masks that leave a hole there.
    void SetChooseBoost(BoostType type, bool isToSelect, const Tovin::Ref<Tovin::SceneObject>& icon = {});
    // Forgets how often boosters were chosen for the coming level, not which.
    void ResetBoost();

    // The chosen props in the order of choosing, and the armed skill.
    std::vector<BoostType> ActivedBoostTypeList() const;
    bool IsChosen(BoostType type) const;
    // The armed skill.
    BoostType CurSelectedBoostType() const;

    static bool IsSkill(BoostType type); // used in the middle of a level
    static bool IsProp(BoostType type);  // lies on the board from the start

private:
    Tovin::TDBoostItemsTable::RowPtr m_SelectTDBoostItems;
};

} // namespace Corvanta::Game
