/*
 * Shows coins and cash at the top and redraws each on its own event. OnOpen registers the handlers
 * and then calls them by hand, so the numbers are there before the first event.
 */
#include "cash/ui/hud/top_part_panel.h"

#include "cash/small_payment_mgr.h"
#include "cash/ui/hud/hud_button.h"
#include "engine/scene/scene_object.h"
#include "framework/core/text/formatting.h"
#include "game/data/game_data_mgr.h"
#include "game/helpers/sprite_handler.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Tovin::Bind;

static const Engine::RegisterComponent<TopPartPanel> registeredTopPartPanel;

void TopPartPanel::OnOpen() {
    RegisterEvent(EventID::OnAddCoinNum, Bind<&TopPartPanel::OnCoinsRefresh>(this));
    RegisterEvent(Tovin::SDKEventID::OnIsControlChanged, Bind<&TopPartPanel::OnIsControlChanged>(this));
    RegisterEvent(EventID::OnCashNumUpdate, Bind<&TopPartPanel::OnCashRefresh>(this));
    OnCoinsRefresh(0, {});
    OnCashRefresh(0, {});
}

void TopPartPanel::OnCoinsRefresh(int, Tovin::Args) {
    // Rounds to whole coins and groups the digits, as in "12,500".
    m_TxtCoins->SetText(Tovin::Format("{0:N0}", GameDataMgr::S->GetPlayerInfoData().GetCoinNum()));
}

void TopPartPanel::OnCashRefresh(int, Tovin::Args) {
    m_CashText->SetText(GameDataMgr::S->GetPlayerInfoData().GetSumPlayerCashString());
    // Also covers the first check on opening, which is why OnOpen doesn't call it itself.
    OnIsControlChanged(0, {});
}

void TopPartPanel::OnIsControlChanged(int, Tovin::Args) {
    SpriteHandler::S->SetCountriesIcon(m_BCashImg, "lan_img_cash_small");
    // Hides only the cash part; the coins stay visible whatever the state of cash-outs.
    m_BCashObj->SetActive(SmallPaymentMgr::S->isSmallPaymentActive && HudButton::AreBalancesKnown());
}

} // namespace Corvanta::Game
