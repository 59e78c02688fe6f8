#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

struct TDRemoteConfig {
    std::string id, value;
};

// Settings that a server can change without a new build. Queries give the default, and a warning, where the
// setting is missing, but 0 for one that can't be read.
class TDRemoteConfigTable : public TDTable<TDRemoteConfig, "remote_config"> {
public:
    static int QueryInt(std::string_view key, int defaultValue);
    static float QueryFloat(std::string_view key, float defaultValue);
    static std::string QueryString(std::string_view key, std::string defaultValue);
    // "60#5"
    static std::vector<int> QueryIntList(std::string_view key, std::vector<int> defaultValue);
    static std::vector<float> QueryFloatList(std::string_view key, std::vector<float> defaultValue);
};

} // namespace Tovin
