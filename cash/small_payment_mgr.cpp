/*
 * Feeds the cash-outs with this game's numbers: the service's balances are copied into the
 * player's save, and the base class reads progress from there when it judges a tier. Once the
 * service is ready, won levels that it hasn't counted are reported as well.
 */
#include "cash/small_payment_mgr.h"

#include "cash/ui/hud/diamond_flight.h"
#include "game/data/game_data_mgr.h"
#include "game/game_services.h"
#include "game/play/gameplay_mgr.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Tovin::EventSystem;
using Tovin::RichOXMgr;
using Tovin::SmallCashoutTaskKind;

static int Cheat(const char* what, int real, int cheated) {
    if (!GameplayMgr::isCheating) return real;
    Tovin::Log::e("QXN: Cheating: {0} {1}", cheated, what);
    return cheated;
}

float SmallPaymentMgr::GetTaskCurNumByKind(SmallCashoutTaskKind kind) const {
    const PlayerInfoData& player = GameDataMgr::S->GetPlayerInfoData();
    switch (kind) {
        case SmallCashoutTaskKind::sign:
            return static_cast<float>(player.curSignDay);
        case SmallCashoutTaskKind::cash:
            return static_cast<float>(player.sumPlayerCash);
        case SmallCashoutTaskKind::level:
            // The current level isn't won yet, so at level 5 the progress is 4.
            return static_cast<float>(
                Cheat("levels", GameDataMgr::S->GetLevelInfoData().currentLevel - 1, 777));
        case SmallCashoutTaskKind::diamond:
            return static_cast<float>(player.sumDiamondNum);
        default:
            return 0;
    }
}

void SmallPaymentMgr::OnUserAssetInfoUpdate(int key, Tovin::Args args) {
    PlayerInfoData& player = GameDataMgr::S->GetPlayerInfoData();
    // The save is filled before the base class runs, because its Recompute reads these values back
    // through GetTaskCurNumByKind. The events go last, so listeners see both the new balances and
    // the new tier. While cheating, the 31 days are written into the player's data too, until an
    // update without cheating replaces them.
    player.sumPlayerCash = RichOXMgr::S->GetCashCount();
    player.sumDiamondNum = RichOXMgr::S->GetDiamondCount();
    player.curSignDay = Cheat("days", RichOXMgr::S->GetSignCount(), 31);
    SmallPaymentBase::OnUserAssetInfoUpdate(key, args);
    EventSystem::S->Send(EventID::OnCashNumUpdate);
    EventSystem::S->Send(EventID::OnDiamondNumUpdate);
    EventSystem::S->Send(Tovin::SDKEventID::UpdateCashoutBtnShow);
}

void SmallPaymentMgr::OnRichOXReady(int key, Tovin::Args args) {
    SmallPaymentBase::OnRichOXReady(key, args);
    CatchUpWithLevels();
}

void SmallPaymentMgr::CatchUpWithLevels() {
    const int won = GameDataMgr::S->GetLevelInfoData().currentLevel - 1;
    // At level 8, 7 levels are won: 5 stars mean the service is behind, with 7 nothing is sent.
    // The answer is ignored, since the next OnRichOXReady compares afresh.
    const bool isBehind = RichOXMgr::S->GetStarCount() < won; // one for each level
    if (isBehind) GameServices::CashRewards().DoVariableMission("10004", won, [](const auto&) {});
}

void SmallPaymentMgr::CallFlyDiamond(bool isFlyToPiggy) { DiamondFlight::Start(isFlyToPiggy); }

void SmallPaymentMgr::EditorFakeAddDiamond(int count) {
    GameDataMgr::S->GetPlayerInfoData().AddDiamondNum(count);
}

} // namespace Corvanta::Game
