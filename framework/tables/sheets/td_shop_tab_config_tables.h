#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

// What the tabs of the shop offer. No start-up reads the one for materials so far.

struct TDShopDiamondTabConfig {
    std::string id;
    int count = 0, price = 0;
    std::string packPurchaseID, resName;
};
using TDShopDiamondTabConfigTable = TDTable<TDShopDiamondTabConfig, "ShopDiamondTabConfig">;

struct TDShopMaterialTabConfig {
    std::string id;
    std::string itemType, itemContent, packPurchaseID;
};
using TDShopMaterialTabConfigTable = TDTable<TDShopMaterialTabConfig, "ShopMaterialTabConfig">;

struct TDShopPackageTabConfig {
    std::string id;
    std::string package, packPurchaseID, resName;
};
using TDShopPackageTabConfigTable = TDTable<TDShopPackageTabConfig, "ShopPackageTabConfig">;

} // namespace Tovin
