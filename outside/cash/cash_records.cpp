/*
 * Decides by calendar days whether a piggy bank can be emptied.
 */
#include "outside/cash/cash_records.h"

#include "engine/base/clock.h"

namespace Outside {

using Engine::Clock;

bool OXPiggyBank::IsAnotherDay(int64_t timeMS) {
    const int64_t utc = Clock::kUnixEpochTicks + timeMS * (Clock::kTicksPerSecond / 1000);
    // At UTC+2, 23:00 UTC already falls on tomorrow, so it differs from today at once.
    const int64_t local = utc + Clock::LocalTicks() - Clock::UtcTicks();
    return local / Clock::kTicksPerDay != Clock::UtcTicks() / Clock::kTicksPerDay;
}

bool OXPiggyBank::CanBeEmptied() const {
    return prizeAmount > 0 && updateTimeMS != 0 && IsAnotherDay(updateTimeMS);
}

} // namespace Outside
