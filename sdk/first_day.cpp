#include "sdk/first_day.h"

#include <algorithm>

#include "engine/storage/settings.h"
#include "framework/core/time/date_time.h"

namespace Tovin {

int DaysSinceFirst(const std::string& key) {
    const auto first = DateTime::ParseDate(Engine::Settings::GetText(key));
    if (!first) {
        Engine::Settings::SetText(key, DateTime::Today().DateText());
        return 0;
    }
    // Whoever travels west may come back to the day before.
    return std::max(0, static_cast<int>((DateTime::Today() - *first) / std::chrono::days(1)));
}

} // namespace Tovin
