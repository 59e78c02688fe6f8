#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

struct TDItem {
    int itemID = 0;
    std::string itemType;
    int rarity = 0;
    std::string name, desc, icon;
    int sell = 0;
    std::string param;
    std::string approach; // where to find it
    int moneytype = 0;
};

class TDItemTable : public TDTable<TDItem, "Item"> {
public:
    // The last such row in the file.
    static RowPtr GetDataByParam(std::string_view param) {
        const auto found = FindAll([&](const TDItem& row) { return row.param == param; });
        return found.empty() ? nullptr : found.back();
    }
};

} // namespace Tovin
