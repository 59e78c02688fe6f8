/*
 * Plays the part of an ad network with made-up ads. Load, Show and Hide each queue an answer with
 * AdDelivery, whose frame loop runs it later if the ad still exists, so the game isn't called back
 * from inside its own request. Showing then branches by format, and a full-screen ad reports its
 * closing, or that it couldn't be shown, before the next one may be loaded.
 */
#include "outside/ads/simulated_ads.h"

#include <vector>

#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"
#include "outside/ads/mediated_ad.h"
#include "outside/ads/simulated_ad.h"
#include "outside/ads/simulated_banner.h"

namespace Outside {

using Engine::Clock;

// Answers after a while, in the game's frames.
class AdDelivery final : public Engine::Component {
public:
    using Action = std::function<void(const std::shared_ptr<MediatedAd>&)>;

    void Later(const std::shared_ptr<MediatedAd>& ad, double seconds, Action action) {
        m_Waiting.push_back({ad, Clock::RealTime() + seconds, std::move(action)});
    }

private:
    struct Answer {
        std::weak_ptr<MediatedAd> ad; // the game may have dropped it by then
        double time;
        Action action;
    };

    void OnFrame() override {
        const double now = Clock::RealTime();
        // The list is emptied before the walk, so an action that calls Later, as a reload does,
        // adds to the new list and not to the one being walked. Its turn comes in the next frame
        // at the earliest. Answers not yet due go back.
        for (Answer& answer : std::exchange(m_Waiting, {})) {
            if (answer.time > now) m_Waiting.push_back(std::move(answer));
            else if (const auto ad = answer.ad.lock()) answer.action(ad);
        }
    }

    std::vector<Answer> m_Waiting;
};

namespace {

constexpr double kSecondsToLoad = 1.5;

AdLineItem Earnings(AdFormat format) {
    constexpr int kOurselves = 1;
    return {format, kOurselves, format == AdFormat::RewardedVideo ? 20.0f : 8.0f};
}

bool LeavesGameInSight(AdFormat format) { return format == AdFormat::Banner || format == AdFormat::MixView; }
bool ReloadsByItself(AdFormat format) {
    return format == AdFormat::Interstitial || format == AdFormat::RewardedVideo;
}

} // namespace

AdDelivery& SimulatedAds::Delivery() {
    if (!m_Delivery) {
        const auto node = Engine::SceneObject::Create("[Outside]/Ads");
        node->KeepAcrossScenes();
        m_Delivery = node->Add<AdDelivery>();
    }
    return *m_Delivery;
}

void SimulatedAds::Load(const std::shared_ptr<MediatedAd>& ad) {
    Delivery().Later(ad, kSecondsToLoad, [](auto& loaded) {
        loaded->SetContent({"Parasol Grove", "Simulation", "Play", "UI/Icon/Gift", "UI/Loading/Friends"});
        loaded->TellLoaded(Earnings(loaded->Format()));
    });
}

void SimulatedAds::Show(const std::shared_ptr<MediatedAd>& ad) {
    Delivery().Later(ad, 0, [](auto& shown) {
        // The game shows that one itself.
        if (shown->Format() == AdFormat::Native) return shown->TellShown();
        if (LeavesGameInSight(shown->Format())) return SimulatedBanner::Show(shown);
        const auto loadNext = [shown] {
            if (ReloadsByItself(shown->Format())) shown->Load();
        };
        // The callback shares ownership of the ad, so the ad is still there to be told of its
        // closing even if the game has let go of it.
        const bool isShown = SimulatedAd::Show(shown, [=] {
            shown->TellClosed();
            loadNext();
        });
        // With nothing on the screen there is no closing to wait for, so the failure asks for the
        // next ad itself.
        if (isShown) return;
        shown->TellFailedToShow({0, "no picture"});
        loadNext();
    });
}

// In its turn, as it may not even have appeared yet.
void SimulatedAds::Hide(const std::shared_ptr<MediatedAd>& ad) {
    Delivery().Later(ad, 0, [](auto& hidden) { SimulatedBanner::Hide(hidden); });
}

} // namespace Outside
