/*
 * Puts together the country's symbol, a pattern from the language sheet and a shortened number.
 */
#include "cash/ui/cash_texts.h"

#include "cash/country_mgr.h"
#include "framework/core/text/custom_extensions.h"
#include "framework/tables/sheets/td_language_table.h"

namespace Corvanta::Game::CashTexts {

using Tovin::TDLanguageTable;

std::string Symbol() { return Tovin::CountryMgr::S->Strategy()->symbol; }

std::string Number(double value) {
    return Tovin::CustomExtensions::GetScienceValueString(static_cast<float>(value), 100);
}

std::string Sum(double value) {
    // The symbol precedes the whole pattern, so a pattern with its own would show two.
    return Symbol() + TDLanguageTable::GetFormat("CashOut_balance", Number(value));
}

} // namespace Corvanta::Game::CashTexts
