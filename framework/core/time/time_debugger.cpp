/*
 * Keeps the open steps as a stack and the finished ones as a list. Begin pushes, End closes the
 * newest open step, so inner steps end, and are dumped, before the step around them.
 */
#include "framework/core/time/time_debugger.h"

#include "framework/core/log/log.h"

namespace Tovin {
namespace {

TimeDebugger s_Total("Total");

} // namespace

TimeDebugger* const TimeDebugger::S = &s_Total;

// The result refers into the vector of open steps: the next Begin or End may leave it dangling.
const TimeDebugger::TimeItem& TimeDebugger::Begin(std::string name) {
    return m_BeginTimeLists.emplace_back(std::move(name), DateTime::Now());
}

void TimeDebugger::End() {
    if (m_BeginTimeLists.empty()) return;
    m_EndTimeLists.push_back(std::move(m_BeginTimeLists.back()));
    m_BeginTimeLists.pop_back();
    m_EndTimeLists.back().endTime = DateTime::Now();
}

void TimeDebugger::Reset() {
    m_BeginTimeLists.clear();
    m_EndTimeLists.clear();
}

void TimeDebugger::Dump(int min) const {
    if (!SHOW_LOG) return;
    std::string text = "Begin Dump Time Debugger :" + m_Name + "\n\n";
    for (const TimeItem& item : m_EndTimeLists) {
        // Whole milliseconds are compared: with a min of 10, a step of 10.9 ms counts as 10 and is
        // left out.
        if (item.passTime() <= min) continue;
        text += Format("#      {2}: [PassTime:{0}, PassTicks:{1}]\n", item.passTime(), item.passTicks(),
                       item.name);
    }
    Log::w(text + "\nEnd Dump Time Debugger :" + m_Name);
}

} // namespace Tovin
