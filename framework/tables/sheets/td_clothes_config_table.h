/*
 * Describes a row of the "ClothesConfig" sheet: a piece of clothing with its texts, figure, rarity
 * and suit.
 */
#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

struct TDClothesConfig {
    int clothesID = 0;
    std::string clothesType, clothesName, clothesDesc;
    std::string pSBName; // the figure's asset
    int rarity = 0;
    std::string suitsName;
};
using TDClothesConfigTable = TDTable<TDClothesConfig, "ClothesConfig">;

} // namespace Tovin
