/*
 * Turns remote texts into one row of thresholds per language, with a column for each text, and
 * looks up the row that fits the player.
 */
#include "sdk/analytics/threshold_table.h"

#include <charconv>
#include <limits>

#include "framework/core/log/log.h"
#include "framework/core/text/helper_text.h"
#include "framework/core/text/i18_mgr.h"

namespace Tovin {

// One that can't be read is never reached: events that claim too much can't be taken back.
static int ReadThreshold(const std::string& text) {
    std::string_view digits = Helper::Trim(text);
    // from_chars takes no plus sign, so "+5" would otherwise count as unreadable.
    if (digits.starts_with('+')) digits.remove_prefix(1);
    int number = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    // The whole text must be a number in int's range: "12x" and "3000000000" both fail.
    if (error == std::errc() && end == digits.data() + digits.size()) return number;
    Log::w("Not a threshold: {0}", text);
    return std::numeric_limits<int>::max();
}

void ThresholdTable::Read(std::span<const std::string> texts, std::string& fallback) {
    m_ByLanguage.clear();
    for (size_t i = 0; i < texts.size(); ++i) {
        for (const std::string& pair : Helper::String2ListString(texts[i], "|")) {
            const std::vector<std::string> fields = Helper::String2ListString(pair, "=");
            if (fields.size() < 2) continue;
            if (fallback.empty()) fallback = fields[0];
            // A new row starts with a 0 for each text: "id=162|en=200" and then "id=300" give id
            // 162, 300 and en 200, 0.
            auto& thresholds = m_ByLanguage.try_emplace(fields[0], texts.size()).first->second;
            thresholds[i] = ReadThreshold(fields[1]);
        }
    }
}

std::span<const int> ThresholdTable::ForPlayer(const std::string& fallback) const {
    auto found = m_ByLanguage.find(I18Mgr::S->langugePrefix());
    if (found == m_ByLanguage.end()) found = m_ByLanguage.find(fallback);
    if (found == m_ByLanguage.end()) return {};
    // The span points into the map and holds only until the next Read.
    return found->second;
}

} // namespace Tovin
