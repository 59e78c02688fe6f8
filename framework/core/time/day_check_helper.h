#pragma once

#include <string>

namespace Tovin {

// Not used by the game yet.
// Tells whether a new day has begun since the last run that asked.
class DayCheckHelper {
public:
    explicit DayCheckHelper(std::string lastSignDayKey = "lastPlayDay")
        : m_LastSignDayKey(std::move(lastSignDayKey)) {}

    void Check() {
        Load();
        Save();
    }
    void Load();
    void Save();

    bool newDay = false; // true for a first run as well

private:
    std::string m_LastSignDayKey; // the stored setting that keeps the day
};

} // namespace Tovin
