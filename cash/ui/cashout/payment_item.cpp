/*
 * Shows one tier as a sum with an optional tip, and reports clicks on it by its ID. Init ties an
 * item to its tier and callback and draws it; UpdateShow can be called again when the tier's state
 * has changed. The kinds of item differ in the tip, which also decides where the sum stands.
 */
#include "cash/ui/cashout/payment_item.h"

#include "cash/ui/cash_texts.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "framework/tables/sheets/td_language_table.h"

namespace Corvanta::Game {

using Tovin::SmallCashoutTaskKind;
using Tovin::TDLanguageTable;

static const Engine::RegisterComponent<SmallPaymentItem> registeredSmallPaymentItem;
static const Engine::RegisterComponent<DimondPaymentItem> registeredDimondPaymentItem;

void PaymentItem::OnWake() {
    Node().Get<Engine::Button>()->onClick.Add(Tovin::Bind<&PaymentItem::OnBtnClick>(this));
}

void PaymentItem::Init(int tierId, Tovin::Run<int> onClick) {
    id = tierId;
    clickCB = std::move(onClick);
    UpdateShow();
}

void PaymentItem::UpdateShow() {
    const auto tier = Tovin::SmallPaymentBase::GetTier(m_Kind, id);
    // An ID without a tier leaves the item looking as it did.
    if (!tier) return;
    m_TextNum->SetText(CashTexts::Sum(tier->GetCashNum()));
    const std::string tip = Tip(*tier);
    m_TextTip->SetText(tip);
    // The box around the tip is its parent, so that is hidden too, and not just the text.
    m_TextTip->Node().Parent()->SetActive(!tip.empty());
    // Alone it stands in the middle.
    constexpr float kAlone = -18, kAboveTip = -4;
    m_TextNum->Node().Rect()->SetAnchoredPosition({0, tip.empty() ? kAlone : kAboveTip});
}

std::string PaymentItem::Tip(const Tovin::CashoutTier& tier) const {
    const auto days = tier.GoalOf(SmallCashoutTaskKind::sign);
    return days ? TDLanguageTable::GetFormat("cash_tips", *days) : "";
}

std::string DimondPaymentItem::Tip(const Tovin::CashoutTier& tier) const {
    const int used = Tovin::SmallPaymentBase::TimesUsed(PaymentKind::DiamondPayment, tier.id);
    // Negative means no limit. This comes before the next line, which would otherwise show -1 - 2
    // = -3 after two uses.
    if (tier.times < 0) return TDLanguageTable::GetFormat("DiamondWithdrawalCondition_Times", "∞");
    // Once used, the item shows what is left: 5 times with 2 used gives 3. Unused, it shows the
    // full number, and a tier for a single use falls back to the tip about days.
    if (used > 0) return TDLanguageTable::GetFormat("DiamondWithdrawalCondition_Tag", tier.times - used);
    if (tier.times >= 2) return TDLanguageTable::GetFormat("DiamondWithdrawalCondition_Times", tier.times);
    return PaymentItem::Tip(tier);
}

void PaymentItem::SetChoose(bool isChosen) {
    constexpr Engine::Color kChosen{1, 1, 1, 1}, kPlain{36 / 255.0f, 76 / 255.0f, 97 / 255.0f, 1};
    m_On->SetActive(isChosen);
    m_Off->SetActive(!isChosen);
    m_TextNum->SetColor(isChosen ? kChosen : kPlain);
}

} // namespace Corvanta::Game
