/*
 * Measures the time since the saved last play and hands it to the lives and to a reward strategy.
 * Init keeps the old date for IsNewDay and then joins TimeUpdateMgr, which calls OnStart, and so
 * the check, at once. GameDataMgr and TimeUpdateMgr must exist by then.
 */
#include "game/time/offline_reward_mgr.h"

#include <algorithm>

#include "framework/core/text/helper_text.h"
#include "framework/core/time/time_helper.h"
#include "game/data/game_data_mgr.h"
#include "game/time/time_update_mgr.h"

namespace Corvanta::Game {

using Tovin::DateTime;

// With both at 120 the strategy is only ever asked about exactly 120 seconds: 300 away is cut to
// 120 and passes, 90 stays 90 and doesn't.
constexpr double OFFLINE_MAX_TIME = 120;
constexpr double OFFLINE_MIN_TIME = 120;

double OfflineRewardDefaultStrategy::GetReward(double offlineTime) {
    constexpr double kMaxOfflineTime = 7200;
    return std::min(kMaxOfflineTime, offlineTime) * GetOfflineIncomePerSec();
}

void OfflineRewardMgr::Init() {
    m_LastPlayDate = GetLastPlayDate(GameDataMgr::S->GetPlayerInfoData().lastPlayTime);
    TimeUpdateMgr::S->AddObserver(this);
}

// A day still to come is one too: the clock was ahead then.
bool OfflineRewardMgr::IsNewDay() const { return !Tovin::TimeHelper::IsToday(m_LastPlayDate); }

void OfflineRewardMgr::SetOfflineRewardStrategy(std::unique_ptr<IOfflineRewardStrategy> strategy) {
    m_OfflineRewardStargegy = std::move(strategy);
}

DateTime OfflineRewardMgr::GetLastPlayDate(std::string_view lastPlayTime) {
    // Without an earlier play the time away comes out as about zero.
    if (lastPlayTime == "0") return DateTime::Now();
    constexpr int64_t kCalendarEnd = 253'402'300'800; // the year 10000
    const int64_t seconds = Tovin::Helper::String2Int64(lastPlayTime);
    return DateTime::UnixEpoch() + std::chrono::seconds(seconds >= 0 && seconds < kCalendarEnd ? seconds : 0);
}

double OfflineRewardMgr::GetOfflineSeconds(std::string_view lastPlayTime) {
    return std::chrono::duration<double>(DateTime::Now() - GetLastPlayDate(lastPlayTime)).count();
}

void OfflineRewardMgr::CheckLoginOfflineReward() {
    const double away = GetOfflineSeconds(GameDataMgr::S->GetPlayerInfoData().lastPlayTime);
    // The lives get the whole time, before the cap that holds for the reward.
    GameDataMgr::S->GetLifeInfoData().OfflineTimeCheck(away);
    // A negative time passes through here and then fails the minimum.
    m_OfflineTime = std::min(away, OFFLINE_MAX_TIME);
    ClaimOfflineReward(m_OfflineTime, OFFLINE_MIN_TIME);
}

void OfflineRewardMgr::ClaimOfflineReward(double offlineTime, double minOfflineTime) {
    // What it answers isn't paid out yet.
    if (offlineTime >= minOfflineTime) m_OfflineRewardStargegy->GetReward(offlineTime);
}

} // namespace Corvanta::Game
