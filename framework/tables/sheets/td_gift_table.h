#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

// Not used by the game yet.
struct TDGift {
    int giftID = 0;
    int price = 0;
    std::string name, content;
};
using TDGiftTable = TDTable<TDGift, "Gift">;

} // namespace Tovin
