/*
 * Checks how units from the ad sheet become slots and how these load, rest after failures, report
 * earnings and refresh. A test fills the sheet first, since the slots are made from it at the
 * start, then moves the clock with Step and lets single ads tell of success or failure.
 * network->loads, shows and hides list the requests in order and keep growing unless cleared, so
 * later expectations repeat the earlier entries.
 */
#include "framework/core/events/event_system.h"
#include "framework/core/platform/display_metrics.h"
#include "framework/tables/sheets/td_ad_view_tables.h"
#include "tests/ads/ads_test.h"

using namespace Tovin;
using Outside::AdFormat;

namespace {

class AdLoading : public AdsTest {
protected:
    // Two passes of every waterfall; the first one comes a period after the start.
    static void PassTicks(int count) {
        // One frame just longer than a period, so each step brings a pass; 2.9 s after the start
        // there is none yet.
        for (int i = 0; i < count; ++i) Step(1, 3.1);
    }
    // rank is the place in the slot's list, 0 for the best unit. Neither the slot nor the place is
    // checked, so both must exist.
    static AdState StateOf(const std::string& slot, int rank) {
        return Slot(slot)->GetHandlerList()[static_cast<size_t>(rank)]->adState();
    }
    void Loaded(const std::string& unit) {
        Ad(unit).TellLoaded(Served(Ad(unit).Format()));
        Step();
    }
    void Failed(const std::string& unit, const std::string& text) {
        Ad(unit).TellFailed({3, text});
        Step();
    }
};

} // namespace

TEST_F(AdLoading, BeginsOnceServicesAndSheetsAreThereInAnyOrder) {
    // The sheets come last in the first order; in the second they come first, 10 s ahead of the
    // services. Both have to end in a single load of A.
    const std::vector<std::function<void()>> orders[] = {
        {[] { AdsMgr::S->Init(); }, [] { AdsMgr::S->InitAllAdData(); }, [] { AdsMgr::S->PreloadAllAd(); },
         [] { AdsMgr::S->OnSheetsRead(); }},
        {[] { AdsMgr::S->OnSheetsRead(); }, [] { Step(10, 1); }, [] { AdsMgr::S->Init(); },
         [] { AdsMgr::S->InitAllAdData(); }, [] { AdsMgr::S->PreloadAllAd(); }}};
    for (const auto& order : orders) {
        TDAdConfigTable::RefreshDataList({Unit("A", Tovin::AdType::RewardedVideo, "Reward0", 5)});
        for (const auto& step : order) step();
        PassTicks(1);
        EXPECT_EQ(network->loads, Texts{"A"});
        // The network outlives the reset, so its list is emptied by hand. The lines after it give
        // the next order a manager that knows nothing of this one.
        network->loads.clear();
        Engine::FrameLoop::ShutDown();
        Singletons::Reset();
        Engine::Application::BeginRun();
    }
}

TEST_F(AdLoading, StartsTheMediationWithoutConsentUntilItIsGiven) {
    Texts calls;
    const Engine::Delegate<void(const std::string&)> hear = [&](const std::string& call) {
        calls.push_back(call);
    };
    Outside::AdMediation::Called().Add(hear);
    StartAds();
    // hear refers to the local calls, so it must leave the static delegate before the test ends.
    Outside::AdMediation::Called().Remove(hear);
    // One log, trackers 0 to 10, consent and init: 1 + 11 + 1 + 1 = 14. It is an ASSERT because
    // calls[13] is read below.
    ASSERT_EQ(calls.size(), 14u);
    EXPECT_EQ(calls.front(), "log 1");
    EXPECT_EQ(calls[1], "tracker 0");
    EXPECT_EQ(calls[11], "tracker 10");
    EXPECT_EQ(calls[12], "consent 0");
    EXPECT_EQ(calls[13], "init " + SDKConfig::S->adsConfig.taurusXAdAdsConfig.appIDAndroid);
}

TEST_F(AdLoading, MakesSlotsFromTheSheet) {
    auto noUnitId = Unit("NoId", Tovin::AdType::RewardedVideo, "Reward0", 9);
    noUnitId.UnitIDAndroid.clear();
    auto sameUnit = Unit("Same", Tovin::AdType::RewardedVideo, "Reward0", 9);
    sameUnit.UnitIDAndroid = "A";
    auto stranger = Unit("Stranger", Tovin::AdType::RewardedVideo, "Reward0", 9);
    stranger.AdPlatform = "other";
    // Two of the seven rows become handlers. Cheap drops out at -100000 where A with -99999 still
    // passes, NoId has no unit id, Same repeats A's, Stranger's platform has no adapter, and N's
    // kind makes no slot. Mixed joins although it is an interstitial.
    TDAdConfigTable::RefreshDataList({Unit("A", Tovin::AdType::RewardedVideo, "Reward0", -99999),
                                      Unit("Cheap", Tovin::AdType::RewardedVideo, "Reward0", -100000),
                                      noUnitId, sameUnit, stranger,
                                      Unit("Mixed", Tovin::AdType::Interstitial, "Reward0", 7),
                                      Unit("N", Tovin::AdType::NativeAD, "Native0", 1)});
    SetPlacements("MainReward Reward0 Lost 1 0 0 -1 5");
    StartAds();
    Texts units;
    for (const auto& handler : Slot("Reward0")->GetHandlerList()) units.push_back(handler->adConfig()->id);
    EXPECT_EQ(units, (Texts{"Mixed", "A"})) << "best first; the slot's type is that of its first row";
    EXPECT_EQ(Slot("Reward0")->adType(), Tovin::AdType::RewardedVideo);
    EXPECT_FALSE(Slot("Native0"));
    EXPECT_EQ(Happened(), (Texts{"IPU_RewardVideo INIT daily", "InterfaceInitFailed 3"}));
    EXPECT_TRUE(Logged("Not Find AdAdapter For Ad:Stranger"));
    EXPECT_TRUE(Logged("Not Find AdInterface For AdPlacement:MainReward"));
    EXPECT_FALSE(AdsMgr::S->GetAdInterfaceByPlacementID("Nowhere"));
    EXPECT_TRUE(Logged("Not Find Placement:Nowhere"));

    // New units join; those that are there keep the rank they had.
    TDAdConfigTable::RefreshDataList({Unit("A", Tovin::AdType::RewardedVideo, "Reward0", 50),
                                      Unit("New", Tovin::AdType::RewardedVideo, "Reward0", 20)});
    // New with 20 goes before Mixed with 7. A has 50 in the sheet now but still ranks by its old
    // -99999, so it stays last. Mixed stays although its row is gone.
    AdsMgr::S->ReInitAllAdData();
    EXPECT_EQ(Slot("Reward0")->GetHandlerList().size(), 3u);
    EXPECT_EQ(Slot("Reward0")->GetHandlerList().front()->adConfig()->id, "New");
    EXPECT_EQ(Slot("Reward0")->GetHandlerList().back()->adConfig()->id, "A");
}

TEST_F(AdLoading, ReachesASlotThatGetsItsFirstUnitLater) {
    // Its only unit is useless, so the slot has nothing to load at first. New has to be reached by
    // the passes that already run, without another PreloadAllAd.
    auto useless = Unit("A", Tovin::AdType::RewardedVideo, "Reward0", 9);
    useless.UnitIDAndroid.clear();
    TDAdConfigTable::RefreshDataList({useless});
    StartAds();
    PassTicks(1);
    TDAdConfigTable::RefreshDataList({Unit("New", Tovin::AdType::RewardedVideo, "Reward0", 20)});
    AdsMgr::S->ReInitAllAdData();
    PassTicks(1);
    EXPECT_EQ(network->loads, Texts{"New"});
}

TEST_F(AdLoading, AsksTheBestUnitsFirstAndStopsAtALoadedOne) {
    TDAdConfigTable::RefreshDataList({Unit("C", Tovin::AdType::RewardedVideo, "Reward0", 80),
                                      Unit("A", Tovin::AdType::RewardedVideo, "Reward0", 100),
                                      Unit("B", Tovin::AdType::RewardedVideo, "Reward0", 90)});
    StartAds();
    Step(1, 2.9);
    EXPECT_EQ(network->loads, Texts());
    PassTicks(1);
    EXPECT_EQ(network->loads, Texts{"A"});
    // A hasn't answered yet, so this pass goes on to B.
    PassTicks(1);
    EXPECT_EQ(network->loads, (Texts{"A", "B"}));
    Failed("A", "No fill");
    Loaded("B");
    PassTicks(3);
    EXPECT_EQ(network->loads, (Texts{"A", "B"})) << "C can't be better than B";
    EXPECT_TRUE(Slot("Reward0")->isAdReady());
}

TEST_F(AdLoading, RestsAfterFailures) {
    TDAdConfigTable::RefreshDataList({Unit("A", Tovin::AdType::MixFullScreen, "Mix0", 5)});
    StartAds();
    PassTicks(1);
    // Until its first success a unit waits as long as full-screen ads do.
    Failed("A", "No fill");
    // Still resting after 49 s, free after 51. Once the unit has loaded, the same failure costs
    // only between 9 and 11 s.
    Step(1, 49);
    EXPECT_EQ(StateOf("Mix0", 0), AdState::Failed);
    Step(1, 2);
    EXPECT_NE(StateOf("Mix0", 0), AdState::Failed);
    PassTicks(1);
    Loaded("A");
    Failed("A", "No fill");
    Step(1, 9);
    EXPECT_EQ(StateOf("Mix0", 0), AdState::Failed);
    Step(1, 2);
    EXPECT_NE(StateOf("Mix0", 0), AdState::Failed);

    // One that loads after all while it rests is there at once.
    Failed("A", "No fill");
    Loaded("A");
    // Longer than either rest: the end of a rest must not take the loaded state away.
    Step(1, 60);
    EXPECT_EQ(StateOf("Mix0", 0), AdState::Loaded);
}

TEST_F(AdLoading, SeriousFailuresMarkTheKindOfAdForAWhile) {
    const struct {
        std::optional<std::string> text;
        bool isSerious;
    } cases[] = {{"Time-out", true}, {"", true}, {"NO FILL", false}, {"Network error", false}, {{}, false}};
    for (const auto& [text, isSerious] : cases)
        EXPECT_EQ(AdHandler::CheckIsSeriousFailedError(text), isSerious) << text.value_or("nothing");

    TDAdConfigTable::RefreshDataList({Unit("A", Tovin::AdType::RewardedVideo, "Reward0", 9),
                                      Unit("B", Tovin::AdType::RewardedVideo, "Reward0", 5)});
    StartAds();
    PassTicks(2);
    // Looks at B, which hasn't failed itself, so the mark is seen to reach beyond the failed unit.
    const auto isMarked = [] { return !Slot("Reward0")->GetHandlerList()[1]->isAdPlatformEnable(); };
    Failed("A", "Time-out");
    EXPECT_TRUE(isMarked());
    Step(1, 10);
    Failed("A", "Time-out"); // doesn't prolong it
    // 34 s after the first failure the mark is still there, after 36 s it is gone. Had the second
    // failure prolonged it by its 10 s, it would last to about 45.
    Step(1, 24);
    EXPECT_TRUE(isMarked());
    Step(1, 2);
    EXPECT_FALSE(isMarked());
}

TEST_F(AdLoading, ReportsWhatAdsEarned) {
    TDAdConfigTable::RefreshDataList({Unit("V", Tovin::AdType::RewardedVideo, "Reward0", 9),
                                      Unit("I", Tovin::AdType::Interstitial, "Inter0", 9)});
    StartAds();
    PassTicks(1);
    std::vector<float> earned;
    int completed = 0;
    EventSystem::S->Register(SDKEventID::OnAdECPM,
                             OnEvent([&](int, Args args) { earned.push_back(args.Get<float>(0)); }));
    EventSystem::S->Register(SDKEventID::OnAdECPM_R, OnEvent([&](int, Args) { ++completed; }));

    Ad("V").TellLoaded({AdFormat::RewardedVideo, 1, 20});
    // Completing and closing earn nothing without the reward. Once that is told, the next close
    // reports the 20.
    Ad("V").TellCompleted();
    Ad("V").TellClosed();
    EXPECT_EQ(earned, std::vector<float>());
    Ad("V").TellRewarded();
    Ad("V").TellClosed();
    EXPECT_EQ(earned, std::vector<float>{20});
    EXPECT_EQ(completed, 1);

    const auto inner =
        std::make_shared<Outside::AdLineItem>(Outside::AdLineItem{AdFormat::Interstitial, 3, 12.5f});
    // The number after the format decides what counts: with 1 the item's own 8, even beside an
    // inner item; with 47 the inner 12.5; with 56 nothing, though an event with 0 is still sent.
    const struct {
        Outside::AdLineItem lineItem;
        float earned;
    } cases[] = {{{AdFormat::Interstitial, 1, 8}, 8},
                 {{AdFormat::Interstitial, 1, 8, inner}, 8},
                 {{AdFormat::Interstitial, 47, 8, inner}, 12.5f},
                 {{AdFormat::Interstitial, 56, 8}, 0}};
    for (const auto& one : cases) {
        earned.clear();
        Ad("I").TellLoaded(one.lineItem);
        Ad("I").TellClosed();
        EXPECT_EQ(earned, std::vector<float>{one.earned}) << one.lineItem.ToText();
    }
}

TEST_F(AdLoading, MixedViewsLoadAnewWhenHiddenAndAfterFailures) {
    TDAdConfigTable::RefreshDataList({Unit("M", Tovin::AdType::MixView, "Mix0", 5)});
    TDAdNativeViewTable::Parse(
        Sheet("Id\tLayoutName\tWidthType\tWidth\tInteractiveArea\tHeightType\tHeight\n"
              "Mix0\tsmall\t\t9\ticon|Title|root\tPixel\t160\n"));
    StartAds();
    PassTicks(1);
    const Outside::NativeAdLayout& layout = Ad("M").Layout();
    EXPECT_EQ(layout.name, "small");
    // Title is dropped from the clickable areas, a width without a type counts as 0 despite the 9,
    // and a height in Pixel is turned into dp.
    EXPECT_EQ(layout.clickableAreas, (Texts{"icon", "root"}));
    EXPECT_EQ(layout.width, 0);
    EXPECT_EQ(layout.height, DisplayMetricsUtil::PixelToDp(160));
    Loaded("M");
    EXPECT_TRUE(Slot("Mix0")->ShowAd(""));
    EXPECT_EQ(network->shows, Texts{"M"});
    // Hiding asks for the next ad at once, with no pass between: hence the second load and the
    // state Loading.
    Slot("Mix0")->HideAd();
    EXPECT_EQ(network->hides, Texts{"M"});
    EXPECT_EQ(network->loads, (Texts{"M", "M"}));
    EXPECT_EQ(StateOf("Mix0", 0), AdState::Loading);

    // Kept so that it can still speak after a new ad has replaced it. Its late TellLoaded must
    // leave the state at Loading, which belongs to the new one.
    const auto old = network->ads["M"];
    Failed("M", "No fill");
    Step(1, 11);
    PassTicks(1);
    EXPECT_NE(network->ads["M"], old);
    old->TellLoaded(Served(AdFormat::MixView));
    Step();
    EXPECT_EQ(StateOf("Mix0", 0), AdState::Loading) << "nobody hears of a dropped ad";
}

TEST_F(AdLoading, BannersRefreshAndGiveWayWhenTheyDawdle) {
    TDAdConfigTable::RefreshDataList(
        {Unit("A", Tovin::AdType::Banner, "Banner0", 9), Unit("B", Tovin::AdType::Banner, "Banner0", 5)});
    SetPlacements("Foot Banner0 ~ 1 0 0 -1 0");
    StartAds();
    AdsMgr::S->ShowBannerAd("Foot", AdSize::Banner, AdPosition::CustomDefine, 10, 20);
    EXPECT_EQ(network->loads, (Texts{"A", "A"}));
    EXPECT_EQ(Ad("A").GetPlacement().x, 10);
    // Moves the banner that is there; the loads below show no further request for A.
    AdsMgr::S->SetBannerPosition("Foot", AdPosition::CustomDefine, 30, 20);
    EXPECT_EQ(Ad("A").GetPlacement().x, 30);
    // A hasn't loaded after 5.1 s, so it is hidden and counts as failed, and B is asked for in the
    // same step.
    Step(1, 5.1);
    EXPECT_EQ(network->hides, Texts{"A"});
    EXPECT_EQ(StateOf("Banner0", 0), AdState::Failed);
    EXPECT_EQ(network->loads, (Texts{"A", "A", "B", "B"}));
    Loaded("B");
    // Once B has loaded, its refresh falls within these 31.1 s and adds one load: A, A, B, B, B.
    Step(1, 31.1);
    EXPECT_EQ(network->loads.back(), "B");
    EXPECT_EQ(network->loads.size(), 5u);

    AdsMgr::S->SetNoAdsMode(true);
    EXPECT_EQ(network->hides, (Texts{"A", "B"}));
    // In no-ads mode neither this request nor the refresh loads anything: still five after 100 s.
    AdsMgr::S->ShowBannerAd("Foot", AdSize::Banner, AdPosition::Top, 0, 0);
    Step(1, 100);
    EXPECT_EQ(network->loads.size(), 5u);
    EXPECT_EQ(Engine::Settings::GetInt("key_noads"), 1);
}
