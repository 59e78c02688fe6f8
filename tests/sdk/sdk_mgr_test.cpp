/*
 * Checks the order in which SDKMgr brings the services up and how it deals with answers that
 * arrive late. The start runs until the player is asked for permissions, waits for the answer, and
 * then starts the services that may read the device. The tests hold answers back with Hesitate()
 * and release them with LetGo(), and read the progress from the log.
 */
#include "tests/sdk/sdk_test.h"

using namespace Tovin;
using Engine::Application;
using Outside::Permissions;

namespace {

class SDKStart : public SdkTest {
protected:
    // How often the services that may read the device were started.
    int StartedTimes() { return CountLogged("QXN: Init[SDKMgr] After Permission"); }
};

} // namespace

TEST_F(SDKStart, WaitsForThePlayersFirstAnswerAndGoesOnWhateverItIs) {
    // A refusal, even a lasting one, must let the start go on just as a grant does. The three
    // rounds differ in the answer alone.
    for (const auto answer :
         {Permissions::Answer::Grant, Permissions::Answer::Deny, Permissions::Answer::DenyForGood}) {
        for (const char* permission :
             {"READ_PHONE_STATE", "WRITE_EXTERNAL_STORAGE", "ACCESS_COARSE_LOCATION"})
            Permissions::SetAnswer(std::string("android.permission.") + permission, answer);
        Permissions::Hesitate();
        // Lines of the round before would be counted by StartedTimes() as well.
        log.clear();
        int told = 0;
        EventSystem::S->Register(SDKEventID::OnPemissionCallBack, [&](int, Args) { ++told; });
        Start();
        Play(10);
        EXPECT_EQ(StartedTimes(), 0);
        EXPECT_FALSE(Hub().isAdapterInited());

        // Ten seconds without an answer started nothing; once released, the start has to finish
        // within a second, and exactly once.
        Permissions::LetGo();
        Play(1);
        EXPECT_EQ(StartedTimes(), 1);
        EXPECT_EQ(told, 1);
        EXPECT_TRUE(Hub().isAdapterInited());
        Close();
        Application::BeginRun();
    }
}

TEST_F(SDKStart, StartsTheServicesInTheirOrder) {
    Start();
    int last = -1;
    for (const char* line :
         {"Init[SDKMgr]", "Firebase init", "Init[DataAnalysisMgr]", "Init[SDKMgr] Permissions",
          "Success Register DataAnalysisAdapter:Tovin.AppsflyerDataAdapter",
          "Success Register DataAnalysisAdapter:Tovin.FacebookDataAdapter",
          "Success Register DataAnalysisAdapter:Tovin.TalkingDataAdapter",
          "Success Register DataAnalysisAdapter:Tovin.RangersAdapter",
          "Success Register DataAnalysisAdapter:Tovin.EmbedSDKAdapter", "Init[SocialMgr]",
          "QXN: Init[SDKMgr] After Permission"}) {
        // A line that is missing gets log.size() as its place. That makes the next line fail,
        // since no place is greater, and for the last line the check after the loop catches it.
        const auto place = static_cast<int>(std::ranges::find(log, line) - log.begin());
        EXPECT_GT(place, last) << line;
        last = place;
    }
    EXPECT_LT(last, static_cast<int>(log.size()));
}

TEST_F(SDKStart, OutlivesAnswersThatComeWhenTheGameIsOver) {
    // Both the permissions and the remote values are still unanswered when the game closes. The
    // answers are then released and the background work is awaited before the next run begins, so
    // leftovers would show up in the second that is played there.
    Permissions::Hesitate();
    Outside::RemoteValues::Play({.isHeld = true});
    Start();
    Play(1);
    Close();
    Permissions::LetGo();
    Outside::RemoteValues::LetGo();
    Engine::BackgroundWork::WaitForAll();
    Application::BeginRun();
    Play(1);
    EXPECT_EQ(StartedTimes(), 0);
    EXPECT_FALSE(Logged("remoteconfig"));
}
