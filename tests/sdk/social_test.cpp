/*
 * Covers rating reminders, sharing, purchases and the Facebook friends with their panels. The
 * first fixture starts the whole SDK and plays long stretches of time, while the second builds
 * small panels from text and talks to a simulated social network. The network answers some frames
 * after a request, so those tests ask, step and then compare the events that came. It can be told
 * to fail, which shows that a lost answer neither blocks later requests nor hangs a panel.
 */
#include "engine/scene/scene_object.h"
#include "framework/core/start/abstract_application_mgr.h"
#include "framework/resources/res_loader.h"
#include "framework/tables/sheets/td_purchase_table.h"
#include "framework/tables/sheets/td_social_adapter_table.h"
#include "outside/android_bridge.h"
#include "sdk/purchase/purchase_module.h"
#include "sdk/rate_mgr.h"
#include "sdk/social/facebook_social_adapter.h"
#include "sdk/social/fb_panels.h"
#include "sdk/social/social_mgr.h"
#include "sdk/utility_mgr.h"
#include "tests/framework/ui/panel_test.h"
#include "tests/sdk/sdk_test.h"

using namespace Tovin;
using Outside::SocialNetwork;

namespace {

class SocialMgrTest : public SdkTest {};

TEST_F(SocialMgrTest, AsksForARatingAfterEachTwentyMinutesOfPlayUntilThePlayerWasThere) {
    Start();
    SocialMgr& social = *SocialMgr::S;
    // Half of the twenty minutes. The frames go on while another program is in front, so those
    // 5000 seconds have to be left out by means of the focus events. The tolerance of 2 allows for
    // the frames around each change.
    Play(600);
    ApplicationEvents::SendFocusChange(false);
    Play(5000); // another program is in front
    ApplicationEvents::SendFocusChange(true);
    EXPECT_NEAR(social.GetGameTotalPlayingTime(), 600, 2);
    ApplicationEvents::SendFocusChange(false);
    Play(5000);
    // Asked while the game is still in the background, where the running absence must not count
    // either.
    EXPECT_NEAR(social.GetGameTotalPlayingTime(), 600, 2);
    // Losing the focus twice in a row must not add the absence to the stored time.
    ApplicationEvents::SendFocusChange(false); // it is closed from there
    EXPECT_NEAR(Engine::Settings::GetFloat(SocialMgr::APP_RUNTIME_RECORD_KEY), 600, 2);
    ApplicationEvents::SendFocusChange(true);
    EXPECT_FALSE(social.NeedShowRatePanel());
    // 600 + 605 seconds are just over the 1200 that have to pass.
    Play(605);
    EXPECT_TRUE(social.NeedShowRatePanel());
    // Showing the panel starts the wait anew, so it takes another 1205 seconds. Opening the store
    // page ends the reminders for good, and 5000 more seconds don't bring them back.
    social.RecordOpenRatePanel();
    EXPECT_FALSE(social.NeedShowRatePanel());
    Play(1205);
    EXPECT_TRUE(social.NeedShowRatePanel());
    social.OpenMarketRatePage();
    Play(5000);
    EXPECT_FALSE(social.NeedShowRatePanel());
}

TEST_F(SocialMgrTest, SharesTextsAndPictures) {
    Start();
    int shared = 0, pictures = 0;
    EventSystem::S->Register(EngineEventID::OnShare2Social, [&](int, Args) { ++shared; });
    EventSystem::S->Register(SDKEventID::OnShareImageFinish, [&](int, Args) { ++pictures; });
    Texts calls;
    Outside::AndroidBridge::Called().Add([&](const std::string& call) { calls.push_back(call); });
    SocialMgr::S->ShareTextWithURLByPackage("Hi", "Play!", "https://grove.example/", "com.friend");
    SocialMgr::S->ShareImage("Hi", "/win.jpg");
    // The listener refers to a local list, so it is removed before the test goes on playing.
    Outside::AndroidBridge::Called().Clear();
    ASSERT_FALSE(calls.empty());
    // Text and link are joined with a line break, with the title before them and the target
    // package after them.
    EXPECT_NE(calls[0].find("Hi, Play!\nhttps://grove.example/, com.friend"), std::string::npos) << calls[0];
    // Of the two shares one is counted, and it raises one event.
    EXPECT_EQ(SocialMgr::S->GetShareTime(), 1);
    EXPECT_EQ(shared, 1);
    // The end of a shared picture is reported after a wait of about five seconds: not yet at 4.8,
    // but by 5.3.
    Play(4.8);
    EXPECT_EQ(pictures, 0);
    Play(0.5);
    EXPECT_EQ(pictures, 1);

    // Three header lines come first. A text is picked from as many rows as its _Count says: Text
    // has one, so the choice is Text_0. Bad promises three rows that don't exist and None has no
    // count, and both give no text instead of an error.
    TDSocialAdapterTable::Parse(
        "ID\t\t\n\t\t\nId\tParam1\tParam2\nText_Count\t1\t\nText_0\tCome!\t\nBad_Count\t3\t\n");
    EXPECT_EQ(SocialMgr::S->GetRandomLanguageConfig("Text"), "Come!");
    EXPECT_FALSE(SocialMgr::S->GetRandomLanguageConfig("Bad"));
    EXPECT_FALSE(SocialMgr::S->GetRandomLanguageConfig("None"));
}

TEST_F(SocialMgrTest, RatingsLanguagesAndPurchasesFollowTheirRules) {
    Start();
    std::string asked;
    // Every third request is answered with yes and then the count starts over. An interval of 0 is
    // answered with no.
    for (int i = 0; i < 6; ++i) asked += RateMgr::S->RequestReviewCount(3) ? "1" : "0";
    EXPECT_EQ(asked, "001001");
    EXPECT_FALSE(RateMgr::S->RequestReviewCount(0));

    setenv("LANG", "es_ES.UTF-8", 1);
    // Both variables take precedence over LANG and would hide the values set here.
    unsetenv("LC_ALL");
    unsetenv("LC_MESSAGES");
    EXPECT_EQ(UtilityMgr::S->getRatio(), 0.6f);
    setenv("LANG", "zh_CN.UTF-8", 1);
    // A language without an entry gets 0.1 and leaves a line in the log.
    EXPECT_EQ(UtilityMgr::S->getRatio(), 0.1f);
    EXPECT_TRUE(Logged("nodic lang ==>"));

    Corvanta::Game::PurchaseModule::S->Init();
    const auto row = std::make_shared<const TDPurchase>(TDPurchase{.id = "coins"});
    Heard();
    EventSystem::S->Send(SDKEventID::OnPurchaseSuccess, TDPurchaseTable::RowPtr(row));
    // A failed purchase must not be reported as a charge, so the log holds the one line of the
    // success before it.
    EventSystem::S->Send(SDKEventID::OnPurchaseFailed, 7);
    const Texts heard = Heard();
    ASSERT_EQ(heard.size(), 1u);
    EXPECT_EQ(heard[0], R"(FinishChargeItem {"PurchaseID":"coins"})");
}

// Records the network's events as a short text that tests can compare in one go, order included,
// and provides the three panels that the friends code opens.
class FriendsTest : public PanelTest {
protected:
    FriendsTest() {
        SocialNetwork::Reset();
        // Relies on the event numbers being consecutive. Each event is noted as its number less
        // 2000000, followed by + or - for its last argument, or by a blank if it has none: a
        // successful sign-in reads "3+ ", a sign-out "4 ", a failed request for friends "7- ".
        for (int event = static_cast<int>(SDKEventID::OnFBRefreshPlayerInfoEvent);
             event <= static_cast<int>(SDKEventID::OnFBPostScoreEvent); ++event) {
            EventSystem::S->Register(static_cast<SDKEventID>(event), [this](int key, Args args) {
                heard += std::to_string(key - 2000000);
                heard += args.Count() == 0 ? " " : args.Get<bool>(args.Count() - 1) ? "+ " : "- ";
            });
        }
        // Row is inactive because it is the pattern from which the list makes its rows. Its photo
        // is 64 by 64, a size that the last test uses again.
        files["assets/resources/Rank.json"] = R"({
            "rect": {"anchor": "stretch"},
            "components": {"FBRankPanel": {"m_ListView": "List"}, "Canvas": {}, "Raycaster": {}},
            "children": {
                "List": {"rect": {"size": [400, 900]}, "components": {
                    "ScrollView": {}, "USimpleListView": {"itemPrefab": "../Row"}}},
                "Row": {"active": false, "rect": {"size": [400, 100]}, "components": {
                    "Image": {}, "FBRankCell": {"m_RankNum": "Number", "m_NameLabel": "Name", "m_MaxScore": "Score",
                                                "m_Icon": "Photo", "m_SelfBackGround": ".", "m_RankIcon": "Crown"}},
                    "children": {
                        "Number": {"rect": {}, "components": {"Text": {}}},
                        "Name": {"rect": {}, "components": {"Text": {}}},
                        "Score": {"rect": {}, "components": {"Text": {}}},
                        "Crown": {"rect": {}, "components": {"Image": {}}},
                        "Photo": {"rect": {}, "components": {
                            "RawImage": {}, "FBPhotoView": {"m_PhotoWidth": 64, "m_PhotoHeight": 64}}}}}}})";
        const std::string view = R"({"rect": {}, "components": {"RawImage": {}, "FBPhotoView": {}}})";
        const std::string text = R"({"rect": {}, "components": {"Text": {}}})";
        const std::string button = R"({"rect": {}, "components": {"Image": {}, "Button": {}}})";
        files["assets/resources/LogIn.json"] = R"({
        "rect": {}, "components": {"Canvas": {}, "Raycaster": {}, "FBLoginPanel": {
            "m_RetryButton": "Retry", "m_OKButton": "OK", "m_CloseButton": "Close"}},
        "children": {"Retry": )" + button + R"(, "OK": )" +
                                               button + R"(, "Close": )" + button + "}}";
        files["assets/resources/Card.json"] = R"({
        "rect": {}, "components": {"Canvas": {}, "Raycaster": {}, "FBPlayerInfoPanel": {
            "m_HighQualityIcon": "Photo", "m_LowQualityIcon": "Photo", "m_CloseButton": "Close",
            "m_NameLabel": "Name", "m_ScoreLabel": "Score", "m_RankLabel": "Rank"}},
        "children": {"Photo": )" + view + R"(, "Close": )" +
                                              button + R"(, "Name": )" + text + R"(, "Score": )" + text +
                                              R"(, "Rank": )" + text + "}}";
        // The files have to be in place before they are installed, and the panels are registered
        // by the names of those files.
        Install();
        UIDataTable::AddPanelData(SDKUI::FBLoginPanel, nullptr, "LogIn", true, 0);
        UIDataTable::AddPanelData(SDKUI::FBPlayerInfoPanel, nullptr, "Card", true, 0);
        UIDataTable::AddPanelData(SDKUI::FBRankPanel, nullptr, "Rank", true, 0);
    }
    ~FriendsTest() override { SocialNetwork::Reset(); }
    // Half a second is enough for the answers under way to arrive. The text is emptied, so the
    // next call starts afresh.
    std::string Take() {
        StepSeconds(0.5);
        return std::exchange(heard, "");
    }
    static FacebookSocialAdapter& Network() { return *FacebookSocialAdapter::S; }
    std::string heard;
};

TEST_F(FriendsTest, SignInRankAndSignOut) {
    // Without a player signed in the request is dropped, with no event for a failure either.
    Network().RefreshFriends(); // nobody is signed in
    Network().Init();
    EXPECT_EQ(Take(), "");
    // The second prompt comes while the first is under way and must not lead to a second sign-in:
    // one 3 and one 2 are heard.
    Network().PromptForPublishLogin();
    Network().PromptForPublishLogin();
    EXPECT_EQ(Take(), "3+ 2+ ");
    EXPECT_TRUE(Network().isRankDataNeedRefresh());

    Network().PostScore(25);
    // Asking twice in a row gives one answer, 6, since the second call adds no request of its own.
    Network().RefreshRankScore(30);
    Network().RefreshRankScore(30);
    EXPECT_EQ(Take(), "8+ 6+ ");
    EXPECT_FALSE(Network().isRankDataNeedRefresh());
    const auto self = Network().selfUserInfo();
    ASSERT_TRUE(self);
    EXPECT_EQ(self->rank, 2);
    // The player has 25 points and rank 2, so the next one above is rank 1. Nobody has more than
    // 1000, and the answer is then empty.
    EXPECT_EQ(Network().fbUserInfoMgr().GetNextUserInfoBeyondScore(25)->rank, 1);
    EXPECT_FALSE(Network().fbUserInfoMgr().GetNextUserInfoBeyondScore(1000));
    // A score below the best of 25 isn't posted: no event comes and the stored score stays.
    Network().PostScore(10);
    EXPECT_EQ(Take(), "");
    EXPECT_EQ(self->gameSocre, 25);

    SocialNetwork::Fail("no network");
    Network().RefreshFriends();
    EXPECT_EQ(Take(), "7- ");
    Network().RefreshFriends();
    EXPECT_EQ(Take(), "7- ") << "a failed request blocks the next";
    // An empty reason ends the failing.
    SocialNetwork::Fail("");
    Network().LogOutSocialPlatform();
    EXPECT_EQ(Take(), "4 ");
    EXPECT_FALSE(Network().selfUserInfo());
}

TEST_F(FriendsTest, WhatIsOnItsWayWhenThePlayerSignsOutIsDropped) {
    Network().Init();
    Take();
    Network().PromptForLogin();
    Take();
    // Two requests are under way at the sign-out. It is reported first, then both requests end as
    // failed, so that whoever waits for them is told, and their data doesn't get into the lists.
    Network().RefreshFriends();
    Network().RefreshRankScore(30);
    Network().LogOutSocialPlatform();
    EXPECT_EQ(Take(), "4 7- 6- ");
    EXPECT_TRUE(Network().fbUserInfoMgr().allUserInfoList().empty());
    EXPECT_TRUE(Network().fbUserInfoMgr().gamerUserInfoList().empty());

    // Back at once, before the old answers are in.
    Network().PromptForLogin();
    Take();
    // A request of the old sign-in is still open when the player is back. It must neither block
    // the new request nor spoil its result, so the list is filled in the end.
    Network().RefreshFriends();
    Network().LogOutSocialPlatform();
    Network().PromptForLogin();
    StepSeconds(0.1);
    Network().RefreshFriends();
    Take();
    EXPECT_FALSE(Network().fbUserInfoMgr().allUserInfoList().empty());
}

TEST_F(FriendsTest, PanelsCopeWithANetworkThatCantBeReached) {
    // The network hasn't been initialised here, so the sign-in can't finish and the panel has to
    // offer its close button.
    FBHelper::Login();
    Step(2);
    EXPECT_TRUE(UIMgr::S->FindPanel(SDKUI::FBLoginPanel)->Node().Find("Close")->IsActive()) << "a way out";

    Network().Init();
    Take();
    Network().PromptForLogin();
    // Set before a frame is stepped, so the sign-in's own request for the name already fails and
    // its event is taken away by the next line.
    SocialNetwork::Fail("no network"); // the player's name won't come
    Take();
    UIMgr::S->OpenPanel(SDKUI::FBPlayerInfoPanel);
    // The panel asks again for the missing name. In five seconds one failure may be heard; a panel
    // that repeated the request in each frame would fill the text.
    StepSeconds(5);
    EXPECT_EQ(Take(), "2- ") << "asked once";
}

TEST_F(FriendsTest, TheRankingFillsOnceScoresHaveCome) {
    Network().Init();
    Take();
    Network().PromptForLogin();
    Take();
    UIMgr::S->OpenPanel(SDKUI::FBRankPanel);
    Step(2);
    const Ref<FBRankPanel> panel = UIMgr::S->FindPanel<FBRankPanel>(SDKUI::FBRankPanel);
    ASSERT_TRUE(panel);
    int changes = 0;
    // Registered before the scores are in, so the change to ready has to be announced, and just
    // once.
    panel->RegisterReadyShowListener([&] { ++changes; });
    EXPECT_FALSE(panel->isReady2Show());
    StepSeconds(1);
    EXPECT_TRUE(panel->isReady2Show());
    EXPECT_EQ(changes, 1);
    const auto rows = panel->Node().GetAllInChildren<FBRankCell>();
    ASSERT_EQ(rows.size(), 4u);
    EXPECT_EQ(rows[0]->Node().Find("Number")->Get<Engine::Text>()->GetText(), "No.1");
    EXPECT_EQ(rows[0]->Node().Find("Name")->Get<Engine::Text>()->GetText(), "Nora Reed");
    // The texture shows that the photo was fetched in this second, which the next part depends on.
    EXPECT_TRUE(rows[0]->Node().Find("Photo")->Get<Engine::RawImage>()->GetTexture());

    // From now on the photo comes from its file.
    SocialNetwork::Fail("no network");
    const Ref<ResLoader> loader = ResLoader::Allocate("test");
    // The name holds the player's number, width and height. It asks for the same 64 by 64 that the
    // row used, so the stored file fits, and loading succeeds although the network fails.
    loader->Add2Load("FBPhoto:101?64&64");
    loader->LoadAsync();
    StepSeconds(1);
    EXPECT_TRUE(loader->IsAllResLoadSuccess());
    loader->Recycle2Cache();
    // The two numbers behind the question mark become width and height; without them the network
    // chooses the size.
    EXPECT_EQ(FBPhotoRes::URL2FBGetParam("101?100&80"), "/101/picture?width=100&height=80");
    EXPECT_EQ(FBPhotoRes::URL2FBGetParam("101"), "/101/picture");
}

} // namespace
