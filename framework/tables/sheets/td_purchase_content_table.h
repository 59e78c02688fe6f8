#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

// How much of everything a purchase grants. Read by no start-up so far.
struct TDPurchaseContent {
    std::string id;
    std::string gold, missile, bigBoom, umbrella, hammer, scissors, glove;
};
using TDPurchaseContentTable = TDTable<TDPurchaseContent, "PurchaseContent">;

} // namespace Tovin
