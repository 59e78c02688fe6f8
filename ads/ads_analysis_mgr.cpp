/*
 * Works out how long a player waits between interstitials, from play time, ads seen and game
 * progress. Each change of a counter is stored and runs CalInterval, which turns the weighted
 * score into an interval and then into a user grade. Separately, a timer ticks each second after
 * an interstitial until the interval has passed. OnSingletonInit must run first, since it loads
 * the stored counters and the remote weights.
 */
#include "ads/ads_analysis_mgr.h"

#include <algorithm>

#include "engine/storage/settings.h"
#include "framework/core/maths/random_helper.h"
#include "framework/core/platform/services_above.h"
#include "framework/core/text/formatting.h"
#include "framework/core/time/timer.h"
#include "framework/tables/sheets/td_remote_config_table.h"

namespace Tovin {

using Engine::Settings;

namespace {

// These keys name stored values, so renaming one loses what players have saved under it.
constexpr const char* PLAY_MINTIME = "Play_MinTime";
constexpr const char* REWARD_SHOW_COUNT = "Reward_Show_Count";
constexpr const char* INTER_SHOW_COUNT = "Inter_Show_Count";
constexpr const char* GAME_PROCESS = "Game_Process";
constexpr const char* INTER_INTERVAL = "Inter_Interval";
constexpr const char* USER_GRADE = "User_Grade";
constexpr const char* LAST_VIDEO_SHOW_TIME = "video_showtime";

void Keep(const char* key, int value) {
    Settings::SetInt(key, value);
    Settings::Save();
}

} // namespace

void AdsAnalysisMgr::OnSingletonInit() {
    m_PlayMinTime = Settings::GetInt(PLAY_MINTIME);
    m_RewardShowCount = Settings::GetInt(REWARD_SHOW_COUNT);
    m_InterShowCount = Settings::GetInt(INTER_SHOW_COUNT);
    m_GameProcess = Settings::GetInt(GAME_PROCESS);
    m_ShowInter_Interval = Settings::GetInt(INTER_INTERVAL, m_ShowInter_Interval);
    m_UserGradeIndex = Settings::GetInt(USER_GRADE);
    m_LastShowVideoTime = Settings::GetInt(LAST_VIDEO_SHOW_TIME);

    // Has to come before CalInterval, which needs the weights.
    ReadRemoteConfig();
    CalInterval();
    if (!m_ShowInterTime.empty()) {
        // Ten rising thresholds in tenths of the base interval: a base of 60 gives 0, 6, 12 and so
        // on up to 54.
        for (int i = 0; i < 10; ++i) m_UserGradeValue[static_cast<size_t>(i)] = i * m_ShowInterTime[0] / 10;
    }
    // Grades again, now that the thresholds are filled.
    SetUserGrade();
    Timer::S->Post2Really(Bind<&AdsAnalysisMgr::OnMinute>(this), 60, -1);
    StartIntervalTimer();
}

void AdsAnalysisMgr::ReadRemoteConfig() {
    // Without remote values all weights are 0, so the score stays 0 and the base interval isn't
    // shortened.
    m_TimeWeight = TDRemoteConfigTable::QueryFloat("playtime_weight", 0);
    m_RewardWeight = TDRemoteConfigTable::QueryFloat("reward_weight", 0);
    m_InterWeight = TDRemoteConfigTable::QueryFloat("inter_weight", 0);
    m_ProcessWeight = TDRemoteConfigTable::QueryFloat("gameprocess_weight", 0);
    m_ShowInterTime = TDRemoteConfigTable::QueryIntList("show_inter_time", {});
    m_SecInterTime = TDRemoteConfigTable::QueryInt("secinter_time", m_SecInterTime);
}

void AdsAnalysisMgr::OnMinute(int) {
    Settings::SetInt(PLAY_MINTIME, ++m_PlayMinTime);
    Settings::SaveInBackground();
    CalInterval();
}

void AdsAnalysisMgr::AddInterShowCount() {
    Keep(INTER_SHOW_COUNT, ++m_InterShowCount);
    CalInterval();
    // Starts the wait for the next interstitial from zero.
    StartIntervalTimer();
}

void AdsAnalysisMgr::AddRewardShowCount() {
    Keep(REWARD_SHOW_COUNT, ++m_RewardShowCount);
    // In minutes of play, not clock time, so time away from the game doesn't count.
    SetLastVideoShowTime(m_PlayMinTime);
    CalInterval();
}

void AdsAnalysisMgr::SetGameProcess() {
    // Takes no value: each call moves progress on by one.
    Keep(GAME_PROCESS, ++m_GameProcess);
    CalInterval();
}

void AdsAnalysisMgr::SetLastVideoShowTime(int minutes) {
    m_LastShowVideoTime = minutes;
    Keep(LAST_VIDEO_SHOW_TIME, minutes);
}

bool AdsAnalysisMgr::IsSecInterAvaliable() const {
    // Needs an interval that has come down to m_SecInterTime, and then a draw that higher grades
    // win more often; grade 10 always wins it.
    return m_SecInterTime >= m_ShowInter_Interval && RandomHelper::Range(0, 10) <= m_UserGradeIndex;
}

void AdsAnalysisMgr::CalInterval() {
    if (m_ShowInterTime.size() >= 2) {
        float score = m_TimeWeight * static_cast<float>(m_PlayMinTime);
        score += m_RewardWeight * static_cast<float>(m_RewardShowCount);
        score += m_InterWeight * static_cast<float>(m_InterShowCount);
        score += m_ProcessWeight * static_cast<float>(m_GameProcess);
        // With a base of 60, a step of 5 and a score of 3.7, the score is cut to 3 and the
        // interval is 45. It never falls below 0. With fewer than two configured numbers the old
        // interval stays.
        m_ShowInter_Interval = std::max(m_ShowInterTime[0] - m_ShowInterTime[1] * static_cast<int>(score), 0);
        Keep(INTER_INTERVAL, m_ShowInter_Interval);
    }
    SetUserGrade();
}

void AdsAnalysisMgr::SetUserGrade() {
    // Shorter intervals mean higher grades. With a base of 60, an interval of 45 first fits under
    // 48, at index 8, so the grade is 2; an interval of 0 gives 10.
    const auto slot = std::find_if(m_UserGradeValue.begin(), m_UserGradeValue.end(),
                                   [this](int from) { return from >= m_ShowInter_Interval; });
    // An interval above the last threshold leaves the grade as it was.
    if (slot == m_UserGradeValue.end()) return;
    const int grade = 10 - static_cast<int>(slot - m_UserGradeValue.begin());
    // Stores and reports a grade only when it changes.
    if (grade == m_UserGradeIndex) return;
    m_UserGradeIndex = grade;
    Keep(USER_GRADE, grade);
    ServicesAbove::Analysis().CustomEventWithDate(USER_GRADE, Format("{0}{1}", USER_GRADE, grade), true);
}

void AdsAnalysisMgr::StartIntervalTimer() {
    // Stops the earlier check, so that two never count side by side.
    Timer::S->Cancel(m_IntTimerCheck);
    m_IntTimerCheck = Timer::S->Post2Really(Bind<&AdsAnalysisMgr::StartIntervalCheck>(this), 1, -1);
}

void AdsAnalysisMgr::StartIntervalCheck(int seconds) {
    // The tick number serves as seconds waited. The comparison is strict: an interval of 45 is
    // over at tick 46. The interval is read anew each time, so a recalculation takes effect during
    // the wait.
    m_InterIsReady = m_ShowInter_Interval < seconds;
    // Once ready, it stays so until StartIntervalTimer begins a new count.
    if (m_InterIsReady) Timer::S->Cancel(std::exchange(m_IntTimerCheck, -1));
}

} // namespace Tovin
