#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

// Leaderboards by name, and texts to pick from, as "ShareText_Count", "ShareText_0" and so on.
struct TDSocialAdapter {
    std::string id;
    std::string param1, param2;
};
using TDSocialAdapterTable = TDTable<TDSocialAdapter, "social_adapter", LogLevel::None>;

} // namespace Tovin
