#pragma once

#include <memory>
#include <string_view>

#include "framework/core/actors/singleton.h"
#include "framework/core/time/date_time.h"
#include "game/time/i_time_observer.h"

namespace Corvanta::Game {

// What the player earns while away.
class IOfflineRewardStrategy {
public:
    virtual ~IOfflineRewardStrategy() = default;
    virtual double GetReward(double offlineTime) = 0; // seconds
};

// So much a second for two hours at most. In this game that is nothing.
class OfflineRewardDefaultStrategy final : public IOfflineRewardStrategy {
public:
    double GetOfflineIncomePerSec() const { return 0; }
    double GetReward(double offlineTime) override;
};

// Finds out at start-up how long the player was away, and makes up for that time on the lives.
class OfflineRewardMgr final : public ITimeObserver, public Tovin::TSingleton<OfflineRewardMgr> {
public:
    // Once, and before the time service ticks: from its first tick on the save says that the player is here.
    void Init();

    // Seconds, at most 120.
    double GetOfflineTime() const { return m_OfflineTime; }
    // Whether the last play before this start was on another day of the calendar.
    bool IsNewDay() const;

    IOfflineRewardStrategy& OfflineReawrdStargegy() { return *m_OfflineRewardStargegy; }
    void SetOfflineRewardStrategy(std::unique_ptr<IOfflineRewardStrategy> strategy);

    // A stamp of GameExtensions::GetTimeStamp. Now for "0", and 1970 for a text that is no time.
    static Tovin::DateTime GetLastPlayDate(std::string_view lastPlayTime);
    // Below zero when the clock was set back.
    static double GetOfflineSeconds(std::string_view lastPlayTime);

    // Gone after the service's first tick.
    int GetTickCount() const override { return 1; }
    int GetTotalSeconds() const override { return 1; }
    void OnStart() override { CheckLoginOfflineReward(); }
    void OnResume() override { CheckLoginOfflineReward(); }

private:
    void CheckLoginOfflineReward();
    void ClaimOfflineReward(double offlineTime, double minOfflineTime);

    std::unique_ptr<IOfflineRewardStrategy> m_OfflineRewardStargegy =
        std::make_unique<OfflineRewardDefaultStrategy>();
    double m_OfflineTime = 0;
    Tovin::DateTime m_LastPlayDate = Tovin::DateTime::Now();
};

} // namespace Corvanta::Game
