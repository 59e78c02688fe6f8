#pragma once

#include "ads/ad_interface.h"
#include "engine/scene/component.h"

namespace Tovin {

// Keeps a banner over a place of a screen, also while that moves. It is shown as long as the component is
// enabled, if it is to show itself, else from ShowAd to HideAd.
class AdBannerView final : public Component, public IAdInterfaceEventListener {
public:
    // Of another placement than before, or of the authored one.
    void ShowAd(const std::string& placementID = "");
    void HideAd();
    void BindAdInterface(const std::string& placementID);

    AdSize adSize() const { return m_AdSize; }
    void SetAdSize(AdSize size) { m_AdSize = size; }
    std::string adPlacementID() const override { return m_AdPlacementName; }
    // The banner's top left corner, in dp from that of the screen.
    Engine::Vec2 GetBannerDPPosition() const;

    template <class V> void Fields(V& v) {
        v("m_AdPlacementName", m_AdPlacementName);
        v("m_IsDynamicPosition", m_IsDynamicPosition);
        v("m_AdSize", m_AdSize);
        v("m_AutoShowOnEnable", m_AutoShowOnEnable);
        v("m_CenterRoot", m_CenterRoot);
    }

protected:
    void OnEnabled() override;
    void OnFrame() override { SyncAdPosition(); }
    void OnDisabled() override { HideAd(); }

private:
    void OnAdLoadEvent() override;
    void OnAdLoadFailedEvent() override {}
    void OnAdRewardEvent() override {}
    void OnAdCloseEvent() override {}
    void OnOffwallCloseEvent(const std::string&, double) override {}
    void OnAdClickEvent() override {}

    void SyncAdPosition();
    // Gives the rectangle the banner's size.
    void SyncViewSize();

    std::string m_AdPlacementName;
    bool m_IsDynamicPosition = false; // looks for its place in every frame
    AdSize m_AdSize = AdSize::MediumRectangle;
    bool m_AutoShowOnEnable = true;
    Ref<SceneObject> m_CenterRoot; // where the banner's middle is; by default this object

    Ref<AdInterface> m_AdInterface;
    bool m_IsShowingAd = false;
};

} // namespace Tovin
