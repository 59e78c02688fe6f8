/*
 * Fills numbered placeholders such as {0:F2} in a text. FormatStrictly scans the text, hands each
 * placeholder to FormatArg::Text and throws FormatError for what it can't read; Format wraps it
 * and falls back to the unfilled text. A number without a format goes through PlainText. With one,
 * Write picks by the leading letter. Fixed, grouped, padded and pattern formats share one path:
 * ToDecimal turns the value into decimal digits, RoundTo rounds those, and a Pattern decides which
 * places get written.
 */
#include "framework/core/text/formatting.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>

namespace Tovin {
namespace {

// Significant digits that a number is worth; what lies beyond is noise of its binary form.
constexpr int kFloatDigits = 7;
constexpr int kDoubleDigits = 15;

// 0.DIGITS x 10^point
struct Decimal {
    bool isNegative = false;
    std::string digits;
    // Where the point stands in the digits: 1234.5 is "12345" with 4, 0.05 is "5" with -1.
    int point = 0;

    // Half away from zero, as players and price lists do.
    void RoundTo(int decimals) {
        // How many digits stay. 9.996 to 2 decimals has "9996" and point 1, so 3 stay and the 6
        // rounds up; the nines turn to zeros, a 1 goes in front and point becomes 2, which reads
        // 10.00.
        const int kept = point + decimals;
        if (kept >= static_cast<int>(digits.size())) return;
        // kept is negative when the first digit lies more than one place beyond the last kept one,
        // as for 0.004 to 1 decimal; that is below half and comes out as zero.
        const bool up = kept >= 0 && digits[static_cast<size_t>(kept)] >= '5';
        digits.resize(static_cast<size_t>(std::max(kept, 0)));
        if (!up) return;
        size_t i = digits.size();
        while (i > 0 && digits[i - 1] == '9') digits[--i] = '0';
        if (i > 0) {
            ++digits[i - 1];
        } else {
            digits.insert(digits.begin(), '1');
            ++point;
        }
    }
    bool IsZero() const { return digits.find_first_not_of('0') == std::string::npos; }
    char At(int place) const { // 0 is the first place after the point
        // Negative places reach the whole part, -1 being the ones. Places without a digit read as
        // '0', which pads both ends.
        const int i = point + place;
        return i < 0 || i >= static_cast<int>(digits.size()) ? '0' : digits[static_cast<size_t>(i)];
    }
};

Decimal ToDecimal(int64_t value) {
    // Negated as unsigned, since the lowest int64_t has no positive counterpart.
    const uint64_t size = value < 0 ? 0 - static_cast<uint64_t>(value) : static_cast<uint64_t>(value);
    const std::string digits = std::to_string(size);
    return {value < 0, digits, static_cast<int>(digits.size())};
}
Decimal ToDecimal(uint64_t value) {
    const std::string digits = std::to_string(value);
    return {false, digits, static_cast<int>(digits.size())};
}
template <std::floating_point T> Decimal ToDecimal(T value) {
    if (value == 0) return {false, "0", 1};
    const int precision = std::same_as<T, float> ? kFloatDigits : kDoubleDigits;
    char text[40];
    // The scientific form has one digit before the point, hence precision - 1 after it: 0.1f gives
    // "1.000000e-01", so digits "1000000" and, after the step by one below, point 0.
    char* const end =
        std::to_chars(text, text + sizeof text, std::abs(value), std::chars_format::scientific, precision - 1)
            .ptr;
    Decimal made{value < 0, {}, 0};
    char* const e = std::find(text, end, 'e');
    std::copy_if(text, e, std::back_inserter(made.digits), [](char c) { return c != '.'; });
    // from_chars accepts a minus but no plus, so a plus is skipped.
    std::from_chars(e[1] == '+' ? e + 2 : e + 1, end, made.point);
    ++made.point;
    return made;
}

template <std::floating_point T> std::string Unfinite(T value) {
    return std::isnan(value) ? "NaN" : value > 0 ? "Infinity" : "-Infinity";
}

std::string PlainText(int64_t value) { return std::to_string(value); }
std::string PlainText(uint64_t value) { return std::to_string(value); }
std::string PlainText(std::string_view value) { return std::string(value); }
template <std::floating_point T> std::string PlainText(T value) {
    if (!std::isfinite(value)) return Unfinite(value);
    // Also catches minus zero, which would print as "-0".
    if (value == 0) return "0";
    char text[40];
    const auto end = std::to_chars(text, text + sizeof text, value, std::chars_format::general,
                                   std::same_as<T, float> ? kFloatDigits : kDoubleDigits)
                         .ptr;
    std::replace(text, end, 'e', 'E');
    return std::string(text, end);
}

// Decimals beyond minDecimals are written only up to the last one that isn't zero.
struct Pattern {
    int minWhole = 1, minDecimals = 0, maxDecimals = 0;
    bool isGrouped = false;
};

std::string Write(Decimal number, const Pattern& pattern) {
    number.RoundTo(pattern.maxDecimals);
    std::string text;
    // A zero takes only the places the pattern demands, so with minWhole 0 it writes no whole
    // digit.
    const int whole = number.IsZero() ? pattern.minWhole : std::max(pattern.minWhole, number.point);
    for (int i = whole; i > 0; --i) {
        text += number.At(-i);
        // i - 1 whole digits are still to come here; for 1234567 commas follow at i = 7 and 4.
        if (pattern.isGrouped && i > 1 && i % 3 == 1) text += ',';
    }
    int decimals = pattern.maxDecimals;
    while (decimals > pattern.minDecimals && number.At(decimals - 1) == '0') --decimals;
    if (decimals > 0) text += '.';
    for (int i = 0; i < decimals; ++i) text += number.At(i);
    // Looks at the rounded number, so -0.001 with 2 decimals is "0.00" without a sign.
    return number.isNegative && !number.IsZero() ? "-" + text : text;
}

// "#,##0 points" and the like: what stands before and after the digits is written as it is.
std::string WriteByPattern(const Decimal& number, std::string_view format) {
    constexpr std::string_view kMarks = "0#,.";
    const size_t from = format.find_first_of("0#");
    if (from == std::string_view::npos) throw FormatError("Unknown number format: " + std::string(format));
    const size_t to = std::min(format.find_first_not_of(kMarks, from), format.size());
    const std::string_view marks = format.substr(from, to - from);
    const size_t point = std::min(marks.find('.'), marks.size());
    const auto count = [](std::string_view text, std::string_view which) {
        return static_cast<int>(
            std::count_if(text.begin(), text.end(), [&](char c) { return which.find(c) != which.npos; }));
    };
    const std::string_view whole = marks.substr(0, point), decimals = marks.substr(point);
    // "#,##0.0#" asks for at least 1 whole digit, 1 to 2 decimals and grouping, so 1234.5 reads
    // "1,234.5".
    const Pattern pattern{count(whole, "0"), count(decimals, "0"), count(decimals, "0#"),
                          count(whole, ",") > 0};
    return std::string(format.substr(0, from)) + Write(number, pattern) + std::string(format.substr(to));
}

// Empty stands for no count given, -1 for text that is no usable count; Write then tries the whole
// format as a pattern.
std::optional<int> Digits(std::string_view text) {
    if (text.empty()) return std::nullopt;
    int count = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), count);
    // More than any number has is a slip of the pen.
    return error == std::errc() && end == text.data() + text.size() && count >= 0 && count <= 99
               ? std::optional(count)
               : std::optional(-1);
}

std::string Hexadecimal(uint64_t value, size_t size, int minDigits, bool isUpper) {
    // Cuts off the sign extension: a 4-byte -1 arrives with 64 set bits and leaves as FFFFFFFF.
    // The full size is left out because a shift by 64 is undefined.
    if (size < sizeof value) value &= (uint64_t{1} << (8 * size)) - 1;
    char text[16];
    const auto end = std::to_chars(text, text + sizeof text, value, 16).ptr;
    std::string made(text, end);
    if (isUpper)
        std::transform(made.begin(), made.end(), made.begin(),
                       [](char c) { return c >= 'a' ? static_cast<char>(c - 32) : c; });
    if (static_cast<int>(made.size()) < minDigits)
        made.insert(0, static_cast<size_t>(minDigits) - made.size(), '0');
    return made;
}

template <class T> std::string Write(T value, size_t size, std::string_view format) {
    if constexpr (std::floating_point<T>)
        if (!std::isfinite(value)) return Unfinite(value);
    const char kind = format[0];
    const std::optional<int> digits = Digits(format.substr(1));
    if (!std::isalpha(static_cast<unsigned char>(kind)) || digits == -1) {
        return WriteByPattern(ToDecimal(value), format);
    }
    switch (kind) {
        case 'F':
        case 'f':
            return Write(ToDecimal(value), {1, digits.value_or(2), digits.value_or(2)});
        case 'N':
        case 'n':
            return Write(ToDecimal(value), {1, digits.value_or(2), digits.value_or(2), true});
        case 'G':
        case 'g':
            if (!digits) return PlainText(value);
            else break;
        case 'D':
        case 'd':
            // Only minWhole is set, so D4 pads 42 to "0042" and the decimals stay at 0.
            if constexpr (std::integral<T>) return Write(ToDecimal(value), {digits.value_or(1)});
            break;
        case 'X':
        case 'x':
            if constexpr (std::integral<T>) {
                return Hexadecimal(static_cast<uint64_t>(value), size, digits.value_or(1), kind == 'X');
            }
            break;
    }
    throw FormatError("Number format doesn't fit: " + std::string(format));
}

} // namespace

std::string FormatArg::Text(std::string_view format) const {
    return std::visit(
        [&]<class T>(T value) {
            if constexpr (std::same_as<T, std::string_view>) return PlainText(value);
            else return format.empty() ? PlainText(value) : Write(value, m_Size, format);
        },
        m_Value);
}

std::string FormatStrictly(std::string_view format, std::span<const FormatArg> args) {
    std::string made;
    made.reserve(format.size() + 16 * args.size());
    for (size_t i = 0; i < format.size(); ++i) {
        const char c = format[i];
        if (c != '{' && c != '}') {
            made += c;
            continue;
        }
        // "{{" and "}}" write one brace each; a '}' on its own fails below.
        if (i + 1 < format.size() && format[i + 1] == c) {
            made += c;
            ++i;
            continue;
        }
        const size_t end = c == '{' ? format.find('}', i) : std::string_view::npos;
        if (end == std::string_view::npos) throw FormatError("Lone brace in: " + std::string(format));
        const std::string_view inside = format.substr(i + 1, end - i - 1);
        const size_t colon = std::min(inside.find(':'), inside.size());
        size_t index = 0;
        // The number must fill everything up to the colon, so "{}", "{-1}" and "{0,5}" count as
        // malformed.
        const auto [last, error] = std::from_chars(inside.data(), inside.data() + colon, index);
        if (error != std::errc() || last != inside.data() + colon) {
            throw FormatError("Malformed placeholder in: " + std::string(format));
        }
        if (index >= args.size())
            throw FormatError("Placeholder without argument in: " + std::string(format));
        // "{0:F2}" passes on "F2"; without a colon the format is empty, which asks for the plain
        // text.
        made += args[index].Text(inside.substr(std::min(colon + 1, inside.size())));
        i = end;
    }
    return made;
}

std::string Format(std::string_view format, std::span<const FormatArg> args) {
    // Returned as it stands, so here "{{" stays doubled.
    if (args.empty()) return std::string(format);
    try {
        return FormatStrictly(format, args);
    } catch (const FormatError&) {
        return std::string(format);
    }
}

} // namespace Tovin
