/*
 * Declares the adapter through which events reach the mobile analytics service, with one method
 * for a single value and two for maps.
 */
#pragma once

#include "framework/core/config/sdk_adapter.h"
#include "sdk/analytics/data_analysis_adapter.h"

namespace Tovin {

// Tells the mobile analytics service.
class TalkingDataAdapter final : public AbstractSDKAdapter, public IDataAnalysisAdapter {
public:
    std::string Platform() const override { return "talkingData"; }

    void CustomEvent(const std::string& eventID, const Arg& label) override;
    void CustomEventDic(const std::string& eventID, const EventTexts& dic) override;
    void CustomEventDic(const std::string& eventID, const EventParams& dic) override;

protected:
    // Answers true in every case, without a check of the id.
    bool DoAdapterInit(const SDKConfig& config, const SDKAdapterConfig& adapterConfig) override;
};

} // namespace Tovin
