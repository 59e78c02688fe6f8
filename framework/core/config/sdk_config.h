#pragma once

#include <string>

#include "engine/assets/config_asset.h"
#include "framework/core/actors/singleton.h"
#include "framework/core/config/sdk_adapter_config.h"

namespace Tovin {

struct DataAnalysisConfig {
    bool isEnable = true; // all of analytics
    AppsflyerConfig appsflyerConfig;
    FacebookDataConfig facebookConfig;
    FirebaseDataConfig firebaseConfig;
    TalkingDataConfig talkingDataConfig;
    TTEvtConfig ttEvtConfig;
    RangersConfig rangersConfig;
    EmbedSDKConfig embedsdkConfig;

    template <class V> void Fields(V& v) {
        v("isEnable", isEnable);
        v("appsflyerConfig", appsflyerConfig);
        v("facebookConfig", facebookConfig);
        v("firebaseConfig", firebaseConfig);
        v("talkingDataConfig", talkingDataConfig);
        v("ttEvtConfig", ttEvtConfig);
        v("rangersConfig", rangersConfig);
        v("embedsdkConfig", embedsdkConfig);
    }
};

struct AdsConfig {
    bool isEnable = true; // all ads
    float interstitialAdCoolingTime = 30;
    float rewardedVideoAdCoolingTime = 30;
    TaurusXAdsConfig taurusXAdAdsConfig;

    template <class V> void Fields(V& v) {
        v("isEnable", isEnable);
        v("interstitialAdCoolingTime", interstitialAdCoolingTime);
        v("rewardedVideoAdCoolingTime", rewardedVideoAdCoolingTime);
        v("taurusXAdAdsConfig", taurusXAdAdsConfig);
    }
};

struct FBConfig {
    std::string appLinkAndroid, appLinkiOS;
    std::string previewImageAndroid, previewImageiOS;
    std::string shareLink;

    template <class V> void Fields(V& v) {
        v("appLinkAndroid", appLinkAndroid);
        v("appLinkiOS", appLinkiOS);
        v("previewImageAndroid", previewImageAndroid);
        v("previewImageiOS", previewImageiOS);
        v("shareLink", shareLink);
    }
};
struct SocialConfig {
    bool isEnable = true;
    FBConfig fbConfig;

    template <class V> void Fields(V& v) {
        v("isEnable", isEnable);
        v("fbConfig", fbConfig);
    }
};

// Which parts of the cash-reward service the game uses.
struct ROXH5Config {
    bool enable = false;
    template <class V> void Fields(V& v) { v("enable", enable); }
};
struct ROXShareConfig {
    bool enable = false;
    std::string shareUrl;
    template <class V> void Fields(V& v) {
        v("enable", enable);
        v("shareUrl", shareUrl);
    }
};
struct ROXSectConfig {
    bool enable = false;
    template <class V> void Fields(V& v) { v("enable", enable); }
};
struct ROXChatConfig {
    bool enable = false;
    int interval = 10; // seconds between two looks for messages
    template <class V> void Fields(V& v) {
        v("enable", enable);
        v("interval", interval);
    }
};
struct RichOXConfig {
    bool isEnable = false; // without it no call reaches the service
    bool debug = false;
    int strategyId = 0; // until the player's country says otherwise
    std::string platformId;
    std::string wechatAppId;
    bool customDeviceID = false; // the service knows the device by our id instead of its own
    ROXH5Config roxH5Config;
    ROXShareConfig roxShareConfig;
    ROXSectConfig roxSectConfig;
    ROXChatConfig roxChatConfig;

    template <class V> void Fields(V& v) {
        v("isEnable", isEnable);
        v("debug", debug);
        v("strategyId", strategyId);
        v("platformId", platformId);
        v("wechatAppId", wechatAppId);
        v("customDeviceID", customDeviceID);
        v("roxH5Config", roxH5Config);
        v("roxShareConfig", roxShareConfig);
        v("roxSectConfig", roxSectConfig);
        v("roxChatConfig", roxChatConfig);
    }
};

// The remote value that sorts players into segments, and how analytics call it.
struct FirebaseConfig {
    std::string description = "Ecpm_bonus_events";
    std::string remoteName = "Ecpm_bonus";

    template <class V> void Fields(V& v) {
        v("description", description);
        v("remoteName", remoteName);
    }
};

// Missions that credit the player, and the diamonds that fly when they do.
struct WithdrawConfig {
    std::string signId;        // the daily sign-in
    std::string diamondRateId; // its prize is the number of diamonds for what an ad earned
    std::string diamondId;     // credits them
    std::string diamondPrefabPath = "Prefab/FlyDiamond";
    std::string diamondFlyTargetName = "BtnDiamond";
    std::string piggyBankFlyTargetName = "BtnPiggyBank";
    int flyDiamondNum = 40;

    template <class V> void Fields(V& v) {
        v("signId", signId);
        v("diamondRateId", diamondRateId);
        v("diamondId", diamondId);
        v("diamondPrefabPath", diamondPrefabPath);
        v("diamondFlyTargetName", diamondFlyTargetName);
        v("piggyBankFlyTargetName", piggyBankFlyTargetName);
        v("flyDiamondNum", flyDiamondNum);
    }
};

// The game's identities and the outside services it talks to: the authored asset "Config/SDKConfig", loaded
// on first use. There is no default one; without it `S` reads as empty.
class SDKConfig final : public Engine::ConfigAsset {
public:
    static constexpr SingletonAccess<SDKConfig> S{};

    void InitSDKConfig() const;
    const std::string& bundleID() const { return bundleIDAndroid; }

    std::string bundleIDIos;
    std::string bundleIDAndroid;
    std::string iosAppID;
    std::string channelID;
    DataAnalysisConfig dataAnalysisConfig;
    AdsConfig adsConfig;
    SocialConfig socialConfig;
    RichOXConfig richOXConfig;
    FirebaseConfig firebaseConfig;
    WithdrawConfig withdrawConfig;

    template <class V> void Fields(V& v) {
        v("bundleIDIos", bundleIDIos);
        v("bundleIDAndroid", bundleIDAndroid);
        v("iosAppID", iosAppID);
        v("channelID", channelID);
        v("dataAnalysisConfig", dataAnalysisConfig);
        v("adsConfig", adsConfig);
        v("socialConfig", socialConfig);
        v("richOXConfig", richOXConfig);
        v("firebaseConfig", firebaseConfig);
        v("withdrawConfig", withdrawConfig);
    }

private:
    friend SingletonAccess<SDKConfig>;
    static SDKConfig* Instance();
};

} // namespace Tovin
