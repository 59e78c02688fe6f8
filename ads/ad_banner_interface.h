#pragma once

#include "ads/ad_interface.h"

namespace Tovin {

// A slot for banners: shows its best unit, loads that anew every half minute, and takes another where a unit
// fails or dawdles.
class AdBannerInterface final : public AdInterface {
public:
    bool ShowAd(const std::string& rewardID) override;
    void HideAd() override;
    void SyncAdPosition() override;
    void OnAdLoadFailed() override;

protected:
    bool isLogEnable() const override { return false; }

private:
    void SelectAd2Show();
    void OnRefreshTick(int);
    void OnCheckTick(int);

    Ref<AdHandler> m_CurrentHandler;
    int m_RefreshTickTimer = -1;
    int m_CheckTickTimer = -1;
    double m_AlreadyShowDuration = 0;
    double m_RefreshTime = -1; // of the last show or refresh
    bool m_IsBannerShow = false;
};

} // namespace Tovin
