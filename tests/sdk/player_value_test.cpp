/*
 * Feeds ad earnings, levels, videos and withdrawals into the event system and checks which
 * analytics events the services heard in return. Earnings are summed over a day and compared with
 * thresholds, which have defaults, can be fetched from a server and may differ by language.
 * Progress is kept in the settings, so tests restart the game or move the clock to see what
 * survives a run and what begins anew with a day. Since reading the event log also empties it, a
 * bare Heard() before a check throws away what the start itself reported.
 */
#include "framework/core/text/i18_mgr.h"
#include "sdk/analytics/firebase_mgr.h"
#include "sdk/analytics/taichi_mgr.h"
#include "sdk/gg_mgr.h"
#include "tests/sdk/sdk_test.h"

using namespace Tovin;
using Engine::Settings;
using Outside::RemoteValues;

namespace {

// Earnings are sent as the ad services would send them, and the answer is read from the log right
// after, without stepping a frame.
class PlayerValue : public SdkTest {
protected:
    static void Earn(float ecpm) { EventSystem::S->Send(SDKEventID::OnAdECPM, ecpm); }
    static Texts HeardAfter(float ecpm) {
        Earn(ecpm);
        return Heard();
    }
};

} // namespace

// --- remote values ---

TEST_F(PlayerValue, ThresholdsComeFromTheServerAtTheNextStart) {
    // The first run still counts with the default threshold, so 31 passes nothing although the
    // server says 10. After the restart 1 more is enough: alone it would be below 10, so the 31 of
    // the first run must have been stored.
    RemoteValues::Play({.values = {{"Taichi25_Top50Percent", "id=10"}, {"Ecpm_bonus", "b"}}});
    Start();
    Heard();
    EXPECT_EQ(HeardAfter(31), Texts{});
    EXPECT_FALSE(FirebaseMgr::S->GetABTest());
    StartAgain(60);
    Heard();
    EXPECT_EQ(HeardAfter(1), Texts{"AdLTV_OneDay_Top50Percent"});
    EXPECT_TRUE(FirebaseMgr::S->GetABTest());
}

// The rounds share one install, so what is stored in one is seen by the next. That is why the
// third round, with a fetch that succeeds, sends the user segment and the fourth, with the same
// script, doesn't. A failed or pending fetch still lets earnings count; missing dependencies or a
// missing app stop both the finish event and the counting.
TEST_F(PlayerValue, CountsWhateverBecomesOfTheFetch) {
    using enum RemoteValues::FetchStatus;
    struct Case {
        RemoteValues::Script script;
        bool isCounted, isSegmentSent;
    };
    for (const auto& [script, isCounted, isSegmentSent] :
         {Case{{.fetch = Failure}, true, false}, Case{{.fetch = Pending}, true, false}, Case{{}, true, true},
          Case{{}, true, false}, // only once
          Case{{.dependencies = "missing"}, false, false}, Case{{.hasApp = false}, false, false}}) {
        int finished = 0;
        // Registered anew in each round, because Close() resets the singletons and the listeners
        // go with them. It refers to a local of the round, which Close() outruns.
        EventSystem::S->Register(SDKEventID::OnFirebaseRemoteFinish, [&](int, Args) { ++finished; });
        RemoteValues::Play(script);
        Start();
        EXPECT_EQ(finished, isCounted);
        EXPECT_EQ(CountHeard("w_user_segment"), isSegmentSent);
        EXPECT_EQ(HeardAfter(1000).size(), isCounted);
        Close();
        // Changes the stored day so that the next round doesn't go on from the earnings and
        // thresholds of this one.
        Settings::SetInt("taichi_pass_day", -1);
        Engine::Application::BeginRun();
    }
    EXPECT_TRUE(Logged("Could not resolve all Firebase dependencies: missing"));
    EXPECT_TRUE(Logged("Firebase init error!"));
}

TEST_F(PlayerValue, HasNoSegmentForWhoFoundTheGameAlone) {
    // The blank in front must not keep the player from being recognised as organic. Without this
    // setting a successful start does send a segment, as the test above shows.
    Settings::SetText("AppsFlyerAttr", " Organic");
    Start();
    EXPECT_EQ(CountHeard("w_user_segment"), 0);
}

// --- what ads earn ---

TEST_F(PlayerValue, PassesOneThresholdWithEachAd) {
    Start();
    Heard();
    // The sums are 10, 30 and 60, and the default threshold of 32 is first reached by the third
    // ad. The event reports the threshold, 32.0, and not the sum.
    EXPECT_EQ(HeardAfter(10), Texts{});
    EXPECT_EQ(HeardAfter(20), Texts{});
    Earn(30);
    EXPECT_EQ(Heard("")[0], R"(firebase AdLTV_OneDay_Top50Percent {"currency":"USD","value":32.0})");
    // One ad reports one threshold at most, so the next one has to wait for another ad. The sum is
    // now 61, and at 62 there is nothing further to report.
    EXPECT_EQ(HeardAfter(1), Texts{"AdLTV_OneDay_Top40Percent"});
    EXPECT_EQ(HeardAfter(1), Texts{});
    // An event without an amount has to be harmless: had it reported anything, it would turn up in
    // the next check, which expects a single line.
    EventSystem::S->Send(SDKEventID::OnAdECPM);
    EXPECT_EQ(HeardAfter(200), Texts{"AdLTV_OneDay_Top30Percent"});

    // A new day, in a game that stays open.
    Engine::Clock::Advance(kDay);
    // Nothing restarts here, so the running game has to notice the new day by itself and gets 61
    // seconds for it. The sum then begins at zero: 31 stays below 32, and 33 passes it.
    Play(61);
    Heard();
    EXPECT_EQ(HeardAfter(31), (Texts{}));
    EXPECT_EQ(HeardAfter(2), Texts{"AdLTV_OneDay_Top50Percent"});
}

TEST_F(PlayerValue, HasThresholdsOfItsOwnLanguage) {
    struct Case {
        const char *texts[2], *events;
    };
    // The first text holds the threshold of Top50Percent, the second that of Top40Percent, and 7
    // is earned each time. In the first case 20 is out of reach, but the second text has no entry
    // for en, which gives 0 and passes. In the third the later of two en entries counts, and its
    // blanks and plus sign are accepted, so 5 is passed. A word in place of a number gives no
    // threshold at all, unlike a missing language.
    for (const auto& [texts, events] :
         {Case{{"id=10|en=20", "id=30"}, "AdLTV_OneDay_Top40Percent"}, // 0 for en
          Case{{"|x|id=1", "id=2=3"}, "AdLTV_OneDay_Top50Percent"},
          Case{{"en=1000|en= +5 ", "en=9"}, "AdLTV_OneDay_Top50Percent"}, Case{{"en=much", "en=1e1"}, ""},
          Case{{"", ""}, ""}}) {
        // The language is stored before I18Mgr starts, so that it starts in English and the en
        // entries apply.
        Settings::SetInt(I18Mgr::LAN_KEY, static_cast<int>(SystemLanguage::English));
        I18Mgr::S->Init();
        Hub().InitSupplement();
        Heard();
        TaichiMgr::S->Init25({texts[0], texts[1]});
        const Texts heard = HeardAfter(7);
        EXPECT_EQ(heard, *events ? Texts{events} : Texts{}) << texts[0];
        Close();
        Settings::DeleteAll();
        Engine::Application::BeginRun();
    }
}

TEST_F(PlayerValue, IsToldOnEachDayOfTheFirstWeek) {
    Start();
    // What was earned on the day of the install is reported on later days as 1500 / 1000 = 1.5.
    Earn(1500);
    Play(6);
    EXPECT_EQ(CountHeard("af_"), 0);
    // PassDays restarts the game, so the count of days has to survive in the settings. Purchases
    // are told on days 1 to 7 and openings on days 1 to 6; day 8 shows that both have ended.
    for (int day = 1; day <= 8; ++day) {
        PassDays(1);
        Heard();
        Play(6);
        Texts told = Heard();
        // Threshold events may be in the same log, so just the af_ lines are compared.
        std::erase_if(told, [](const std::string& line) { return !line.starts_with("af_"); });
        Texts expected;
        if (day <= 7) expected.emplace_back(R"(af_purchase {"purchase":"1.5"})");
        if (day <= 6) expected.emplace_back(R"(af_app_opened {"session":"1.5"})");
        EXPECT_EQ(told, expected) << day;
        // Another ad on the same day must not repeat the report.
        Earn(0);
        EXPECT_EQ(CountHeard("af_"), 0) << day;
    }
}

// --- how far a player gets ---

TEST_F(PlayerValue, GrowsWithLevelsAndVideosOfTheFirstDay) {
    Start();
    Heard();
    const auto pass = [](int level) {
        GgMgr::S->UpdateLevelCount(level);
        return Heard();
    };
    const auto watch = [] {
        EventSystem::S->Send(EngineEventID::OnRewardAdsSuccess);
        return Heard();
    };
    // Levels may be skipped: going from 9 to 12 still passes 10. At 16 two first-day events come
    // together, and 17 adds none.
    EXPECT_EQ(pass(9), Texts{});
    EXPECT_EQ(pass(12), Texts{"Pass_Level_10"});
    EXPECT_EQ(pass(16),
              (Texts{"FirstDay_LevelEvents_FortyPercent", "FirstDay_LevelEvents_ThirtyFivePercent"}));
    EXPECT_EQ(pass(17), Texts{});
    // The first two videos are drained without a check; the third is the one that reports.
    watch();
    watch();
    EXPECT_EQ(watch(), Texts{"FirstDay_RewardVideo_FortyPercent"});
    EventSystem::S->Send(SDKEventID::OnWithDrawTaskSuccess, "w1");
    EXPECT_EQ(Heard(), (Texts{"FirstDay_withdraw_success", "Daily_withdraw_success"}));

    // On the second day the overall count goes on to 18 while the first-day count stays at 17, and
    // neither levels nor videos raise first-day events any more.
    PassDays(1);
    Heard();
    EXPECT_EQ(pass(18), Texts{});
    EXPECT_EQ(Settings::GetInt("all_level_count"), 18);
    EXPECT_EQ(Settings::GetInt("gg_level_firstday"), 17);
    for (int i = 0; i < 4; ++i) EXPECT_EQ(watch(), Texts{});
}
