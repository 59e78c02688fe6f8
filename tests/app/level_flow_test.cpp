/*
 * Takes a level through its whole course, from the start panel over the intro and the board to
 * winning, losing or leaving, and taps what a player would tap. BeAtLevel starts the game at home
 * and installs services that write down reports and ads, StartLevel goes on until pieces may be
 * moved, and Win sends the events that end a level. What the two services are asked goes into
 * s_Reports, which tests clear just before the part they check. A last group lets the bot play and
 * reads its stored results.
 */
#include <map>

#include "engine/assets/assets.h"
#include "engine/base/clock.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "framework/core/platform/services_above.h"
#include "framework/ui/abstract_panel.h"
#include "game/play/boost_mgr.h"
#include "game/play/gameplay_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "game/play/target_mgr.h"
#include "game/ui/ui_mgr_extend.h"
#include "match3/board/levels/level_data.h"
#include "match3/board/match3_define.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/autoplay/auto_play_mgr.h"
#include "match3/play/event_id.h"
#include "match3/play/match3_input_mgr.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/skills/prop_mgr.h"
#include "match3/play/targets/match3_target_mgr.h"
#include "match3/play/tutorial/match3_tutorial_panel.h"
#include "tests/support/booster_debuts.h"
#include "tests/support/whole_game.h"

using namespace Corvanta::Game;
using Match3Engine::BoostType;
using Match3Engine::Match3EngineMgr;
using Match3Engine::Match3EventID;
using Match3Engine::PropMgr;
using Tovin::EventSystem;
using Tovin::UIID;
using Tovin::UIMgr;

namespace {

// What was reported and which ads were asked for.
std::string s_Reports;

// Writes a report as one line with its whole-number values; other values and the EnterLevel report
// are left out. The map sorts by name, which is why the expected texts read "LevelPass Steps=3
// TrialCount=1" in that order.
class Reports final : public Tovin::IDataAnalysis {
    void CustomEvent(const std::string&, const std::string&) override {}
    void CustomEventDic(const std::string& id, const std::map<std::string, Tovin::Arg>& values) override {
        if (id == "EnterLevel") return;
        s_Reports += id;
        for (const auto& [name, value] : values)
            if (value.Is<int>()) s_Reports += " " + name + "=" + std::to_string(value.Get<int>());
        s_Reports += "\n";
    }
};
// Claims that an ad is ready at any time, notes the request and never calls back, so the game has
// to go on without waiting for a result.
class Ads final : public Tovin::IAdService {
    bool IsAdReady(const std::string&) override { return true; }
    bool IsPlacementReady(const std::string&) override { return true; }
    void Show(const std::string& placement, const std::string& tag, Tovin::AdShowResultDelegate,
              Tovin::Run<>) override {
        s_Reports += "Ad " + tag + " " + placement + "\n";
    }
};

class LevelFlow : public WholeGameTest {
protected:
    static void BeAtLevel(int level) {
        KnowTheWay();
        StartAndGoHome();
        // Installed only when the player is at home, and the text is cleared after that, so
        // nothing from the start-up counts.
        Tovin::ServicesAbove::Install(std::make_unique<Reports>());
        Tovin::ServicesAbove::Install(std::make_unique<Ads>());
        s_Reports.clear();
        GameDataMgr::S->GetLevelInfoData().currentLevel = level;
    }
    static void OpenStartPanel() {
        Tovin::UIMgrExtend::S->OpenlevelStartPanel();
        Play(1);
    }
    // Until the pieces may be moved; without a lesson.
    static void StartLevel() {
        const int level = LevelMgrExtend::S->GetLevelId();
        Engine::Settings::SetInt(Match3Engine::Match3TutorialPanel::GetGuideKeyByLevel(level), 1);
        OpenStartPanel();
        TapOn(UIID::LevelStartPanel, "Window/Start");
        Play(5);
        // A failure here ends this helper only; the calling test runs on, since ASSERT returns
        // just from the function it stands in.
        ASSERT_TRUE(LevelMgrExtend::S->GetLevelmanager()->IsLevelPlaying());
    }
    // Sends the events by hand, so the targets needn't really be met. The success panel takes a
    // while to come; the loop gives it up to 60 times half a second, then one second more to
    // finish appearing.
    static void Win() {
        EventSystem::S->Send(Match3EventID::OnAllTargetFinished);
        EventSystem::S->Send(Match3EventID::OnShowTargetFinishedPanel);
        for (int i = 0; i < 60 && !Shown(UIID::GameSuccessPanel); ++i) Play(0.5);
        Play(1);
    }

    // The panel must be shown and the path must exist, as nothing is checked here. The reference
    // is good only while that panel stays open.
    static const Tovin::SceneObject& Part(UIID panel, const std::string& path) {
        return *Shown(panel)->Node().Find(path);
    }
    static void TapOn(UIID panel, const std::string& path) {
        Tap(Part(panel, path));
        Play(1);
    }
    static std::string TextOf(UIID panel, const std::string& path) {
        return Part(panel, path).Get<Engine::Text>()->GetText();
    }
    static PropsDbData& Props() { return GameDataMgr::S->GetPropsDbData(); }
};

} // namespace

// --- the start panel ---

TEST_F(LevelFlow, ShowsTheLevelBeforeItStarts) {
    // Each level is paired with the event its start panel should send: 35, 36 and 37 belong to the
    // debuts of three boosters, 0 means none of them.
    const struct {
        int level, trigger;
    } cases[] = {{7, 0},
                 {DebutOf(BoostType::Item_HorizontalAndVertical).level, 35},
                 {DebutOf(BoostType::Item_BigBomb).level, 36},
                 {DebutOf(BoostType::Item_Umbrella).level, 37},
                 {12345, 0}};
    BeAtLevel(1);
    // The handlers capture nothing and could run after this function's locals are gone, so what
    // they write to is static.
    static std::string heard;
    for (int key = 35; key <= 37; ++key)
        EventSystem::S->Register(key, [](int event, Tovin::Args) { heard = std::to_string(event); });
    for (const auto& [level, trigger] : cases) {
        const std::string digits = std::to_string(level);
        heard = "0";
        GameDataMgr::S->GetLevelInfoData().currentLevel = level;
        OpenStartPanel();
        EXPECT_EQ(TextOf(UIID::LevelStartPanel, "Window/Ribbon/Level"), "LEVEL " + digits);
        std::string shown;
        // Each digit is an image whose sprite name ends in that digit; places not needed are
        // inactive. For 12345 five are active and spell it in order.
        for (const Tovin::SceneObject* digit : Part(UIID::LevelStartPanel, "Window/Medal/Number").Children())
            if (digit->IsActive()) shown += digit->Get<Engine::Image>()->GetSprite()->Name().back();
        EXPECT_EQ(shown, digits);
        EXPECT_EQ(heard, std::to_string(trigger)) << level;
        const auto& targets = TargetMgr::S->GetTargetInfoListNow();
        EXPECT_EQ(Part(UIID::LevelStartPanel, "Window/Targets/Row").ChildCount(), int(targets.size()));
        EXPECT_EQ(TextOf(UIID::LevelStartPanel, "Window/Targets/Row/TargetEntry/Count"),
                  "x" + std::to_string(targets[0].Data().targetCount));
        TapOn(UIID::LevelStartPanel, "Window/Close");
        EXPECT_FALSE(UIMgr::S->FindPanel(UIID::LevelStartPanel));
    }
}

TEST_F(LevelFlow, AnswersOnceTheStartPanelHasFullyAppeared) {
    BeAtLevel(1);
    static int completed;
    completed = 0;
    EventSystem::S->Register(EventID::OnShowStartLevelPanelCompleted, [](int, Tovin::Args) { ++completed; });
    Tovin::UIMgrExtend::S->OpenlevelStartPanel();
    // One frame in, the panel exists but is still appearing, so taps on Close and Start must do
    // nothing: it stays, and no start is reported.
    Step();
    for (const char* button : {"Window/Close", "Window/Start"}) Tap(Part(UIID::LevelStartPanel, button));
    EXPECT_EQ(completed, 0);
    Play(1);
    EXPECT_EQ(completed, 1);
    EXPECT_TRUE(Shown(UIID::LevelStartPanel));
    EXPECT_EQ(s_Reports, "");
}

TEST_F(LevelFlow, TakesPropsAlongOnlyIntoALevelThatIsPlayed) {
    const std::string bomb = "Window/Props/Item_BigBomb";
    BeAtLevel(DebutOf(BoostType::Item_BigBomb).level);
    OpenStartPanel();
    TapOn(UIID::LevelStartPanel, "Window/Props/Item_Umbrella"); // locked
    EXPECT_TRUE(PropMgr::S->SelectedPropList().empty());
    // Three taps choose, drop and choose again, so the bomb is still chosen when the panel is
    // closed and there is something to forget.
    for (const bool isChosen : {true, false, true}) {
        TapOn(UIID::LevelStartPanel, bomb);
        EXPECT_EQ(PropMgr::S->SelectedPropList().size(), isChosen ? 1 : 0);
        EXPECT_EQ(Part(UIID::LevelStartPanel, bomb + "/Chosen").IsActive(), isChosen);
        EXPECT_EQ(Part(UIID::LevelStartPanel, bomb + "/Stock/Badge").IsActive(), !isChosen);
    }
    // Closing must empty both lists, the chosen props and the active boosts, or the next level
    // would get a prop nobody took.
    TapOn(UIID::LevelStartPanel, "Window/Close");
    EXPECT_TRUE(PropMgr::S->SelectedPropList().empty());
    EXPECT_TRUE(BoostMgr::S->ActivedBoostTypeList().empty());

    OpenStartPanel();
    TapOn(UIID::LevelStartPanel, bomb);
    TapOn(UIID::LevelStartPanel, "Window/Start");
    Play(6);
    EXPECT_EQ(PropMgr::S->LevelUsedPropList(), std::vector{BoostType::Item_BigBomb});
}

TEST_F(LevelFlow, TakesPropsThatAreChosenQuickly) {
    BeAtLevel(30);
    // Tap is used without the pause that TapOn adds, so the second prop is hit right after the
    // first. Both must count, and the list keeps the order of choice.
    OpenStartPanel();
    for (const char* prop : {"Item_BigBomb", "Item_Umbrella"})
        Tap(Part(UIID::LevelStartPanel, std::string("Window/Props/") + prop));
    EXPECT_EQ(PropMgr::S->SelectedPropList(),
              (std::vector{BoostType::Item_BigBomb, BoostType::Item_Umbrella}));
    // But what a tap brings up isn't hit by the next one.
    TapOn(UIID::LevelStartPanel, "Window/Close");
    const auto& play = Part(UIID::MainGamePanel, "Buttons/Play/Button");
    Tap(play);
    Play(0.2);
    // Five more taps hit the same place while the start panel comes up over it. Had one reached
    // its Start button, a Match3EngineMgr would exist.
    for (int i = 0; i < 5; ++i) Tap(play);
    Play(1);
    EXPECT_TRUE(Shown(UIID::LevelStartPanel));
    EXPECT_FALSE(Match3EngineMgr::S);
}

TEST_F(LevelFlow, OffersPropsThatRanOut) {
    BeAtLevel(30);
    // Taking 99 away leaves 0 and not less, as the badge shows next.
    Props().ReduceCountFromType(BoostType::Item_HorizontalAndVertical, 99);
    OpenStartPanel();
    const std::string slot = "Window/Props/Item_HorizontalAndVertical";
    EXPECT_EQ(TextOf(UIID::LevelStartPanel, slot + "/Stock/Badge/Count"), "0");
    TapOn(UIID::LevelStartPanel, slot);
    EXPECT_TRUE(Shown(UIID::BoostBuyPanel));
    EXPECT_TRUE(PropMgr::S->SelectedPropList().empty());
    Props().AddCountFromType(BoostType::Item_HorizontalAndVertical, 2);
    // The new stock was written straight into the data; the event makes the open panel show it.
    EventSystem::S->Send(EventID::OnBoostUIRefresh);
    EXPECT_EQ(TextOf(UIID::LevelStartPanel, slot + "/Stock/Badge/Count"), "2");
}

TEST_F(LevelFlow, StaysHomeWhereTheLevelCannotBeRead) {
    // Level 0 can't be read, so the start panel has to stay closed and the reason appear in the
    // log.
    BeAtLevel(0);
    OpenStartPanel();
    EXPECT_FALSE(UIMgr::S->FindPanel(UIID::LevelStartPanel));
    EXPECT_TRUE(Shown(UIID::MainGamePanel));
    EXPECT_TRUE(Logged("Level 0 is missing or damaged"));
}

// --- the intro ---

TEST_F(LevelFlow, ShowsTheTargetsForTwoSecondsWhateverTheGamesClockDoes) {
    BeAtLevel(2);
    static double begun;
    EventSystem::S->Register(Match3EventID::OnGameStartShowPanelHiddle,
                             [](int, Tovin::Args) { begun = Engine::Clock::RealTime(); });
    for (int round = 0; round < 2; ++round) {
        GameplayMgr::S->StartLevel();
        while (!Shown(UIID::GameStartShowPanel)) Play(0.02);
        const double opened = Engine::Clock::RealTime();
        Play(0.1);
        const auto& targets = TargetMgr::S->GetTargetInfoListNow();
        const auto& row = Part(UIID::GameStartShowPanel, "Window/Targets/Row");
        EXPECT_EQ(row.ChildCount(), int(targets.size()));
        EXPECT_EQ(row.Child(0)->Find("Count")->Get<Engine::Text>()->GetText(),
                  std::to_string(targets[0].Data().targetCount));
        // Reset so that the time of the round before can't pass for this one's. Game time then
        // stands still for 2.5 seconds; with the 0.1 already played that covers the two seconds,
        // and only an intro that counts in real time ends by then.
        begun = 0;
        Engine::Clock::SetTimeScale(0);
        Play(2.5);
        Engine::Clock::SetTimeScale(1);
        EXPECT_NEAR(begun - opened, 2, 0.1);
        EXPECT_FALSE(UIMgr::S->FindPanel(UIID::GameStartShowPanel));
        Play(1);
    }
}

// --- the end of a level ---

TEST_F(LevelFlow, LeadsFromAWonLevelToTheNextOne) {
    BeAtLevel(19);
    for (const int level : {19, 20}) {
        StartLevel();
        // Fifteen moves are bought and three made: Steps=3 shows that bought moves aren't counted
        // as steps.
        LevelMgrExtend::S->AddMoveCountFromBuy(5);
        LevelMgrExtend::S->AddMoveCountFromBuy(10);
        const auto input = Match3EngineMgr::S->Match3InputMgr();
        for (int i = 0; i < 3; ++i) input->CountMove();
        s_Reports.clear();
        Win();
        EXPECT_EQ(GameDataMgr::S->GetLevelInfoData().currentLevel, level + 1);
        // A fresh GameDataHandler reads the saved data anew, so this fails if the progress was
        // only in memory.
        EXPECT_EQ(GameDataHandler().data()->levelInfoData->currentLevel, level + 1) << "in the file";
        EXPECT_EQ(s_Reports, std::string("LevelPass Steps=3 TrialCount=1\n") +
                                 (level == 20 ? "LevelPass20 LoginDay=0\n" : ""));
        ASSERT_TRUE(Shown(UIID::GameSuccessPanel));
        EXPECT_EQ(TextOf(UIID::GameSuccessPanel, "Body/Window/Ribbon/Level"),
                  "LEVEL " + std::to_string(level));
        const int score = std::stoi(TextOf(UIID::GameSuccessPanel, "Body/Window/Score/Number"));
        EXPECT_TRUE(score >= 40'000 && score < 60'000) << score;

        s_Reports.clear();
        // Confirming asks for the ad, goes home and opens the next level's start panel. That panel
        // is closed below so that StartLevel can open it itself in the next round.
        TapOn(UIID::GameSuccessPanel, "Body/Window/Confirm");
        EXPECT_EQ(s_Reports, "Ad LevelEnd MainInter\n");
        EXPECT_TRUE(Shown(UIID::MainGamePanel));
        EXPECT_FALSE(UIMgr::S->FindPanel(UIID::PlayingPanel));
        EXPECT_EQ(TextOf(UIID::LevelStartPanel, "Window/Ribbon/Level"), "LEVEL " + std::to_string(level + 1));
        TapOn(UIID::LevelStartPanel, "Window/Close");
    }
}

TEST_F(LevelFlow, IsWonWithTheLastTargetWhateverComesNext) {
    for (const bool isKilled : {false, true}) {
        const int level = isKilled ? 3 : 2;
        BeAtLevel(level);
        const auto data =
            Engine::Assets::Load<Match3Engine::LevelData>("LevelData/Level_" + std::to_string(level));
        // The targets are lowered in the loaded asset itself, before the level starts; this relies
        // on the game being handed the same object. With one piece of each wanted the bot wins
        // soon.
        for (auto& target : data->targetData->targetItemList) target.targetCount = 1;
        StartLevel();
        UIMgr::S->OpenTopPanel(UIID::PausePanel);
        Play(0.5);
        // Somebody else has to do it, as the window lies over the board.
        LevelMgrExtend::S->GetLevelmanager()->SetPlayMode(Match3Engine::PlayMode::AutoWithAnim);
        const auto isWon = [] { return Match3EngineMgr::S->Match3TargetMgr()->IsAllTargetFinished(); };
        // Up to 3600 steps of 0.016 seconds, about 58 seconds, in small pieces so that the checks
        // come right after the win and before what follows it.
        for (int i = 0; i < 60 * 60 && !isWon(); ++i) Play(0.016);
        ASSERT_TRUE(isWon());
        EXPECT_FALSE(UIMgr::S->FindPanel(UIID::PausePanel)) << "there is nothing to give up any more";
        if (isKilled) {
            // The game is killed just after the last target is met; the next start must still find
            // the level passed, so progress has to be saved by then.
            Kill();
            StartAgain();
            Play(3);
        } else {
            s_Reports.clear();
            // A won level can't be given up: GiveUp returns false, nothing is reported and the way
            // leads home with the level passed.
            EXPECT_FALSE(LevelMgrExtend::S->GiveUp());
            Play(3);
            EXPECT_EQ(s_Reports, "");
            EXPECT_TRUE(Shown(UIID::MainGamePanel));
        }
        EXPECT_EQ(GameDataMgr::S->GetLevelInfoData().currentLevel, level + 1);
        Kill();
        Engine::Application::BeginRun();
    }
}

TEST_F(LevelFlow, GoesOnAfterTheLastDrawnLevel) {
    BeAtLevel(static_cast<int>(Engine::Assets::PathsIn("LevelData").size()));
    StartLevel();
    Win();
    TapOn(UIID::GameSuccessPanel, "Body/Window/Confirm");
    // Both numbers are fixed before the loop starts: the level after the last drawn one, to which
    // the win has led, and one far beyond.
    for (const int level : {LevelMgrExtend::S->GetLevelId(), 1000}) {
        GameDataMgr::S->GetLevelInfoData().currentLevel = level;
        // The first round finds the panel already opened by the win; the second has to open it, as
        // the first closed it at its end.
        if (!Shown(UIID::LevelStartPanel)) OpenStartPanel();
        EXPECT_EQ(TextOf(UIID::LevelStartPanel, "Window/Ribbon/Level"), "LEVEL " + std::to_string(level));
        TapOn(UIID::LevelStartPanel, "Window/Start");
        Play(5);
        EXPECT_TRUE(LevelMgrExtend::S->GetLevelmanager()->IsLevelPlaying()) << "there is no lesson any more";
        Win();
        EXPECT_EQ(TextOf(UIID::GameSuccessPanel, "Body/Window/Ribbon/Level"),
                  "LEVEL " + std::to_string(level));
        TapOn(UIID::GameSuccessPanel, "Body/Window/Confirm");
        TapOn(UIID::LevelStartPanel, "Window/Close");
    }
    EXPECT_FALSE(Logged("Can't find key")) << "levels are known by their number alone";
}

TEST_F(LevelFlow, LetsALostLevelBeTriedAgainOrLeft) {
    BeAtLevel(30);
    StartLevel();
    EXPECT_EQ(s_Reports, "LevelStart EnterCount=0\n");
    const auto lose = [] {
        // Setting the state loses the level at once. Giving up in the panel that then comes leads
        // to the one where the level can be restarted or left.
        LevelMgrExtend::S->GetLevelmanager()->SetGameState(Match3Engine::LevelStateID::Failed);
        Play(1);
        EXPECT_TRUE(Shown(UIID::GameOverNoLimitsPanel));
        TapOn(UIID::GameOverNoLimitsPanel, "Window/GiveUp");
        ASSERT_TRUE(Shown(UIID::LevelOverPanel));
        EXPECT_EQ(TextOf(UIID::LevelOverPanel, "Window/Ribbon/Level"), "LEVEL 30");
    };
    lose();
    TapOn(UIID::LevelOverPanel, "Window/Props/Item_BigBomb");
    // Cleared after choosing, so that the text holds just the restart, whose EnterCount has risen
    // from 0 to 1.
    s_Reports.clear();
    TapOn(UIID::LevelOverPanel, "Window/Restart");
    EXPECT_EQ(s_Reports, "LevelStart EnterCount=1\n");
    Play(6);
    EXPECT_TRUE(LevelMgrExtend::S->GetLevelmanager()->IsLevelPlaying());
    EXPECT_EQ(PropMgr::S->LevelUsedPropList(), std::vector{BoostType::Item_BigBomb});

    lose();
    TapOn(UIID::LevelOverPanel, "Window/Props/Item_BigBomb");
    // This time leaving drops the chosen prop, while the restart above took it into the level.
    TapOn(UIID::LevelOverPanel, "Window/Back");
    EXPECT_TRUE(Shown(UIID::MainGamePanel));
    EXPECT_TRUE(Shown(UIID::TopPartPanel));
    for (const UIID panel : {UIID::LevelOverPanel, UIID::PlayingPanel, UIID::BlurMaskPanel})
        EXPECT_FALSE(UIMgr::S->FindPanel(panel));
    EXPECT_FALSE(LevelMgrExtend::S->GetLevelmanager()) << "goes on behind the home screen";
    EXPECT_TRUE(PropMgr::S->SelectedPropList().empty());
}

TEST_F(LevelFlow, LeavesNothingOpenThatWasAskedBeforeTheLevelWasDecided) {
    BeAtLevel(18);
    // Three windows and two decisions make six rounds, each with the window open before the
    // decision falls.
    for (const UIID popup : {UIID::PausePanel, UIID::BoostBuyPanel, UIID::RewardDiamondPanel}) {
        for (const auto decision : {Match3EventID::OnShowTargetFinishedPanel, Match3EventID::OnLevelFailed}) {
            StartLevel();
            UIMgr::S->OpenTopPanel(popup, {}, {BoostType::ExplodeArea});
            Play(0.6);
            ASSERT_TRUE(Shown(popup));
            EventSystem::S->Send(decision);
            Play(1);
            EXPECT_FALSE(UIMgr::S->FindPanel(popup));
            // A lost level brings up this panel; it is closed so that the next round starts from a
            // bare home screen.
            UIMgr::S->ClosePanelAsUIID(UIID::GameOverNoLimitsPanel);
            LevelMgrExtend::S->GoToHome();
            Play(0.5);
            EXPECT_FALSE(UIMgr::S->FindPanel(UIID::BlurMaskPanel));
        }
    }
}

TEST_F(LevelFlow, AsksNobodyWhenABotHasLost) {
    BeAtLevel(1);
    StartLevel();
    // Set before the level fails, since who was playing decides whether anybody is asked to go on.
    LevelMgrExtend::S->GetLevelmanager()->SetPlayMode(Match3Engine::PlayMode::AutoWithAnim);
    EventSystem::S->Send(Match3EventID::OnLevelFailed);
    Play(1);
    EXPECT_FALSE(UIMgr::S->FindPanel(UIID::GameOverNoLimitsPanel));

    // But there is a way out.
    LevelMgrExtend::S->GetLevelmanager()->SetGameState(Match3Engine::LevelStateID::Failed);
    TapOn(UIID::PlayingPanel, "Settings/Button");
    TapOn(UIID::PlayingPanel, "Settings/Quit");
    Play(2);
    EXPECT_TRUE(Shown(UIID::MainGamePanel));
}

// The bot plays level 2 four times.
class MeasuredLevel : public LevelFlow {
protected:
    static void Measure(const char* mode) {
        using Engine::Settings;
        using namespace Match3Engine;
        BeAtLevel(2);
        for (auto& target : Engine::Assets::Load<LevelData>("LevelData/Level_2")->targetData->targetItemList)
            target.targetCount = 1;
        Settings::SetInt(Match3TutorialPanel::GetGuideKeyByLevel(2), 1);
        // The number of games, the start flag and the play mode are passed through settings, so
        // all of them must stand before StartLevel.
        Settings::SetInt(Match3Define::AUTO_TEST_MAX_COUNT, 4);
        Settings::SetInt(Match3Define::START_FROM_EDITOR, 1);
        Settings::SetText(Match3Define::PLAY_MODE, mode);
        GameplayMgr::S->StartLevel();
        const auto isDone = [] {
            // The manager needn't exist yet in the first rounds of the loop below, hence the check
            // for null.
            return Match3EngineMgr::S && Match3EngineMgr::S->AutoPlayMgr()->IsAutoPlayFinished();
        };
        // Up to 200 seconds in all; if the bot isn't done by then, the count of results below
        // falls short of four and the test fails.
        for (int i = 0; i < 200 && !isDone(); ++i) Play(1);
        const auto results = Engine::Assets::Load<AutoPlayResultCache>("AutoPlay/AutoPlayResultCache");
        EXPECT_EQ(results->level, 2);
        EXPECT_EQ(results->GetAutoTestData().itemList.size(), 4u);
    }
};

TEST_F(MeasuredLevel, IsPlayedAgainAndAgain) { Measure("AutoInstantly"); }
TEST_F(MeasuredLevel, IsPlayedAgainForSomebodyWhoWatches) { Measure("AutoWithAnim"); }
