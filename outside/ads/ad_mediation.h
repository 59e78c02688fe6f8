#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/delegate.h"

namespace Outside {

class MediatedAd;

// What the mediation sells, by its own numbers.
enum class AdFormat {
    Banner = 1,
    Interstitial = 2,
    Native = 3,
    RewardedVideo = 4,
    MixView = 5,
    MixFullScreen = 6,
    Splash = 7,
};

// Who served an ad and what it earns.
struct AdLineItem {
    AdFormat adType = AdFormat::Interstitial;
    int networkId = 0;
    float eCPM = 0; // for a thousand of them
    // Where the network is a mediation itself: who served inside it.
    std::shared_ptr<const AdLineItem> secondary;

    std::string ToText() const;
};

enum class AdEvent {
    Requested,
    Loaded,
    Shown,
    ShowCalled,
    Clicked,
    Closed,
    FailedToLoad,
    VideoStarted,
    VideoCompleted,
    Rewarded,
    RewardFailed,
};

// Where ads come from. Answers through the ad's Tell calls: later, on any thread, or never.
class IAdSource {
public:
    virtual ~IAdSource() = default;
    virtual void Load(const std::shared_ptr<MediatedAd>& ad) = 0;
    // Of one that is ready.
    virtual void Show(const std::shared_ptr<MediatedAd>& ad) = 0;
    virtual void Hide(const std::shared_ptr<MediatedAd>&) {}
};

// The outside service that finds an ad for the game among many networks. Its ads are MediatedAds.
class AdMediation {
public:
    static void SetLogEnable(bool isEnabled);
    static void SetGdprConsent(bool isGiven);
    static void Init(const std::string& appId);
    // What the service's own configuration holds: the application, and an ad unit by its key there. Empty for
    // an unknown one.
    static std::string AppId();
    static std::string UnitId(const std::string& key);

    // Hears of one kind of event of all ads, on the thread of the event. One listener for each kind.
    using Tracker = std::function<void(const AdLineItem&)>;
    static void SetTracker(AdEvent event, Tracker tracker);

    // --- the stand-in ---
    // By default simulated ads that are always ready after a moment.
    static IAdSource& Source();
    static void SetSource(std::unique_ptr<IAdSource> source);
    // Hears each call of the four above, as "consent 0".
    static Engine::Signal<const std::string&>& Called();

private:
    friend class MediatedAd;
    static void Track(AdEvent event, const AdLineItem& lineItem);
};

} // namespace Outside
