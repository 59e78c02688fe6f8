#include "engine/storage/settings.h"
#include "framework/core/events/event_system.h"
#include "framework/core/platform/clip_board.h"
#include "framework/core/platform/custom_extensions_services.h"
#include "framework/core/platform/custom_vibration.h"
#include "framework/core/platform/device_info.h"
#include "framework/core/platform/display_metrics.h"
#include "framework/core/platform/install_referrer_mgr.h"
#include "framework/core/platform/services_above.h"
#include "framework/ui/ui_mgr.h"
#include "outside/android_device.h"
#include "tests/support/framework_test.h"
#include "tests/support/toasts.h"

using namespace Tovin;
using Engine::Settings;
using Texts = std::vector<std::string>;

namespace {

// Everything that happens, in its order.
Texts events;

struct FakeAds : IAdService {
    bool isReady = true;
    AdShowResultDelegate onClosed;

    bool IsAdReady(const std::string&) override { return isReady; }
    bool IsPlacementReady(const std::string& placement) override { return placement == "Mix"; }
    void Show(const std::string& placement, const std::string& tag, AdShowResultDelegate callBack,
              Run<>) override {
        events.push_back("show " + placement + " " + tag);
        onClosed = std::move(callBack);
    }
};
struct FakeAnalysis : IDataAnalysis {
    void CustomEvent(const std::string& id, const std::string& label) override {
        events.push_back(id + " " + label);
    }
};

class Services : public FrameworkTest {
protected:
    Services() {
        events.clear();
        auto made = std::make_unique<FakeAds>();
        ads = made.get();
        ServicesAbove::Install(std::move(made));
        ServicesAbove::Install(std::make_unique<FakeAnalysis>());
    }
    ~Services() override {
        ServicesAbove::Install(std::unique_ptr<IAdService>());
        ServicesAbove::Install(std::unique_ptr<IDataAnalysis>());
        CustomExtensions::SetAdCommonCallback(nullptr);
        Outside::AndroidDevice::Pretend({}, {});
    }
    Texts Happened() { return std::exchange(events, {}); }

    FakeAds* ads;
    Tovin::Run<bool> callback = [](bool isClicked) {
        events.push_back(isClicked ? "clicked" : "not clicked");
    };
};

} // namespace

TEST_F(Services, RewardedAdsPayOnlyWhenWatched) {
    CustomExtensions::SetAdCommonCallback([] { events.push_back("common"); });
    EventSystem::S->Register(EngineEventID::OnRewardAdsSuccess, OnEvent([](int, Args args) {
                                 events.push_back("event " + std::to_string(args.Count()));
                             }));

    CustomExtensions::PlayAd("AddLife", callback);
    EXPECT_EQ(Happened(),
              (Texts{"c_ads_reward_click AddLife", "c_ads_reward_ready AddLife", "show MainReward AddLife"}));
    ads->onClosed(true, false, true, "");
    ads->onClosed(false, true, true, "");
    EXPECT_EQ(Happened(), Texts());
    ads->onClosed(true, true, true, "coins");
    EXPECT_EQ(Happened(), (Texts{"clicked", "common", "c_ads_reward_succeed AddLife", "event 0"}));

    CustomExtensions::PlayAd("Box", nullptr, "Reward1", "Other");
    ads->onClosed(true, true, false, "");
    EXPECT_EQ(Happened(), (Texts{"c_ads_inter_cilck Box", "c_ads_inter_ready Box", "show Other Box", "common",
                                 "c_ads_inter_success Box"}));
}

TEST_F(Services, AdsThatArentReadyEndInSilence) {
    const Toasts toasts;
    ads->isReady = false;
    log.clear();
    CustomExtensions::PlayAd("Box", callback, "Reward1", "Other");
    CustomExtensions::PlayInterAd("Box", callback);
    EXPECT_EQ(Happened(), (Texts{"c_ads_inter_cilck Box", "c_ads_inter_cilck Box"}));
    EXPECT_TRUE(log.empty());
    CustomExtensions::PlayAd("AddLife", callback);
    EXPECT_EQ(Happened(), Texts{"c_ads_reward_click AddLife"});
    Step();
    EXPECT_EQ(toasts.Shown(), "Sorry, the video is not ready yet. Please try again later.");

    ServicesAbove::Install(std::unique_ptr<IAdService>());
    CustomExtensions::PlayInterAd("Box", callback);
    EXPECT_FALSE(CustomExtensions::IsMixViewAdReady("Mix"));
}

TEST_F(Services, InterstitialsNeedNoReward) {
    CustomExtensions::PlayInterAd("LevelEnd", callback);
    ads->onClosed(false, false, false, "");
    ads->onClosed(true, false, false, "");
    EXPECT_EQ(Happened(), (Texts{"c_ads_inter_cilck LevelEnd", "c_ads_inter_ready LevelEnd",
                                 "show MainInter LevelEnd", "not clicked", "c_ads_inter_success LevelEnd"}));
}

TEST_F(Services, AttributionAndBuzzingAreSettings) {
    const struct {
        const char* state;
        bool isNonOrganic;
    } cases[] = {{" Non-Organic ", true},
                 {"non-organic", true},
                 {"non-organic-editor", false},
                 {"organic", false},
                 {"", false}};
    for (const auto& [state, isNonOrganic] : cases) {
        Settings::SetText("AppsFlyerAttr", state);
        EXPECT_EQ(CustomExtensions::IsAfNonOrganic(), isNonOrganic) << state;
    }
    EXPECT_FALSE(InstallReferrerMgr::S->isNonOrganicUser() || InstallReferrerMgr::S->isInit());
    InstallReferrerMgr::S->SetTestModeB();
    EXPECT_TRUE(InstallReferrerMgr::S->isNonOrganicUser() && InstallReferrerMgr::S->isInit());
    EXPECT_EQ(Settings::GetText("AppsFlyerAttr"), "non-organic-editor");

    const Engine::Delegate<void(int64_t)> feel = [](int64_t time) { events.push_back(std::to_string(time)); };
    Outside::Vibrator::Felt().Add(feel);
    CustomExtensions::DoBuzz(30);
    Settings::SetInt("BuzzState", 0);
    CustomExtensions::DoBuzz(40);
    Outside::Vibrator::Felt().Remove(feel);
    EXPECT_EQ(Happened(), Texts{"30"});
}

TEST_F(Services, ScreensAreMeasuredInDp) {
    const struct {
        int dpi;
        float scale;
        ResolutionType type;
        int tenDp, thirtyPixels;
        ScreenSize size;
    } cases[] = {
        {480, 3, ResolutionType::xhdpi, 30, 9, ScreenSize::smartphoneSmall},
        {240, 1.5f, ResolutionType::hdpi, 15, 19, ScreenSize::smartphone}, // 499 dp wide
        {239, 239 / 160.0f, ResolutionType::hdpi, 15, 19, ScreenSize::tablet},
        {160, 1, ResolutionType::mdpi, 10, 29, ScreenSize::tablet},
        {120, 0.75f, ResolutionType::ldpi, 8, 39, ScreenSize::tablet},
        {0, 1, ResolutionType::mdpi, 10, 29, ScreenSize::tablet},
    };
    for (const auto& [dpi, scale, type, tenDp, thirtyPixels, size] : cases) {
        Singletons::Reset();
        Outside::AndroidDevice::Pretend(
            Outside::AndroidDisplay{.densityDpi = dpi, .heightPixels = 9, .widthPixels = 4}, {});
        EXPECT_EQ(DisplayMetricsUtil::GetScreenSize_DEBUG(), ScreenSize::smartphoneSmall);
        EXPECT_FLOAT_EQ(DisplayMetricsUtil::GetScale(), scale);
        EXPECT_EQ(DisplayMetricsUtil::GetResolutionType(), type) << dpi;
        EXPECT_EQ(DisplayMetricsUtil::DpToPixel(10), tenDp) << dpi;
        EXPECT_EQ(DisplayMetricsUtil::PixelToDp(30), thirtyPixels) << dpi;
        EXPECT_EQ(DisplayMetricsUtil::GetScreenSize(), size) << dpi;
        EXPECT_EQ(DisplayMetricsAndroid::S->ShortSidePixels, 4);
    }
    EXPECT_TRUE(DisplayMetricsUtil::isScreenPortrait());
    EXPECT_FLOAT_EQ(DisplayMetricsUtil::GetShortSideInInch(), 4.7f);
    EXPECT_FLOAT_EQ(DisplayMetricsUtil::GetShortSideInCentimeters(), 11.9f);
}

TEST_F(Services, PanelsTurnWithTheGame) {
    const auto scaler = UIMgr::S->uiRoot()->rootCanvas()->Node().Get<Engine::CanvasScaler>();
    CustomExtensions::SetGameOrientatio(false);
    EXPECT_EQ(scaler->ReferenceResolution(), Engine::Vec2(1334, 750));
    CustomExtensions::SetGameOrientatio(true);
    EXPECT_EQ(scaler->ReferenceResolution(), Engine::Vec2(750, 1334));
}

TEST_F(Services, DevicesHaveAnId) {
    const std::string own = DeviceInfoHelper::GetUUID();
    EXPECT_FALSE(own.empty());
    log.clear();
    EXPECT_EQ(DeviceID::Get(), "android_" + own);
    EXPECT_EQ(log.size(), 1u);
    Outside::AndroidDevice::Pretend({}, "");
    EXPECT_EQ(DeviceID::Get(), "android_" + own);
    Outside::AndroidDevice::Pretend({}, "a1b2");
    EXPECT_EQ(DeviceID::Get(), "a1b2_" + own);
    EXPECT_EQ(log.size(), 1u);
}

TEST_F(Services, CopyingTellsThePlayerOrTheLog) {
    const Toasts toasts;
    AndroidClipBoard phone;
    phone.SetText("one", "Copied!");
    Step();
    EXPECT_EQ(toasts.Shown(), "Copied!");
    EXPECT_EQ(phone.GetText(), "one");
    EditorClipBoard editor;
    editor.SetText("two", "ignored");
    EXPECT_TRUE(Logged("Copied: two"));
    EXPECT_FALSE(Logged("ignored"));
    EXPECT_EQ(phone.GetText(), "two");
}
