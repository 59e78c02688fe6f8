#pragma once

#include "framework/core/actors/singleton.h"
#include "framework/core/types.h"
#include "framework/tables/sheets/td_boost_items_table.h"
#include "match3/play/boost_type.h"

namespace Corvanta::Game {

// The player's boosters as screens offer them.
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
    // By watching an ad; the callback only runs for one watched to its end.
    void BuyBoost(Tovin::Run<bool> callback);

private:
    Tovin::TDBoostItemsTable::RowPtr m_SelectTDBoostItems;
};

} // namespace Corvanta::Game
