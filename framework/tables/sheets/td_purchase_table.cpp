/*
 * Collects the Android store keys into JSON text.
 */
#include "framework/tables/sheets/td_purchase_table.h"

#include <nlohmann/json.hpp>

namespace Tovin {

const std::string& TDPurchaseTable::GetAllKeyJson() {
    // Built a single time, so the rows must be read before the first call; without rows it would
    // stay "[]".
    static const std::string json = [] {
        nlohmann::json keys = nlohmann::json::array();
        for (const RowPtr& row : dataList()) keys.push_back(row->androidKey);
        return keys.dump();
    }();
    return json;
}

} // namespace Tovin
