/*
 * Plays the game's guides from the home screen through start panel and board, following the
 * pointing hand as a player would. GoOnTo sets the level, OpenStartPanel or EnterLevel brings up
 * the guide, and Hand, Words and FollowHand read and obey whichever of the two guide panels is
 * shown. The tests interrupt this path with other windows, a changed screen, a held finger, a
 * board without moves or a restart, and then check that the guide is finished or comes again and
 * that the level still runs.
 */
#include "engine/backend/window.h"
#include "engine/flow/skeletal_animation.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "framework/guide/guide_mgr.h"
#include "framework/tables/sheets/td_guide_table.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/ui/abstract_panel.h"
#include "game/play/gameplay_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "game/ui/ui_mgr_extend.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/autoplay/auto_play_strategy.h"
#include "match3/play/match3_input_mgr.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/skills/prop_mgr.h"
#include "match3/play/skills/skill_mgr.h"
#include "match3/play/tutorial/match3_tutorial_panel.h"
#include "tests/support/booster_debuts.h"
#include "tests/support/whole_game.h"

using namespace Corvanta::Game;
using Match3Engine::BoostType;
using Match3Engine::Match3EngineMgr;
using Tovin::GuideMgr;
using Tovin::UIID;
using Tovin::UIMgr;

namespace {

class Guides : public WholeGameTest {
protected:
    // At home, with that level to come.
    static void BeAtLevel(int level) {
        StartAndGoHome();
        GoOnTo(level);
    }
    static void GoOnTo(int level) {
        GameDataMgr::S->GetLevelInfoData().currentLevel = level;
        // The lessons of the levels have their own tests.
        Engine::Settings::SetInt(Match3Engine::Match3TutorialPanel::GetGuideKeyByLevel(level), 1);
    }
    static void OpenStartPanel() {
        Tovin::UIMgrExtend::S->OpenlevelStartPanel();
        Play(2);
    }
    static void EnterLevel() {
        GameplayMgr::S->StartLevel();
        // Nine seconds take in the intro and the time until a guide that is due has come, so
        // callers may ask for the hand at once.
        Play(9);
    }
    static bool IsLevelPlaying() { return LevelMgrExtend::S->GetLevelmanager()->IsLevelPlaying(); }
    static int Count(BoostType type) {
        int count = 0;
        GameDataMgr::S->GetPropsDbData().GetCountFromType(type, count);
        return count;
    }

    // A guide may come in either of two panels, each with its hand in another place. Null means
    // that no guide is pointing right now, which the tests use as the sign that nothing is being
    // taught.
    static Tovin::Ref<Tovin::SceneObject> Hand() {
        const auto button = Shown(UIID::MyGuidePanel);
        const auto board = Shown(UIID::MyGuidePanelTwoHighlightTarget);
        return button  ? button->Node().Find("Tapping/At/Touch")
               : board ? board->Node().Find("Hand")
                       : nullptr;
    }
    // Does what the hand shows. False when there is none.
    static bool FollowHand() {
        const auto hand = Hand();
        if (!hand) return false;
        // The hand's current animation tells what is asked: with "right" it wants a drag, in all
        // other cases a tap. A hand without such an animation counts as a tap too.
        const auto motion = hand->Get<Engine::SkeletalAnimation>();
        if (motion && motion->Current() == "right") DragRight(*hand);
        else Tap(*hand);
        Play(1.5);
        return true;
    }
    static void DragRight(const Tovin::SceneObject& from) {
        // The hand lives in the UI's space, so its place is turned into screen pixels before
        // touches are fed. The drag covers a tenth of the width, 160 pixels on a screen 1600 wide.
        const Engine::Vec2 place = Engine::ToScreen(from.Position(), UIMgr::S->uiRoot()->uiCamera());
        const Engine::Vec2 right(place.x + Engine::Renderer::ScreenSize().x * 0.1f, place.y);
        Engine::Input::Feed(Engine::Touch::Phase::Began, place);
        Engine::Input::Feed(Engine::Touch::Phase::Moved, right);
        Engine::Input::Feed(Engine::Touch::Phase::Ended, right);
        Step(4);
    }
    static void TapAt(Engine::Vec2 shareOfScreen) {
        const Engine::Vec2 place = shareOfScreen * Engine::Renderer::ScreenSize();
        Engine::Input::Feed(Engine::Touch::Phase::Began, place);
        Engine::Input::Feed(Engine::Touch::Phase::Ended, place);
        Play(0.5);
    }
    static std::string Words() {
        const auto panel = Shown(UIID::MyGuidePanel) ? Shown(UIID::MyGuidePanel)
                                                     : Shown(UIID::MyGuidePanelTwoHighlightTarget);
        return panel ? panel->Node().Find("Words/Speech/Bubble/Text")->Get<Engine::Text>()->GetText() : "";
    }
    static std::string Text(const char* key) { return Tovin::TDLanguageTable::Get(key); }
};

} // namespace

// Each guide is taken through the same round: its words stand firm against taps elsewhere,
// following the hand leads to the next words, and afterwards neither the start panel nor a second
// visit brings it back.
TEST_F(Guides, TellOneThingAtATimeAndOnce) {
    struct {
        int guide;
        bool isBeforeLevel;
        std::vector<const char*> words;
    } const kCases[] = {
        {1, false, {"GuideTargets"}},
        {2, false, {"GuideTapHammer", "GuideSmash"}},
        {4, true, {"GuideStripedPair"}},
        {5, true, {"GuideBigBomb"}},
        {6, true, {"GuideUmbrella"}},
        {7, false, {"GuideTapScissors", "GuideCut"}},
        {8, false, {"GuideTapHand", "GuideSwap"}},
        {3, false, {"GuidePowerUmbrella"}},
    };
    BeAtLevel(1);
    for (const auto& [guide, isBeforeLevel, words] : kCases) {
        if (guide == 3 && GuideMgr::S->IsGuideFinish(guide)) continue; // it came in another one's level
        // A guide that the debut table doesn't list is taught at level 1.
        int level = 1;
        for (const auto& debut : Match3Engine::kBoosterDebuts)
            if (debut.guide == guide) level = debut.level;
        GoOnTo(level);
        isBeforeLevel ? OpenStartPanel() : EnterLevel();
        for (const char* key : words) {
            EXPECT_EQ(Words(), Text(key));
            for (const Engine::Vec2 wrong : {Engine::Vec2(0.5f, 0.6f), Engine::Vec2(0.9f, 0.95f)})
                TapAt(wrong);
            EXPECT_EQ(Words(), Text(key));
            FollowHand();
        }
        EXPECT_FALSE(Hand()) << level;
        EXPECT_TRUE(GuideMgr::S->IsGuideFinish(guide)) << level;
        if (isBeforeLevel) {
            EXPECT_EQ(Match3Engine::PropMgr::S->SelectedPropList().size(), 1) << level;
            Tovin::UIMgrExtend::S->TryCloesPanelWithAnimation(UIID::LevelStartPanel);
            // The booster just taught is dropped; if it stayed chosen, the next case could begin
            // with more than its own one and the count of 1 would fail.
            Match3Engine::PropMgr::S->ClearSelectPropData();
            Play(1);
            OpenStartPanel();
            EXPECT_FALSE(Hand()) << level;
            Tovin::UIMgrExtend::S->TryCloesPanelWithAnimation(UIID::LevelStartPanel);
            Play(1);
            continue;
        }
        Play(6);
        // Where two debuts share a level, the umbrella's guide follows in the same game; no other
        // may.
        if (Hand()) {
            EXPECT_EQ(Words(), Text("GuidePowerUmbrella")) << level;
        }
        FollowHand();
        EXPECT_TRUE(IsLevelPlaying()) << level;
        LevelMgrExtend::S->GoToHome();
        Play(1);
        EnterLevel();
        EXPECT_FALSE(Hand()) << level;
        EXPECT_TRUE(IsLevelPlaying()) << level;
        LevelMgrExtend::S->GoToHome();
        Play(1);
    }
    // Each of the three was given once and used once in its guide: a gift of 3 would leave 2.
    for (const auto type : {BoostType::ExplodeArea, BoostType::CrossClear, BoostType::FreeMove})
        EXPECT_EQ(Count(type), DebutOf(type).gift - 1);
    for (const char* fault : {"Create ", "Invalid Param", "引导按钮为空", "不满足条件无法开启"})
        EXPECT_FALSE(Logged(fault)) << fault;
}

TEST_F(Guides, GiveWayToOtherWindows) {
    BeAtLevel(1);
    for (const int level : {1, DebutOf(BoostType::ExplodeArea).level}) {
        GoOnTo(level);
        EnterLevel();
        // Every step is covered by another window once. The loop goes on while following the hand
        // leads to a further hand, so a guide with two steps is interrupted twice.
        do {
            const std::string words = Words();
            EXPECT_NE(words, "");
            UIMgr::S->OpenTopPanel(UIID::SettingPanel);
            Play(10);
            EXPECT_FALSE(Hand());
            UIMgr::S->ClosePanelAsUIID(UIID::SettingPanel);
            Play(1);
            EXPECT_EQ(Words(), words);
        } while (FollowHand() && Hand());
        LevelMgrExtend::S->GoToHome();
        Play(1);
    }
    EXPECT_TRUE(GuideMgr::S->IsGuideFinish(2));
}

TEST_F(Guides, FollowTheWindowAndTheLanguage) {
    BeAtLevel(1);
    for (const auto type : {BoostType::ExplodeArea, BoostType::FreeMove}) {
        const auto debut = DebutOf(type);
        GoOnTo(debut.level);
        EnterLevel();
        // Both guides have two steps, and each step meets another window shape, first wide, then
        // tall. The hand must be found again and hit in the new layout.
        for (const Engine::Vector2Int window : {Engine::Vector2Int(1600, 900), {375, 667}}) {
            ASSERT_TRUE(Hand()) << debut.level;
            Engine::Window::OpenOffscreen(window);
            Tovin::EventSystem::S->Send(Tovin::EngineEventID::OnLanguageTableSwitchFinish);
            Play(1);
            EXPECT_NE(Words(), "");
            FollowHand();
        }
        EXPECT_FALSE(Hand());
        EXPECT_TRUE(GuideMgr::S->IsGuideFinish(debut.guide));
        LevelMgrExtend::S->GoToHome();
        Play(1);
    }
    // The window's size would outlive the test, so the game is ended first, then the window closed
    // and a new run begun for whatever follows.
    Kill();
    Engine::Window::Close();
    Engine::Application::BeginRun();
}

// Half of it was told when something kept it from going on, and the level began.
TEST_F(Guides, LeaveNothingBehindWhenTheyAreCutShort) {
    BeAtLevel(DebutOf(BoostType::ExplodeArea).level);
    EnterLevel();
    FollowHand();
    // One step is done, so the booster is picked up but not yet used when the mask comes.
    UIMgr::S->OpenTopPanel(Tovin::EngineUI::MaskPanel);
    Play(6);
    UIMgr::S->ClosePanelAsUIID(Tovin::EngineUI::MaskPanel);
    Play(5);
    ASSERT_TRUE(IsLevelPlaying());
    // The half-used booster must have been put down, or the player's touches would still go to it.
    EXPECT_FALSE(Match3EngineMgr::S->SkillMgr()->IsUsingSkill());
    // Both debuts come from a table. If they fall on one level, the umbrella's guide follows the
    // broken one and FollowHand finishes it; otherwise there are no words, no hand, and guide 3
    // stays open.
    const bool isUmbrellaNext =
        DebutOf(BoostType::PowerUmbrellaInGame).level == DebutOf(BoostType::ExplodeArea).level;
    EXPECT_EQ(Words(), isUmbrellaNext ? Text("GuidePowerUmbrella") : "");
    FollowHand();
    EXPECT_EQ(GuideMgr::S->IsGuideFinish(3), isUmbrellaNext);
    Tap(*UIMgr::S->FindPanel(UIID::PlayingPanel)->Node().Find("Bottom/Boosters/ExplodeArea"));
    EXPECT_TRUE(Match3EngineMgr::S->SkillMgr()->IsUsingSkill()) << "the boosters are within reach";
    LevelMgrExtend::S->GoToHome();
    Play(1);

    // The next booster's guide comes alone.
    GoOnTo(DebutOf(BoostType::CrossClear).level);
    EnterLevel();
    for (const char* key : {"GuideTapScissors", "GuideCut"}) {
        EXPECT_EQ(Words(), Text(key));
        FollowHand();
    }
    EXPECT_FALSE(Hand());
    EXPECT_TRUE(GuideMgr::S->IsGuideFinish(7));
    Play(5);
    EXPECT_TRUE(IsLevelPlaying());
}

// A guide that is due waits for the end of the player's move.
TEST_F(Guides, TakeNoMoveAway) {
    BeAtLevel(1);
    // EnterLevel would play nine seconds and let the guide in; here the player's touch must come
    // first, as soon as the level accepts moves.
    GameplayMgr::S->StartLevel();
    while (!LevelMgrExtend::S->GetLevelmanager() || !IsLevelPlaying()) Play(0.1);

    const auto move = Match3Engine::AutoPlayDefaultStrategy().GetNextAutoPlayCombine();
    ASSERT_TRUE(move);
    const auto placeOf = [](const Match3Engine::SquareController& square) {
        return Engine::Vec2(Engine::Camera::Main()->WorldToScreen(square.GetPosition()));
    };
    const Engine::Vec2 from = placeOf(*move->nextSwitchingItem->GetSquareController());
    const Engine::Vec2 to = placeOf(*move->nextSwitchedItemSquare);
    Engine::Input::Feed(Engine::Touch::Phase::Began, from);
    // The finger rests for two seconds, to catch a guide that doesn't wait for it to be lifted.
    Play(2);
    EXPECT_FALSE(Hand());
    Engine::Input::Feed(Engine::Touch::Phase::Moved, to);
    Play(0.2);
    Engine::Input::Feed(Engine::Touch::Phase::Ended, to);
    Play(0.2);
    EXPECT_FALSE(Hand()); // pieces are falling
    EXPECT_EQ(Match3EngineMgr::S->Match3InputMgr()->CurMoveCount(), 1);
    Play(5);
    EXPECT_TRUE(Hand());
}

TEST_F(Guides, WaitUntilTheBoardHasAMove) {
    BeAtLevel(1);
    GameplayMgr::S->StartLevel();
    const auto level = [] { return LevelMgrExtend::S->GetLevelmanager(); };
    while (!level() || !IsLevelPlaying()) Play(0.1);
    // Colours run 1, 2, 3, 4 along a row and each row is shifted by two, so column 0 reads 1, 3,
    // 1, 3. To line up three 1s there, the 3 in row 1 would need a 1 beside it, but its neighbour
    // is a 4. The same holds everywhere, so no swap makes a match.
    for (const auto& square : level()->CurFieldBoard()->SquareArray())
        if (const auto item = square->ItemController())
            item->SetColor(1 + (square->Col() + 2 * square->Row()) % 4);
    ASSERT_FALSE(Match3Engine::AutoPlayDefaultStrategy().GetNextAutoPlayCombine());
    // Waits up to 30 seconds for the board to be rebuilt; no guide may come before that, as it
    // would have no move to show.
    for (int i = 0; i < 300 && !level()->IsLevelRegen(); ++i) {
        EXPECT_FALSE(Hand());
        Play(0.1);
    }
    EXPECT_TRUE(level()->IsLevelRegen());
    Play(8);
    EXPECT_TRUE(Hand());
}

// After so many steps the player leaves, for home or for good, and comes back.
class GuidesBrokenOff : public Guides, public testing::WithParamInterface<std::tuple<int, bool>> {};
// Four cases: left before or after the first step, each by going home and by closing the game.
INSTANTIATE_TEST_SUITE_P(, GuidesBrokenOff, testing::Combine(testing::Values(0, 1), testing::Bool()));

TEST_P(GuidesBrokenOff, ComeAgain) {
    const auto [steps, isClosed] = GetParam();
    BeAtLevel(DebutOf(BoostType::ExplodeArea).level);
    EnterLevel();
    for (int i = 0; i < steps; ++i) FollowHand();
    if (isClosed) {
        Close();
        StartAgain();
        Play(3);
    } else {
        LevelMgrExtend::S->GoToHome();
        Play(1);
    }
    EXPECT_FALSE(Hand());
    EnterLevel();
    EXPECT_TRUE(Hand());
    // The guide is followed to its end, however many steps that takes.
    while (FollowHand()) {
    }
    Play(5);
    EXPECT_TRUE(GuideMgr::S->IsGuideFinish(2));
    EXPECT_TRUE(IsLevelPlaying());
    // Telling it a second time must neither bring the gift again nor use up another booster.
    EXPECT_EQ(Count(BoostType::ExplodeArea), DebutOf(BoostType::ExplodeArea).gift - 1);
}

TEST_F(Guides, KeepNoLevelWaitingThatTheyCannotTeach) {
    BeAtLevel(DebutOf(BoostType::ExplodeArea).level);
    // With the stock taken away the guide couldn't let the player use the booster. It must stay
    // away and let the level begin instead of holding it.
    GameDataMgr::S->GetPropsDbData().ReduceCountFromType(BoostType::ExplodeArea, 99);
    EnterLevel();
    EXPECT_FALSE(Hand());
    Play(4);
    EXPECT_TRUE(IsLevelPlaying());
}
