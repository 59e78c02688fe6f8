#include "app/command_line.h"

#include <charconv>
#include <cmath>
#include <string_view>

using Engine::Vec2;

namespace {

template <class T>
T Number(std::string_view text) {
    T value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (text.empty() || error != std::errc() || end != text.data() + text.size()) {
        throw BadArgument("'" + std::string(text) + "' is not a number");
    }
    if constexpr (std::is_floating_point_v<T>) {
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
    const size_t colon = text.find(':');
    if (colon == std::string_view::npos || colon + 1 == text.size()) throw BadArgument(std::string("expected ") + form);
    return {Time(text.substr(0, colon)), text.substr(colon + 1)};
}

std::vector<float> Numbers(std::string_view text, size_t count, const char* form) {
    std::vector<float> numbers;
    while (true) {
        const size_t comma = text.find(',');
        numbers.push_back(Number<float>(text.substr(0, comma)));
        if (comma == std::string_view::npos) break;
        text.remove_prefix(comma + 1);
    }
    if (numbers.size() != count) throw BadArgument(std::string("expected ") + form);
    return numbers;
}

CommandLine::Drag ParseTap(std::string_view text) {
    constexpr auto kForm = "T:X,Y";
    const auto [time, rest] = Timed(text, kForm);
    const auto at = Numbers(rest, 2, kForm);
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

// False when there is no such option.
bool ParseValue(CommandLine& line, const std::string& option, const std::string& value) {
    if (option == "--seconds") line.seconds = Time(value);
    else if (option == "--seed") line.seed = Number<uint64_t>(value);
    else if (option == "--data") line.dataFolder = value;
    else if (option == "--tap") line.drags.push_back(ParseTap(value));
    else if (option == "--drag") line.drags.push_back(ParseDrag(value));
    else if (option == "--screenshot") line.screenshots.push_back(ParseScreenshot(value));
    else return false;
    return true;
}

} // namespace

CommandLine CommandLine::Parse(const std::vector<std::string>& arguments) {
    CommandLine line;
    for (size_t i = 0; i < arguments.size(); ++i) {
        const std::string& option = arguments[i];
        if (option == "--headless") line.isHeadless = true;
        else if (option == "--real-time") line.isRealTime = true;
        else if (option == "--dev-keys") line.hasDeveloperKeys = true;
        else if (option == "--help") line.wantsHelp = true;
        else {
            const std::string value = i + 1 < arguments.size() ? arguments[i + 1] : "";
            try {
                if (!ParseValue(line, option, value)) throw BadArgument("unknown option; --help lists them");
                if (value.empty()) throw BadArgument("needs a value");
            } catch (const BadArgument& error) {
                throw BadArgument(option + ": " + error.what());
            }
            ++i;
        }
    }
    return line;
}

const char* CommandLine::Help() {
    return "Usage: ./play [--headless] [--seconds N] [--seed N] [--data DIR] [--real-time]\n"
           "              [--tap T:X,Y]... [--drag T:X1,Y1,X2,Y2]... [--screenshot T:FILE]... [--dev-keys]\n"
           "\n"
           "  --headless            no window: as fast as the machine allows, the log on standard output\n"
           "  --seconds N           end after N seconds of the game (headless: 10, or after the last thing asked for)\n"
           "  --seed N              the same seed and input give the same run (headless: 1)\n"
           "  --data DIR            where the player's files lie (headless: a fresh folder)\n"
           "  --real-time           headless, but no faster than with a window\n"
           "  --tap T:X,Y           touch the screen T seconds after the start\n"
           "  --drag T:X1,Y1,X2,Y2  and move the finger\n"
           "  --screenshot T:FILE   save what is seen as PNG\n"
           "  --dev-keys            let keys other than Escape reach the game\n"
           "\n"
           "X and Y count from the top left of a screen that is 750 wide and 1334 high.\n";
}
