/*
 * Builds a chain of adapters, unit handlers, interfaces and placements, then answers the game's
 * requests by following it back from a placement id. Init registers the adapter, OnSheetsRead
 * notes that the tables are in, and InitAllAdData does its work once both have happened.
 * Interfaces get their units through CreateAdHandler, so the adapters must be in their map by
 * then. The four maps own what they hold; lookups give references that may be empty, which the
 * show and hide methods check first.
 */
#include "ads/ads_mgr.h"

#include "ads/ad_banner_interface.h"
#include "ads/ad_mix_ad_interface.h"
#include "ads/taurus_x_handlers.h"
#include "ads/views/native_ad_handler.h"
#include "ads/views/native_ad_panel.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/settings.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/platform/services_above.h"
#include "framework/core/text/helper_text.h"
#include "framework/tables/sheets/td_remote_config_table.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

// Members are destroyed in reverse order of declaration: placements, interfaces, handlers and then
// adapters, so each goes before what it uses. Keep that order in the class.
AdsMgr::~AdsMgr() = default;

// --- start-up ---

void AdsMgr::Init() {
    // A second call leaves here, so the adapter is registered once. Init doesn't load anything
    // itself: the caller has to call InitAllAdData afterwards, in case the sheets were read
    // earlier.
    if (std::exchange(m_IsInit, true)) return;
    m_IsNoAds = Engine::Settings::GetInt(KEY_NO_ADS) > 0;
    InitSupportedAdapter();
    Log::i("Init[AdsMgr]");
}

void AdsMgr::InitSupportedAdapter() {
    if (!SDKConfig::S || !SDKConfig::S->adsConfig.isEnable) return Log::w("Ads System Is Not Enable.");
    RegisterAdapter(*SDKConfig::S, SDKConfig::S->adsConfig.taurusXAdAdsConfig);
}

bool AdsMgr::RegisterAdapter(const SDKConfig& config, const SDKAdapterConfig& adapterConfig) {
    if (!adapterConfig.isEnable) return false;
    const std::string className = adapterConfig.adapterClassName();
    auto made = Engine::ClassRegistry<ISDKAdapter>::Create(className);
    if (!made) {
        Log::w("Not Support Ads:" + className);
        return false;
    }
    // The ads need the IAdAdapter side of the same object. This pointer doesn't own it, and stays
    // valid when made moves into the map, since only the ownership moves.
    auto* const adapter = dynamic_cast<IAdAdapter*>(made.get());
    if (!adapter) {
        Log::e("AdAdapter Create Failed:" + className);
        return false;
    }
    const std::string platform = adapter->adPlatform();
    if (made->InitWithConfig(config, adapterConfig)) {
        // The index is the count before the insertion: 0 for the first platform, 1 for the second.
        // So it has to be set before the entry is added.
        adapter->SetPlatformIndex(platformCount());
        m_AdAdapterMap[platform] = {std::move(made), adapter};
        Log::i("Success Register AdAdapter:" + platform);
    } else {
        Log::w("Failed Register AdAdapter:" + platform);
    }
    return true;
}

void AdsMgr::OnSheetsRead() {
    m_HasSheets = true;
    InitAllAdData();
}

void AdsMgr::InitAllAdData() {
    // The exchange stands last so that it runs only when both flags are set. If the sheets come
    // first, m_IsInit is still false and the call returns without marking the data as done; the
    // later call after Init then gets through.
    if (!m_IsInit || !m_HasSheets || std::exchange(m_IsDataInit, true)) return;
    // The limits come first because loading starts at the end. Interfaces need the adapters for
    // their units, and placements check their interfaces, so these steps can't change places.
    InitRemoteConfig();
    for (const auto& [platform, adapter] : m_AdAdapterMap) adapter.adapter->InitWithData();
    InitAdInterfaceMap();
    InitAdPlacementMap();
    PreloadAllAd();
}

// Makes no new interfaces or placements. The present interfaces collect their units again, and
// CreateAdHandler turns away those that already have a handler.
void AdsMgr::ReInitAllAdData() {
    InitRemoteConfig();
    for (const auto& [name, adInterface] : m_AdInterfaceMap) adInterface->InitAdHandlerList();
    PreloadAllAd();
}

void AdsMgr::InitRemoteConfig() {
    // A value counts only above its limit, so the fallback of 0 keeps the built-in one. With a
    // limit of 1, a wait duration of 1 is ignored and 2 is taken.
    const auto override = [](auto& value, auto read, auto least) {
        if (read > least) value = read;
    };
    using Remote = TDRemoteConfigTable;
    override(AdInterface::MAX_LOADING_AD_COUNT, Remote::QueryInt("ad_max_loading_count", 0), 0);
    override(AdInterface::MAX_LOADED_AD_COUNT, Remote::QueryInt("ad_max_loaded_count", 0), 0);
    override(AdInterface::FULLSCREEN_AD_LOAD_OFFSET, Remote::QueryFloat("ad_fullscreen_load_offset", 0),
             1.0f);
    override(AdInterface::AD_FAILED_WAIT_DURATION, Remote::QueryInt("ad_failed_wait_duration", 0), 1);
    override(AdInterface::AD_FAILED_ADD_OFFSET, Remote::QueryInt("ad_failed_wait_add_offset", 0), 1);
}

static std::unique_ptr<AdInterface> MakeInterface(int adType) {
    switch (adType) {
        case AdType::Banner:
            return std::make_unique<AdBannerInterface>();
        case AdType::Interstitial:
        case AdType::RewardedVideo:
        case AdType::AppWall:
            return std::make_unique<AdFullScreenInterface>();
        case AdType::SplashAD:
            return std::make_unique<AdInterface>();
        case AdType::MixView:
        case AdType::MixFullScreen:
            return std::make_unique<AdMixAdInterface>();
        default:
            return nullptr;
    }
}

void AdsMgr::InitAdInterfaceMap() {
    for (const AdHandler::ConfigPtr& config : TDAdConfigTable::dataList()) {
        // Rows may share an interface. The first one that succeeds settles its type, and the
        // others are skipped here.
        if (m_AdInterfaceMap.contains(config->adInterface)) continue;
        auto made = MakeInterface(config->adType);
        if (!made) {
            ServicesAbove::Analysis().CustomEventWithAppsflyer("InterfaceInitFailed",
                                                               std::to_string(config->adType));
            continue;
        }
        made->InitAdInterface(config->adInterface, config->adType);
        m_AdInterfaceMap[config->adInterface] = std::move(made);
    }
}

void AdsMgr::InitAdPlacementMap() {
    for (const AdPlacement::DataPtr& data : TDAdPlacementTable::dataList()) {
        auto& placement = m_AdPlacementMap[data->id] = std::make_unique<AdPlacement>(data);
        placement->CheckAdInterfaceValid();
    }
}

static std::unique_ptr<AdHandler> MakeHandler(IAdAdapter& adapter, int adType) {
    switch (adType) {
        case AdType::Banner:
            return adapter.CreateBannerHandler();
        case AdType::Interstitial:
            return adapter.CreateInterstitialHandler();
        case AdType::RewardedVideo:
            return adapter.CreateRewardVideoHandler();
        case AdType::NativeAD:
            return adapter.CreateNativeAdHandler();
        case AdType::SplashAD:
            return adapter.CreateSplashAdHandler();
        case AdType::AppWall:
            return adapter.CreateAppWallHandler();
        case AdType::MixView:
            return adapter.CreateMixViewHandler();
        case AdType::MixFullScreen:
            return adapter.CreateMixFullScreenHandler();
        default:
            return nullptr;
    }
}

Ref<AdHandler> AdsMgr::CreateAdHandler(const AdHandler::ConfigPtr& config) {
    constexpr int kLeastEcpm = -99999;
    if (config->unitIDAndroid.empty() || config->ecpm < kLeastEcpm) return {};
    // All four parts make up the key, so one unit may serve two interfaces with a handler for
    // each, but gets no second handler within the same interface, platform and type.
    const std::string key = Format("{0}_{1}_{2}_{3}", config->adPlatform, config->adType,
                                   config->unitIDAndroid, config->adInterface);
    if (m_AdHandlerMap.contains(key)) return {};
    IAdAdapter* const adapter = GetAdAdapter(config->adPlatform);
    if (!adapter) {
        Log::e("Not Find AdAdapter For Ad:" + config->id);
        return {};
    }
    // The entry is stored even if the adapter has no handler for this type. The key then exists
    // with a null value, and the check above ends later attempts early.
    auto& handler = m_AdHandlerMap[key] = MakeHandler(*adapter, config->adType);
    if (handler) {
        handler->SetAdConfig(config);
        handler->BindAdapter(adapter);
    }
    Log::i("AD-Init Handle:" + config->id);
    return handler.get();
}

// Banners and splash ads are left out. Before the interfaces exist, the loops find nothing and no
// load begins.
void AdsMgr::PreloadAllAd() {
    for (const int adType : {AdType::Interstitial, AdType::RewardedVideo, AdType::AppWall, AdType::MixView,
                             AdType::MixFullScreen})
        PreloadAdByType(adType);
}

void AdsMgr::PreloadAdByType(int adType) {
    for (const auto& [name, adInterface] : m_AdInterfaceMap)
        if (adInterface->adType() == adType) adInterface->PreLoadAd();
}

// --- looking up ---

template <class Map> static auto* FindIn(const Map& map, const std::string& key) {
    const auto found = map.find(key);
    return found == map.end() ? nullptr : found->second.get();
}

Ref<AdInterface> AdsMgr::GetAdInterface(const std::string& name) const {
    return FindIn(m_AdInterfaceMap, name);
}
Ref<AdPlacement> AdsMgr::GetAdPlacement(const std::string& id) const { return FindIn(m_AdPlacementMap, id); }

Ref<AdInterface> AdsMgr::GetAdInterfaceByPlacementID(const std::string& id, int index) const {
    const Ref<AdPlacement> placement = GetAdPlacement(id);
    if (!placement) {
        Log::e("Not Find Placement:" + id);
        return {};
    }
    const TDAdPlacement& data = placement->data();
    if (data.adInterface0.empty()) {
        Log::e("Invalid AdInterface For Ad:" + id);
        return {};
    }
    const Ref<AdInterface> found = GetAdInterface(index == 0 ? data.adInterface0 : data.adInterface1);
    if (!found) Log::w("Not Find AdInterface For Ad:" + id);
    return found;
}

IAdAdapter* AdsMgr::GetAdAdapter(const std::string& platform) const {
    const auto found = m_AdAdapterMap.find(platform);
    return found == m_AdAdapterMap.end() ? nullptr : found->second.adapter;
}

std::vector<IAdAdapter*> AdsMgr::GetAllAdAdapters() const {
    std::vector<IAdAdapter*> all;
    for (const auto& [platform, adapter] : m_AdAdapterMap) all.push_back(adapter.adapter);
    return all;
}

std::string AdsMgr::GetAfPlatformName(const std::string& platform) const {
    // An unregistered platform gives an empty name. Otherwise Facebook becomes fb, webeye becomes
    // wemob, and other names are only put in lower case.
    if (!GetAdAdapter(platform)) return {};
    const std::string name = Helper::LowerCase(platform);
    return name == "facebook" ? "fb" : name == "webeye" ? "wemob" : name;
}

// --- showing and hiding ---

void AdsMgr::SetNoAdsMode(bool isNoAds) {
    // Setting the present mode again neither writes nor notifies. A change is saved, and the ads
    // are hidden if need be, before the event goes out, so listeners find the new state in place.
    if (std::exchange(m_IsNoAds, isNoAds) == isNoAds) return;
    Engine::Settings::SetInt(KEY_NO_ADS, isNoAds);
    Engine::Settings::Save();
    if (isNoAds) HideAllAd();
    EventSystem::S->Send(SDKEventID::OnNoAdModeChange);
}

void AdsMgr::HideAllAd() {
    for (const auto& [name, adInterface] : m_AdInterfaceMap) adInterface->HideAd();
}

void AdsMgr::ShowBannerAd(const std::string& placementID, AdSize size, AdPosition position, int x, int y,
                          bool force) {
    if (m_IsNoAds && !force) return;
    const Ref<AdInterface> banner = GetAdInterfaceByPlacementID(placementID);
    if (!banner) return;
    banner->SetAdSize(size);
    banner->SetAdPosition(position);
    banner->SetAdCustomGrid({x, y});
    banner->ShowAd("");
}

void AdsMgr::SetBannerPosition(const std::string& placementID, AdPosition position, int x, int y) {
    const Ref<AdInterface> banner = GetAdInterfaceByPlacementID(placementID);
    if (!banner) return;
    banner->SetAdPosition(position);
    banner->SetAdCustomGrid({x, y});
    banner->SyncAdPosition();
}

void AdsMgr::HideAdById(const std::string& placementID) {
    if (const Ref<AdInterface> adInterface = GetAdInterfaceByPlacementID(placementID)) adInterface->HideAd();
}

void AdsMgr::ShowMixFullscreenAd(const std::string& placementID, bool force) {
    if (m_IsNoAds && !force) return;
    if (const Ref<AdPlacement> placement = GetAdPlacement(placementID)) {
        // The placement's own timing holds even with force, which only overrides the no-ads mode.
        if (!placement->IsTimeShowAble()) return;
        placement->RecordShowTime();
    }
    // The cast gives nothing if the interface isn't a mixed one, and then no ad is shown.
    if (const auto mixed = GetAdInterfaceByPlacementID(placementID).As<AdMixAdInterface>()) mixed->ShowAd("");
}

void AdsMgr::ShowSpalshAD() {
    using Outside::AdMediation;
    AdMediation::Init(AdMediation::AppId());
    // The mediation is initialised with its app id before a unit is asked for. Without a splash
    // unit the method ends here and an earlier m_Splash stays.
    const std::string unit = AdMediation::UnitId("splash");
    if (unit.empty()) return;
    // The member keeps its share of the ad after the method returns; a further call replaces it.
    m_Splash = std::make_shared<Outside::MediatedAd>(Outside::AdFormat::Splash, unit,
                                                     Outside::MediatedAd::Listener());
    m_Splash->ShowSplash(TaurusXAdSplashAdHandler::SplashOrientation());
    ServicesAbove::Analysis().CustomEvent("ShowSplashAD", "");
}

Ref<INativeAdHandler> AdsMgr::GetNativeAdHandler(const std::string& adName) const {
    const Ref<SceneObject> root = NativeAdHandlerPanel::adRoot;
    if (!root) return {};
    for (const auto& handler : root->GetAllInChildren<NativeAdHandler>())
        if (handler->adName() == adName) return handler;
    return {};
}

void AdsMgr::ShowTestView() { UIMgr::S->OpenPanel(SDKUI::AdTestPanel); }

} // namespace Tovin
