/*
 * Declares the analytics adapter for the embed service. It joins the start-up of
 * AbstractSDKAdapter with the event calls of IDataAnalysisAdapter and keeps no state of its own,
 * since the client lives in EmbedSDKMgr.
 */
#pragma once

#include "framework/core/config/sdk_adapter.h"
#include "sdk/analytics/data_analysis_adapter.h"

namespace Tovin {

// Tells the service that passes events on. Single ad impressions are none of its business.
class EmbedSDKAdapter final : public AbstractSDKAdapter, public IDataAnalysisAdapter {
public:
    std::string Platform() const override { return "embed"; }
    void SetUserId(const std::string& userId) override;

    void CustomEvent(const std::string& eventID, const Arg& label) override;
    // May add the revenue and the label to dic, replacing what is there.
    void CustomValueEvent(const std::string& eventID, float value, const std::string& label,
                          EventTexts& dic) override;
    // Leaves dic as it is; its own revenue and label entries win over the arguments.
    void CustomValueEvent(const std::string& eventID, float value, const std::string& label,
                          EventParams& dic) override;
    void CustomEventDic(const std::string& eventID, const EventTexts& dic) override;
    void CustomEventDic(const std::string& eventID, const EventParams& dic) override;
    void AddIgnoreEvent(const std::string& adapterClassName,
                        const std::vector<std::string>& eventIDs) override;
    void AddWhiteListEvent(const std::string& adapterClassName,
                           const std::vector<std::string>& eventIDs) override;

protected:
    // Must run before the other calls can reach the service.
    bool DoAdapterInit(const SDKConfig& config, const SDKAdapterConfig& adapterConfig) override;
};

} // namespace Tovin
