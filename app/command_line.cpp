/*
 * Turns the program's arguments into a CommandLine, or throws BadArgument at the first that
 * doesn't fit. Parse walks them once: a switch sets its flag, while an option with a value takes
 * the next argument and hands it to a setter from the table. The setters rest on small parsers
 * that split at the colon and the commas and read strict numbers. A new option therefore needs an
 * entry in one of the two tables and a line in Help.
 */
#include "app/command_line.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <map>
#include <string_view>

using Engine::Vec2;

namespace {

// Takes the whole text or throws. Spaces, a leading plus and numbers too large for T are refused,
// and so is a minus sign if T is unsigned, as for the seed.
template <class T> T Number(std::string_view text) {
    T value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The reading stops at the first character that doesn't fit, so only the end tells "12x" from
    // "12".
    if (text.empty() || error != std::errc() || end != text.data() + text.size()) {
        throw BadArgument("'" + std::string(text) + "' is not a number");
    }
    if constexpr (std::is_floating_point_v<T>) {
        // "inf" and "nan" are read without an error. A NaN would also slip past later range
        // checks, since every comparison with it is false.
        if (!std::isfinite(value)) throw BadArgument("'" + std::string(text) + "' is not a number");
    }
    return value;
}

double Time(std::string_view text) {
    const double seconds = Number<double>(text);
    if (seconds < 0) throw BadArgument("a time can't be negative");
    return seconds;
}

// "T:REST"; the rest may hold further colons.
std::pair<double, std::string_view> Timed(std::string_view text, const char* form) {
    // Only the first colon divides: "2.5:a:b.png" gives 2.5 and "a:b.png".
    const size_t colon = text.find(':');
    if (colon == std::string_view::npos || colon + 1 == text.size())
        throw BadArgument(std::string("expected ") + form);
    // The rest is a view into the caller's text and must not outlive it.
    return {Time(text.substr(0, colon)), text.substr(colon + 1)};
}

std::vector<float> Numbers(std::string_view text, size_t count, const char* form) {
    std::vector<float> numbers;
    while (true) {
        const size_t comma = text.find(',');
        // Without a further comma, substr takes all that is left. "10," leaves an empty last
        // piece, which Number refuses.
        numbers.push_back(Number<float>(text.substr(0, comma)));
        if (comma == std::string_view::npos) break;
        text.remove_prefix(comma + 1);
    }
    // Counted after reading, so too many numbers are refused as well as too few.
    if (numbers.size() != count) throw BadArgument(std::string("expected ") + form);
    return numbers;
}

Engine::Vector2Int ParseSize(std::string_view text) {
    const auto size = Numbers(text, 2, "WIDTH,HEIGHT");
    constexpr float kLargest = 8192;
    // Checked before the numbers become whole, so 0.5 is refused here. 1 and 8192 themselves are
    // allowed.
    if (std::min(size[0], size[1]) < 1 || std::max(size[0], size[1]) > kLargest)
        throw BadArgument("no window can have that size");
    return Engine::Vector2Int(size[0], size[1]);
}

std::string ParseCountry(const std::string& text) {
    // Compares with A to Z directly, so neither small letters nor the locale's own letters pass.
    const bool isCode =
        text.size() == 2 && std::ranges::all_of(text, [](char c) { return c >= 'A' && c <= 'Z'; });
    if (!isCode) throw BadArgument("expected two capital letters");
    return text;
}

CommandLine::Drag ParseTap(std::string_view text) {
    constexpr auto kForm = "T:X,Y";
    const auto [time, rest] = Timed(text, kForm);
    const auto at = Numbers(rest, 2, kForm);
    // A tap is a drag that ends where it starts: "1.5:100,200" gives the time 1.5 and the point
    // (100, 200) twice.
    return {time, {at[0], at[1]}, {at[0], at[1]}};
}

CommandLine::Drag ParseDrag(std::string_view text) {
    constexpr auto kForm = "T:X1,Y1,X2,Y2";
    const auto [time, rest] = Timed(text, kForm);
    const auto at = Numbers(rest, 4, kForm);
    return {time, {at[0], at[1]}, {at[2], at[3]}};
}

CommandLine::Screenshot ParseScreenshot(std::string_view text) {
    const auto [time, file] = Timed(text, "T:FILE");
    return {time, std::string(file)};
}

using Setter = void (*)(CommandLine&, const std::string& value);
// Taps, drags and screenshots add to a list with each use, in the order given; for the other
// options the last use wins. The keys are views of literals, which live as long as the program.
const std::map<std::string_view, Setter> kOptionsWithValue{
    {"--seconds", [](CommandLine& line, const std::string& value) { line.seconds = Time(value); }},
    {"--seed", [](CommandLine& line, const std::string& value) { line.seed = Number<uint64_t>(value); }},
    {"--size", [](CommandLine& line, const std::string& value) { line.size = ParseSize(value); }},
    {"--data", [](CommandLine& line, const std::string& value) { line.dataFolder = value; }},
    {"--country", [](CommandLine& line, const std::string& value) { line.country = ParseCountry(value); }},
    {"--tap", [](CommandLine& line, const std::string& value) { line.drags.push_back(ParseTap(value)); }},
    {"--drag", [](CommandLine& line, const std::string& value) { line.drags.push_back(ParseDrag(value)); }},
    {"--screenshot",
     [](CommandLine& line, const std::string& value) { line.screenshots.push_back(ParseScreenshot(value)); }},
};

// Each name leads to the member it sets, so a new switch needs no code in Parse.
const std::map<std::string_view, bool CommandLine::*> kSwitches{
    {"--headless", &CommandLine::isHeadless},
    {"--real-time", &CommandLine::isRealTime},
    {"--dev-keys", &CommandLine::hasDeveloperKeys},
    {"--help", &CommandLine::wantsHelp},
};

} // namespace

CommandLine CommandLine::Parse(const std::vector<std::string>& arguments) {
    CommandLine line;
    for (size_t i = 0; i < arguments.size(); ++i) {
        // Refers to the element itself, so it still names the option after the index has moved on
        // to the value.
        const std::string& option = arguments[i];
        if (const auto found = kSwitches.find(option); found != kSwitches.end()) {
            line.*found->second = true;
            continue;
        }
        const auto found = kOptionsWithValue.find(option);
        if (found == kOptionsWithValue.end()) throw BadArgument("unknown option '" + option + "'");
        // Moves on to the value, which the loop then skips. The end is tested first, so nothing is
        // read past it. A value may look like an option: after "--data", the text "--seed" is
        // taken as the folder.
        if (++i == arguments.size() || arguments[i].empty()) throw BadArgument(option + " needs a value");
        try {
            found->second(line, arguments[i]);
        } catch (const BadArgument& error) {
            // Puts the option and its value before the reason: "--tap 1:5" ends as "--tap 1:5:
            // expected T:X,Y".
            throw BadArgument(option + " " + arguments[i] + ": " + error.what());
        }
    }
    return line;
}

const char* CommandLine::Help() {
    // The defaults in brackets are only words here, and Parse sets none of them, so a default that
    // changes has to be changed in this text too.
    return "Usage: ./play [--headless] [--size W,H] [--seconds N] [--seed N] [--data DIR] [--country XX]\n"
           "              [--tap T:X,Y]... [--drag T:X1,Y1,X2,Y2]... [--screenshot T:FILE]... [--real-time]\n"
           "              [--dev-keys]\n"
           "\n"
           "  --headless            no window: as fast as the machine allows, the log on standard output\n"
           "  --size W,H            the window's size in pixels, also of one that isn't seen (750,1334)\n"
           "  --seconds N           end after N seconds of the game (headless: 10, or after the last thing "
           "asked for)\n"
           "  --seed N              the same seed and input give the same run (headless: 1)\n"
           "  --data DIR            where the player's files lie (headless: a fresh folder)\n"
           "  --country XX          play as in another country, by its two letters: BR, ID (US)\n"
           "  --real-time           headless, but no faster than with a window\n"
           "  --tap T:X,Y           touch the screen T seconds after the start\n"
           "  --drag T:X1,Y1,X2,Y2  and move the finger\n"
           "  --screenshot T:FILE   save what is seen as PNG\n"
           "  --dev-keys            let keys other than Escape reach the game\n"
           "\n"
           "X and Y count from the top left of a screen that is 750 wide and 1334 high.\n";
}
