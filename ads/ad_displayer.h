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
// The player never waits long for an ad that doesn't appear, and one that is being watched is never cut
// short. Its reward is paid as soon as the service grants it, through the callback for that: nothing that
// happens to this panel or to the game afterwards can lose it, and nothing pays it twice.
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
        // Runs once when an ad's reward is granted: mostly while the ad is still open, sometimes after the
        // result was told. Requests that end well without an ad have only a result.
        AdDisplayerBuilder& SetOnReward(Run<> callback);
        // The tag says what for, in reports. An unknown placement is logged, and nobody is told anything.
        void Show(const std::string& tag);

        const std::string& adTag() const { return m_AdTag; }
        const std::string& rewardID() const { return m_RewardID; }
        bool forceShow() const { return m_ForceShow; }
        const AdShowResultDelegate& onAdShowResultCallback() const { return m_OnAdShowResultCallback; }
        const Run<>& onReward() const { return m_OnReward; }
        AdPlacement::DataPtr placementData() const;

    private:
        std::string m_PlacementID, m_RewardID, m_AdTag;
        bool m_ForceShow = false;
        AdShowResultDelegate m_OnAdShowResultCallback;
        Run<> m_OnReward;
    };
    static AdDisplayerBuilder Builder() { return {}; }

    // The panel itself, which closes in the next frame.
    void TryCloseSelfPanel();

    // --- of the ad ---
    void OnAdLoadEvent() override {} // it looks in every frame
    void OnAdLoadFailedEvent() override {}
    void OnAdOpenEvent() override;
    void OnAdShowFailedEvent() override;
    void OnAdRewardEvent() override;
    void OnAdCloseEvent() override;
    void OnOffwallCloseEvent(const std::string&, double) override {}
    void OnAdClickEvent() override;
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
    // Where the request stands. Loading and Opening end by themselves when they take too long.
    enum class State {
        None,
        Loading, // no ad is there yet
        Opening, // a service was asked to show one
        Open,    // it is on the screen
        Over,    // the panel closes in the next frame
    };

    void Begin();
    void Enter(State state);
    bool IsAdShown() const { return m_State == State::Opening || m_State == State::Open; }
    double Deadline() const;
    void OnTimeIsUp();

    void ShowAD();
    bool ShowFullAd(const std::string& interfaceName);
    void OnAdShowFailed();
    bool IsSecondAdDue() const;
    std::string currentAdName() const;
    void Listen(const Ref<AdInterface>& adInterface);
    void UpdateSpinner();

    void LogTag(const std::string& what) const;
    void LogShow() const;

    Ref<SceneObject> m_LoadingRoot; // the spinner
    Ref<Engine::Image> m_MaskImg;   // hides the game between an ad and what follows

    AdDisplayerBuilder m_Builder;
    Ref<AdPlacement> m_Placement;
    Ref<AdInterface> m_AdInterface; // the one it listens to
    int m_AdIndex = -1;             // which of the placement's interfaces has its turn

    // In frames of the game: what happened while it stood still is heard before anything is given up.
    double m_Seconds = 0; // since the request
    double m_StateBegin = 0;
    State m_State = State::None;

    // What is told in the end.
    bool m_IsShowSuccess = false, m_IsRewardSuccess = false, m_IsClickAd = false;
};

} // namespace Tovin
