#pragma once

#include <string>

namespace Tovin {

// How many midnights have passed since the day stored under the key, by the local calendar. With no day
// there, or none that can be read, it becomes today.
int DaysSinceFirst(const std::string& key);

} // namespace Tovin
