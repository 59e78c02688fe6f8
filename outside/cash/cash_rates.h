#pragma once

#include <string>
#include <vector>

#include "engine/assets/config_asset.h"

namespace Outside {

// Play money for a won level, from that level on.
struct CashBand {
    int fromLevel = 1;
    double cash = 0;

    template <class V> void Fields(V& v) {
        v("fromLevel", fromLevel);
        v("cash", cash);
    }
};

struct CashTask {
    std::string id;
    double reward = 0; // in money
    std::string asset; // what it costs
    double price = 0;
    int times = 1; // how often, below 0 without limit

    template <class V> void Fields(V& v) {
        v("id", id);
        v("reward", reward);
        v("asset", asset);
        v("price", price);
        v("times", times);
    }
};

// What is paid in the countries that share a strategy.
struct CashRate {
    int strategy = 0;
    double unit = 1; // what one unit of cash below is in its currency
    int piggyBank = 0;
    std::vector<CashTask> tasks;

    template <class V> void Fields(V& v) {
        v("strategy", strategy);
        v("unit", unit);
        v("piggyBank", piggyBank);
        v("tasks", tasks);
    }
};

// The operator's side of the cash rewards: the asset "Config/CashRates". The tasks have to fit the sheets
// "cashout" and "diamondcashout", and the strategies the sheet "strategy".
class CashRates final : public Engine::ConfigAsset {
public:
    std::vector<CashBand> levels;
    double box = 0;
    double ad = 0;                   // each ad that was seen
    double diamondsPerEcpm = 0;      // straight to the player
    double piggyDiamondsPerEcpm = 0; // into the piggy bank
    double piggyDiamondsPerLevel = 0;
    std::vector<CashRate> strategies;

    // Nothing for an id that isn't among them.
    const CashRate* Find(int strategy) const;
    double ForLevel(int level) const;

    template <class V> void Fields(V& v) {
        v("levels", levels);
        v("box", box);
        v("ad", ad);
        v("diamondsPerEcpm", diamondsPerEcpm);
        v("piggyDiamondsPerEcpm", piggyDiamondsPerEcpm);
        v("piggyDiamondsPerLevel", piggyDiamondsPerLevel);
        v("strategies", strategies);
    }
};

} // namespace Outside
