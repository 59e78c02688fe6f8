/*
 * Follows levels, reward videos, withdrawals and ad earnings and reports milestones from them,
 * some of which count only on the first day. Init splits the threshold texts between two tables
 * and registers the handlers, while levels come in through UpdateLevelCount. Counts live in
 * Settings and outlast a restart; the hub's single and daily calls keep an event from going out
 * again.
 */
#include "sdk/gg_mgr.h"

#include "engine/storage/settings.h"
#include "framework/core/events/event_system.h"
#include "framework/core/platform/data_analysis_define.h"
#include "framework/core/time/timer.h"
#include "sdk/analytics/data_analysis_mgr.h"
#include "sdk/first_day.h"

namespace Tovin {
namespace {

using Define = DataAnalysisDefine;
using Engine::Settings;

constexpr const char* kGGPassDay = "gg_pass_day";
constexpr const char* kVideos = "gg_ipu_firstday";
constexpr const char* kEarned = "gg_ecpm_lifetime";

constexpr std::array kLevelEvents{Define::FirstDay_LevelEvents_FortyPercent,
                                  Define::FirstDay_LevelEvents_ThirtyFivePercent,
                                  Define::FirstDay_LevelEvents_ThirtyPercent};
constexpr std::array kVideoEvents{Define::FirstDay_RewardVideo_FortyPercent,
                                  Define::FirstDay_RewardVideo_ThirtyFivePercent,
                                  Define::FirstDay_RewardVideo_ThirtyPercent};

// All that are reached, as each goes out only once anyway.
void Report(std::span<const char* const> events, std::span<const int> thresholds, int count) {
    // Surplus thresholds or events are ignored. With thresholds 5, 8, 12 and a count of 8, the
    // first two events go out.
    for (size_t i = 0; i < std::min(events.size(), thresholds.size()); ++i)
        if (thresholds[i] <= count) DataAnalysisMgr::S->CustomEventLifeCircleSingle(events[i]);
}

} // namespace

void GgMgr::Init(const std::vector<std::string>& thresholds) {
    if (std::exchange(m_Init, true)) return;
    const std::span<const std::string> all(thresholds);
    // The first half is for levels, the rest for videos: six texts give 3 and 3, seven give 3 and
    // 4. Both tables share one fallback, and levels are read first, so the first language they
    // name becomes it.
    m_DicConfigByCountryLevel.Read(all.first(all.size() / 2), m_NatvieCountry);
    m_DicConfigByCountryIPU.Read(all.subspan(all.size() / 2), m_NatvieCountry);
    EventSystem::S->Register(EngineEventID::OnRewardAdsSuccess, Bind<&GgMgr::OnRewardAdsSuccess>(this));
    EventSystem::S->Register(SDKEventID::OnWithDrawTaskSuccess, Bind<&GgMgr::OnWithDrawTaskSuccess>(this));
    EventSystem::S->Register(SDKEventID::OnAdECPM, Bind<&GgMgr::OnAdECPM>(this));
    ResetDailyData();
    Timer::S->Post2Really(Bind<&GgMgr::ResetDailyData>(this), 60, -1);
    // Lets a day without an ad send its earnings too.
    Timer::S->Post2Really(Bind<&GgMgr::UpdateDailyEcpm>(this), 5);
}

// The first call stores today, so day 0 is the day of that call.
int GgMgr::GetPassDay() { return DaysSinceFirst("gg_first_start_day"); }

void GgMgr::ResetDailyData(int) {
    // The stored day doesn't go back: 3 stays when the clock gives 2.
    Settings::SetInt(kGGPassDay, std::max(Settings::GetInt(kGGPassDay, -1), GetPassDay()));
}

void GgMgr::OnRewardAdsSuccess(int, Args) {
    if (GetPassDay() > 0 || m_DicConfigByCountryIPU.IsEmpty()) return;
    const int count = Settings::GetInt(kVideos) + 1;
    Settings::SetInt(kVideos, count);
    Report(kVideoEvents, m_DicConfigByCountryIPU.ForPlayer(m_NatvieCountry), count);
}

void GgMgr::UpdateLevelCount(int level) {
    if (GetPassDay() == 0) {
        if (m_DicConfigByCountryLevel.IsEmpty()) return;
        Settings::SetInt("gg_level_firstday", level);
        Report(kLevelEvents, m_DicConfigByCountryLevel.ForPlayer(m_NatvieCountry), level);
    }
    Settings::SetInt("all_level_count", level);
    // At least 10, so a jump from 9 to 11 still reports.
    if (level >= 10) DataAnalysisMgr::S->CustomEventLifeCircleSingle(Define::Pass_Level_10);
}

void GgMgr::OnWithDrawTaskSuccess(int, Args) {
    if (GetPassDay() == 0) DataAnalysisMgr::S->CustomEventLifeCircleSingle(Define::FirstDay_withdraw_success);
    DataAnalysisMgr::S->CustomEventLifeCircleSingle(Define::Daily_withdraw_success);
}

void GgMgr::OnAdECPM(int, Args args) {
    if (args.Count() == 0) return;
    Settings::SetFloat(kEarned, Settings::GetFloat(kEarned) + args.Get<float>(0));
    UpdateDailyEcpm();
}

// Once a day, with the sum so far.
void GgMgr::UpdateDailyEcpm(int) {
    const int passDay = GetPassDay();
    // A stored sum of 2500 is sent as 2.5. It isn't reset, so each day's figure includes the
    // earlier days.
    const std::string earned = ToText(Settings::GetFloat(kEarned) / 1000);
    // Days 1 to 6 send both events, day 7 only the purchase. The first call of a day fixes its
    // figure; what later ads add shows from the next day on.
    if (passDay >= 1 && passDay <= 7)
        DataAnalysisMgr::S->CustomEventDailySingleDic(Define::af_purchase, EventTexts{{"purchase", earned}});
    if (passDay >= 1 && passDay <= 6)
        DataAnalysisMgr::S->CustomEventDailySingleDic(Define::af_app_opened, EventTexts{{"session", earned}});
}

} // namespace Tovin
