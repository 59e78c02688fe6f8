#include "framework/tables/sheets/td_strategy_table.h"

#include "framework/core/helper_text.h"

namespace Tovin {

TDStrategyTable::RowPtr TDStrategyTable::GetCurStrategy(CountryCodeISO country) {
    const auto isOf = [](CountryCodeISO wanted) {
        return [name = Helper::LowerCase(Engine::EnumName(wanted))](const TDStrategy& row) {
            return Helper::LowerCase(row.id) == name;
        };
    };
    if (const RowPtr row = FindIf(isOf(country))) return row;
    const auto fallbacks = FindAll(isOf(CountryCodeISO::UNKNOWN));
    return fallbacks.empty() ? std::make_shared<const TDStrategy>() : fallbacks.back();
}

} // namespace Tovin
