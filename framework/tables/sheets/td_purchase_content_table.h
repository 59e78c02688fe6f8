#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

// Not used by the game yet.
// How much of everything a purchase grants.
struct TDPurchaseContent {
    std::string id;
    std::string gold, missile, bigBoom, umbrella, hammer, scissors, glove;
};
using TDPurchaseContentTable = TDTable<TDPurchaseContent, "PurchaseContent">;

} // namespace Tovin
