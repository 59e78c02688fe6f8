/*
 * Splits the reward text of a sign-in row into kind, parameter and count. Wrong text is logged and
 * the row is kept, but a missing column throws.
 */
#include "framework/tables/sheets/td_daily_sign_table.h"

#include "framework/core/text/helper_text.h"

namespace Tovin {
namespace {

constexpr const char* kWrongReward = "签到配表信息错误";

// Tells a written zero from text that merely reads as 0: "00" passes, "" and "x" don't.
bool IsZero(const std::string& number) {
    return number.find('0') != number.npos && number.find_first_not_of(" +-0") == number.npos;
}

} // namespace

void TDDailySign::Reset() {
    if (!rewardParam) throw SheetError("The column RewardParam is missing");
    std::vector<std::string> parts = Helper::String2ListString(*rewardParam, ",");
    if (parts.size() != 3) Log::e(kWrongReward);
    // Missing parts become empty, so the three accesses below stay in range.
    parts.resize(std::max<size_t>(parts.size(), 3));
    RewardKind = parts[0];
    RewardParameter = parts[1];
    RewardCount = Helper::String2Int(parts[2]);
    if (RewardCount == 0 && !IsZero(parts[2])) Log::e(kWrongReward);
}

} // namespace Tovin
