#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>

namespace Tovin {

// One argument of Format: a number, a truth value or a text. Texts aren't copied, so an argument lives no
// longer than what it was made from.
class FormatArg {
public:
    template <std::integral T>
    requires(!std::same_as<T, char>) FormatArg(T value) : m_Size(sizeof(T)) {
        if constexpr (std::same_as<T, bool>) m_Value = std::string_view(value ? "True" : "False");
        else if constexpr (std::signed_integral<T>) m_Value = static_cast<int64_t>(value);
        else m_Value = static_cast<uint64_t>(value);
    }
    FormatArg(float value) : m_Value(value) {}
    FormatArg(double value) : m_Value(value) {}
    FormatArg(std::string_view text) : m_Value(text) {}
    FormatArg(const std::string& text) : m_Value(std::string_view(text)) {}
    FormatArg(const char* text) : m_Value(std::string_view(text)) {}

    // As written by "{0}", or by "{0:format}". Throws FormatError for a format that doesn't fit.
    std::string Text(std::string_view format = {}) const;

private:
    std::variant<int64_t, uint64_t, float, double, std::string_view> m_Value;
    size_t m_Size = 0;
};

class FormatError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// Replaces "{0}", "{1}" and so on by the arguments; "{{" and "}}" stand for single braces. Numbers take a
// format after a colon: "D2" whole with at least 2 digits, "X2" hexadecimal, "F1" 1 decimal, "N0" with
// thousands separated, or a pattern such as "00", "0.##" or "#,##0 points". The decimal point is always ".".
// Throws FormatError when a placeholder is malformed or has no argument.
std::string FormatStrictly(std::string_view format, std::span<const FormatArg> args);

// The same, but a text that can't be formatted comes back as it is, as does one without arguments.
std::string Format(std::string_view format, std::span<const FormatArg> args);
template <class... Args> std::string Format(std::string_view format, const Args&... args) {
    const std::initializer_list<FormatArg> list{FormatArg(args)...};
    return Format(format, std::span(list.begin(), list.size()));
}

} // namespace Tovin
