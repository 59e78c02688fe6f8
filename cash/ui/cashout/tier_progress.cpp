/*
 * Turns a tier's first open condition into a bar share and a label. Of looks up the condition and
 * its goal, and Toward tells apart nothing left to do, a goal not known, and a count under way.
 */
#include "cash/ui/cashout/tier_progress.h"

#include "cash/ui/cash_texts.h"
#include "framework/tables/sheets/td_language_table.h"

namespace Corvanta::Game {

using Tovin::SmallCashoutTaskKind;

TierProgress TierProgress::Toward(SmallCashoutTaskKind kind, float goal) {
    if (kind == SmallCashoutTaskKind::none) return {kind, 1, Tovin::TDLanguageTable::Get("CashOut_button")};
    // The tiers aren't known yet.
    if (goal <= 0) return {kind, 0, ""};
    const float current = SmallPaymentMgr::S->GetTaskCurNumByKind(kind);
    // With 2 of 5 the share is 0.4.
    return {kind, current / goal, CashTexts::Number(current) + "/" + CashTexts::Number(goal)};
}

TierProgress TierProgress::Of(PaymentKind payment, int tierId) {
    const auto kind = SmallPaymentMgr::S->GetTaskFirstUnCompleteKindById(tierId, payment);
    const auto tier = Tovin::SmallPaymentBase::GetTier(payment, tierId);
    // A missing tier or goal becomes 0, which Toward shows as an empty bar without text.
    return Toward(kind, tier ? tier->GoalOf(kind).value_or(0) : 0);
}

} // namespace Corvanta::Game
