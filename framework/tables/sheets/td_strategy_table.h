#pragma once

#include "framework/tables/sheets/country_code_iso.h"
#include "framework/tables/td_table.h"

namespace Tovin {

// What can be cashed out in a country.
struct TDStrategy {
    std::string id;  // a member of CountryCodeISO in any case; UNKNOWN serves all countries without a row
    std::string key; // the cash-reward service's strategy id
    std::string symbol = "$";
    int maxWithdraw = 0;
    int piggyBankId = 0;   // 0: none
    int diamondActive = 0; // 1: diamonds can be cashed out

    bool IsOpen() const { return diamondActive == 1; }
    int inviteActive() const { return diamondActive; }
};

class TDStrategyTable : public TDTable<TDStrategy, "strategy"> {
public:
    // Never nothing: a country that no row serves is closed, without a strategy id, and counts in "$".
    static RowPtr GetCurStrategy(CountryCodeISO country);

    // The sheet to read. If the app configuration wants it, a copy from the cloud takes its place later.
    static TDTableMetaData GetStrategyMetaData();
};

} // namespace Tovin
