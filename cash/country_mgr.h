#pragma once

#include <string>

#include "framework/core/actors/singleton.h"
#include "framework/core/args.h"
#include "framework/tables/sheets/td_strategy_table.h"

namespace Tovin {

// The player's country as the cash-reward service has it: what can be cashed out, in which currency and over
// which ways follows from it.
class CountryMgr final : public TSingleton<CountryMgr> {
public:
    // From here on it follows the account.
    void Init();

    // UNKNOWN until the service has told, and for countries that nobody knows.
    CountryCodeISO countryCodeISO() const { return m_CountryCodeISO; }
    // The same in lower case, as sheets are named: "br", "unknown".
    const std::string& CountryCodePostfix() const { return m_CountryCodePostfix; }
    // The row of the strategy sheet that serves it.
    TDStrategyTable::RowPtr Strategy() const { return TDStrategyTable::GetCurStrategy(m_CountryCodeISO); }

    // In any case; also reads the country's sheets.
    void SetCountryCode(const std::string& code);

private:
    void OnUserInfoRefresh(int key, Args args);

    CountryCodeISO m_CountryCodeISO = CountryCodeISO::UNKNOWN;
    std::string m_CountryCodePostfix = "unknown";
    bool ready = false;
};

} // namespace Tovin
