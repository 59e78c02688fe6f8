/*
 * Compares the stored day with today to set newDay, and stores today for the next comparison.
 */
#include "framework/core/time/day_check_helper.h"

#include "engine/storage/settings.h"
#include "framework/core/time/date_time.h"

namespace Tovin {

void DayCheckHelper::Load() {
    const auto last = DateTime::ParseDate(Engine::Settings::GetText(m_LastSignDayKey));
    // A missing or unreadable day counts as new; one ahead of today does not.
    newDay = !last || DateTime::Today() - *last >= std::chrono::days(1);
}

void DayCheckHelper::Save() {
    Engine::Settings::SetText(m_LastSignDayKey, DateTime::Today().DateText());
    Engine::Settings::Save();
}

} // namespace Tovin
