#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

// The items of the draw.
struct TDDraw {
    int itemId = 0;
};
using TDDrawTable = TDTable<TDDraw, "Draw">;

} // namespace Tovin
