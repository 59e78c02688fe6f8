/*
 * Starts, closes and restarts the whole game and checks what the player sees and what is kept from
 * one run to the next. Most tests follow one path: go to the home screen, change something, Close,
 * StartAgain, then Play long enough for loading to end before reading the result. Others watch the
 * loading itself, through its panels, its log lines and the console, or damage the save file and
 * wait for the message box.
 */
#include "engine/scene/scene_object.h"
#include "engine/storage/files.h"
#include "engine/ui/text.h"
#include "framework/core/log/log.h"
#include "framework/resources/audio/audio_mgr.h"
#include "framework/resources/audio/audio_unit.h"
#include "game/play/gameplay_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "game/ui/home/main_game_panel.h"
#include "match3/play/match3_level_mgr.h"
#include "tests/support/whole_game.h"

using namespace Corvanta::Game;
using Tovin::UIID;
using Tovin::UIMgr;

namespace {

class GameStart : public WholeGameTest {
protected:
    static PlayerInfoData& Player() { return GameDataMgr::S->GetPlayerInfoData(); }
    // The panel must be on screen and the path must exist, as neither result is checked before
    // use.
    static const Tovin::SceneObject& Part(Tovin::AnyUIID panel, const char* path) {
        return *Shown(panel)->Node().Find(path);
    }
    static std::string TextOf(Tovin::AnyUIID panel, const char* path) {
        return Part(panel, path).Get<Engine::Text>()->GetText();
    }
    static std::string Title() { return TextOf(UIID::MainGamePanel, "Buttons/Level/Title"); }
    static std::string Coins() { return TextOf(UIID::TopPartPanel, "Coins/Amount"); }
    // A line that was never logged gets the place log.size(). In the start test the next line
    // can't lie beyond that and fails; if the last line is absent, only the final comparison with
    // log.size() notices.
    int PlaceInLog(const std::string& line) {
        return static_cast<int>(std::find(log.begin(), log.end(), line) - log.begin());
    }
};

} // namespace

TEST_F(GameStart, LeadsFromTheLoadingScreenToTheHomeScreenWithoutAGap) {
    Start();
    while (!Shown(UIID::LoadingPanel)) Step();
    EXPECT_EQ(Part(UIID::LoadingPanel, "Bar/Fill").Rect()->Size().x, 0);
    Play(0.1);
    double seconds = 0.1;
    // Goes frame by frame, so that a single frame with neither panel fails. The count begins at
    // 0.1 for the time already played, and the limit of 10 seconds ends the loop if the home
    // screen never comes.
    for (; !Shown(UIID::MainGamePanel) && seconds < 10; seconds += 1.0 / 60) {
        ASSERT_TRUE(Shown(UIID::LoadingPanel)) << "after " << seconds;
        Play(1.0 / 60);
    }
    EXPECT_NEAR(seconds, 1.8, 0.1);
    Play(0.1);
    EXPECT_FALSE(UIMgr::S->FindPanel(UIID::LoadingPanel));
    EXPECT_EQ(Title(), "LEVEL 1");
    EXPECT_EQ(Coins(), Tovin::Format("{0:N0}", Player().GetCoinNum()));
    EXPECT_FALSE(Part(UIID::TopPartPanel, "Cash").IsActive());
    EXPECT_GE(Tovin::AudioMgr::S->GetBGID(), 0);

    int last = -1;
    for (const char* line :
         {"Init[ApplicationMgr]", "Init[SDKMgr]", "Init[GameMgr]", "ExecuteNode:InitEnvironmentNode",
          "Init[ResMgr]", "Init[AppConfig]", "ExecuteNode:LoadTableNode", "ExecuteNode:InitModuleNode",
          "ExecuteNode:LoginNode", "ExecuteNode:ABTestNode", "AB test module load finish : True",
          "#BaseStartProcess: OnAllExecuteNodeEnd", "Start process finished",
          "--------------World init--------------"}) {
        const int place = PlaceInLog(line);
        EXPECT_GT(place, last) << line;
        last = place;
    }
    EXPECT_LT(last, static_cast<int>(log.size()));
}

TEST_F(GameStart, HasNothingToComplainAbout) {
    const int subscription =
        Engine::Console::Subscribe([](Engine::Console::Kind kind, const std::string& text) {
            // Remote values leave a trace for developers at the level of errors.
            if (text == "Fetching data..." || text.starts_with("id=")) return;
            EXPECT_EQ(kind, Engine::Console::Kind::Info) << text;
        });
    StartAndGoHome();
    // Closed while still subscribed, so that complaints during shutdown count too.
    Close();
    Engine::Console::Unsubscribe(subscription);
}

TEST_F(GameStart, BringsBackWhatWasPlayed) {
    StartAndGoHome();
    Player().AddCoinNum(1250 - Player().GetCoinNum());
    EXPECT_EQ(Coins(), "1,250");
    GameDataMgr::S->GetLevelInfoData().PassLevel();
    EXPECT_EQ(Title(), "LEVEL 2");
    Close();

    StartAgain();
    Play(3);
    EXPECT_EQ(Title(), "LEVEL 2");
    EXPECT_EQ(Coins(), "1,250");
}

TEST_F(GameStart, LosesNothingWhenItIsClosedWhileLoading) {
    StartAndGoHome();
    Player().AddCoinNum(77);
    const int coins = Player().GetCoinNum();
    Close();
    // Each run is cut off at another point of the loading, from before the first frame to about
    // when the home screen appears. A save written from half-loaded data would show up as lost
    // coins at the end.
    for (const double seconds : {0.0, 0.02, 0.05, 0.1, 0.15, 0.2, 1.0, 1.8}) {
        StartAgain();
        Play(seconds);
        Close();
    }
    StartAgain();
    Play(3);
    // Plain digits equal the displayed amount only below 1,000, where no separator is shown.
    EXPECT_EQ(Coins(), std::to_string(coins));
}

TEST_F(GameStart, CountsAdsAnewOnEachDayOfTheCalendar) {
    constexpr double kHour = 3600, kDay = 24 * kHour;
    StartAndGoHome(); // the 25th at noon
    Player().SetPlayAdCount(9);
    Play(1);
    Close();
    StartAgain(kHour);
    Play(3);
    EXPECT_EQ(Player().GetPlayAdCount(), 9);
    Close();
    // From the 31st to the 1st the day number falls, so a check that only looks for a greater day
    // would miss the change. The count is set to 9 again in between, or a missed reset could not
    // be seen.
    StartAgain(6 * kDay); // the 31st
    Play(3);
    EXPECT_EQ(Player().GetPlayAdCount(), 0);
    Player().SetPlayAdCount(9);
    Close();
    StartAgain(kDay); // the 1st
    Play(3);
    EXPECT_EQ(Player().GetPlayAdCount(), 0);

    // Also in a game that stays open.
    Player().SetPlayAdCount(9);
    // The same wait is made before and after the clock jumps, so the reset must come from the new
    // day and not from the time played.
    Play(62);
    EXPECT_EQ(Player().GetPlayAdCount(), 9);
    Engine::Clock::Advance(kDay);
    Play(62);
    EXPECT_EQ(Player().GetPlayAdCount(), 0);
}

TEST_F(GameStart, TellsOnceOfASaveThatWasLostOrCannotBeKept) {
    const std::string file = GameDataHandler::dataFilePath();
    Engine::Files::WriteWhole(file, "half a sa");
    StartAndGoHome();
    const auto text = [] { return TextOf(Tovin::EngineUI::MsgBoxPanel, "Window/Context"); };
    const auto confirm = [] {
        Tap(Part(Tovin::EngineUI::MsgBoxPanel, "Window/Center"));
        Play(2);
        EXPECT_FALSE(UIMgr::S->FindPanel(Tovin::EngineUI::MsgBoxPanel));
    };
    Play(1);
    EXPECT_TRUE(text().starts_with("Part of your saved game was damaged")) << text();
    confirm();

    // Whatever stands in the file's place can't be replaced, as on a full disk.
    Engine::Files::Delete(file);
    // A folder with something in it now has the save's name, so writing the file fails each time.
    Engine::Files::CreateFolder(file + "/in the way");
    Play(121); // told with the second save that fails
    EXPECT_TRUE(text().starts_with("Your progress can't be saved")) << text();
    confirm();
    // Saving is still blocked here, but the player has been told and must not be told again.
    Play(61);
    EXPECT_FALSE(UIMgr::S->FindPanel(Tovin::EngineUI::MsgBoxPanel));
}

TEST_F(GameStart, LeavesTheMusicOffForWhoSwitchedItOff) {
    StartAndGoHome();
    Tovin::AudioMgr::S->SetMusicEnable(false);
    Close();
    StartAgain();
    Play(3);
    EXPECT_FALSE(Tovin::AudioMgr::S->isMusicEnable());
}

TEST_F(GameStart, LeadsFromThePlayButtonOntoTheBoard) {
    StartAndGoHome();
    Tap(Part(UIID::MainGamePanel, "Buttons/Play/Button"));
    Play(1);
    Tap(Part(UIID::LevelStartPanel, "Window/Start"));
    Play(2.5);
    EXPECT_TRUE(Shown(UIID::GameStartShowPanel));
    EXPECT_FALSE(Shown(UIID::MainGamePanel));
    Play(2.5);
    EXPECT_FALSE(UIMgr::S->FindPanel(UIID::GameStartShowPanel));
    // A new game is at level 1, and its board opens in the tutorial state once the start panel has
    // gone.
    EXPECT_TRUE(LevelMgrExtend::S->GetLevelmanager()->IsLevelTutorial());
}
