#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

struct TDShopConfig {
    std::string shopID;
    std::string contentName;
    std::string price; // as it is shown
    std::string content, icon;
};
using TDShopConfigTable = TDTable<TDShopConfig, "ShopConfig">;

} // namespace Tovin
