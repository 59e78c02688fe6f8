#pragma once

#include <cstdint>
#include <string>

#include "framework/core/actors/singleton.h"

namespace Corvanta::Game {

// Not used by the game yet.
// The magnitudes that a number's letter stands for, from thousands up.
enum class DigitSign : uint8_t { K, M, G, T, P, E, Z, Y, B, N, D, None };

// Numbers as their leading digits and a letter: from six digits on, 123456 is "123K" and 12345678 is
// "12345K".
class DigitMgr final : public Tovin::TSingleton<DigitMgr> {
public:
    int GetShowDigitSum(int64_t digit) const;
    std::string GetShowDigitSignByLength(int digitLength) const;
    std::string GetShowDigitSumSign(int64_t digit) const;
    // "12,345K"
    std::string GetShowFormatDigitSumSign(int64_t digit) const;

    std::string GetCountDownBySum(int sum) const;       // seconds: "02:05"
    std::string GetInComeByFloatValue(float sum) const; // "x 1.5"
    std::string GetGameTimeByS(int64_t s) const;        // seconds: "25:00:00"
};

} // namespace Corvanta::Game
