/*
 * Adds each ad's value to a stored daily sum and reports the day's thresholds as the sum reaches
 * them. Init25 reads the thresholds, listens for ads and checks for a new day at once and then
 * every minute. Sum, day and highest reported position live in Settings, so they outlast a
 * restart.
 */
#include "sdk/analytics/taichi_mgr.h"

#include "engine/storage/settings.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/platform/data_analysis_define.h"
#include "framework/core/time/timer.h"
#include "sdk/analytics/data_analysis_mgr.h"
#include "sdk/analytics/firebase_mgr.h"
#include "sdk/first_day.h"

namespace Tovin {

using Define = DataAnalysisDefine;
using Engine::Settings;

static constexpr const char* kTaichiPassDay = "taichi_pass_day";
static constexpr const char* kSum = "taichi_ecpm_today";
static constexpr const char* kReached = "taichi_ecpm_index"; // the highest threshold reported today

void TaichiMgr::Init25(const std::vector<std::string>& thresholds) {
    // A second call would register the handler again and count each ad twice.
    if (std::exchange(m_Init, true)) return;
    for (const std::string& text : thresholds) Log::e(text);
    m_DicConfigByCountry.Read(thresholds, m_NatvieCountry);
    EventSystem::S->Register(SDKEventID::OnAdECPM, Bind<&TaichiMgr::OnAdECPM>(this));
    ResetDailyData();
    Timer::S->Post2Really(Bind<&TaichiMgr::ResetDailyData>(this), 60, -1);
}

void TaichiMgr::ResetDailyData(int) {
    const int passDay = DaysSinceFirst("taichi_first_start_day");
    // Only a later day resets, so a clock set back keeps the sum. The default -1 lets day 0
    // through on the first run.
    if (Settings::GetInt(kTaichiPassDay, -1) >= passDay) return;
    Settings::SetInt(kTaichiPassDay, passDay);
    Settings::SetFloat(kSum, 0);
    Settings::SetInt(kReached, -1);
}

// Reports one threshold at a time: the next ad brings the next.
void TaichiMgr::OnAdECPM(int, Args args) {
    if (m_DicConfigByCountry.IsEmpty() || args.Count() == 0) return;
    const float sum = Settings::GetFloat(kSum) + args.Get<float>(0);
    Settings::SetFloat(kSum, sum);
    const std::span<const int> thresholds = m_DicConfigByCountry.ForPlayer(m_NatvieCountry);
    const auto next = static_cast<size_t>(Settings::GetInt(kReached, -1) + 1);
    // With thresholds 10, 20, 30 and a sum that jumps to 25, this ad reports 10 and the next one
    // 20.
    for (size_t i = next; i < thresholds.size(); ++i) {
        // A threshold out of reach doesn't block a lower one behind it, but once that one is
        // reported, the skipped one is passed over for the day.
        if (static_cast<float>(thresholds[i]) > sum) continue;
        Settings::SetInt(kReached, static_cast<int>(i));
        return CustomEvent(i, thresholds[i]);
    }
}

void TaichiMgr::CustomEvent(size_t position, int threshold) {
    constexpr std::array kEvents{Define::AdLTV_OneDay_Top50Percent, Define::AdLTV_OneDay_Top40Percent,
                                 Define::AdLTV_OneDay_Top30Percent, Define::AdLTV_OneDay_Top20Percent,
                                 Define::AdLTV_OneDay_Top10Percent};
    // Positions past the last event are marked as reached but not reported.
    if (position >= kEvents.size()) return;
    FirebaseMgr::CustomEventWithTaichi(kEvents[position], threshold);
    DataAnalysisMgr::S->CustomEventWithAppsflyer(kEvents[position]);
}

} // namespace Tovin
