#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/helpers/game_extensions.h"

// Not used by the game yet.
// Numbers and texts as panels show them.
namespace Corvanta::Game::StringHelper {

// With 3 significant digits: 1234 is "1.23K", in the letters of the language in which the game started.
std::string MinifyFormat(double num);
// To so many significant digits. 0 and below stay as they are.
double Round(double d, int digits);

std::string FormatTime(int sum);        // seconds: "02:05"
std::string FormatWeight(float weight); // kilograms: "12.3kg", from 1000 on "1.5t"
std::string GetRomaNum(int i);          // from 1 to 8, others as they are

// With "~" for line breaks.
std::string TurnLine(std::string_view origin);
std::string TurnLineFromLanguageTable(std::string_view key);
// Cut at each "|", without empty parts.
std::vector<std::string> GetStringArror(std::string_view origin);

template <class T> T ParseStringToEnum(std::string_view str) { return GameExtensions::GetStringEnum<T>(str); }

} // namespace Corvanta::Game::StringHelper
