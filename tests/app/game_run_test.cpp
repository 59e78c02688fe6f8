/*
 * Runs the whole game through RunGame without a display and compares, word by word, what a
 * component and the application's events heard. The fixture hooks pause, focus and quit and puts a
 * Listener into the scene; all of them append to s_Heard, so its text gives the order of events as
 * well as their number. The tests then feed a command line, a key or a signal and check that text,
 * the exit code or the clock.
 */
#include "app/game_run.h"

#include <gtest/gtest.h>
#include <signal.h>

#include "engine/base/application.h"
#include "engine/base/clock.h"
#include "engine/input/input.h"
#include "engine/scene/scene_object.h"
#include "tests/support/temporary_folder.h"

using namespace Engine;

namespace {

// What the game hears, one word each.
std::string s_Heard;

class Listener : public Component {
    void OnFrame() override {
        if (Input::PointerWentDown()) s_Heard += "press ";
        if (Input::PointerWentUp()) s_Heard += "release ";
        if (Input::KeyWentDown(KeyOf('Q'))) Application::Quit();
        if (Input::KeyWentDown(Key::F1)) raise(SIGTERM);
        if (Input::KeyWentDown(Key::F2))
            for (int i = 0; i < 3; ++i) raise(SIGHUP); // as a closed terminal does
    }
    void OnGone() override { s_Heard += Application::IsQuitting() ? "gone " : "gone early "; }
};

class GameRun : public testing::Test {
protected:
    GameRun() {
        s_Heard.clear();
        // The events are static, so handlers of an earlier test would otherwise still add their
        // words.
        Application::PauseChanged().Clear();
        Application::FocusChanged().Clear();
        Application::Quitting().Clear();
        Application::PauseChanged().Add([](bool paused) { s_Heard += paused ? "pause " : "resume "; });
        Application::FocusChanged().Add([](bool focused) { s_Heard += focused ? "focus " : "blur "; });
        Application::Quitting().Add([] { s_Heard += "quit "; });
        SceneObject::Create("listener")->Add<Listener>();
    }
};

TEST_F(GameRun, EndsAsAPhoneWouldPutItAwayAndSeesTheTapsAskedFor) {
    Clock::DriveByHand(Clock::UtcTicks()); // the machine's own time would count the start-up
    const double start = Clock::RealTime();
    EXPECT_EQ(RunGame(CommandLine::Parse({"--headless", "--seconds", "20", "--tap", "10:100,100"})), 0);
    EXPECT_EQ(s_Heard, "press release pause blur quit gone ");
    EXPECT_NEAR(Clock::RealTime() - start, 20, 0.1);
}

TEST_F(GameRun, EndsTheSameWayWhenTheGameOrTheSystemAsksForIt) {
    for (const Key key : {KeyOf('Q'), Key::F1, Key::F2}) {
        s_Heard.clear();
        // A run takes the scene's objects with it, as "gone" shows, so the second and third key
        // need a new listener.
        if (!FindObject("listener")) SceneObject::Create("listener")->Add<Listener>();
        Input::FeedKey(key, true);
        const int64_t frame = Clock::FrameNumber();
        EXPECT_EQ(RunGame(CommandLine::Parse({"--headless", "--dev-keys"})), 0);
        EXPECT_EQ(s_Heard, "pause blur quit gone ");
        EXPECT_EQ(Clock::FrameNumber(), frame + 1);
    }
}

TEST_F(GameRun, RefusesFilesThatAnotherGameWrites) {
    const TemporaryFolder folder;
    const CommandLine line = CommandLine::Parse({"--headless", "--seconds", "0", "--data", folder.Path()});
    // The second run begins from the quit handler, while the first still holds the folder.
    Application::Quitting().Add([&line] { EXPECT_THROW(RunGame(line), std::runtime_error); });
    EXPECT_EQ(RunGame(line), 0);
}

} // namespace
