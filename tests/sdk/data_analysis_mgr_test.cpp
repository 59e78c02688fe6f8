/*
 * Tests the analytics from a call on the hub to the text that each service receives. Start and
 * Play bring the game up and let it run, Hub sends, and Heard returns the recorded lines: those of
 * one service, of embed if none is named, or of all with the service's name in front if the name
 * is empty. Heard and CountHeard also take away what was recorded, so each check covers only the
 * time since the last one, and a bare Heard() clears the ground.
 */
#include "framework/core/platform/consent.h"
#include "framework/core/platform/data_analysis_define.h"
#include "framework/tables/sheets/td_purchase_table.h"
#include "framework/ui/ui_mgr.h"
#include "outside/android_bridge.h"
#include "outside/attribution.h"
#include "tests/sdk/sdk_test.h"
#include "tests/support/test_package.h"

using namespace Tovin;
using Define = DataAnalysisDefine;
using Engine::Settings;

namespace {

using Analytics = SdkTest;

} // namespace

TEST_F(Analytics, ReachEachServiceInTurnAndInItsOwnForm) {
    Start();
    Play(1);
    Heard();
    // One number in four forms: facebook gets it as a number beside a value of 1.0, rangers as a
    // number, talkingData and embed as text.
    Hub().CustomEvent("a", 7);
    EXPECT_EQ(Heard(""), (Texts{R"(facebook a {"_valueToSum":1.0,"fb_description":7})",
                                R"(talkingData a {"_label":"7"})", R"(rangers a {"label":7})",
                                R"(embed a {"label":"7"})"}));
    // Without a label, rangers gets a pair of "null" texts where the others get nothing in its
    // place.
    Hub().CustomEvent("b");
    EXPECT_EQ(Heard(""), (Texts{R"(facebook b {"_valueToSum":1.0})", "talkingData b",
                                R"(rangers b {"null":"null"})", "embed b"}));
    // One value of each type: embed gets them all as text, rangers only the double, and the other
    // two keep the numbers as numbers.
    Hub().CustomEventDic("c", EventParams{{"i", 3}, {"f", 1.5f}, {"d", 2.5}, {"t", "x"}});
    EXPECT_EQ(Heard(""), (Texts{R"(facebook c {"_valueToSum":1.0,"d":2.5,"f":1.5,"i":3,"t":"x"})",
                                R"(talkingData c {"_label":"label","d":2.5,"f":1.5,"i":3,"t":"x"})",
                                R"(rangers c {"d":"2.5","f":1.5,"i":3,"t":"x"})",
                                R"(embed c {"d":"2.5","f":"1.5","i":"3","t":"x"})"}));
    // More than the 2147483647 that 32 bits can hold, so rangers gets it as text instead of a
    // number cut short.
    Hub().CustomEventDic("big", EventParams{{"i", int64_t{3'000'000'000}}});
    EXPECT_EQ(Heard("rangers"), Texts{R"(big {"i":"3000000000"})"});
    Hub().Pay(TDPurchase{.price = 2, .itemNum = 30});
    EXPECT_EQ(Heard("facebook"),
              Texts{R"(purchase {"_currency":"USD","_valueToSum":2.0,"fb_description":"30"})"});
    // This form of Pay reaches two services, and the amount is text for one and a number for the
    // other.
    Hub().Pay(4.5, 100);
    EXPECT_EQ(
        Heard(""),
        (Texts{R"(appsflyer af_purchase {"af_content_id":"100","af_currency":"USD","af_revenue":"4.5"})",
               R"(facebook purchase {"_currency":"USD","_valueToSum":4.5,"fb_description":"100"})"}));
    // Goes to facebook alone, under another name than the method's.
    Hub().LevelFailed("12", "moves");
    EXPECT_EQ(
        Heard(""),
        (Texts{R"(facebook Event_Dying {"_valueToSum":1.0,"fb_description":"moves","fb_level":"12"})"}));
}

TEST_F(Analytics, TellTheAttributionServiceOnlyWhatItWantsToKnow) {
    Start();
    Play(1);
    // Three calls meant for this service; AppStart is held back all the same, because its name
    // isn't one of those wanted.
    Hub().CustomEventWithAppsflyer(Define::Pass_Level_10);
    Hub().CustomEventWithAppsflyer(Define::Pass_Level_15, "x");
    Hub().CustomEventWithAppsflyer("AppStart", "x");
    // The name alone isn't enough in an ordinary event: this one stays away, while af_app_opened
    // below gets through. Nothing was cleared after Start, so the check also shows that the start
    // itself sends this service nothing.
    Hub().CustomEvent(Define::Pass_Level_10);
    Hub().CustomEventDic("other", EventTexts{{"a", "b"}});
    Hub().CustomEventDic(Define::af_app_opened, EventTexts{{"a", "b"}});
    EXPECT_EQ(Heard("appsflyer"),
              (Texts{"Pass_Level_10", R"(Pass_Level_15 {"description":"x"})", R"(af_app_opened {"a":"b"})"}));
}

TEST_F(Analytics, WriteTheValueOfAnEventIntoTheMapThatAllServicesShare) {
    Start();
    Play(1);
    Heard();
    EventTexts dic;
    // Changes the caller's map, and the next call with the same map overwrites the value instead
    // of keeping the old one.
    Hub().CustomValueEvent("ADShow", 0.25f, "", dic);
    EXPECT_EQ(dic, (EventTexts{{"revenue", "0.25"}}));
    Hub().CustomValueEvent("ADShow", 0.5f, "", dic);
    EXPECT_EQ(dic, (EventTexts{{"revenue", "0.5"}}));
    EXPECT_EQ(Heard(), (Texts{R"(ADShow {"revenue":"0.25"})", R"(ADShow {"revenue":"0.5"})"}));

    // The attribution service takes what is there, and knows impressions by another key.
    dic = {{"revenue", "mine"}};
    // The services are served in turn from one map. The first two still find "mine"; the value 2
    // is written over it by the time embed is served.
    Hub().CustomValueEvent(Define::af_purchase, 2, "l", dic);
    dic.clear();
    // Here the value goes in as af_revenue, and embed isn't told at all.
    Hub().CustomValueEvent(Define::W_AD_IMP, 3, "", dic);
    EXPECT_EQ(
        Heard(""),
        (Texts{
            R"(appsflyer af_purchase {"description":"l","revenue":"mine"})",
            R"(facebook af_purchase {"_valueToSum":2.0,"description":"l","fb_description":"l","revenue":"mine"})",
            R"(embed af_purchase {"description":"l","label":"l","revenue":"2"})",
            R"(appsflyer w_ad_imp {"af_revenue":"3"})",
            R"(facebook w_ad_imp {"_valueToSum":3.0,"af_revenue":"3"})"}));
}

TEST_F(Analytics, CountEventsThatNobodyHeardAsSent) {
    // Keeps the permission question open, so the services aren't ready when the first events are
    // sent.
    Outside::Permissions::Hesitate();
    Start();
    Hub().CustomEvent("early");
    Hub().CustomEventLifeCircleSingle("once");
    Outside::Permissions::LetGo();
    Play(1);
    // Already counted as sent when nobody could hear it, so it isn't made up for now.
    Hub().CustomEventLifeCircleSingle("once");
    Hub().CustomEventLifeCircleSingle("");
    EXPECT_EQ(CountHeard("early") + CountHeard("once"), 0);
    EXPECT_EQ(Settings::GetInt("once"), 1);
}

TEST_F(Analytics, AreSentAsOftenAsTheyShouldBe) {
    // Each event is asked for twice in a row, so a line that comes twice in the results below
    // would be a repetition.
    const auto sendAll = [] {
        for (int i = 0; i < 2; ++i) {
            Hub().CustomEventSingleton("run", "x");
            Hub().CustomEventSingleton("run", "y");
            Hub().CustomEventLifeCircleSingle("life", "z");
            Hub().CustomEventDailySingle("day", "", false);
            Hub().CustomEventDailySingle("day", "x", true);
            Hub().CustomEventDailySingleDic("dic", {{"a", "b"}});
        }
    };
    Start();
    Heard();
    sendAll();
    // Events are told apart by their label too: x and y both get through. The number in the daily
    // labels is the day since the installation, here 0.
    EXPECT_EQ(Heard(), (Texts{R"(run {"label":"x"})", R"(run {"label":"y"})", R"(life {"label":"z"})",
                              R"(day {"label":"0"})", R"(day {"label":"x_0"})", R"(dic {"a":"b"})"}));
    // A new run on the same day brings back only the events that count by run.
    StartAgain(60);
    Heard();
    sendAll();
    EXPECT_EQ(Heard(), (Texts{R"(run {"label":"x"})", R"(run {"label":"y"})"}));
    PassDays(45);
    Heard();
    sendAll();
    // On day 45 the daily events are due again, but the one for life isn't. The true in the second
    // daily call caps the day at 30, hence x_30 beside 45.
    EXPECT_EQ(Heard(), (Texts{R"(run {"label":"x"})", R"(run {"label":"y"})", R"(day {"label":"45"})",
                              R"(day {"label":"x_30"})", R"(dic {"a":"b"})"}));
}

TEST_F(Analytics, BeginWithTheStartAndTheReturnOfThePlayer) {
    Start();
    Play(20);
    Texts starts = Heard();
    // These lines are not what the test is about, so they are left out before the order of the
    // others is compared.
    std::erase_if(starts, [](const std::string& line) { return line.starts_with("w_user_segment"); });
    EXPECT_EQ(starts, (Texts{R"(AppStart {"label":"coldLa"})", R"(Retain {"label":"0"})",
                             R"(RetainDaily {"label":"Retain_0_0"})"}));
    // Leaving and coming back is told as a warm start, and the day isn't reported again.
    EventSystem::S->Send(EngineEventID::OnApplicationFocusChange, false);
    EventSystem::S->Send(EngineEventID::OnApplicationFocusChange, true);
    EXPECT_EQ(Heard(), Texts{R"(AppStart {"label":"hotLa"})"});
}

TEST_F(Analytics, TakeADayThatCantBeReadForToday) {
    Settings::SetText(DataAnalysisMgr::KEY_APP_INSTALL_TIME, "Freitag, 25. Dezember 2026");
    Start();
    // The unreadable text is replaced on the disk as well, so later days are counted from today:
    // two days on, the label is 2.
    EXPECT_EQ(Settings::GetText(DataAnalysisMgr::KEY_APP_INSTALL_TIME), "2026-12-25");
    PassDays(2);
    Heard();
    Hub().CustomEventWithDate("day", "", false);
    EXPECT_EQ(Heard(), Texts{R"(day {"label":"2"})"});
}

TEST_F(Analytics, KnowWhoCameBackOnTheDayAfterTheFirst) {
    const auto returned = [] { return CountHeard("day1_retention"); };
    Start();
    Play(10);
    EXPECT_EQ(returned(), 0);
    // Past midnight, in a game that stays open.
    Engine::Clock::Advance(kDay);
    // The new day alone isn't a return, and neither is leaving the game; the event waits until the
    // player is back in front of it.
    Engine::Application::AnnounceFocus(false);
    EXPECT_EQ(returned(), 0);
    Engine::Application::AnnounceFocus(true);
    EXPECT_EQ(Heard(), (Texts{R"(w_retention {"label":"7"})", R"(Day1 Retention {"label":"7"})",
                              R"(day1_retention {"label":"7"})"}));
    // Another start on the same day must not count the player a second time.
    StartAgain(60);
    Play(10);
    EXPECT_EQ(returned(), 0);
}

TEST_F(Analytics, ForgetWhoCameBackLater) {
    Start();
    Play(10);
    // The day after the first passed without a start, so this return comes too late to count.
    PassDays(2);
    Play(10);
    EXPECT_EQ(CountHeard("day1_retention"), 0);
}

TEST_F(Analytics, CountStartsAndDays) {
    // Each start has to be played for a while, as the counting is checked on games that got beyond
    // their first seconds.
    const auto startTimes = [](int times) {
        for (int i = 0; i < times; ++i) {
            StartAgain(60);
            Play(16);
        }
    };
    Start();
    Play(16);
    PassDays(2);
    Play(16);
    // Makes five starts on this day with the one above. They aren't reported while the day lasts,
    // as the 0 below shows.
    startTimes(4);
    EXPECT_EQ(CountHeard("Login"), 0);
    PassDays(1);
    Play(16);
    // Told at the first start of a later day, once the count of the day before is final.
    EXPECT_EQ(CountHeard(R"(Login_Daily_Count5 {"label":"3"})"), 1);
    startTimes(3); // four on this day
    PassDays(2);
    Play(16);
    // The fifth day. There were 1 + 5 + 4 starts before it.
    EXPECT_EQ(CountHeard(R"(Login_Count_InDay5 {"label":"10"})"), 1);
    startTimes(1);
    PassDays(3);
    Play(16);
    // Two starts past the seventh day, but the event is due only once.
    startTimes(1);
    EXPECT_EQ(CountHeard("Login_Count_OutDay7"), 1);
}

TEST_F(Analytics, KnowHowLongTheGameWasOpen) {
    Start();
    Play(181);
    // 181 seconds hold three full minutes, and each of them is reported.
    EXPECT_EQ(CountHeard("life_time_minute_"), 3);
    Play(8 * 60);
    // 661 seconds in all, so 11 minutes have passed. After the third, only 5 and 10 are milestones
    // on this stretch.
    EXPECT_EQ(Heard(), (Texts{"life_time_minute_5", "life_time_minute_10"}));
    PassDays(1);
    Play(16);
    // Told on the next day, because the game was open for more than ten minutes the day before. A
    // day with only 16 seconds brings nothing, as the last check shows.
    EXPECT_EQ(CountHeard(R"(Login_Daily_Times10 {"label":"1"})"), 1);
    PassDays(1);
    Play(16);
    EXPECT_EQ(CountHeard("Login_Daily_Times10"), 0);
}

TEST_F(Analytics, FollowThePlayerThroughPanels) {
    Start();
    Heard();
    // Opens and closes the same panel each time, so the differences come from the type and from
    // what was sent earlier in this run.
    const auto open = [](PanelEventLogType type) {
        UIMgr::S->LogPanelOpen("Shop", type);
        UIMgr::S->LogPanelClose("Shop", type);
        return Heard();
    };
    const std::string view = R"(w_page_view {"page":"Shop"})";
    EXPECT_EQ(open(PanelEventLogType::None), Texts{});
    // Mix sends both kinds: the single events, which come once, and the others, which come every
    // time. That is why the second Mix is shorter.
    EXPECT_EQ(open(PanelEventLogType::Mix),
              (Texts{view, R"(SinglePanelEvent {"label":"Shop_open"})", R"(PanelEvent {"label":"Shop_open"})",
                     R"(SinglePanelEvent {"label":"Shop_close"})", R"(PanelEvent {"label":"Shop_close"})"}));
    EXPECT_EQ(open(PanelEventLogType::Mix),
              (Texts{view, R"(PanelEvent {"label":"Shop_open"})", R"(PanelEvent {"label":"Shop_close"})"}));
    // The first Mix has used up the single events of this panel, so only the page view is left.
    EXPECT_EQ(open(PanelEventLogType::Single), Texts{view});
    // Here the event is named after the panel itself, and it doesn't come a second time.
    EXPECT_EQ(open(PanelEventLogType::LifeCircleSingle), (Texts{view, "Shop_open", "Shop_close"}));
    EXPECT_EQ(open(PanelEventLogType::LifeCircleSingle), Texts{view});
}

TEST_F(Analytics, ComeInFixedForms) {
    using Evt = PendraEvtDefine;
    Start();
    Heard();
    // The results differ in form: this one is sent by its name, success, the one of the sign-up as
    // the number 1.
    Hub().PendraEvt_EndPlay("12", Evt::GameResultType::success, 90);
    Hub().PendraEvt_SignUp("visitor", Evt::CommonResultType::Success, "");
    Hub().PendraEvt_PageItemClick("Shop", "buy", Evt::PageClickType::to_page, "Wallet", "home");
    // The amount of 5 doesn't appear in the event; only a successful withdrawal carries its value.
    Hub().PendraEvt_WithdrawFail("w1", "小额", 5, "no");
    Hub().PendraEvt_WithdrawSuccess("w1", 0.5);
    Hub().PendraEvt_OpenShare();
    Hub().CustomEvent_KeyBehavior(11, "x");
    // None of these may be sent. 3 is refused with a message of its own, 0 and 12 with the one for
    // unknown numbers, which is therefore counted twice.
    for (const int unknown : {0, 3, 12}) Hub().CustomEvent_KeyBehavior(unknown, "x");
    EXPECT_EQ(
        Heard(),
        (Texts{
            R"(w_end_play {"item_id":"12","result":"success","time":"90"})",
            R"(w_sign_up {"description":"","result":"1","type":"visitor"})",
            R"(w_click {"description":"buy","page":"Shop","source":"home","target":"Wallet","type":"to_page"})",
            R"(w_withdraw_fail {"description":"no","item_id":"w1","type":"小额"})",
            R"(w_withdraw {"item_id":"w1","value":"0.5"})", "w_open_share",
            R"(w_key_behavior11 {"label":"x"})"}));
    EXPECT_TRUE(Logged("关键事件3不允许上报，已被后台占用"));
    EXPECT_EQ(CountLogged("index错误，找不到对应的关键事件"), 2);
}

TEST_F(Analytics, TellServicesWhoThePlayerIsWithTheirLeaveOnly) {
    Texts told;
    // Keeps only calls that carry the id or set it, so an emptied id is noticed too.
    const auto note = [&](const std::string& call) {
        if (call.find("4711") != call.npos || call.find("UserId ") != call.npos) told.push_back(call);
    };
    Outside::Attribution::Called().Add(note);
    Outside::AndroidBridge::Called().Add(note);
    const auto heard = [&] { return std::exchange(told, {}); };
    const std::string app = "ob.kantel.embed.EmbedSDK.setUserAppId(android.app.Application, ";
    const Texts id{"SetCustomerUserId player-4711", app + "player-4711)"}, none{"SetCustomerUserId "};

    Start();
    Hub().PendraEvt_UserLogin("player-4711", "visitor", PendraEvtDefine::CommonResultType::Success, "");
    // The login alone doesn't pass the id on: without consent the attribution service gets an
    // empty one.
    EXPECT_EQ(heard(), none);
    Consent::Set(true);
    EXPECT_EQ(heard(), id);
    Consent::Set(false);
    // Withdrawn consent takes the id back without waiting for a new start or login.
    EXPECT_EQ(heard(), none) << "at once";
    Consent::Set(true);
    heard();
    Hub().PendraEvt_UserLogout("player-4711");
    // Only the last call counts here: after the logout an empty id has to stand, though consent is
    // still given.
    EXPECT_EQ(heard().back(), "SetCustomerUserId ");
    // The notes refer to a local variable of this test, so they must not stay in lists that
    // outlive it.
    Outside::Attribution::Called().Clear();
    Outside::AndroidBridge::Called().Clear();
}

TEST_F(Analytics, NeverShowWhoThePlayerIs) {
    Outside::EventLog::Hide("player-4711");
    Outside::EventLog::Hide("83");
    const auto logged = [](const std::string& event, const Outside::EventValue& value) {
        Outside::EventLog::Write("embed", event, {{"v", value}});
        return Heard().back();
    };
    // The id is hidden in the event's name and inside a longer text, as long as it stands by
    // itself. One more digit, as in the next line, makes it another word.
    EXPECT_EQ(logged("c_player-4711_", "is player-4711"), R"(c_***_ {"v":"is ***"})");
    EXPECT_EQ(logged("x", "player-47110"), R"(x {"v":"player-47110"})");
    // The number 83 stays in the name of a level but is hidden as a value, be it text, an integer
    // or 83.0. As 83.5 it is a different number.
    EXPECT_EQ(logged("Pass_Level_830", "83"), R"(Pass_Level_830 {"v":"***"})");
    EXPECT_EQ(logged("Pass_Level_83", int64_t{83}), R"(Pass_Level_83 {"v":"***"})");
    EXPECT_EQ(logged("x", 83.0), R"(x {"v":"***"})");
    EXPECT_EQ(logged("x", 83.5), R"(x {"v":83.5})");
}

TEST_F(Analytics, TakeLittleRoomOnTheDisk) {
    const auto size = [](const std::string& file) {
        return static_cast<int64_t>(Engine::Files::ReadWhole(file).value_or("").size());
    };
    // About a million characters in each round, and each event has a line break in its name.
    const auto write = [] {
        for (int i = 0; i < 100; ++i)
            Outside::EventLog::Write("a", "b\nc", {{"text", std::string(10000, 'x')}});
    };
    write();
    // One round is enough to fill the log and move it aside.
    EXPECT_GT(size(Outside::EventLog::OlderFile()), 0);
    write();
    write();
    for (const std::string& file : {Outside::EventLog::File(), Outside::EventLog::OlderFile()}) {
        EXPECT_LE(size(file), Outside::EventLog::kMaxBytes);
        const std::string text = Engine::Files::ReadWhole(file).value_or("");
        // The line break has become a space, so that one event can't be read as two.
        EXPECT_NE(text.find(" a b c "), std::string::npos) << "on one line";
    }
}

// --- which services there are ---

TEST_F(Analytics, LeaveOutServicesThatCantBeUsed) {
    // Starts the hub with a configuration made of the given records, sends one event and returns
    // the names of the services that heard it. It doesn't go through Start, as the package has to
    // be in place first.
    const auto startWith = [](const std::string& records) {
        const TestPackage package({{"assets/resources/Config/SDKConfig.json",
                                    R"({"class": "SDKConfig", "dataAnalysisConfig": {)" + records + "}}"}});
        Hub().InitSupplement();
        Hub().CustomEvent("x");
        Texts services = Heard("");
        // Lines begin with the service's name, so cutting at the first space leaves just that.
        for (std::string& service : services) service.resize(service.find(' '));
        // Ends this run and begins another, or the next configuration would meet services that are
        // already set up.
        Close();
        Engine::Application::BeginRun();
        return services;
    };
    EXPECT_EQ(startWith(R"("isEnable": false)"), Texts{});
    EXPECT_TRUE(Logged("DataAnalysis System Is Not Enable."));

    // Three services drop out in three ways: one is switched off, one can't be registered and one
    // isn't supported. Only the last two are logged; the one switched off is passed over in
    // silence.
    EXPECT_EQ(startWith(R"("talkingDataConfig": {"isEnable": false})"), Texts{"embed"});
    EXPECT_TRUE(Logged("Failed Register DataAnalysisAdapter:Tovin.RangersAdapter"));
    EXPECT_TRUE(Logged("Not Support DataAnalysis:Tovin.FirebaseDataAdapter"));
    EXPECT_FALSE(Logged("Tovin.TalkingDataAdapter"));
}
