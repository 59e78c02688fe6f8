#pragma once

#include "framework/core/actors/mono_singleton.h"
#include "framework/core/args.h"
#include "sdk/analytics/threshold_table.h"

namespace Tovin {

// Reports how far a player gets on the first day, and what the player has earned so far on each day of the
// first week.
class GgMgr final : public TMonoSingleton<GgMgr> {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[SDK]/GgMgr"};

    // The first half are thresholds for levels passed, the others for videos watched. Once.
    void Init(const std::vector<std::string>& thresholds);
    // That level was passed. Also before Init, when there are no thresholds.
    void UpdateLevelCount(int level);

private:
    static int GetPassDay();
    void ResetDailyData(int = 0);
    void OnRewardAdsSuccess(int key, Args args);
    void OnWithDrawTaskSuccess(int key, Args args);
    void OnAdECPM(int key, Args args);
    void UpdateDailyEcpm(int = 0);

    bool m_Init = false;
    ThresholdTable m_DicConfigByCountryLevel, m_DicConfigByCountryIPU;
    std::string m_NatvieCountry; // whose thresholds hold for languages without their own
};

} // namespace Tovin
