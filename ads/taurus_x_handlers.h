#pragma once

#include "ads/ad_format_handlers.h"
#include "outside/ads/mediated_ad.h"

// The ad units of the mediation, one class for each format. Whether an ad is ready is for the mediation to
// say, even where our own state is behind.
namespace Tovin {

// The ad of one unit while there is one.
class MediatedAdSlot {
public:
    ~MediatedAdSlot() { Drop(); }

    Outside::MediatedAd* operator->() const { return m_Ad.get(); }
    explicit operator bool() const { return m_Ad != nullptr; }
    bool IsReady() const { return m_Ad && m_Ad->IsReady(); }
    void Make(Outside::AdFormat format, const std::string& unitId, Outside::MediatedAd::Listener listener) {
        m_Ad = std::make_shared<Outside::MediatedAd>(format, unitId, std::move(listener));
    }
    // Nothing is heard of it any more.
    void Drop() {
        if (m_Ad) m_Ad->Forget();
        m_Ad.reset();
    }

private:
    std::shared_ptr<Outside::MediatedAd> m_Ad;
};

class TaurusXAdBannerHandler final : public AdBannerHandler {
public:
    bool isAdReady() const override { return m_AdState != AdState::Failed; }
    void SyncAdPosition() override;
    // Gives its room back. The next load makes a new one.
    void DestryAD();

protected:
    bool DoPreLoadAd() override;
    bool DoShowAd() override;
    bool DoRefreshAd() override;
    void DoHideAd() override;

private:
    MediatedAdSlot m_BannerView;
};

class TaurusXAdInterstitialHandler final : public AdFullScreenHandler {
public:
    bool isAdReady() const override { return m_InterstitialAd.IsReady(); }
    bool ShowAd() override { return isAdReady() && StartShowing(); }

protected:
    bool DoPreLoadAd() override;
    bool DoShowAd() override;

private:
    MediatedAdSlot m_InterstitialAd;
};

class TaurusXAdRewardedVideoHandler final : public AdFullScreenHandler {
public:
    bool isAdReady() const override { return m_RewardVideoAd.IsReady(); }
    bool ShowAd() override { return isAdReady() && StartShowing(); }

protected:
    bool DoPreLoadAd() override;
    bool DoShowAd() override;

private:
    MediatedAdSlot m_RewardVideoAd;
};

// Stands on a screen of the game.
class TaurusXAdMixViewHandler final : public AdMixHandler {
public:
    bool isAdReady() const override { return m_MixViewAd.IsReady(); }
    void SyncAdPosition() override;

protected:
    bool DoPreLoadAd() override;
    bool DoShowAd() override;
    void DoHideAd() override;
    void DoCleanAd() override { m_MixViewAd.Drop(); }

private:
    MediatedAdSlot m_MixViewAd;
};

class TaurusXAdMixFullScreenHandler final : public AdMixHandler {
public:
    bool isAdReady() const override { return m_MixFullscreenAd.IsReady(); }

protected:
    bool DoPreLoadAd() override;
    bool DoShowAd() override;

private:
    MediatedAdSlot m_MixFullscreenAd;
};

// Shown while the game starts. Its ad is there whenever it is asked for, and tells nothing.
class TaurusXAdSplashAdHandler final : public AdFullScreenHandler {
public:
    bool isAdReady() const override { return true; }
    bool ShowAd() override { return StartShowing(); }
    // How the screen lies, by the service's numbers.
    static int SplashOrientation();

protected:
    bool DoPreLoadAd() override;
    bool DoShowAd() override;

private:
    MediatedAdSlot m_SplashAd;
};

} // namespace Tovin
