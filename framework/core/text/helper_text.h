#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/maths.h"
#include "engine/base/utf8.h"
#include "framework/core/text/formatting.h"

namespace Tovin {

// Turns the texts of sheets and settings into values. Unless said otherwise, what can't be read becomes 0,
// false, the zero vector or opaque white, so that one broken cell costs no more than itself. All of it may
// run on any thread, and the system's language never matters.
namespace Helper {

// --- single values; white space around them is fine ---

int String2Int(std::string_view value);
int64_t String2Int64(std::string_view value);
// Thousands may be separated by ",".
float String2Float(std::string_view value);
double String2Double(std::string_view value);
// A whole number above 0, or "true" in any case.
bool String2Bool(std::string_view value);

// Whether a setting says anything: not empty and none of "-1", "null", "Null", "NULL".
bool IsConfigStringValid(std::string_view value);

// --- lists ---
// They are cut at the splitter's first character, empty parts included. An empty text or splitter gives none.

std::vector<std::string> String2ListString(std::string_view value, std::string_view splitter);
std::vector<int> String2ListInt(std::string_view value, std::string_view splitter);
std::vector<float> String2ListFloat(std::string_view value, std::string_view splitter);
std::vector<bool> String2ListBool(std::string_view value, std::string_view splitter);
// Here an empty text gives a single 0.
std::vector<int> String2IntArray(std::string_view data, std::string_view split);
std::string ListInt2String(const std::vector<int>& list, char split);

// From the start to the end; empty when the start lies outside.
std::vector<std::string> NewStringList(const std::vector<std::string>& args, int start);
// Empty when either one is missing.
template <class T> std::vector<T> MergerArray(const std::vector<T>* first, const std::vector<T>* second) {
    if (!first || !second) return {};
    std::vector<T> merged = *first;
    merged.insert(merged.end(), second->begin(), second->end());
    return merged;
}

// "a=1&b=2". Pieces that aren't a key and a value are skipped.
std::map<std::string, std::string> GetUrlParmDict(std::string_view parmStr);

// --- vectors and colours ---

Engine::Vec2 String2Vector2(std::string_view pos, char split = ',');
Engine::Vec3 String2Vector3(std::string_view pos, char split = ',');
// "255,0,0" or with opacity "255,0,0,128".
Engine::Color String2Color(std::string_view value, char split = ',');
// "FF0000" or with opacity "FF000080", without a "#". Anything unreadable in it makes it white, and is
// logged.
Engine::Color String2ColorHex(std::string_view value);

// --- texts ---

// Format, but what can't be formatted is logged, too.
std::string SafeFormat(std::string_view format, std::span<const FormatArg> args);
// With the arguments in one text: "a;b".
std::string SafeFormat(std::string_view format, std::string_view paramList);

// "10K" from 10000 on.
std::string FormatAmount(int64_t count);
// Without the white space around it.
std::string_view Trim(std::string_view text);
using Engine::LowerCase;
bool StringStartWith(std::string_view str, std::string_view value);
std::string StringClone(std::string_view value);
// How wide a text is: 2 for each character outside ASCII.
int GetCharacterCount(std::string_view str);
int64_t GetCurrentTimeSecond();

// --- calls written as text, such as "Open Panel(1, 2)" ---

std::string GetFuncName(std::string_view func);                // "OpenPanel"
std::vector<std::string> GetFuncParams(std::string_view func); // "1" and "2"
// "Box_#2.png" without its number: "Box.png". Empty without "_#".
std::string GetClassName(std::string_view name);

// Who called whom up to the caller, outermost first: "Game::Start()->Board::Fill()". For developers.
std::string GetStackTraceModelName();

// A number of hexadecimal digits only. Throws std::invalid_argument for anything else.
int ParseHex(std::string_view digits);

} // namespace Helper
} // namespace Tovin
