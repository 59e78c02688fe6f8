#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

// What can be bought for money.
struct TDPurchase {
    std::string id;
    int itemID = 0;
    std::string itemIcon;
    int purchaseState = 0, productType = 0;
    bool isConsume = false;
    int price = 0;
    std::string serviceKey;
    int itemNum = 0;
    std::string iOSKey, androidKey; // the store's names of it

    // As the store shows the price here, once it has told.
    mutable std::string LocalPriceString;

    int GetPurchaseState() const { return purchaseState; }
};

class TDPurchaseTable : public TDTable<TDPurchase, "purchase"> {
public:
    // The store's names of all products as a JSON array, as it was on the first call.
    static const std::string& GetAllKeyJson();
    static const std::string& GetConfigKey(const TDPurchase& row) { return row.androidKey; }
    static RowPtr GetPurchaseDataByKey(std::string_view key) {
        return FindIf([&](const TDPurchase& row) { return row.androidKey == key; });
    }
};

} // namespace Tovin
