/*
 * Adds to, compares and prints an amount held in four settings, as digits to the base 1000. Every
 * call reads the settings afresh, so nothing is remembered here between calls. AddCount works on a
 * copy and writes all four back only once each part has gone in, so a refusal halfway leaves the
 * settings untouched.
 */
#include "game/helpers/measure_unit_helper.h"

#include <algorithm>
#include <array>

#include "engine/storage/settings.h"
#include "framework/core/text/formatting.h"

namespace Corvanta::Game::MeasureUnitHelper {
namespace {

// From the billions down; each digit but the first from 0 to 999.
using Digits = std::array<int, 4>;
constexpr std::array kKeys{"Bill_count_key", "mill_count_key", "thousand_count_key", "normal_count_key"};
constexpr int m_Scale = 1000;

Digits Stored() {
    Digits digits;
    std::ranges::transform(kKeys, digits.begin(),
                           [](const char* key) { return Engine::Settings::GetInt(key); });
    return digits;
}

// Carries to the next higher digit, or borrows there. False where there is nothing left to borrow.
bool Add(Digits& digits, size_t place, int amount) {
    const int sum = digits[place] + amount;
    if (place == 0) {
        digits[0] = sum;
        return sum >= 0;
    }
    if (sum < 0) {
        // Looked at before the digit is changed. A borrow can pass through zeros as long as some
        // higher digit has something: 1|0|0|0 less 1 becomes 0|999|999|999.
        if (std::all_of(digits.begin(), digits.begin() + place, [](int digit) { return digit == 0; }))
            return false;
        // One borrow is enough, as no part is below -999: 0 - 999 + 1000 leaves 1.
        digits[place] = sum + m_Scale;
        return Add(digits, place - 1, -1);
    }
    digits[place] = sum % m_Scale;
    // Likewise one carry is enough: 999 + 999 is 1998, which leaves 998 and carries 1.
    return sum < m_Scale || Add(digits, place - 1, 1);
}

} // namespace

std::string GetTotalCount() {
    const Digits digits = Stored();
    constexpr std::array kSigns{"B", "M", "K"};
    for (size_t i = 0; i < kSigns.size(); ++i) {
        if (digits[i] == 0) continue;
        // Only the next lower digit makes the fraction, the rest is dropped: 0|12|345|678 gives
        // 12.345 and "M". The cast comes before the division, which would otherwise cut the
        // fraction off.
        const float total = static_cast<float>(digits[i + 1]) / m_Scale + static_cast<float>(digits[i]);
        return Tovin::Format("{0}{1}", total, kSigns[i]);
    }
    return std::to_string(digits[3]);
}

bool AddCount(int BCount, int MCount, int KCount, int normal) {
    Digits digits = Stored();
    if (!Add(digits, 3, normal) || !Add(digits, 2, KCount) || !Add(digits, 1, MCount) ||
        !Add(digits, 0, BCount)) {
        return false;
    }
    for (size_t i = 0; i < digits.size(); ++i) Engine::Settings::SetInt(kKeys[i], digits[i]);
    Engine::Settings::Save();
    return true;
}

bool CompareToTotal(int BCount, int MCount, int KCount, int normal) {
    // Arrays compare from the first element on, here the billions, so 1|0|0|0 beats 0|999|999|999.
    // This holds as long as the parts given are from 0 to 999 too.
    return Stored() >= Digits{BCount, MCount, KCount, normal};
}

} // namespace Corvanta::Game::MeasureUnitHelper
