/*
 * Declares the adapter that joins two roles: as an ISDKAdapter it is created and started from the
 * configuration, as an IDataAnalysisAdapter it receives events. What it doesn't override, such as
 * the level events, is ignored by the base class.
 */
#pragma once

#include "framework/core/config/sdk_adapter.h"
#include "sdk/analytics/data_analysis_adapter.h"

namespace Tovin {

// Tells the attribution service of purchases and of the few events that it judges players by.
class AppsflyerDataAdapter final : public ISDKAdapter, public IDataAnalysisAdapter {
public:
    int GetPriorityScore() const override { return 0; }
    bool InitWithConfig(const SDKConfig& config, const SDKAdapterConfig& adapterConfig) override;
    // DataAnalysisMgr compares this text with its own constant to keep some events from this
    // adapter, so the two must stay the same.
    std::string Platform() const override { return "appsflyer"; }
    void OnConsentChange() override;
    void SetUserId(const std::string& userId) override;

    void CustomEvent(const std::string& eventID, const Arg& label) override;
    // Writes into the caller's map, while the EventParams overload works on a copy.
    void CustomValueEvent(const std::string& eventID, float value, const std::string& label,
                          EventTexts& dic) override;
    void CustomValueEvent(const std::string& eventID, float value, const std::string& label,
                          EventParams& dic) override;
    void CustomEventDic(const std::string& eventID, const EventTexts& dic) override;
    void CustomEventDic(const std::string& eventID, const EventParams& dic) override;
    void Pay(double cash, double coin) override;

    // Call it after InitWithConfig, which sets the list afresh.
    void AddAfWhiteListEvent(const std::vector<std::string>& eventIDs);

private:
    bool IsWanted(const std::string& eventID) const;

    // The names that IsWanted lets through; empty until InitWithConfig, so until then just Pay
    // sends anything.
    std::vector<std::string> m_LstAFWhiteList;
};

} // namespace Tovin
