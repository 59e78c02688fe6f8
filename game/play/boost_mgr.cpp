#include "game/play/boost_mgr.h"

#include "framework/core/platform/custom_extensions_services.h"
#include "game/data/game_data_mgr.h"
#include "game/ui/ui_mgr_extend.h"

namespace Corvanta::Game {

int BoostMgr::GetBoostCount(BoostType type) const {
    int count = -1;
    GameDataMgr::S->GetPropsDbData().GetCountFromType(type, count);
    return count;
}

bool BoostMgr::CheckCanSelect(BoostType type) {
    if (GetBoostCount(type) > 0) return true;
    m_SelectTDBoostItems = Tovin::TDBoostItemsTable::GetBoostItemByType(type);
    Tovin::UIMgrExtend::S->OpenBuyBoostPanel(type);
    return false;
}

void BoostMgr::BuyBoost(Tovin::Run<bool> callback) {
    Tovin::CustomExtensions::PlayAd("PlayAdBuyBoost", std::move(callback), "Reward0", "MainReward");
}

} // namespace Corvanta::Game
