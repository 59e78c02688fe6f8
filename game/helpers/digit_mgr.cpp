/*
 * Formats numbers and times as display text. For the short forms, GetShowDigitSum picks the
 * leading digits and GetShowDigitSignByLength the letter; both go by the text length and must
 * change together.
 */
#include "game/helpers/digit_mgr.h"

#include "engine/base/enum_name.h"
#include "framework/core/log/log.h"
#include "game/helpers/string_helper.h"

namespace Corvanta::Game {

using Tovin::Format;

static int LengthOf(int64_t digit) { return static_cast<int>(std::to_string(digit).size()); }

int DigitMgr::GetShowDigitSum(int64_t digit) const {
    const std::string text = std::to_string(digit);
    // Keeps three to five digits, so the number dropped is a multiple of three: 1234567 has 7 % 3
    // + 3 = 4 and gives 1234, while 123456789 gives 123.
    return text.size() < 6 ? static_cast<int>(digit) : std::stoi(text.substr(0, text.size() % 3 + 3));
}

std::string DigitMgr::GetShowDigitSignByLength(int digitLength) const {
    if (digitLength < 6) return {};
    // Lengths 6 to 8 give 0 for K, 9 to 11 give 1 for M. From length 39 on there is no letter
    // left.
    const int sign = digitLength / 3 - 2;
    return sign < static_cast<int>(DigitSign::None) ? Engine::EnumName(static_cast<DigitSign>(sign))
                                                    : std::string();
}

std::string DigitMgr::GetShowDigitSumSign(int64_t digit) const {
    return Format("{0}{1}", GetShowDigitSum(digit), GetShowDigitSignByLength(LengthOf(digit)));
}
std::string DigitMgr::GetShowFormatDigitSumSign(int64_t digit) const {
    if (digit < 0) Tovin::Log::e("digit  ={0}", digit);
    return Format("{0:N0}{1}", GetShowDigitSum(digit), GetShowDigitSignByLength(LengthOf(digit)));
}

std::string DigitMgr::GetCountDownBySum(int sum) const { return StringHelper::FormatTime(sum); }
std::string DigitMgr::GetInComeByFloatValue(float sum) const { return Format("x {0:F1}", sum); }
std::string DigitMgr::GetGameTimeByS(int64_t s) const {
    // Hours aren't wrapped into days: 90061 seconds give "25:01:01".
    return Format("{0:D2}:{1:D2}:{2:D2}", s / 3600, s / 60 % 60, s % 60);
}

} // namespace Corvanta::Game
