#pragma once

#include "framework/core/config/sdk_adapter.h"
#include "sdk/analytics/data_analysis_adapter.h"

namespace Tovin {

// Tells the service that also runs experiments.
class RangersAdapter final : public AbstractSDKAdapter, public IDataAnalysisAdapter {
public:
    std::string Platform() const override { return "rangers"; }

    void CustomEvent(const std::string& eventID, const Arg& label) override;
    void CustomEventDic(const std::string& eventID, const EventTexts& dic) override;
    void CustomEventDic(const std::string& eventID, const EventParams& dic) override;

protected:
    // False without an application id.
    bool DoAdapterInit(const SDKConfig& config, const SDKAdapterConfig& adapterConfig) override;
};

} // namespace Tovin
