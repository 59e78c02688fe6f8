#pragma once

#include <string>
#include <string_view>

#include "framework/core/maths/big_integer.h"

// Not used by the game yet.
// Whole numbers of any size as short texts.
namespace Corvanta::Game::BigIntToShortHelper {

// "1.2K", "2.5M" or "3.0B", cut and not rounded. 1000 itself, a million and a billion still count as smaller.
std::string BigToShortString(const Tovin::BigInteger& num);
// In units of `index`, with one decimal.
std::string GetString(const Tovin::BigInteger& num, const Tovin::BigInteger& index, std::string_view sympol);

} // namespace Corvanta::Game::BigIntToShortHelper
