#pragma once

#include "engine/base/enum_name.h"
#include "framework/tables/td_table.h"

namespace Tovin {

// The boosters that players can own and buy.
struct TDBoostItems {
    int boostID = 0;
    std::string boostType; // a member of BoostType, by name or number
    std::string name, desc;
    std::string icon; // the picture is "UI/BoostItem/" and this
    int costPrice = 0;
    int buyCount = 0; // how many one purchase adds
};

class TDBoostItemsTable : public TDTable<TDBoostItems, "BoostItems"> {
public:
    // The first row of that type, else the first of all. Nothing only where there are no rows.
    template <class BoostType> static RowPtr GetBoostItemByType(BoostType type) {
        const std::string name = Engine::EnumName(type), number = std::to_string(static_cast<int>(type));
        const RowPtr found =
            FindIf([&](const TDBoostItems& row) { return row.boostType == name || row.boostType == number; });
        return found ? found : FindIf([](const TDBoostItems&) { return true; });
    }
};

} // namespace Tovin
