#pragma once

#include <map>

#include "ads/ad_handler.h"

// What the units of one format have in common. The classes of a service fill in the steps that begin with Do.
namespace Tovin {

// Interstitials, rewarded videos and others that cover the game.
class AdFullScreenHandler : public AdHandler {
public:
    bool ShowAd() override;
    bool PreLoadAd() override { return StartLoading(true); }

protected:
    int failedWaitDuration() const override;
};

// Banners load while they are shown, and again and again.
class AdBannerHandler : public AdHandler {
public:
    bool ShowAd() override;
    bool PreLoadAd() override { return DoPreLoadAd(); }
    void RefreshAd() override;
    void HideAd() override;

protected:
    int failedWaitDuration() const override { return 30; }
    virtual bool DoRefreshAd() { return false; }
    virtual void DoHideAd() {}

    bool m_IsShowing = false;

private:
    std::map<std::string, std::string> m_AfDataDic; // goes with the report of a shown banner
};

// Ads made of texts and pictures, within a screen of the game or over all of it.
class AdMixHandler : public AdHandler {
public:
    bool ShowAd() override { return isAdReady() && StartShowing(); }
    bool PreLoadAd() override { return StartLoading(false); }
    void RefreshAd() override;
    void HideAd() override;

protected:
    virtual bool DoRefreshAd() { return false; }
    virtual void DoHideAd() {}

    bool m_IsShowing = false; // set and cleared by the classes of a service
};

} // namespace Tovin
