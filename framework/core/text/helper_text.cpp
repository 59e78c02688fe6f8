/*
 * Parses short texts into numbers, truth values, lists, vectors and colours, and takes apart calls
 * written as text. Numbers are trimmed first and must be readable to their last character, or they
 * count as 0. Separated lists, vectors and colours go through one shared splitter, which hands
 * numeric parts to those same parsers. Hexadecimal is stricter: ParseHex throws, and
 * String2ColorHex turns that into white. No state is kept between calls.
 */
#include "framework/core/text/helper_text.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

#include "engine/base/call_stack.h"
#include "engine/base/clock.h"
#include "framework/core/log/log.h"

namespace Tovin::Helper {
namespace {

bool IsSpace(char c) { return c == ' ' || (c >= '\t' && c <= '\r'); }
bool IsDigit(char c) { return c >= '0' && c <= '9'; }

template <class T> T ParseWhole(std::string_view text) {
    text = Trim(text);
    // from_chars takes no leading plus, so one is dropped, but just before a digit: "+5" gives 5,
    // while "+-5" stays unreadable and gives 0.
    if (text.size() > 1 && text[0] == '+' && IsDigit(text[1])) text.remove_prefix(1);
    T value = 0;
    const char* end = text.data() + text.size();
    const auto read = std::from_chars(text.data(), end, value);
    // "12a" stops before the end and a number too large for T sets an error; both give 0.
    return read.ec == std::errc() && read.ptr == end ? value : 0;
}

template <class T> T ParseReal(std::string_view text) {
    text = Trim(text);
    // from_chars needs the number in one unbroken run, so it reads a copy without the separators.
    std::string plain;
    plain.reserve(text.size());
    bool isWhole = true;
    for (size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        if (c == '+' && i == 0 && text.size() > 1 && text[1] != '-') continue;
        // A comma is dropped after a digit as long as no point or exponent has come: "1,234.5"
        // reads as 1234.5. The size of the groups isn't checked, so "1,5" reads as 15. In "1.5,2"
        // the comma is kept, and the check below gives 0.
        if (c == ',' && isWhole && !plain.empty() && IsDigit(plain.back())) continue;
        if (!IsDigit(c) && c != '-' && c != '+') isWhole = false;
        // Keeps out the words for infinity and the like.
        if (!IsDigit(c) && std::string_view("+-.eE").find(c) == std::string_view::npos) return 0;
        plain += c;
    }
    T value = 0;
    const char* end = plain.data() + plain.size();
    const auto read = std::from_chars(plain.data(), end, value);
    return read.ec == std::errc() && read.ptr == end ? value : 0;
}

// Calls take(part, index) for each part, empty ones included.
template <class Take> void Split(std::string_view text, char at, Take&& take) {
    // When no mark is left, npos is cut down to the text's size, which marks the last part. "a,b,"
    // thus gives three parts, the last one empty, and an empty text gives one empty part.
    for (size_t from = 0, i = 0;; ++i) {
        const size_t to = std::min(text.find(at, from), text.size());
        take(text.substr(from, to - from), i);
        if (to == text.size()) return;
        from = to + 1;
    }
}

template <class T, class Read>
std::vector<T> SplitTo(std::string_view text, std::string_view splitter, Read&& read) {
    std::vector<T> values;
    // Split would still give one part for an empty text, and an empty splitter has no first
    // character to cut at.
    if (text.empty() || splitter.empty()) return values;
    Split(text, splitter[0], [&](std::string_view part, size_t) { values.push_back(T(read(part))); });
    return values;
}

// Parts beyond N are ignored and missing ones keep the starting value: "1,2" read as three numbers
// gives 1, 2, 0.
template <int N, class Vector> Vector ParseVector(std::string_view text, char split) {
    Vector vector(0);
    Split(text, split, [&](std::string_view part, size_t i) {
        if (i < N) vector[static_cast<int>(i)] = String2Float(part);
    });
    return vector;
}

} // namespace

int String2Int(std::string_view value) { return ParseWhole<int>(value); }
int64_t String2Int64(std::string_view value) { return ParseWhole<int64_t>(value); }
float String2Float(std::string_view value) { return ParseReal<float>(value); }
double String2Double(std::string_view value) { return ParseReal<double>(value); }

// "2" is true by its number. "1.5" isn't a whole number, so it reads as 0 and is false.
bool String2Bool(std::string_view value) { return String2Int(value) > 0 || LowerCase(Trim(value)) == "true"; }

bool IsConfigStringValid(std::string_view value) {
    return !value.empty() && value != "-1" && value != "null" && value != "Null" && value != "NULL";
}

std::vector<std::string> String2ListString(std::string_view value, std::string_view splitter) {
    return SplitTo<std::string>(value, splitter, [](std::string_view part) { return part; });
}
std::vector<int> String2ListInt(std::string_view value, std::string_view splitter) {
    return SplitTo<int>(value, splitter, String2Int);
}
std::vector<float> String2ListFloat(std::string_view value, std::string_view splitter) {
    return SplitTo<float>(value, splitter, String2Float);
}
std::vector<bool> String2ListBool(std::string_view value, std::string_view splitter) {
    return SplitTo<bool>(value, splitter, String2Bool);
}

std::vector<int> String2IntArray(std::string_view data, std::string_view split) {
    // Just the empty text gets the single 0; an empty splitter still gives an empty list.
    return data.empty() ? std::vector{0} : String2ListInt(data, split);
}

std::string ListInt2String(const std::vector<int>& list, char split) {
    std::string text;
    for (const int value : list) {
        // Each number writes at least one character, so an empty text means that this is the first
        // one.
        if (!text.empty()) text += split;
        text += std::to_string(value);
    }
    return text;
}

std::vector<std::string> NewStringList(const std::vector<std::string>& args, int start) {
    if (start < 0 || static_cast<size_t>(start) >= args.size()) return {};
    return {args.begin() + start, args.end()};
}

std::map<std::string, std::string> GetUrlParmDict(std::string_view parmStr) {
    std::map<std::string, std::string> values;
    for (const std::string& piece : String2ListString(parmStr, "&")) {
        const auto parts = String2ListString(piece, "=");
        // "a=" has two parts and gives an empty value, while "a" and "a=b=c" are skipped. emplace
        // leaves an existing key alone, so "a=1&a=2" keeps "1".
        if (parts.size() == 2) values.emplace(parts[0], parts[1]);
    }
    return values;
}

Engine::Vec2 String2Vector2(std::string_view pos, char split) {
    return ParseVector<2, Engine::Vec2>(pos, split);
}
Engine::Vec3 String2Vector3(std::string_view pos, char split) {
    return ParseVector<3, Engine::Vec3>(pos, split);
}

Engine::Color String2Color(std::string_view value, char split) {
    if (value.empty()) return Engine::Color::White();
    // Black and opaque to begin with, so three parts are enough. Parts aren't clamped: "510" gives
    // 2.
    Engine::Color color{0, 0, 0, 1};
    Split(value, split, [&](std::string_view part, size_t i) {
        float* const parts[] = {&color.r, &color.g, &color.b, &color.a};
        if (i < 4) *parts[i] = static_cast<float>(String2Int(part)) / 255;
    });
    return color;
}

Engine::Color String2ColorHex(std::string_view value) {
    if (value.empty()) return Engine::Color::White();
    Engine::Color color{0, 0, 0, 1};
    float* const parts[] = {&color.r, &color.g, &color.b, &color.a};
    try {
        // Two digits for each channel, and a single one left over counts by itself: "FF8" gives
        // red 255 / 255 and green 8 / 255. Whatever follows the eighth digit is ignored.
        for (size_t i = 0; i < 4 && 2 * i < value.size(); ++i) {
            *parts[i] = static_cast<float>(ParseHex(value.substr(2 * i, 2))) / 255;
        }
    } catch (const std::invalid_argument& error) {
        // Some channels may already be set when a later pair fails, so the half-read colour is
        // dropped.
        Log::e(error);
        return Engine::Color::White();
    }
    return color;
}

std::string SafeFormat(std::string_view format, std::span<const FormatArg> args) {
    try {
        // Format would hand back the text without an exception, and there would be nothing to log.
        return FormatStrictly(format, args);
    } catch (const FormatError& error) {
        Log::e(error.what());
        return std::string(format);
    }
}

std::string SafeFormat(std::string_view format, std::string_view paramList) {
    // The arguments only refer to these strings, so the list has to live until the formatting is
    // done. Digits arrive as texts, too.
    const auto params = String2ListString(paramList, ";");
    return SafeFormat(format, std::vector<FormatArg>(params.begin(), params.end()));
}

std::string FormatAmount(int64_t count) {
    // The division drops the rest: 10,999 gives "10K". Negative amounts are written in full.
    return count < 10'000 ? std::to_string(count) : Format("{0}K", count / 1000);
}

// The result points into the same characters as the argument and is valid no longer than they are.
std::string_view Trim(std::string_view text) {
    while (!text.empty() && IsSpace(text.front())) text.remove_prefix(1);
    while (!text.empty() && IsSpace(text.back())) text.remove_suffix(1);
    return text;
}

bool StringStartWith(std::string_view str, std::string_view value) { return str.starts_with(value); }
std::string StringClone(std::string_view value) { return std::string(value); }

int GetCharacterCount(std::string_view str) {
    int width = 0;
    // Expects UTF-8 and counts each character at its first byte. The bytes after it, 0x80 to 0xBF,
    // match no branch and add nothing: "aé" gives 1 + 2 = 3.
    for (const char c : str) {
        const auto byte = static_cast<uint8_t>(c);
        if (byte < 0x80) width += 1;
        else if (byte >= 0xF0) width += 4; // a pair of UTF-16 units
        else if (byte >= 0xC0) width += 2;
    }
    return width;
}

int64_t GetCurrentTimeSecond() { return Engine::Clock::UtcTicks() / Engine::Clock::kTicksPerSecond; }

std::string GetFuncName(std::string_view func) {
    // Without a parenthesis the whole text is the name.
    std::string name(func.substr(0, func.find_first_of("()")));
    std::erase(name, ' ');
    return name;
}

std::vector<std::string> GetFuncParams(std::string_view func) {
    const size_t open = func.find('(');
    if (open == std::string_view::npos) return {};
    // Without a ")" the length is far larger than what is left, and substr stops at the end: "F(1,
    // 2" still gives "1" and "2". "F()" gives no parameters.
    std::string inside(func.substr(open + 1, func.find(')', open) - open - 1));
    std::erase(inside, '(');
    std::vector<std::string> params = String2ListString(inside, ",");
    for (std::string& param : params) {
        // A parameter of spaces only is emptied here, since npos erases to the end. In the next
        // line npos + 1 wraps to 0, which is fine for an empty text.
        param.erase(0, param.find_first_not_of(' '));
        param.erase(param.find_last_not_of(' ') + 1);
    }
    return params;
}

std::string GetClassName(std::string_view name) {
    const size_t mark = name.find("_#");
    if (mark == std::string_view::npos) return {};
    // Without a dot nothing is appended: "Box_#2" gives "Box".
    const size_t dot = std::min(name.find('.'), name.size());
    return std::string(name.substr(0, mark)) + std::string(name.substr(dot));
}

// Inlining would take away this function's own frame and shift the frames that the walk finds.
[[gnu::noinline]] std::string GetStackTraceModelName() {
    std::string chain;
    for (const auto& frame : Engine::CallStack(1, 64)) {
        // Each frame goes in front of those before it, so the first one visited ends the chain and
        // gets no arrow.
        chain = frame.function + (chain.empty() ? "()" : "()->") + chain;
    }
    return chain;
}

int ParseHex(std::string_view digits) {
    unsigned value = 0;
    const char* end = digits.data() + digits.size();
    const auto read = std::from_chars(digits.data(), end, value, 16);
    // A sign, a "0x", white space or an empty text doesn't get here. Eight digits fit, but from
    // "80000000" on the result is negative: "FFFFFFFF" gives -1.
    if (read.ec == std::errc() && read.ptr == end) return static_cast<int>(value);
    throw std::invalid_argument("Not hexadecimal: " + std::string(digits));
}

} // namespace Tovin::Helper
