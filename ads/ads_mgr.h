#pragma once

#include <map>
#include <memory>
#include <string>

#include "ads/ad_adapter.h"
#include "ads/ad_interface.h"
#include "ads/ad_notices.h"
#include "ads/ad_placement.h"
#include "framework/core/actors/singleton.h"

namespace Outside {
class MediatedAd;
}

namespace Tovin {

class INativeAdHandler;

// All ads of the game: the services that have them, the slots of the ad sheet that they fill, and the
// placements where players see them. Full-screen ads are shown through AdDisplayer, or shorter through
// CustomExtensions::PlayAd.
//
// Nothing can be loaded before both the services have started and the sheets are read, in whichever order.
// What isn't found is logged, and the caller gets nothing: there is no ad.
class AdsMgr final : public TSingleton<AdsMgr> {
public:
    static constexpr const char* KEY_NO_ADS = "key_noads";

    ~AdsMgr() override;

    // --- start-up; more calls of these are fine ---
    void Init();          // the outside services may start
    void OnSheetsRead();  // the sheets are in
    void InitAllAdData(); // once both is true; begins to load
    // The sheets have changed: their new units join the slots that are there.
    void ReInitAllAdData();

    void PreloadAllAd();
    void PreloadAdByType(int adType);

    // --- looking up ---
    Ref<AdInterface> GetAdInterface(const std::string& name) const;
    Ref<AdPlacement> GetAdPlacement(const std::string& id) const;
    // Its first interface, or with any other index than 0 its second.
    Ref<AdInterface> GetAdInterfaceByPlacementID(const std::string& id, int index = 0) const;
    IAdAdapter* GetAdAdapter(const std::string& platform) const;
    std::vector<IAdAdapter*> GetAllAdAdapters() const;
    int platformCount() const { return static_cast<int>(m_AdAdapterMap.size()); }
    // As attribution reports call a service.
    std::string GetAfPlatformName(const std::string& platform) const;

    // For the interfaces while they collect their units. Nothing for a unit that can't be used or has a
    // handler.
    Ref<AdHandler> CreateAdHandler(const AdHandler::ConfigPtr& config);

    // --- players who have no ads; those that they ask for themselves are shown all the same ---
    bool isNoAdsMode() const { return m_IsNoAds; }
    void SetNoAdsMode(bool isNoAds);
    // Set when a full-screen ad begins.
    bool IsAdPause() const { return m_IsAdPause; }
    void SetAdPause(bool isPaused) { m_IsAdPause = isPaused; }

    // --- ads that aren't shown by AdDisplayer ---
    void HideAllAd();
    void ShowBannerAd(const std::string& placementID, AdSize size, AdPosition position, int x, int y,
                      bool force = false);
    void SetBannerPosition(const std::string& placementID, AdPosition position, int x, int y);
    void HideAdById(const std::string& placementID);
    void ShowMixFullscreenAd(const std::string& placementID, bool force);
    // The one that the mediation's own configuration names.
    void ShowSpalshAD();
    // A native handler of that name, which has to stand below NativeAdHandlerPanel::adRoot.
    Ref<INativeAdHandler> GetNativeAdHandler(const std::string& adName) const;
    // The panel on which developers try the services.
    static void ShowTestView();

    const std::shared_ptr<AdNotices>& notices() const { return m_Notices; }

private:
    void InitSupportedAdapter();
    bool RegisterAdapter(const SDKConfig& config, const SDKAdapterConfig& adapterConfig);
    static void InitRemoteConfig();
    void InitAdInterfaceMap();
    void InitAdPlacementMap();

    std::shared_ptr<Outside::MediatedAd> m_Splash;
    const std::shared_ptr<AdNotices> m_Notices = std::make_shared<AdNotices>();
    bool m_IsNoAds = false;
    bool m_IsInit = false;
    bool m_HasSheets = false;
    bool m_IsDataInit = false;
    bool m_IsAdPause = false;

    // Each uses those before it.
    struct Adapter {
        std::unique_ptr<ISDKAdapter> owner;
        IAdAdapter* adapter;
    };
    std::map<std::string, Adapter> m_AdAdapterMap;
    std::map<std::string, std::unique_ptr<AdHandler>>
        m_AdHandlerMap; // nothing where a unit has none for good
    std::map<std::string, std::unique_ptr<AdInterface>> m_AdInterfaceMap;
    std::map<std::string, std::unique_ptr<AdPlacement>> m_AdPlacementMap;
};

} // namespace Tovin
