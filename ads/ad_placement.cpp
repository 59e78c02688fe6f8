/*
 * Measures the time between ads of a placement, alone or shared with its interval group, in memory
 * only.
 */
#include "ads/ad_placement.h"

#include <map>

#include "ads/ads_mgr.h"
#include "engine/base/clock.h"
#include "framework/core/log/log.h"

namespace Tovin {

using Engine::Clock;

// By interval group.
static std::map<int, double> m_TimeRecordMap;

bool AdPlacement::IsTimeShowAble() const {
    // With an interval of 30 and a last show at 100, 129 is too early and 130 will do. Zero or
    // less means no limit.
    return m_Data->timeInterval <= 0 || Clock::RealTime() - lastShowTime() >= m_Data->timeInterval;
}

void AdPlacement::RecordShowTime() {
    // Group 0 is a real group; only negative numbers keep their own time.
    if (m_Data->timeIntervalGroup >= 0) m_TimeRecordMap[m_Data->timeIntervalGroup] = Clock::RealTime();
    else m_RecordShowTime = Clock::RealTime();
}

double AdPlacement::lastShowTime() const {
    if (m_Data->timeIntervalGroup < 0) return m_RecordShowTime;
    // Uses find, so that asking adds no entry.
    const auto group = m_TimeRecordMap.find(m_Data->timeIntervalGroup);
    return group == m_TimeRecordMap.end() ? 0 : group->second;
}

void AdPlacement::CheckAdInterfaceValid() const {
    for (const std::string& name : {m_Data->adInterface0, m_Data->adInterface1}) {
        if (!name.empty() && !AdsMgr::S->GetAdInterface(name))
            Log::e("Not Find AdInterface For AdPlacement:" + m_Data->id);
    }
}

} // namespace Tovin
