#pragma once

#include <vector>

#include "framework/core/actors/singleton.h"
#include "framework/core/types.h"
#include "framework/tables/sheets/td_boost_items_table.h"
#include "match3/play/boost_type.h"

namespace Corvanta::Game {

// The player's boosters as screens offer them: those of a level's start and those used in the middle of one.
// They are paid for where they are used.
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

    // Tells the board what the player chose, or no longer wants. Nothing happens for a booster of which there
    // is none. `icon` is what was tapped, for masks that leave a hole there.
    void SetChooseBoost(BoostType type, bool isToSelect, const Tovin::Ref<Tovin::SceneObject>& icon = {});
    // Forgets how often boosters were chosen for the coming level, not which.
    void ResetBoost();

    // In the order of choosing. A skill that gave way to another one is still among them.
    const std::vector<BoostType>& ActivedBoostTypeList() const { return m_ActivedBoostTypeList; }
    // The one chosen last; None after one was given back.
    BoostType CurSelectedBoostType() const { return m_CurSelectedBoostType; }

    static bool IsSkill(BoostType type); // used in the middle of a level
    static bool IsProp(BoostType type);  // lies on the board from the start

private:
    std::vector<BoostType> m_ActivedBoostTypeList;
    BoostType m_CurSelectedBoostType = BoostType::None;
    Tovin::TDBoostItemsTable::RowPtr m_SelectTDBoostItems;
};

} // namespace Corvanta::Game
