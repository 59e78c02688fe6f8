/*
 * Turns numbers into short texts and prepares texts for display. Large numbers are first rounded
 * to three significant digits, then divided by the largest unit that fits and given its suffix.
 * The other functions stand alone; weights go through the same shortening once they are shown in
 * tonnes.
 */
#include "game/helpers/string_helper.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>

#include "framework/core/text/helper_text.h"
#include "framework/tables/sheets/td_language_table.h"

namespace Corvanta::Game::StringHelper {
namespace {

using Tovin::Format;

struct Suffix {
    double unit;
    std::string text;
};

// For each third power of ten, the largest one first: four from the language, then "aa" to "cz".
std::vector<Suffix> MakeSuffixes() {
    constexpr int kFromLanguage = 4, kCount = kFromLanguage + 3 * 26;
    std::vector<Suffix> suffixes;
    for (int i = kCount - 1; i >= 0; --i) {
        double unit = 0; // read, as the product of so many tens would be off a little
        // From "1e3" for i = 0 to "1e246" for i = 81.
        const std::string digits = "1e" + std::to_string(3 * (i + 1));
        std::from_chars(digits.data(), digits.data() + digits.size(), unit);
        // Counts on after the language's suffixes: i = 4 is "aa" for 1e15, i = 30 is "ba" for
        // 1e93.
        const int letters = i - kFromLanguage;
        suffixes.push_back({unit, i < kFromLanguage
                                      ? Tovin::TDLanguageTable::Get("TopBarPanel_" + std::to_string(i + 2))
                                      : std::string{static_cast<char>('a' + letters / 26),
                                                    static_cast<char>('a' + letters % 26)}});
    }
    return suffixes;
}

std::string Minify(double num) {
    // Made at the first call and kept, so a later change of language doesn't reach these texts.
    static const std::vector<Suffix> suffixes = MakeSuffixes();
    for (const Suffix& suffix : suffixes) {
        // The largest unit comes first, so the first one that fits is the right one. Numbers below
        // 1000 fit none and get no suffix.
        if (num >= suffix.unit) return Format("{0:0.##}{1}", num / suffix.unit, suffix.text);
    }
    return Format("{0}", num);
}

} // namespace

// Rounded before the unit is chosen, as rounding can lift a number into the next one: 999600
// becomes 1000000 and takes the suffix for millions, not "999.6" with that for thousands.
std::string MinifyFormat(double num) { return Minify(Round(num, 3)); }

double Round(double d, int digits) {
    // Written this way round so that NaN is returned here as well; the logarithm below needs a
    // finite number above 0.
    if (!(d > 0) || std::isinf(d)) return d;
    // The power of ten just above d, which brings d / scale below 1. For 1234 and 3 digits: scale
    // 10000, 0.1234 * 1000 is rounded to 123, and the result is 1230.
    const double scale = std::pow(10, std::floor(std::log10(d)) + 1);
    const double steps = std::pow(10, digits);
    return scale * (std::nearbyint(d / scale * steps) / steps);
}

// Minutes don't roll over into hours: 3600 gives "60:00".
std::string FormatTime(int sum) { return Format("{0:00}:{1:00}", sum / 60, sum % 60); }

std::string FormatWeight(float weight) {
    // The tonnes are shortened in turn, so 1500000 kg is 1.5 with the suffix for thousands and
    // then "t".
    return weight > 999 ? MinifyFormat(weight / 1000) + "t" : Format("{0:F1}kg", weight);
}

std::string GetRomaNum(int i) {
    constexpr std::array kNumerals{"I", "II", "III", "IV", "V", "VI", "VII", "VIII"};
    return i >= 1 && i <= 8 ? kNumerals[static_cast<size_t>(i) - 1] : std::to_string(i);
}

std::string TurnLine(std::string_view origin) {
    std::string text(origin);
    std::replace(text.begin(), text.end(), '~', '\n');
    return text;
}
std::string TurnLineFromLanguageTable(std::string_view key) {
    return key.empty() ? std::string() : TurnLine(Tovin::TDLanguageTable::Get(key));
}

std::vector<std::string> GetStringArror(std::string_view origin) {
    std::vector<std::string> parts = Tovin::Helper::String2ListString(origin, "|");
    // Later parts move up, so a position in the result isn't one in the text: "a||b" has "b" at 1.
    std::erase(parts, "");
    return parts;
}

} // namespace Corvanta::Game::StringHelper
