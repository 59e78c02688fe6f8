/*
 * Keeps the trackers, one for each event, and the ad source, and sends a text through Called for
 * each setup call. MediatedAd reports its events to Track and hands its loads and shows to Source.
 */
#include "outside/ads/ad_mediation.h"

#include <map>
#include <mutex>

#include "outside/ads/simulated_ads.h"

namespace Outside {
namespace {

struct Trackers {
    std::mutex lock;
    std::map<AdEvent, AdMediation::Tracker> all;
};
Trackers s_Trackers;
std::unique_ptr<IAdSource> s_Source;

} // namespace

std::string AdLineItem::ToText() const {
    return "ad type " + std::to_string(static_cast<int>(adType)) + ", network " + std::to_string(networkId) +
           ", eCPM " + std::to_string(eCPM);
}

void AdMediation::SetLogEnable(bool isEnabled) { Called()(isEnabled ? "log 1" : "log 0"); }
void AdMediation::SetGdprConsent(bool isGiven) { Called()(isGiven ? "consent 1" : "consent 0"); }
void AdMediation::Init(const std::string& appId) { Called()("init " + appId); }

std::string AdMediation::AppId() { return "parasolgrove"; }
std::string AdMediation::UnitId(const std::string& key) { return key == "splash" ? "splash_start" : ""; }

void AdMediation::SetTracker(AdEvent event, Tracker tracker) {
    {
        const std::lock_guard guard(s_Trackers.lock);
        s_Trackers.all[event] = std::move(tracker);
    }
    Called()("tracker " + std::to_string(static_cast<int>(event)));
}

void AdMediation::Track(AdEvent event, const AdLineItem& lineItem) {
    Tracker tracker;
    {
        const std::lock_guard guard(s_Trackers.lock);
        // Copied under the lock and called after it, so a tracker may itself call SetTracker
        // without locking the mutex twice. An event without a tracker gives an empty function,
        // which is skipped.
        tracker = s_Trackers.all[event];
    }
    if (tracker) tracker(lineItem);
}

IAdSource& AdMediation::Source() {
    // Made on first use, so a source set earlier is kept; after SetSource(nullptr) the next use
    // makes simulated ads again.
    if (!s_Source) s_Source = std::make_unique<SimulatedAds>();
    return *s_Source;
}
void AdMediation::SetSource(std::unique_ptr<IAdSource> source) { s_Source = std::move(source); }

Engine::Signal<const std::string&>& AdMediation::Called() {
    static Engine::Signal<const std::string&> called;
    return called;
}

} // namespace Outside
