/*
 * Looks up strategies and level payments by scanning the asset's lists.
 */
#include "outside/cash/cash_rates.h"

#include <algorithm>

namespace Outside {

static const Engine::RegisterConfigAsset<CashRates> registeredCashRates;

const CashRate* CashRates::Find(int strategy) const {
    const auto found = std::ranges::find(strategies, strategy, &CashRate::strategy);
    return found == strategies.end() ? nullptr : &*found;
}

double CashRates::ForLevel(int level) const {
    double cash = 0;
    // The last band that fits wins, so they must stand in rising order of fromLevel.
    for (const CashBand& band : levels)
        if (band.fromLevel <= level) cash = band.cash;
    return cash;
}

} // namespace Outside
