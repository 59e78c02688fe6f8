/*
 * Declares the adapter that tells Facebook's app events about play and purchases. It has no
 * fields: whether the service is ready is asked of AppEvents at each custom event, so nothing here
 * can fall out of step with it.
 */
#pragma once

#include "framework/core/config/sdk_adapter.h"
#include "sdk/analytics/data_analysis_adapter.h"

namespace Tovin {

// Tells the social network. Until that is ready, only levels and purchases are passed on.
class FacebookDataAdapter final : public ISDKAdapter, public IDataAnalysisAdapter {
public:
    int GetPriorityScore() const override { return 0; }
    // Neither config is read, and the answer is true in each case.
    bool InitWithConfig(const SDKConfig& config, const SDKAdapterConfig& adapterConfig) override;
    std::string Platform() const override { return "facebook"; }

    void LevelBegin(const std::string& levelID) override;
    void LevelComplate(const std::string& levelID) override;
    void LevelFailed(const std::string& levelID, const std::string& reason) override;
    void CustomEvent(const std::string& eventID, const Arg& label) override;
    // Works on a copy, so dic stays unchanged.
    void CustomValueEvent(const std::string& eventID, float value, const std::string& label,
                          EventTexts& dic) override;
    // May add the label to dic, unless a description is there already.
    void CustomValueEvent(const std::string& eventID, float value, const std::string& label,
                          EventParams& dic) override;
    void CustomEventDic(const std::string& eventID, const EventTexts& dic) override;
    void CustomEventDic(const std::string& eventID, const EventParams& dic) override;
    void Pay(double cash, double coin) override;
};

} // namespace Tovin
