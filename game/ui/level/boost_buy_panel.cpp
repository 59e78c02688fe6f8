/*
 * Offers a pack of one booster and leaves the purchase to BoostMgr, giving it two callbacks: one
 * tells the player and closes the panel, the other books the goods. Opening picks the booster's
 * table row, which supplies icon, price and count on screen and later the count to pay out.
 */
#include "game/ui/level/boost_buy_panel.h"

#include "engine/assets/assets.h"
#include "framework/core/events/event_system.h"
#include "framework/core/platform/services_above.h"
#include "game/data/game_data_mgr.h"
#include "game/play/boost_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "game/ui/ui_mgr_extend.h"
#include "match3/play/event_id.h"
#include "match3/play/skills/prop_mgr.h"

namespace Corvanta::Game {

using Match3Engine::BoostType;
using Tovin::Bind;
using Tovin::UIMgrExtend;

static const Engine::RegisterComponent<BoostBuyPanel> registeredBoostBuyPanel;

void BoostBuyPanel::OnWake() {
    PopupPanel::OnWake();
    m_BtnBuy->onClick.Add(Bind<&BoostBuyPanel::OnClockBuyBtn>(this));
    for (const auto& button : {m_BtnClose, m_BtnClose2})
        button->onClick.Add(Bind<&BoostBuyPanel::OnBackCallBack>(this));
}

void BoostBuyPanel::OnPanelOpen(Tovin::Args args) {
    PopupPanel::OnPanelOpen(args);
    UIMgrExtend::ShowLanguageSprite(m_Title, "BoostBuyPanel_Title");
    UIMgrExtend::ShowLanguageSprite(m_Sure, "GameOverNoLimitsPanel_SureName");
    UIMgrExtend::ShowLanguageSprite(m_Cancel, "GameOverNoLimitsPanel_CancelName");
    // Row, icon and numbers of the last opening stay. The first opening has to name a booster,
    // because OnClockBuyBtn reads the row.
    if (args.Count() == 0) return;

    m_BoostType = args.Get<BoostType>(0);
    m_TDBoostItems = Tovin::TDBoostItemsTable::GetBoostItemByType(m_BoostType);
    m_Icon->SetSprite(Engine::Assets::Load<Engine::Sprite>("UI/BoostItem/" + m_TDBoostItems->icon));
    m_Spend->SetText(std::to_string(m_TDBoostItems->costPrice));
    m_Count->SetText(std::to_string(m_TDBoostItems->buyCount));
}

// What was asked for, whatever this panel sells by the time the video ends.
static void Pay(BoostType type, int count) {
    // Added and saved before the refresh event goes out, so that listeners reading the counts find
    // the new ones.
    GameDataMgr::S->GetPropsDbData().AddCountFromType(type, count);
    GameDataMgr::S->Save();
    Tovin::EventSystem::S->Send(EventID::OnBoostUIRefresh);
    Tovin::ServicesAbove::Analysis().CustomEventDic(
        BoostMgr::IsSkill(type) ? "BuyInnerItem" : "BuyPreItem",
        {{"LevelID", std::to_string(LevelMgrExtend::S->GetLevelId())},
         {"PropID", Match3Engine::PropMgr::GetPropIDByBoostType(type)}});
}

void BoostBuyPanel::OnClockBuyBtn() {
    // Drops taps during the hiding, which would otherwise start another purchase.
    if (IsLeaving()) return;
    // Copies type and count and does without `this`: if a pack of 3 was asked for, 3 are paid even
    // when the panel has moved on to another row.
    const auto pay = [type = m_BoostType, count = m_TDBoostItems->buyCount] { Pay(type, count); };
    BoostMgr::S->BuyBoost(Bind<&BoostBuyPanel::BuSuccessCB>(this), pay);
}

void BoostBuyPanel::BuSuccessCB(bool) {
    UIMgrExtend::ShowMessage("FloatMessage_2");
    OnBackCallBack();
}

void BoostBuyPanel::OnBackCallBack() {
    if (!IsLeaving()) HideWithBackdrop();
}

} // namespace Corvanta::Game
