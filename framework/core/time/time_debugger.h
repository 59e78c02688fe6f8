#pragma once

#include <string>
#include <vector>

#include "framework/core/time/date_time.h"

namespace Tovin {

// Measures named steps, which may lie within each other:
//     TimeDebugger::S->Begin("Sheets"); ...; TimeDebugger::S->End(); TimeDebugger::S->Dump(10);
class TimeDebugger {
public:
    struct TimeItem {
        std::string name;
        DateTime beginTime;
        DateTime endTime;

        int64_t passTicks() const { return (endTime - beginTime).count(); }
        int64_t passTime() const { return passTicks() / 10'000; } // in milliseconds
    };

    static TimeDebugger* const S; // for the start-up as a whole
    static inline bool SHOW_LOG = true;

    explicit TimeDebugger(std::string name) : m_Name(std::move(name)) {}

    const TimeItem& Begin(std::string name);
    // Of the step begun last.
    void End();
    void Reset();
    // Logs the finished steps that took more than so many milliseconds.
    void Dump(int min) const;

private:
    std::string m_Name;
    std::vector<TimeItem> m_BeginTimeLists;
    std::vector<TimeItem> m_EndTimeLists;
};

} // namespace Tovin
