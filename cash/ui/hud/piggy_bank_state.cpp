/*
 * Derives the piggy bank's amount and title from the bank with the current id. It is looked up on
 * each call and nothing is kept, so callers get a new countdown by asking again. A bank that isn't
 * known counts as 0 diamonds.
 */
#include "cash/ui/hud/piggy_bank_state.h"

#include "cash/small_payment_mgr.h"
#include "framework/core/time/date_time.h"
#include "framework/tables/sheets/td_language_table.h"

namespace Corvanta::Game::PiggyBankState {

static std::optional<Tovin::OXPiggyBank> Bank() {
    return Tovin::RichOXMgr::S->GetPiggyBankById(SmallPaymentMgr::S->curPiggyBankId);
}
static int Diamonds() { return Bank() ? static_cast<int>(Bank()->prizeAmount) : 0; }

// Asked anew each time, as midnight comes without the service saying so.
bool CanBeEmptied() {
    return SmallPaymentMgr::S->isPiggyBankActive && Diamonds() > 0 &&
           Tovin::RichOXMgr::S->CheckPiggyBankCanDraw(SmallPaymentMgr::S->curPiggyBankId);
}

std::string Amount() { return std::to_string(Diamonds()); }

std::string Title() {
    if (CanBeEmptied()) return Tovin::TDLanguageTable::Get("Piggy_bank_button_get");
    if (!Bank()) return "Loading...";
    constexpr int kDay = 24 * 60 * 60;
    const auto now = Tovin::DateTime::UtcNow();
    // At 21:58:30 UTC 79110 seconds of the day are over, which leaves 7290 and gives 02:01:30. At
    // midnight itself it gives 24:00:00.
    const int left = kDay - static_cast<int>((now - now.Date()).count() / Engine::Clock::kTicksPerSecond);
    return Tovin::TDLanguageTable::GetFormat(
        "Piggy_bank_button_tomorrow",
        Tovin::Format("{0:00}:{1:00}:{2:00}", left / 3600, left / 60 % 60, left % 60));
}

} // namespace Corvanta::Game::PiggyBankState
