#pragma once

#include <vector>

#include "framework/tables/td_table_meta_data.h"

namespace Tovin {

// Which sheets are read, in this order.
struct TableConfig {
    static inline std::vector<TDTableMetaData> preLoadTableArray; // at start-up
    static inline std::vector<TDTableMetaData> delayLoadTableArray;
};

} // namespace Tovin
