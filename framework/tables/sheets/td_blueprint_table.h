#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

// What clothes are made from.
struct TDBlueprint {
    int blueprintID = 0;
    int clothesID = 0;
    std::string name, desc, icon;
    int sell = 0, piece = 0;
};
using TDBlueprintTable = TDTable<TDBlueprint, "Blueprint">;

} // namespace Tovin
