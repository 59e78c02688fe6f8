#pragma once

#include "engine/base/object.h"
#include "outside/ads/ad_mediation.h"

namespace Outside {

class AdDelivery;

// Ads that the game makes up itself: ready after a moment, and shown by a SimulatedAd, or by a
// SimulatedBanner where they leave the game in sight.
class SimulatedAds final : public IAdSource {
public:
    void Load(const std::shared_ptr<MediatedAd>& ad) override;
    void Show(const std::shared_ptr<MediatedAd>& ad) override;
    void Hide(const std::shared_ptr<MediatedAd>& ad) override;

private:
    AdDelivery& Delivery();

    Engine::Ref<AdDelivery> m_Delivery; // made anew for each game that a process plays
};

} // namespace Outside
