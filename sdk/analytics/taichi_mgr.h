#pragma once

#include "framework/core/actors/mono_singleton.h"
#include "framework/core/args.h"
#include "sdk/analytics/threshold_table.h"

namespace Tovin {

// Adds up what a day's ads earned and reports each threshold that the sum passes.
class TaichiMgr final : public TMonoSingleton<TaichiMgr> {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[SDK]/TaichiMgr"};

    // With the remote texts of the five thresholds, lowest first. Once.
    void Init25(const std::vector<std::string>& thresholds);

private:
    // A new day begins at the latest a minute after midnight.
    void ResetDailyData(int = 0);
    void OnAdECPM(int key, Args args);
    static void CustomEvent(size_t position, int threshold);

    bool m_Init = false;
    ThresholdTable m_DicConfigByCountry;
    std::string m_NatvieCountry; // whose thresholds hold for languages without their own
};

} // namespace Tovin
