/*
 * Describes a row of the "ClothesShop" sheet: the price of clothes and their two levels.
 */
#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

struct TDClothesShop {
    int clothesID = 0;
    int clothesPrice = 0;
    int unlockLevel = 0, appearLevel = 0;
};
using TDClothesShopTable = TDTable<TDClothesShop, "ClothesShop">;

} // namespace Tovin
