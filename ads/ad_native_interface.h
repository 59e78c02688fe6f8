#pragma once

#include "ads/ad_interface.h"

namespace Tovin {

// Not used by the game yet.
// A slot for native ads: shows its best unit that hasn't failed. The ad sheet makes none so far.
class AdNativeInterface final : public AdInterface {
public:
    bool ShowAd(const std::string& rewardID) override;
    void HideAd() override;
    void OnAdLoadFailed() override;

private:
    void SelectAd2Show();

    Ref<AdHandler> m_CurrentHandler;
    bool m_IsNativeShow = false;
};

} // namespace Tovin
