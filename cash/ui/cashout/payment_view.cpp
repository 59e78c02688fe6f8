/*
 * Lists the tiers of one kind, keeps one selected and shows its progress. The selection itself
 * lives in SmallPaymentMgr as a kind and an ID, shared by both sides, so a view compares the kind
 * with its own before it touches what is selected. Opening registers the events, builds the items
 * and selects the first on the requested side. Later events redraw the balance, remove used-up
 * tiers and may move the selection. The panel does whatever concerns both views: placing them,
 * hiding the selection and claiming.
 */
#include "cash/ui/cashout/payment_view.h"

#include <algorithm>

#include "cash/ui/cash_texts.h"
#include "cash/ui/cashout/smallpayment_panel.h"
#include "cash/ui/cashout/tier_progress.h"
#include "engine/input/input.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "framework/core/platform/services_above.h"
#include "framework/tables/sheets/td_language_table.h"
#include "game/data/game_data_mgr.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Tovin::Bind;
using Tovin::SmallCashoutTaskKind;
using Tovin::SmallPaymentBase;
using Tovin::TDLanguageTable;

static const Engine::RegisterComponent<SmallPaymenView> registeredSmallPaymenView;
static const Engine::RegisterComponent<DimondPaymentView> registeredDimondPaymentView;

void PaymentView::OnPanelOpen(PaymentKind selected) {
    // After SmallPaymentMgr, which marks the tier as used.
    m_Parent->RegisterEvent(Tovin::SDKEventID::OnWithDrawTaskSuccess,
                            Bind<&PaymentView::OnWithDrawTaskSuccess>(this));
    m_Parent->RegisterEvent(Tovin::SDKEventID::UpdateCashoutBtnShow,
                            Bind<&PaymentView::OnBalanceChanged>(this));
    // Lets a derived side register events of its own; the base class has none to add.
    Listen(*m_Parent);
    OnBalanceChanged(0, {});
    CreateItem();
    if (selected != m_Kind) return;
    // Needs the items, so it must come after CreateItem.
    SelectFirstItem();
    Tovin::ServicesAbove::Analysis().CustomEventDic(
        "c_withdraw_open", {{"item", m_Kind == PaymentKind::SmallPayment ? "2" : "1"}});
}

// --- the tiers ---

void PaymentView::CreateItem() {
    for (const auto& item : m_ItemList) Engine::Destroy(Tovin::Ref<Tovin::SceneObject>(&item->Node()));
    // The nodes are destroyed above, so the references to them must not outlive the loop.
    m_ItemList.clear();
    for (const int id : SmallPaymentBase::AllTierIds(m_Kind)) {
        if (SmallPaymentBase::IsUsedUp(m_Kind, id)) continue;
        const auto item = Engine::Instantiate(m_ItemPrefab, m_Layout)->Get<PaymentItem>();
        item->Init(id, Bind<&PaymentView::OnItemClick>(this));
        item->SetChoose(false);
        m_ItemList.push_back(item);
    }
    PlaceItems();
}

static constexpr int kItemsInARow = 3;
static constexpr float kRowHeight = 94;

void PaymentView::PlaceItems() {
    for (size_t i = 0; i < m_ItemList.size(); ++i) {
        // Positions count from the middle column: with a layout 600 wide, the columns stand at
        // -200, 0 and 200. The fifth item has index 4, so column 1 and row 1, and stands at (0,
        // -94).
        const int column = static_cast<int>(i) % kItemsInARow, row = static_cast<int>(i) / kItemsInARow;
        const float width = m_Layout->Rect()->Size().x / kItemsInARow;
        m_ItemList[i]->Node().Rect()->SetAnchoredPosition(
            {width * (static_cast<float>(column) - 1), -kRowHeight * static_cast<float>(row)});
    }
    // The number of rows decides Height(), so the panel has to place its views anew after each
    // change.
    m_Parent->PlaceViews();
}

float PaymentView::Height() const {
    // Rounds up, so that a started row counts in full: 7 items give (7 + 2) / 3 = 3 rows.
    const auto rows = (static_cast<int>(m_ItemList.size()) + kItemsInARow - 1) / kItemsInARow;
    // The layout hangs below the view's top at a negative y, which is the space for the header. At
    // -120 with 3 rows the height is 120 + 282 = 402.
    const float header = -m_Layout->Rect()->AnchoredPosition().y;
    return header + kRowHeight * static_cast<float>(rows);
}

// --- the selected one ---

void PaymentView::SelectFirstItem() {
    if (!m_ItemList.empty()) return OnItemClick(m_ItemList.front()->Id());
    // The other side may have something to claim.
    if (SmallPaymentMgr::S->curPaymentKind == m_Kind) m_Parent->HideSelect();
}

bool PaymentView::IsTouched() { return !Engine::Input::Touches().empty(); }

void PaymentView::OnBalanceChanged(int, Tovin::Args) {
    m_TextBalanceNum->SetText(Balance());
    // UpdateCurSelectItemShow turns m_ObjSelect on, so without the second condition a new balance
    // would bring back a selection that was hidden.
    if (SmallPaymentMgr::S->curPaymentKind == m_Kind && m_ObjSelect->IsActiveSelf())
        UpdateCurSelectItemShow();
}

void PaymentView::HideSelect() {
    m_ObjSelect->SetActive(false);
    m_BtnClaim->Node().SetActive(false);
    for (const auto& item : m_ItemList) item->SetChoose(false);
}

void PaymentView::OnItemClick(int tierId) {
    // The old selection goes first, as HideSelect turns off the very button and box that are
    // turned on below.
    m_Parent->HideSelect();
    m_BtnClaim->Node().SetActive(true);
    SmallPaymentMgr::S->curPaymentKind = m_Kind;
    SmallPaymentMgr::S->SetCurSelectItemId(tierId);
    for (const auto& item : m_ItemList) item->SetChoose(item->Id() == tierId);
    UpdateCurSelectItemShow();
}

void PaymentView::OnClaimBtnClick() {
    // The panel's handler takes no argument and learns from here which side's button was clicked.
    SmallPaymentMgr::S->curPaymentKind = m_Kind;
    m_Parent->OnClaimBtnClick();
}

bool PaymentView::IsFirstCompleteClaimItem(int tierId) const {
    const auto first = std::ranges::find_if(
        m_ItemList, [this](const auto& item) { return SmallPaymentMgr::S->CanCashOut(m_Kind, item->Id()); });
    // If tiers 2 and 3 can be cashed out but 1 can't, this holds for 2 alone.
    return first == m_ItemList.end() || (*first)->Id() == tierId;
}

void PaymentView::UpdateCurSelectItemShow() {
    const int id = SmallPaymentMgr::S->curSelectItemId();
    const auto tier = SmallPaymentBase::GetTier(m_Kind, id);
    if (!tier) return;
    m_ObjSelect->SetActive(true);
    TierProgress progress = TierProgress::Of(m_Kind, id);
    // Without a single task to show, the bar counts tasks: 2 of 3 met fills two thirds and reads
    // "2/3". A tier without tasks counts as full, which also avoids dividing by zero.
    if (progress.kind == SmallCashoutTaskKind::none) {
        m_TextInfoContent->SetText(TDLanguageTable::Get("CashOut_button"));
        const int met = SmallPaymentMgr::S->GetTaskCompleteNumById(id, m_Kind);
        const auto all = static_cast<int>(tier->smallCashoutTaskKindList.size());
        progress.share = all > 0 ? static_cast<float>(met) / static_cast<float>(all) : 1;
        progress.text = std::to_string(met) + "/" + std::to_string(all);
    } else {
        m_TextInfoContent->SetText(
            TDLanguageTable::GetFormat("CashOut_conditon_" + Engine::EnumName(progress.kind),
                                       CashTexts::Number(*tier->GoalOf(progress.kind))));
    }
    m_Slider->SetFillAmount(progress.share);
    m_TextProgressInfoNum->SetText(progress.text);
    progress.ShowIcon(m_IconGroup->Children());
}

void PaymentView::OnWithDrawTaskSuccess(int, Tovin::Args args) {
    const std::string& task = args.Get<std::string>(0);
    const auto item =
        std::find_if(m_ItemList.begin(), m_ItemList.end(), [&](const Tovin::Ref<PaymentItem>& i) {
            const auto tier = SmallPaymentBase::GetTier(m_Kind, i->Id());
            return tier && tier->withDrawId == task;
        });
    // The task may belong to the other side, whose view gets the same event.
    if (item == m_ItemList.end()) return;
    if (SmallPaymentBase::IsUsedUp(m_Kind, (*item)->Id())) {
        Engine::Destroy(Tovin::Ref<Tovin::SceneObject>(&(*item)->Node()));
        // The node is destroyed first, as erasing makes the iterator invalid. PlaceItems then
        // closes the gap.
        m_ItemList.erase(item);
        PlaceItems();
    } else {
        (*item)->UpdateShow();
    }
    if (!IsTouched()) return SelectFirstItem();
    // The finger may be about to claim something: that still holds, or there is nothing to claim.
    const SmallPaymentMgr& pay = *SmallPaymentMgr::S;
    if (pay.curPaymentKind == m_Kind && SmallPaymentBase::IsUsedUp(m_Kind, pay.curSelectItemId()))
        m_Parent->HideSelect();
}

// --- the two sides ---

std::string SmallPaymenView::Balance() const {
    return CashTexts::Symbol() + " " +
           TDLanguageTable::GetFormat("CashOut_balance",
                                      GameDataMgr::S->GetPlayerInfoData().GetSumPlayerCashString());
}

static int Diamonds() { return GameDataMgr::S->GetPlayerInfoData().sumDiamondNum; }

std::string DimondPaymentView::Balance() const { return std::to_string(Diamonds()); }

void DimondPaymentView::Listen(SmallpaymentPanel& panel) {
    // Taken on opening, so that the first event is compared with the total the player sees.
    m_Diamonds = Diamonds();
    panel.RegisterEvent(EventID::OnDiamondNumUpdate, Bind<&DimondPaymentView::OnDiamondNumUpdate>(this));
}

// Most answers leave the total as it is, and what the player is about to claim must not change in their
// hands.
void DimondPaymentView::OnDiamondNumUpdate(int, Tovin::Args) {
    // The new total is stored before the checks below, so a change that comes while the player is
    // busy doesn't move the selection later either.
    const int before = std::exchange(m_Diamonds, Diamonds());
    if (m_Diamonds == before) return;
    if (IsTouched() || SmallPaymentMgr::S->IsClaimUnderWay()) return;
    SelectFirstItem();
    // With no items left SelectFirstItem doesn't switch sides, so the panel scrolls only if this
    // side is the selected one.
    if (SmallPaymentMgr::S->curPaymentKind == PaymentKind::DiamondPayment) m_Parent->CenterToSelected(*this);
}

} // namespace Corvanta::Game
