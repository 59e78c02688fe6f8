#pragma once

#include <string>

namespace Tovin {

class DataAnalysisMgr;

// Reports how often and how long a player plays, by what this install remembers of earlier starts.
class LoginEvents {
public:
    LoginEvents(DataAnalysisMgr& hub, int today) : m_Hub(hub), m_Today(today) {}

    // Once after each start.
    void Send();
    // After each minute that the game was open.
    void CountMinute();

private:
    void CountFirstDays();
    void CheckStillPlaying();
    void CountStartsOfDay();
    void CheckOnlineTime();
    // Whether the day stored under the key is over. Today stands there afterwards.
    bool IsNewDay(const std::string& key);

    DataAnalysisMgr& m_Hub;
    int m_Today; // counted from the install
};

} // namespace Tovin
