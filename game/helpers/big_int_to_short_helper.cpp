/*
 * Shortens large numbers by picking the biggest unit that the number exceeds; smaller and negative
 * ones are written in full.
 */
#include "game/helpers/big_int_to_short_helper.h"

#include "framework/core/text/formatting.h"

namespace Corvanta::Game::BigIntToShortHelper {

using Tovin::BigInteger;

std::string BigToShortString(const BigInteger& num) {
    static const BigInteger thousand = 1000, million = 1'000'000, billion = 1'000'000'000;
    if (num > billion) return GetString(num, billion, "B");
    if (num > million) return GetString(num, million, "M");
    if (num > thousand) return GetString(num, thousand, "K");
    return num.ToString();
}

std::string GetString(const BigInteger& num, const BigInteger& index, std::string_view sympol) {
    // 1,250,000 in millions gives 1, and the remainder 250,000 / 100,000 gives 2: "1.2M". An index
    // below 10 would divide by zero.
    return Tovin::Format("{0}.{1}{2}", (num / index).ToString(), (num % index / (index / 10)).ToString(),
                         sympol);
}

} // namespace Corvanta::Game::BigIntToShortHelper
