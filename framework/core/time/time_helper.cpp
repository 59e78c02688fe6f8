/*
 * Turns times kept as decimal ticks into dates and elapsed seconds.
 */
#include "framework/core/time/time_helper.h"

#include <limits>

#include "framework/core/text/helper_text.h"

namespace Tovin {

DateTime TimeHelper::TicksToDateTime(std::string_view ticks) { return {Helper::String2Int64(ticks)}; }

int64_t TimeHelper::PassSecond(std::string_view ticks) {
    if (ticks.empty()) return std::numeric_limits<int32_t>::max();
    // Cut off towards 0: 1.9 seconds ago gives 1, 1.9 seconds ahead gives -1.
    return (DateTime::Now().ticks - Helper::String2Int64(ticks)) / Engine::Clock::kTicksPerSecond;
}

} // namespace Tovin
