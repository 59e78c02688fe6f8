/*
 * Reads configuration values by key as numbers, text or lists separated by "#". The public queries
 * differ only in the converter they hand to Query, which does the lookup and falls back to the
 * caller's default.
 */
#include "framework/tables/sheets/td_remote_config_table.h"

#include "framework/core/text/helper_text.h"

namespace Tovin {
namespace {

constexpr const char* kSeparator = "#";

// The default stands in for a missing row only. A row that is there goes through the converter
// whatever its text, so an empty or odd value doesn't bring the default back.
template <class Value, class Read> Value Query(std::string_view key, Value defaultValue, Read read) {
    const auto row = TDRemoteConfigTable::GetData(key);
    return row ? read(row->value) : std::move(defaultValue);
}

} // namespace

int TDRemoteConfigTable::QueryInt(std::string_view key, int defaultValue) {
    return Query(key, defaultValue, Helper::String2Int);
}
float TDRemoteConfigTable::QueryFloat(std::string_view key, float defaultValue) {
    return Query(key, defaultValue, Helper::String2Float);
}
std::string TDRemoteConfigTable::QueryString(std::string_view key, std::string defaultValue) {
    return Query(key, std::move(defaultValue), [](const std::string& value) { return value; });
}
std::vector<int> TDRemoteConfigTable::QueryIntList(std::string_view key, std::vector<int> defaultValue) {
    // The value "1#2#3" gives the list 1, 2, 3.
    return Query(key, std::move(defaultValue),
                 [](const std::string& value) { return Helper::String2ListInt(value, kSeparator); });
}
std::vector<float> TDRemoteConfigTable::QueryFloatList(std::string_view key,
                                                       std::vector<float> defaultValue) {
    return Query(key, std::move(defaultValue),
                 [](const std::string& value) { return Helper::String2ListFloat(value, kSeparator); });
}

} // namespace Tovin
