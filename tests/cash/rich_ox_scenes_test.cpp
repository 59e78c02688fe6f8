/*
 * Checks the scenes, share links and invitation rewards that the game gets from the social
 * service. SocialScript sets what the service will answer, and each call it receives comes back as
 * a line of text in calls. Calls empties that list as it returns it, so each check covers only the
 * steps since the last one.
 */
#include "cash/h5_share_callback.h"
#include "outside/social/social_service.h"
#include "tests/cash/cash_test.h"

using namespace Tovin;
using Outside::H5Manager;
using Outside::OXSceneEvent;
using Outside::SocialScript;

namespace {

class OXScenes : public CashTest {
protected:
    OXScenes() {
        H5Manager::Called().Add([this](const std::string& call) { calls.push_back(call); });
        // Clears what an earlier test had scripted, such as a failing share or an award.
        SocialScript::Current() = {};
    }
    // The handler holds a pointer to this fixture, so it must not stay registered once the fixture
    // is gone.
    ~OXScenes() override { H5Manager::Called().Clear(); }
    Texts Calls() { return std::exchange(calls, {}); }

    Texts calls;
};

} // namespace

TEST_F(OXScenes, ComeFromTheirSheetWhereTheyAreWanted) {
    Start();
    EXPECT_EQ(Calls(), Texts());
    SDKConfig::S->richOXConfig.roxH5Config.enable = true;
    int inited = 0;
    EventSystem::S->Register(OXEventID::OnRichOXH5Inited, [&](int, Args) { ++inited; });
    RichOXMgr& ox = *RichOXMgr::S;
    // The second call must change nothing: one event, and each scene started once.
    for (int i = 0; i < 2; ++i) ox.InitROXH5();
    EXPECT_EQ(inited, 1);
    EXPECT_EQ(Calls(), (Texts{"start", "home_float size 120 120"}));
    Settle();
    EXPECT_EQ(Calls(), Texts{"home_native shown"});
    ox.AddSceneHandler("HomeFloat", "x", "DialogScene", 0, 0);
    EXPECT_TRUE(Logged("ox_scene already contains key HomeFloat"));
    ox.AddSceneHandler("New", "x", "BigScene", 0, 0);
    ox.AddSceneHandler("", "x", "DialogScene", 0, 0);
    // Two of the calls above asked for a DialogScene, one under a taken name and one under an
    // empty one. Neither may add to the list.
    EXPECT_EQ(ox.GetAllDialogSceneHandlers().size(), 1u);

    const auto icon = ox.GetFloatSceneHandler("HomeFloat");
    std::string heard;
    icon->OnShown.Add([&](auto& scene, auto&) { heard += scene.Id(); });
    icon->Show();
    EXPECT_EQ(heard, "") << "it isn't loaded";
    icon->Load();
    Settle();
    icon->Show();
    EXPECT_EQ(heard, "home_float");
    EXPECT_TRUE(Logged("ox_FloatScene_Shown_HomeFloat"));
    // Speaks in place of the scene; the text given with the event ends up at the end of the log
    // line.
    icon->GetFloatScene().Tell(OXSceneEvent::FailedToLoad, "!");
    EXPECT_TRUE(Logged("ox_FloatScene_FailedToLoad_id_HomeFloat!"));
    SDKConfig::S->richOXConfig.roxH5Config.enable = false;
}

TEST_F(OXScenes, GetLinksToShare) {
    Start();
    const auto receiver = H5ShareCallback::Make();
    receiver->GenShareUrl("page", {{"uid", "secret"}});
    Settle();
    const Texts made = Calls();
    ASSERT_EQ(made.size(), 1u);
    EXPECT_TRUE(made[0].starts_with("share page?firebase_domain_host=") && made[0].ends_with(" 0 success"));
    EXPECT_EQ(std::ranges::count(made[0], '&'), 3);
    // The values go into the link but must not be written to the log.
    EXPECT_FALSE(Logged("secret"));
    SocialScript::Current().shareFailure = 3;
    receiver->GenShareUrl("page", {});
    Settle();
    // The failure was scripted as 3, but the page is told -1.
    EXPECT_EQ(Calls(), Texts{"share page -1 failed"});
}

TEST_F(OXScenes, KnowWhatInvitationsEarn) {
    Start();
    std::vector<int> keys;
    for (const auto key : {OXEventID::OnUserAssetInfoUpdate, OXEventID::OnROXSectInfoRefresh})
        EventSystem::S->Register(key, [&](int heard, Args) { keys.push_back(heard); });
    RichOXMgr& ox = *RichOXMgr::S;
    SocialScript::Current().sect.apprentices[1] = {{"a"}};
    ox.GetSectInfo();
    Settle();
    // The one apprentice must turn up in one of the two lists, not in both.
    EXPECT_EQ(ox.GetSectApprenticeList(1).size() + ox.GetSectApprenticeList(2).size(), 1u);
    for (const int type : {0, 1, 2}) {
        SocialScript::Current().award = {type, 7};
        ox.GetInviteAward(1);
        Settle();
    }
    // One GetSectInfo and three awards bring only three events, so at least one of these calls
    // passes without any.
    EXPECT_EQ(keys, (std::vector{60008, 60008, 60005}));
    EXPECT_EQ(ox.chiefInfo().currentReward, 7);
    // InitROXH5 was not called in this test. The callback must then never run, and only the log
    // tells why.
    ox.GenShareUrl("x", {}, [](const auto&) { FAIL(); });
    Settle();
    EXPECT_TRUE(Logged("was not initialised before GenShareUrl"));
}
