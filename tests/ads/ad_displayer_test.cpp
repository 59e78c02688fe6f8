/*
 * Drives AdDisplayer from the request for a placement to the callback's answer, with ads that
 * speak only when a test lets them. The fixture sets up units and placements; a test then loads a
 * unit, asks for a placement, makes the ad tell that it was shown, rewarded or closed, and
 * compares Results(). The helpers run frames before a check, because news and answers need some to
 * get through.
 */
#include "engine/scene/rect_transform.h"
#include "framework/ui/ui_data.h"
#include "tests/ads/ads_test.h"

using namespace Tovin;
using Engine::Settings;
using Outside::AdFormat;

namespace {

class AdDisplay : public AdsTest {
protected:
    AdDisplay() {
        ResMgr::S->InitResMgr();
        PanelData::PREFIX_PATH = "Resources/UI/Panels/{0}";
        UIDataTable::SetABMode(true);
        UIDataTable::AddPanelData(SDKUI::AdDisplayer, nullptr, "Common/AdDisplayer", false, 1);
        // V ranks before V2 in the slot Reward0, so it is shown first where both are loaded. W is
        // alone in Reward1, which only the placement Twice names.
        TDAdConfigTable::RefreshDataList({Unit("V", Tovin::AdType::RewardedVideo, "Reward0", 9),
                                          Unit("V2", Tovin::AdType::RewardedVideo, "Reward0", 8),
                                          Unit("W", Tovin::AdType::RewardedVideo, "Reward1", 9),
                                          Unit("I", Tovin::AdType::Interstitial, "Inter0", 9)});
        SetPlacements(
            "MainReward Reward0 ~ 1 0 0 -1 5,"
            "MainInter Inter0 ~ 1 0 0 -1 0,"
            "Twice Reward0 Reward1 1 0 0 -1 0,"
            "Free Reward0 ~ 0 1 0 -1 0,"
            "Off Reward0 ~ 0 0 0 -1 0,"
            "Rare Reward0 ~ 1 0 600 3 0,"
            "AlsoRare Reward0 ~ 1 0 600 3 0");
        SetRemote("show_inter_time 0#0,secinter_time 100");
        StartAds();
        Step(2, 3.1); // units are asked to load, one after the other
        // Drops what the start reported, so that ReportsEachStep finds only its own events.
        Happened();
    }
    void Load(const std::string& unit) {
        Ad(unit).TellLoaded(Served(Ad(unit).Format()));
        Step();
    }
    void Ask(const std::string& placement, const std::string& tag = "Box", bool force = true) {
        AdDisplayer::Builder()
            .SetPlacementID(placement)
            .SetRewardID("gift")
            .SetForceShow(force)
            .SetOnAdShowResultCallback(
                [this](bool isShown, bool isRewarded, bool isClicked, const std::string& id) {
                    EXPECT_EQ(id, "gift");
                    // Three words in fixed places: true, true, false gives "shown rewarded -", and
                    // a request that came to nothing "- - -".
                    results.push_back(std::string(isShown ? "shown" : "-") +
                                      (isRewarded ? " rewarded" : " -") + (isClicked ? " clicked" : " -"));
                })
            .Show(tag);
        Step(2);
    }
    // Frame by frame: a pause of the whole game is no time that a player waits.
    static void Wait(int seconds) { Step(10 * seconds, 0.1); }
    // Press and release go into frames of their own, so that the game sees both.
    static void Tap() {
        const auto middle = Engine::Vec2(300, 300);
        Engine::Input::Feed(Engine::Touch::Phase::Began, middle, 0);
        Step();
        Engine::Input::Feed(Engine::Touch::Phase::Ended, middle, 0);
        Step();
    }
    static bool IsOpen() { return bool(UIMgr::S->FindPanel(SDKUI::AdDisplayer)); }
    static bool IsWaiting() {
        return IsOpen() && UIMgr::S->FindPanel(SDKUI::AdDisplayer)->Node().Find("Loading")->IsActive();
    }
    // Lets four frames pass for answers on their way, then hands the list out and leaves it empty.
    // A second call shows only what came since, which is how the tests prove that no answer comes
    // twice.
    Texts Results() {
        Step(4);
        return std::exchange(results, {});
    }

    Texts results;
};

} // namespace

TEST_F(AdDisplay, PaysForWhatWasWatchedOnceItIsClosed) {
    const struct {
        bool isClicked, isRewarded;
        const char* result;
    } cases[] = {{false, true, "shown rewarded -"},
                 {true, true, "shown rewarded clicked"},
                 {true, false, "shown - clicked"}};
    for (const auto& one : cases) {
        Load("V");
        Ask("MainReward");
        Ad("V").TellShown();
        if (one.isClicked) Ad("V").TellClicked();
        if (one.isRewarded) Ad("V").TellRewarded();
        Wait(300);
        EXPECT_EQ(Results(), Texts()) << "nothing cuts a running video";
        Ad("V").TellClosed();
        EXPECT_EQ(Results(), Texts{one.result});
        EXPECT_FALSE(IsOpen());
    }
    // Three videos were shown but one had no reward, hence 2.
    EXPECT_EQ(Settings::GetInt("Reward_Show_Count"), 2);
}

TEST_F(AdDisplay, ReportsEachStep) {
    Load("V");
    Ask("MainReward");
    Ad("V").TellShown();
    Ad("V").TellRewarded();
    Ad("V").TellClosed();
    // Called for its frames: the close must be heard before the events are compared.
    Results();
    EXPECT_EQ(Happened(), (Texts{"ShowAD Box-request", "ad_button_click ad_position=Box", "ShowAD Box-0",
                                 "ad_show ad_position=Box is_success=success", "IPU_RewardVideo IPU+day",
                                 "Impression_Video wesdk"}));
}

TEST_F(AdDisplay, WaitsForAnAdButNotForever) {
    Ask("MainReward");
    EXPECT_TRUE(IsWaiting());
    Wait(12);
    EXPECT_TRUE(IsWaiting());
    // A failed load doesn't end the waiting, and the later load is shown without a second request.
    Ad("V").TellFailed({3, "No fill"});
    Step(2);
    EXPECT_TRUE(IsWaiting());
    Load("V");
    EXPECT_EQ(network->shows, Texts{"V"});
    EXPECT_FALSE(IsWaiting());
    Ad("V").TellShown();
    Ad("V").TellRewarded();
    Ad("V").TellClosed();
    EXPECT_EQ(Results(), Texts{"shown rewarded -"});

    Ask("MainReward");
    // Still waiting after 58 s and over after 61, so the limit lies between. The 12 s of the first
    // request don't count against this one.
    Wait(58);
    EXPECT_TRUE(IsWaiting());
    Wait(3);
    EXPECT_EQ(Results(), Texts{"- - -"});
    EXPECT_FALSE(IsOpen());
}

TEST_F(AdDisplay, PaysTheFirstOfTwoWhoAskForTheSameAd) {
    Load("V");
    Ask("MainReward");
    Ad("V").TellShown();
    // Asked for while V is on the screen, this request is answered empty; the reward told later
    // goes to the first.
    Ask("MainReward");
    EXPECT_EQ(Results(), Texts{"- - -"});
    Ad("V").TellRewarded();
    Ad("V").TellClosed();
    EXPECT_EQ(Results(), Texts{"shown rewarded -"});
}

TEST_F(AdDisplay, GivesUpOnAdsThatDontAppear) {
    Load("V");
    Ask("MainReward");
    EXPECT_FALSE(IsWaiting()) << "most come at once";
    Wait(1);
    EXPECT_TRUE(IsWaiting());
    // 120 s by the clock, but a single frame for the waiting player. It takes ten more seconds in
    // short frames to give up.
    Step(1, 120);
    EXPECT_TRUE(IsWaiting()) << "the game stood still: what the ad told meanwhile isn't heard yet";
    Wait(10);
    EXPECT_EQ(Results(), Texts{"- - -"});

    // The slot works again, and what the lost one still tells isn't taken for news of this one.
    Load("V2");
    Ask("MainReward");
    EXPECT_EQ(network->shows, (Texts{"V", "V2"}));
    // V was given up, so its news changes nothing; only V2's leads to an answer.
    Ad("V").TellShown();
    Ad("V").TellClosed();
    EXPECT_EQ(Results(), Texts());
    Ad("V2").TellShown();
    Ad("V2").TellClosed();
    EXPECT_EQ(Results(), Texts{"shown - -"});
}

TEST_F(AdDisplay, TakesTheNextBestWhereOneCannotBeShown) {
    Load("V");
    Load("V2");
    Ask("MainReward");
    // The displayer turns to V2 by itself within three frames. When that fails too, none is left
    // and the request is answered empty.
    Ad("V").TellFailedToShow({7, "expired"});
    Step(3);
    EXPECT_EQ(network->shows, (Texts{"V", "V2"}));
    Ad("V2").TellFailedToShow({7, "expired"});
    EXPECT_EQ(Results(), Texts{"- - -"});
    EXPECT_FALSE(IsOpen());
}

TEST_F(AdDisplay, EndsWhenAVideoBreaksOff) {
    for (const bool isRewarded : {false, true}) {
        Load("V");
        Ask("MainReward");
        Ad("V").TellShown();
        Wait(2);
        // A reward told before the break is kept and the video counts as shown. Without one the
        // earlier TellShown doesn't help: the answer is "- - -".
        if (isRewarded) Ad("V").TellRewarded();
        Ad("V").TellFailedToShow({9, "player lost"});
        EXPECT_EQ(Results(), Texts{isRewarded ? "shown rewarded -" : "- - -"});
        EXPECT_FALSE(IsOpen());
    }
}

TEST_F(AdDisplay, HearsWhatIsToldWhileItAsks) {
    for (const std::string told : {"s", "sr", "src"}) {
        SCOPED_TRACE(told);
        Load("V");
        // Runs inside the call that asks the ad to show, so the news arrives before that call is
        // back; with "src" even the close does.
        network->whileAsked = [&](Outside::MediatedAd& ad) {
            for (const char what : told) {
                if (what == 's') ad.TellShown();
                if (what == 'r') ad.TellRewarded();
                if (what == 'c') ad.TellClosed();
            }
        };
        Ask("MainReward");
        if (told != "src") {
            // Longer than an ad that doesn't appear is given, so passing this proves that the
            // early TellShown was heard.
            Wait(30);
            EXPECT_EQ(Results(), Texts()) << "it is on the screen";
            Ad("V").TellClosed();
        }
        EXPECT_EQ(Results(), Texts{told == "s" ? "shown - -" : "shown rewarded -"});
    }
}

TEST_F(AdDisplay, LetsThePlayerGoOnWhenTheServiceForgetsToClose) {
    Load("V");
    Ask("MainReward");
    Ad("V").TellShown();
    Ad("V").TellRewarded();
    // Too soon after the reward to count. A second later a tap stands in for the missing
    // TellClosed, and the reward is kept.
    Tap();
    EXPECT_TRUE(IsOpen()) << "the second tap of an impatient finger";
    Wait(1);
    Tap();
    EXPECT_EQ(Results(), Texts{"shown rewarded -"});
    Ad("V").TellClosed(); // late
    EXPECT_EQ(Results(), Texts());
}

TEST_F(AdDisplay, InterstitialsCountAsRewardedAndMayTakeAMinute) {
    Step(1, 3);
    Load("I");
    Ask("MainInter");
    ASSERT_EQ(network->shows, Texts{"I"});
    Ad("I").TellShown();
    // No TellRewarded came, yet the answer is rewarded: for an interstitial the close is enough.
    Ad("I").TellClosed();
    EXPECT_EQ(Results(), Texts{"shown rewarded -"});

    Step(1, 3);
    Load("I");
    Ask("MainInter");
    Ad("I").TellShown();
    // Unlike a rewarded video, a shown interstitial that doesn't close is given up by now and
    // answered empty, though Inter_Show_Count still rises to 2.
    Wait(61);
    EXPECT_EQ(Results(), Texts{"- - -"});
    EXPECT_EQ(Settings::GetInt("Inter_Show_Count"), 2);

    // With no ad there is nothing to wait for.
    Ad("I").TellClosed();
    Ask("MainInter");
    EXPECT_EQ(Results(), Texts{"- - -"});
}

TEST_F(AdDisplay, AnswersWithoutAnAdWherePlacementsSaySo) {
    Load("V");
    Ask("Free");
    EXPECT_EQ(Results(), Texts{"shown rewarded -"});
    Ask("Off");
    EXPECT_EQ(Results(), Texts{"- - -"});
    AdsMgr::S->SetNoAdsMode(true);
    // Asked without force in no-ads mode, the placement pays without an ad, although V is loaded.
    Ask("MainReward", "Box", false);
    EXPECT_EQ(Results(), Texts{"shown rewarded -"});
    EXPECT_EQ(network->shows, Texts());
    Ask("Nowhere");
    EXPECT_EQ(Results(), Texts());
    EXPECT_TRUE(Logged("Invalid First AD PlacementID."));
    // Opened without a request behind it, the panel closes itself within four frames.
    UIMgr::S->OpenTopPanel(SDKUI::AdDisplayer);
    Step(4);
    EXPECT_FALSE(IsOpen());
}

TEST_F(AdDisplay, PlacementsOfOneGroupShareTheirInterval) {
    Load("V");
    Happened();
    Ask("Rare"); // the first one runs from the start of the game
    EXPECT_EQ(Results(), Texts{"- - -"});
    EXPECT_EQ(Happened(), Texts{"c_ads_in_cd Box"});
    // Past 600 s from the start AlsoRare may show, and this starts the interval for both names:
    // 300 s later Rare is refused.
    Step(1, 601);
    Ask("AlsoRare");
    EXPECT_EQ(network->shows, Texts{"V"});
    Ad("V").TellClosed();
    EXPECT_EQ(Results(), Texts{"shown - -"});
    Step(1, 300);
    Ask("Rare");
    EXPECT_EQ(Happened().back(), "c_ads_in_cd Box");
}

TEST_F(AdDisplay, KeepsTheFirstRewardWhenASecondAdFails) {
    Settings::SetText("AppsFlyerAttrNew", " Non-Organic");
    Settings::SetInt("User_Grade", 10);
    for (const bool hasSecond : {false, true}) {
        Load("V");
        if (hasSecond) Load("W");
        network->shows.clear();
        Ask("Twice");
        Ad("V").TellShown();
        Ad("V").TellRewarded();
        Ad("V").TellClosed();
        Step(2);
        EXPECT_EQ(network->shows, hasSecond ? (Texts{"V", "W"}) : Texts{"V"});
        if (hasSecond) {
            // The first reward is held back until the second ad has ended, and that W brings none
            // doesn't cancel it.
            EXPECT_EQ(results, Texts());
            Ad("W").TellClosed();
        }
        EXPECT_EQ(Results(), Texts{"shown rewarded -"});
    }
}

TEST_F(AdDisplay, SurvivesTheEndOfItsPanelAndCallbacksThatAskAgain) {
    Load("V");
    Ask("MainReward");
    Ad("V").TellShown();
    // The end of the panel answers with what is known so far, so the reward told afterwards
    // changes nothing.
    UIMgr::S->DestroyAllPanel();
    EXPECT_EQ(Results(), Texts{"shown - -"});
    Ad("V").TellRewarded();
    Ad("V").TellClosed();
    EXPECT_EQ(Results(), Texts());

    Load("V");
    // This callback records nothing but asks for Free from within, so the one result below is that
    // of the inner request. A new request has to work while the old one is being answered.
    AdDisplayer::Builder()
        .SetPlacementID("MainReward")
        .SetOnAdShowResultCallback([this](bool, bool, bool, const std::string&) { Ask("Free"); })
        .Show("");
    Step(2);
    Ad("V").TellClosed();
    EXPECT_EQ(Results(), Texts{"shown rewarded -"});
    EXPECT_FALSE(IsOpen());
}
