#pragma once

#include <string>
#include <vector>

#include "ads/ad_event_logger.h"
#include "ads/ad_handler.h"
#include "ads/ad_types.h"
#include "framework/core/maths/int_vectors.h"

namespace Tovin {

// Who shows the ads of an interface: the full-screen flow, or a view on a screen.
class IAdInterfaceEventListener {
public:
    virtual ~IAdInterfaceEventListener() = default;
    virtual void OnAdLoadEvent() = 0;
    virtual void OnAdLoadFailedEvent() = 0;
    virtual void OnAdRewardEvent() = 0;
    virtual void OnAdCloseEvent() = 0;
    virtual void OnOffwallCloseEvent(const std::string& rewardID, double count) = 0;
    virtual void OnAdClickEvent() = 0;
    virtual std::string adPlacementID() const = 0;
    // The ad that was asked for is on the screen now, or never will be.
    virtual void OnAdOpenEvent() {}
    virtual void OnAdShowFailedEvent() {}
};

// A named ad slot of one type, such as "Reward0", with all units that may fill it, the one that earns most
// first. Lives as long as the game.
class AdInterface : public Object {
public:
    using ConfigPtr = AdHandler::ConfigPtr;

    // --- for all slots; the remote configuration may change them ---
    static inline int MAX_LOADING_AD_COUNT = 2; // limits nothing
    static inline int MAX_LOADED_AD_COUNT = 12;
    static inline float FULLSCREEN_AD_LOAD_OFFSET = 3; // seconds between two looks for what to load
    static inline int AD_FAILED_WAIT_DURATION = 50;    // in seconds
    static inline int AD_FAILED_ADD_OFFSET = 5;        // changes nothing

    void InitAdInterface(const std::string& name, int adType);
    // Adds a handler for each unit of the sheet that has none yet.
    void InitAdHandlerList();

    const std::string& adInterfaceName() const { return m_AdInterfaceName; }
    int adType() const { return m_AdType; }
    const std::string& rewardID() const { return m_RewardID; }
    // Best first.
    const std::vector<Ref<AdHandler>>& GetHandlerList() const { return m_AdHandler; }
    // The lowest ranked one of a service.
    Ref<AdHandler> GetAdHandlerByPlatform(const std::string& platform) const;

    // Whether an ad could be shown now. Interstitials also wait until it is time for one.
    bool isAdReady() const;
    bool CheckIsAdReady(const std::string& platform) const;
    Run<bool> On_AdStateUpdateEvent; // hears when that has changed
    void CheckAdState();

    // Whether it did.
    virtual bool ShowAd(const std::string& /*rewardID*/) { return false; }
    // Of the ad that is shown next; see AdHandler::ExpectReward.
    void SetOnReward(Run<> onReward) { m_OnReward = std::move(onReward); }
    virtual void PreLoadAd() {}
    virtual void HideAd() {}
    virtual void SyncAdPosition() {}
    // For slots of that type.
    void ShowSplashAD();
    // The one that was shown last, until it is closed.
    const Ref<AdHandler>& shownAd() const { return m_ShownAd; }
    // Whether another has taken the place of this one. What it still tells is old news then.
    bool IsShowingOther(const AdHandler* ad) const { return m_ShownAd && m_ShownAd != ad; }
    // The service never said that its ad was closed, but nobody waits for that any more.
    void GiveUpOnAd() { m_ShownAd.Reset(); }

    // One at a time.
    Ref<IAdInterfaceEventListener> adEventListener() const { return m_EventListener; }
    void SetAdEventListener(const Ref<IAdInterfaceEventListener>& listener);
    void SetAdTag(const std::string& tag) { m_AdLogger.adTag = tag; }

    const std::string& adSceneId() const { return m_AdSceneId; }
    // As the scene sheet translates it.
    void SetAdSceneId(const std::string& id);
    AdSize adSize() const { return m_AdSize; }
    void SetAdSize(AdSize size) { m_AdSize = size; }
    AdPosition adPosition() const { return m_AdPosition; }
    void SetAdPosition(AdPosition position) { m_AdPosition = position; }
    // In dp.
    Vector2Int adCustomGrid() const { return m_AdCustomGrid; }
    void SetAdCustomGrid(Vector2Int place) { m_AdCustomGrid = place; }

    // --- what the handlers tell ---
    virtual void OnAdLoad(const ConfigPtr& config);
    virtual void OnAdLoadFailed();
    void OnAdOpen();
    void OnAdShowFailed();
    void OnAdClose(const ConfigPtr& config);
    void OnAdClick();
    void OnAdReward();
    void OnOffwallClose(const std::string& rewardID, double count);

protected:
    virtual bool isLogEnable() const { return true; }
    virtual void InitInterfaceView() {}
    virtual void BeforeAdHandlerInit() {}
    virtual void ProcessNewAdHandler(const Ref<AdHandler>&) {}
    virtual void AfterAdHandlerInit() {}

    Ref<AdHandler> BestNotFailed() const;
    static void SortByRevenue(std::vector<Ref<AdHandler>>& handlers);

    std::vector<Ref<AdHandler>> m_AdHandler;
    Ref<AdHandler> m_ShownAd;
    bool m_HasReward = false;
    Run<> m_OnReward;
    std::string m_RewardID;

private:
    template <class... Params, class... Args>
    void TellListener(void (IAdInterfaceEventListener::*call)(Params...), const Args&... args) {
        if (m_EventListener) ((*m_EventListener).*call)(args...);
    }

    std::string m_AdInterfaceName;
    int m_AdType = -1;
    std::string m_AdSceneId;
    AdSize m_AdSize;
    AdPosition m_AdPosition = AdPosition::Top;
    Vector2Int m_AdCustomGrid;
    AdEventLogger m_AdLogger;
    Ref<IAdInterfaceEventListener> m_EventListener;
    bool m_PreAdState = false;
};

} // namespace Tovin
