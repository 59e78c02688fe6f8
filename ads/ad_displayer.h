#pragma once

#include <string>

#include "ads/ad_interface.h"
#include "ads/ad_placement.h"
#include "engine/ui/image.h"
#include "engine/ui/pointer_events.h"
#include "framework/core/platform/services_above.h"
#include "framework/ui/abstract_panel.h"

namespace Tovin {

// Shows a full-screen ad for a placement and tells once, when all is over, what became of it:
//
//     AdDisplayer::Builder().SetPlacementID("MainReward").SetOnAdShowResultCallback(...).Show("AddMoves");
//
// While the ad isn't there yet a spinner turns over the game, for a minute at most. Nobody waits longer for
// an ad that hasn't appeared, but one that has is never cut short.
class AdDisplayer final : public AbstractPanel,
                          public IAdInterfaceEventListener,
                          public Engine::IPointerClick {
public:
    // One request.
    class AdDisplayerBuilder {
    public:
        AdDisplayerBuilder& SetPlacementID(std::string id);
        AdDisplayerBuilder& SetRewardID(std::string id);
        // Also to players who have no ads.
        AdDisplayerBuilder& SetForceShow(bool force);
        AdDisplayerBuilder& SetOnAdShowResultCallback(AdShowResultDelegate callback);
        // The tag says what for, in reports. An unknown placement is logged, and nobody is told anything.
        void Show(const std::string& tag);

        const std::string& adTag() const { return m_AdTag; }
        const std::string& rewardID() const { return m_RewardID; }
        bool forceShow() const { return m_ForceShow; }
        const AdShowResultDelegate& onAdShowResultCallback() const { return m_OnAdShowResultCallback; }
        AdPlacement::DataPtr placementData() const;

    private:
        std::string m_PlacementID, m_RewardID, m_AdTag;
        bool m_ForceShow = false;
        AdShowResultDelegate m_OnAdShowResultCallback;
    };
    static AdDisplayerBuilder Builder() { return {}; }

    // The panel itself, which closes in the next frame.
    void TryCloseSelfPanel();

    // --- of the ad ---
    void OnAdLoadEvent() override;
    void OnAdLoadFailedEvent() override;
    void OnAdRewardEvent() override;
    void OnAdCloseEvent() override;
    void OnOffwallCloseEvent(const std::string&, double) override {}
    void OnAdClickEvent() override { m_IsClickAd = true; }
    std::string adPlacementID() const override;

    void OnPointerClick(const Engine::PointerEvent& event) override;

    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_LoadingRoot", m_LoadingRoot);
        v("m_MaskImg", m_MaskImg);
    }

protected:
    void OnOpen() override;
    void OnPanelOpen(Args args) override;
    void OnClose() override;
    void OnFrame() override;

private:
    void Begin();
    void ShowAD();
    bool ShowFullAd(const std::string& interfaceName);
    void OnAdShowFailed();
    void OnTimeIsUp(int);
    bool IsSecondAdDue() const;
    std::string currentAdName() const;
    void Listen(const Ref<AdInterface>& adInterface);

    void WaitAdLoading();
    void CancelWaitAdLoading();
    void OnWaitEnd(int);

    void LogTag(const std::string& what) const;
    void LogShow(const char* success) const;

    Ref<SceneObject> m_LoadingRoot;
    Ref<Engine::Image> m_MaskImg; // hides the game between an ad and what follows

    AdDisplayerBuilder m_Builder;
    Ref<AdPlacement> m_Placement;
    Ref<AdInterface> m_AdInterface; // the one it listens to
    int m_AdIndex = -1;             // which of the placement's interfaces has its turn
    bool m_IsAdOpen = false;
    int m_WaitTimer = -1;
    int m_ErrorTimer = -1;

    bool m_IsShowSuccess = false, m_IsRewardSuccess = false, m_IsClickAd = false;
    bool m_IsFinish = false;
};

} // namespace Tovin
