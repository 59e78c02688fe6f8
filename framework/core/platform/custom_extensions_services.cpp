/*
 * Gives game code plain functions for ads, permissions, remote values and the device, and passes
 * the work on to the services behind them. An ad call reports the click, checks that the ad is
 * ready, reports that and shows it; the callers are told later, from the service's callbacks. A
 * remote value goes from the request builder to Fetch, which repeats itself by timer, and then
 * through ReadRemoteConf to the callback. Both ad calls share m_AdShowCommonCallback.
 */
#include "framework/core/platform/custom_extensions_services.h"

#include "engine/backend/machine.h"
#include "engine/base/console.h"
#include "engine/net/web_request.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/json.h"
#include "engine/storage/settings.h"
#include "framework/core/engine_define.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/platform/android_permission_define.h"
#include "framework/core/platform/custom_vibration.h"
#include "framework/core/platform/display_metrics.h"
#include "framework/core/platform/services_above.h"
#include "framework/core/text/formatting.h"
#include "framework/core/text/helper_text.h"
#include "framework/core/time/timer.h"
#include "framework/ui/float_message.h"
#include "framework/ui/ui_mgr.h"
#include "outside/store_app.h"

namespace Tovin::CustomExtensions {
namespace {

using Engine::Console;

constexpr const char* kMainReward = "MainReward";

// Read when an ad tells its callers, not when it starts, so a replacement also counts for an ad
// already showing.
Run<> m_AdShowCommonCallback;

void Report(const char* eventID, const std::string& tag) {
    ServicesAbove::Analysis().CustomEvent(eventID, tag);
}

// The caller's own callback runs before the common one, and the common one runs even if the caller
// gave none.
void TellCallers(const Run<bool>& callBack, bool isClickAd) {
    if (callBack) callBack(isClickAd);
    if (m_AdShowCommonCallback) m_AdShowCommonCallback();
}

// What a player earns by a video. The service may grant it before the ad is closed or after.
struct Reward {
    Run<> pay;
    // Runs once the reward is both granted and closed, from whichever of Grant and Close comes
    // last.
    Run<bool> tell;
    bool isGranted = false, isClosed = false, isClicked = false;

    void Grant() {
        // Marked before paying, so a second grant, even one from within `pay`, does nothing.
        if (std::exchange(isGranted, true)) return;
        if (pay) pay();
        // Granted after closing: nobody has told the caller yet, so this does, with the click that
        // Close kept. Granted earlier, it leaves the telling to Close.
        if (isClosed) tell(isClicked);
    }
    void Close(bool isRewarded, bool isAdClicked) {
        // Must be set before the Grant below, which tells only if the ad counts as closed. An ad
        // closed without a reward tells nothing, but a later Grant still pays and tells.
        isClosed = true;
        isClicked = isAdClicked;
        if (isGranted) tell(isClicked);
        else if (isRewarded) Grant();
    }
};

// By the engine alone, whatever Android says.
float ScreenDpi() {
    // Where the engine knows no density the default takes its place, which also keeps Pixel2DP
    // from dividing by zero.
    const float dpi = Engine::Machine::ScreenDpi();
    return dpi > 0 ? dpi : DisplayMetricsUtil::DEFAULT_DPI;
}

// Hands the value on if there is one.
void ReadRemoteConf(const std::string& body, const Run<const std::string&>& responseCallback) {
    // An answer like {"success": true, "data": {"v": "abc"}} hands on "abc". Without success, or
    // with an empty value, the callback doesn't run.
    const auto document = Engine::JsonDocument::Parse(body, "answer");
    const std::string value = document.Root()["data"]["v"].Text();
    if (document.Root()["success"].Bool() && !value.empty()) responseCallback(value);
}

void Fetch(RemoteConfRequest request, Run<const std::string&> responseCallback) {
    const auto onAnswer = [request, responseCallback](const Engine::WebAnswer& answer) {
        // Status 0 means that no answer came, and only that is tried again: with 3 retries there
        // are at most 4 requests. Any other status than 200 is logged and ends the matter.
        if (answer.status == 0 && request.retries > 0) {
            // A copy, because what the lambda captured is const and the count has to go down.
            RemoteConfRequest again = request;
            --again.retries;
            Timer::S->Post2Really([again, responseCallback](int) { Fetch(again, responseCallback); },
                                  static_cast<float>(request.retryInterval));
        } else if (answer.status == 0) {
            Console::Error(answer.error);
        } else if (answer.status != 200 || !answer.error.empty()) {
            Console::Error(Format("{0} >>> {1}", answer.status, answer.error));
        } else {
            // The callback runs inside this block too, so a standard exception it throws is logged
            // here as well.
            try {
                ReadRemoteConf(answer.body, responseCallback);
            } catch (const std::exception& error) {
                Console::Error(std::string("remote conf :") + error.what());
            }
        }
    };
    Engine::WebRequest::Fetch(request.uri, onAnswer, {static_cast<double>(request.timeout), request.headers});
}

} // namespace

bool IsAdReady(const std::string& adInterface) { return ServicesAbove::Ads().IsAdReady(adInterface); }
bool IsMixViewAdReady(const std::string& adPlacement) {
    return ServicesAbove::Ads().IsPlacementReady(adPlacement);
}
void SetAdCommonCallback(Run<> callback) { m_AdShowCommonCallback = std::move(callback); }

void PlayAd(const std::string& tag, Run<bool> callBack, const std::string& inter, const std::string& pId,
            Run<> pay) {
    // Any other id is reported as an interstitial, and the player gets no message when it isn't
    // ready.
    const bool isMain = pId == kMainReward;
    const auto sayNotReady = [isMain] {
        if (isMain) FloatMessage::S->ShowMsg("Sorry, the video is not ready yet. Please try again later.");
    };
    // Reported before the check, so clicks that found no ad are counted too.
    Report(isMain ? "c_ads_reward_click" : "c_ads_inter_cilck", tag);
    if (!IsAdReady(inter)) return sayNotReady();
    Report(isMain ? "c_ads_reward_ready" : "c_ads_inter_ready", tag);
    // Everything is captured by copy, since this runs after PlayAd has returned. The callers are
    // told first, then the success is reported.
    const auto tell = [=](bool isClickAd) {
        TellCallers(callBack, isClickAd);
        Report(isMain ? "c_ads_reward_succeed" : "c_ads_inter_success", tag);
        if (isMain) EventSystem::S->Send(EngineEventID::OnRewardAdsSuccess);
    };
    // Shared by the two callbacks below: they may come in either order and must see the same
    // flags.
    const auto reward = std::make_shared<Reward>(Reward{std::move(pay), tell});
    const auto onResult = [=](bool isShowSuccess, bool isRewardSuccess, bool isClickAd, const std::string&) {
        reward->Close(isShowSuccess && isRewardSuccess, isClickAd);
        // No apology to a player who already has the reward, even if the service then says that
        // showing failed.
        if (!isShowSuccess && !reward->isGranted) sayNotReady();
    };
    ServicesAbove::Ads().Show(pId, tag, onResult, [reward] { reward->Grant(); });
}

void PlayInterAd(const std::string& tag, Run<bool> callBack, const std::string& inter,
                 const std::string& pId) {
    Report("c_ads_inter_cilck", tag);
    if (!IsAdReady(inter)) return;
    Report("c_ads_inter_ready", tag);
    // Being shown is enough here, so the reward flag is ignored and Show gets no grant callback.
    const auto onResult = [=](bool isShowSuccess, bool, bool isClickAd, const std::string&) {
        if (!isShowSuccess) return;
        TellCallers(callBack, isClickAd);
        Report("c_ads_inter_success", tag);
    };
    ServicesAbove::Ads().Show(pId, tag, onResult, {});
}

bool IsPermissionGranted(const std::string& permission) {
    return Outside::Permissions::IsGranted(permission);
}

void RequestPermission(const std::string& permission, PermissionAction onGrantedCallback,
                       PermissionAction onDeniedCallback, PermissionAction onDeniedAndDontAskAgainCallback) {
    if (IsPermissionGranted(permission)) return;
    RequestPermissions({permission}, std::move(onGrantedCallback), std::move(onDeniedCallback),
                       std::move(onDeniedAndDontAskAgainCallback));
}

void RequestPermissions(const std::vector<std::string>& permissions, PermissionAction onGrantedCallback,
                        PermissionAction onDeniedCallback, PermissionAction onDeniedAndDontAskAgainCallback) {
    // One listener serves the whole list; the name each action hears tells the answers apart.
    Outside::Permissions::Request(permissions, std::make_shared<AndroidPermissionCallback>(
                                                   std::move(onGrantedCallback), std::move(onDeniedCallback),
                                                   std::move(onDeniedAndDontAskAgainCallback)));
}

void RequestSensitivePermissions() {
    // Each one is a request of its own, and those already granted are skipped. With no callbacks,
    // the outcome is learned from IsPermissionGranted.
    for (const char* permission :
         {AndroidPermissionDefine::READ_PHONE_STATE, AndroidPermissionDefine::WRITE_EXTERNAL_STORAGE,
          AndroidPermissionDefine::ACCESS_COARSE_LOCATION}) {
        RequestPermission(permission, nullptr, nullptr, nullptr);
    }
}

RemoteConfRequest GetRequestHelper_GetRemoteConf(const std::string& appName, const std::string& key,
                                                 const std::string& channelId, const std::string& baseUrl,
                                                 const Headers& headers) {
    // The channel comes before the key in the path: app "game", key "k" and channel "c" give
    // "/v1/kv/game/c/k". The base address must therefore end without a slash.
    RemoteConfRequest request{baseUrl + Format("/v1/kv/{0}/{1}/{2}", appName, channelId, key),
                              {"Content-Type: application/json"}};
    for (const auto& [name, value] : headers) request.headers.push_back(name + ": " + value);
    return request;
}

void FetchRemoteConfParams(const std::string& appName, const std::string& key,
                           Run<const std::string&> responseCallback, const std::string& channelId,
                           const std::string& baseUrl, const Headers& headers) {
    Fetch(GetRequestHelper_GetRemoteConf(appName, key, channelId, baseUrl, headers),
          std::move(responseCallback));
}

// Case and outer spaces don't matter: " Non-Organic" counts. An empty text gives false.
bool IsAfNonOrganic() {
    return Helper::LowerCase(Helper::Trim(Engine::Settings::GetText(EngineDefine::ATTRIBUTION))) ==
           "non-organic";
}

void SetGameOrientatio(bool isPortrait) {
    Engine::Machine::SetPhoneUpright(isPortrait);
    const Ref<Engine::CanvasScaler> scaler =
        UIMgr::S->uiRoot()->rootCanvas()->Node().Get<Engine::CanvasScaler>();
    // The panels are scaled from this size, so it has to change sides together with the phone.
    scaler->SetReferenceResolution(isPortrait ? Engine::Vec2(750, 1334) : Engine::Vec2(1334, 750));
}

bool OpenWebLink(const std::string& link) {
    const std::string kind = Helper::LowerCase(link.substr(0, link.find(':') + 1));
    if (kind == "https:" || kind == "http:") return Engine::Machine::OpenLink(link);
    if (kind == "market:") {
        // Where no store opens, a message takes its place and the caller hears false.
        const bool hasStore = Outside::StoreApp::Open(link);
        if (!hasStore) FloatMessage::S->ShowMsg("Simulation: on a phone, the store opens now");
        return hasStore;
    }
    Log::w("Not a link to a page: {0}", link);
    return false;
}
bool GetInternetState() { return Engine::Machine::HasNetwork(); }
std::string GetLocalIPv4() { return Engine::Machine::LocalIPv4(); }

void DoBuzz(int64_t milliseconds) {
    // The default of 1 means that a player who never touched the setting gets the buzz.
    if (Engine::Settings::GetInt(EngineDefine::BUZZ_STATE, 1) > 0) CustomVibration::Vibrate(milliseconds);
}

// At 320 dots per inch, 100 pixels become 100 * 160 / 320 = 50. DP2Pixel is the inverse and turns
// 50 back into 100.
float Pixel2DP(float pixel) { return pixel * DisplayMetricsUtil::DEFAULT_DPI / ScreenDpi(); }
float DP2Pixel(float dp) { return ScreenDpi() / DisplayMetricsUtil::DEFAULT_DPI * dp; }

} // namespace Tovin::CustomExtensions
