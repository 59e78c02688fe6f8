/*
 * Tests ads that have a place on the screen, and the panels around them, against simulated ads
 * instead of scripted ones. A view or panel asks for an ad, simulated seconds pass until it is
 * loaded, and Seen then tells which area it covers in pixels. That area is compared with the place
 * of a node, or with an empty rectangle where the ad must be gone. Other tests read the texts and
 * parts of panels and press their buttons.
 */
#include "ads/testing/ad_test_panel.h"
#include "ads/testing/ad_video_panel.h"
#include "ads/views/ad_banner_view.h"
#include "ads/views/ad_mix_view_view.h"
#include "ads/views/native_ad_panel.h"
#include "ads/views/taurus_x_native_ad_handler.h"
#include "engine/render/renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/slider.h"
#include "framework/tables/sheets/td_ad_view_tables.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/ui/ui_data.h"
#include "outside/ads/simulated_ad.h"
#include "outside/ads/simulated_banner.h"
#include "tests/ads/ads_test.h"

using namespace Tovin;
using Engine::Rect;
using Engine::Vec2;
using Outside::SimulatedBanner;

namespace {

// Ads that stand on the screens of the game, with those that a desktop shows.
class AdViews : public AdsTest {
protected:
    AdViews() {
        // Takes away the scripted source that AdsTest has set, so these tests must not use network
        // or Ad().
        Outside::AdMediation::SetSource(nullptr);
        ResMgr::S->InitResMgr();
        TDAdConfigTable::RefreshDataList({Unit("B", Tovin::AdType::Banner, "Banner0", 9),
                                          Unit("M", Tovin::AdType::MixView, "Mix0", 9),
                                          Unit("R", Tovin::AdType::RewardedVideo, "Reward0", 9)});
        // The cells follow the header in SetPlacements: enabled, no reward when disabled, interval
        // 0, group -1 and no waiting time. Foot and LeardBanner share one slot.
        SetPlacements("Foot Banner0 ~ 1 0 0 -1 0,LeardBanner Banner0 ~ 1 0 0 -1 0,Shop Mix0 ~ 1 0 0 -1 0");
        // The interactive area names the action and the icon, so a touch on the title must not
        // count as a click.
        TDAdNativeViewTable::Parse(
            Sheet("Id\tLayoutName\tWidthType\tWidth\tInteractiveArea\tHeightType\tHeight\n"
                  "Mix0\ttaurusx_ads_nativead_medium\tPixel\t321\taction|icon\tPixel\t241\n"));
        // Comes last because it tells the manager that the sheets have been read.
        StartAds();
    }
    static Ref<SceneObject> MakeNode(Vec2 place) {
        const auto node = SceneObject::Create("View", UIMgr::S->uiRoot()->panelRoot());
        node->Add<Engine::RectTransform>()->SetAnchoredPosition(place);
        return node;
    }
    // An empty rectangle stands for no banner, so tests compare with Rect() to see that an ad is
    // gone.
    static Rect Seen() {
        const auto banner = Engine::FindComponent<SimulatedBanner>();
        return banner ? banner->Area() : Rect();
    }
    // Touches the named part of the ad.
    static void Touch(const char* part) {
        const auto root = Engine::FindComponent<SimulatedBanner>();
        root->Node().Find(std::string("Canvas/Frame/Card/") + part)->Get<Engine::Button>()->onClick();
    }
    // Turns a node's place into pixels through the camera of the UI, which makes it comparable
    // with Seen.
    static Vec2 OnScreen(const SceneObject& node) {
        return Engine::ToScreen(node.Position(), UIMgr::S->uiRoot()->uiCamera());
    }
    // A panel has to be in the table before it can be opened. The second that passes lets it
    // finish opening.
    static void Open(SDKUI id, const char* name, std::vector<Arg> args = {}) {
        UIDataTable::SetABMode(true);
        UIDataTable::AddPanelData(id, nullptr, name, true, 0);
        UIMgr::S->OpenPanel(id, std::move(args));
        StepSeconds(1);
        ASSERT_TRUE(UIMgr::S->FindPanel(id));
    }
    static const SceneObject& Part(SDKUI id, const char* path) {
        return *UIMgr::S->FindPanel(id)->Node().Find(path);
    }
    static void Press(SDKUI id, const char* path) { Part(id, path).Get<Engine::Button>()->onClick(); }
};

} // namespace

TEST_F(AdViews, ABannerStaysWithItsPlaceOnTheScreen) {
    const auto node = MakeNode({0, -200});
    // The node sleeps while its fields are read, so that the view wakes up knowing its placement.
    node->SetActive(false);
    const auto view = node->Add<AdBannerView>();
    auto authored =
        Engine::JsonDocument::Parse(R"({"m_AdPlacementName": "Foot", "m_IsDynamicPosition": true})", "test");
    Engine::FieldReader reader(authored.Root());
    view->Fields(reader);
    node->SetActive(true);
    EXPECT_EQ(Seen(), Rect()) << "it isn't loaded yet";
    StepSeconds(2);
    EXPECT_EQ(Seen().size, Vec2(300, 250));
    for (const Vec2 place : {Vec2(0, -200), Vec2(100, 300)}) {
        node->Rect()->SetAnchoredPosition(place);
        // The ad follows the node within two frames. The 1.5 pixels allowed leave room for
        // rounding.
        Step(2);
        EXPECT_LT(glm::distance(Seen().Center(), OnScreen(*node)), 1.5f);
    }
    EXPECT_GT(node->Rect()->Size().x, 250);
    StepSeconds(70); // it is loaded anew meanwhile
    EXPECT_EQ(Seen().size, Vec2(300, 250));
    node->SetActive(false);
    Step(2);
    EXPECT_EQ(Seen(), Rect());
    node->SetActive(true);
    // Three frames are far less than the loading took, so the ad comes back without a new wait.
    Step(3);
    EXPECT_EQ(Seen().size, Vec2(300, 250));
}

TEST_F(AdViews, ACardIsTriedUntilItIsThere) {
    int shown = 0, clicked = 0;
    EventSystem::S->Register(SDKEventID::OnMixViewViewShowed, OnEvent([&](int, Args) { ++shown; }));
    EventSystem::S->Register(SDKEventID::OnMixViewViewClicked, OnEvent([&](int, Args) { ++clicked; }));
    const auto view = MakeNode({0, 0})->Add<AdMixViewView>();
    // Nothing is bound yet, so this must do nothing; the count of shown cards is still 0 further
    // down.
    view->ShowAd(0, 0, 0);
    view->BindAdInterface("Shop");
    EXPECT_TRUE(view->IsAdTimeShowable());
    // Stops game time. The six seconds that follow would be enough to load and show the card, as
    // the next test shows.
    Engine::Clock::SetTimeScale(0);
    view->SetRetryParams(2, 4);
    view->ShowAd(100, 200, AdMixAdInterface::kCustomPlace);
    StepSeconds(6);
    EXPECT_EQ(shown, 0) << "not while the game stands still";
    Engine::Clock::SetTimeScale(1);
    StepSeconds(10);
    EXPECT_EQ(shown, 1);
    // Places are given for a screen 750 wide and count down from the top, while pixels count up.
    // On a screen 1500 wide a unit is 2 pixels, so the card's left edge is at 200 and its top 400
    // below the upper rim.
    const float unit = Engine::Renderer::ScreenSize().x / 750;
    EXPECT_NEAR(Seen().min.x, 100 * unit, 1.5);
    EXPECT_NEAR(Seen().Max().y, Engine::Renderer::ScreenSize().y - 200 * unit, 1.5);

    Touch("title");
    EXPECT_EQ(clicked, 0);
    Touch("icon");
    EXPECT_EQ(clicked, 1);
    view->HideAd();
    Step(2);
    EXPECT_EQ(Seen(), Rect());
}

TEST_F(AdViews, ACardGoesWithItsScreen) {
    const auto node = MakeNode({0, 0});
    const auto view = node->Add<AdMixViewView>();
    view->BindAdInterface("Shop");
    StepSeconds(6);
    view->ShowAd(100, 200, AdMixAdInterface::kCustomPlace);
    Step(2);
    EXPECT_NE(Seen(), Rect());
    // Nobody hides the ad here; the end of the node alone has to take it off the screen.
    Engine::Destroy(node);
    Step(3);
    EXPECT_EQ(Seen(), Rect());
}

TEST_F(AdViews, ABannerGivesItsRoomBack) {
    AdsMgr::S->ShowBannerAd("Foot", Tovin::AdSize::Banner, AdPosition::Top, 0, 0);
    StepSeconds(2);
    EXPECT_NE(Seen(), Rect());
    // Destroys the ad at its handler, without the manager. After HideAdById the same placement
    // must still be able to load and show a new one.
    Slot("Banner0")->GetHandlerList()[0].As<TaurusXAdBannerHandler>()->DestryAD();
    Step(3);
    EXPECT_EQ(Seen(), Rect());
    AdsMgr::S->HideAdById("Foot");
    AdsMgr::S->ShowBannerAd("Foot", Tovin::AdSize::Banner, AdPosition::Top, 0, 0);
    StepSeconds(2);
    EXPECT_NE(Seen(), Rect());
}

TEST_F(AdViews, ANativeAdFillsTheGamesOwnPicture) {
    // There is no handler of this name yet, so the panel opens and logs that.
    Open(SDKUI::NativeAdPanel, "Ads/NativeAdPanel", {std::string("Grove")});
    EXPECT_TRUE(Logged("Not Find AdHandler:Grove"));
    NativeAdHandlerPanel::Open();
    // A second call has to leave adRoot usable, since the handler is placed beneath it.
    NativeAdHandlerPanel::Open();
    const auto handler =
        SceneObject::Create("Grove", NativeAdHandlerPanel::adRoot)->Add<TaurusXNativeAdHandler>();
    // The name links the two: the panel is opened with the same word and looks its handler up by
    // it.
    handler->SetAdName("Grove");
    UIMgr::S->OpenPanel(SDKUI::NativeAdPanel, {std::string("Grove")});
    Step(2);
    // Until the ad arrives, the panel shows that it is loading and hides the button for the
    // action.
    EXPECT_TRUE(Part(SDKUI::NativeAdPanel, "Window/Loading").IsActive());
    EXPECT_FALSE(Part(SDKUI::NativeAdPanel, "Window/Action").IsActive());
    StepSeconds(2);
    EXPECT_EQ(Part(SDKUI::NativeAdPanel, "Window/Ribbon/Title").Get<Engine::Text>()->GetText(),
              "Parasol Grove");
    EXPECT_TRUE(Part(SDKUI::NativeAdPanel, "Window/Cover").Get<Engine::Image>()->GetSprite());
    EXPECT_FALSE(Part(SDKUI::NativeAdPanel, "Window/Loading").IsActive());
    EXPECT_TRUE(Part(SDKUI::NativeAdPanel, "Window/Action").IsActive());
    EXPECT_EQ(handler->adState(), AdState::Showing);
}

TEST_F(AdViews, ASplashGoesByItself) {
    // Drops what was reported during the set-up, so that the splash is the sole report compared
    // below.
    Happened();
    AdsMgr::S->ShowSpalshAD();
    Step(3);
    ASSERT_TRUE(Engine::FindComponent<Outside::SimulatedAd>());
    // The blank at the end is the separator before an empty label.
    EXPECT_EQ(Happened(), Texts{"ShowSplashAD "});
    StepSeconds(21);
    // Nobody has tapped or closed it; 21 seconds are enough for it to go.
    EXPECT_FALSE(Engine::FindComponent<Outside::SimulatedAd>());
}

// --- the developers' panels ---

TEST_F(AdViews, DevelopersTryEachFormat) {
    Open(SDKUI::AdTestPanel, "Ads/AdTestPanel");
    const auto text = [](const char* path) {
        return Part(SDKUI::AdTestPanel, path).Get<Engine::Text>()->GetText();
    };
    EXPECT_EQ(text("Window/Service1/Label"), "TaurusXAdsAdapter");
    // One service is set up, so the second row has nothing to show and is hidden.
    EXPECT_FALSE(Part(SDKUI::AdTestPanel, "Window/Service2").IsActive());
    Part(SDKUI::AdTestPanel, "Window/Banner/Placement").Get<Engine::InputField>()->SetText("Foot");
    Press(SDKUI::AdTestPanel, "Window/Banner/Show");
    Step();
    EXPECT_EQ(text("Window/Banner/State"), "Loading");
    StepSeconds(2);
    EXPECT_EQ(text("Window/Banner/State"), "Loaded");
    EXPECT_EQ(Seen().size, Vec2(320, 50));
    Press(SDKUI::AdTestPanel, "Window/Banner/Other");
    Step(2);
    EXPECT_EQ(Seen(), Rect());
    // A failed state has no name and gives an empty text.
    EXPECT_EQ(AdTestPanel::AdState2Name(AdState::Failed), "");
}

TEST_F(AdViews, DevelopersMoveABanner) {
    constexpr SDKUI kPanel = SDKUI::NativeBannerTestPanel;
    Open(kPanel, "Ads/NativeBannerTestPanel");
    Press(kPanel, "Window/Load");
    Part(kPanel, "Window/X").Get<Engine::InputField>()->SetText("300");
    Part(kPanel, "Window/SliderX").Get<Engine::Slider>()->SetValue(0.5f);
    // The field gives the range and the slider the share of it: 0.5 * 300 = 150.
    EXPECT_EQ(Part(kPanel, "Banner").LocalPosition(), Engine::Vec3(150, 0, 0));
    StepSeconds(2);
    EXPECT_LT(glm::distance(Seen().Center(), OnScreen(Part(kPanel, "Banner"))), 1.5f);
    Press(kPanel, "Window/Close");
    Step(3);
    EXPECT_EQ(Seen(), Rect());
}

TEST_F(AdViews, DevelopersCountVideos) {
    constexpr SDKUI kPanel = SDKUI::VideoADPanel;
    TDLanguageTable::Parse(Sheet("Id\tValue\n")); // texts show their keys
    // Lets the video load before the panel opens, so that its item shows "True" below.
    StepSeconds(6);
    Open(kPanel, "Ads/ADVideoPanel");
    // The text is brought up to date by the Count button, so each reading presses it first.
    const auto progress = [] {
        Press(kPanel, "Window/Count");
        return Part(kPanel, "Window/Progress").Get<Engine::Text>()->GetText();
    };
    // Says that no ad has been watched yet.
    EXPECT_EQ(progress(), "您暂时还未观看过广告");
    const auto items = UIMgr::S->FindPanel(kPanel)->Node().GetAllInChildren<VideoItem>();
    // Of the three units in the fixture just one is a rewarded video, which makes one item.
    ASSERT_EQ(items.size(), 1u);
    EXPECT_EQ(items[0]->Node().Find("State")->Get<Engine::Text>()->GetText(), "True");
    items[0]->Node().Find("Show")->Get<Engine::Button>()->onClick();
    // Says that one ad of the platform named in Unit, and one in all, have been watched. The press
    // on Show counts at once, without waiting for the video to end.
    EXPECT_EQ(progress(), "恭喜你，已经看wesdk平台1个广告共计观看了1个广告");
}
