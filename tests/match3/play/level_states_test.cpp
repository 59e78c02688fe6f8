/*
 * Follows a level through its states: the start, dealing anew when no move is left, the bonus show
 * after the targets are met, and the end. Tests set a state directly or bring about the situation
 * that leads to it, then step time with PlayUntil or StepSeconds until the next state comes. The
 * fixture records the level's events from before the start, so their order and number can be
 * checked as well as the board. Several tests cut a state short or enter it twice, because its
 * work runs over many frames and must not go on or repeat itself afterwards.
 */
#include "engine/scene/scene_object.h"
#include "engine/storage/settings.h"
#include "match3/board/elements/combine_manager.h"
#include "match3/board/match3_define.h"
#include "match3/play/match3_move_tip_mgr.h"
#include "match3/play/states/level_state_prewin.h"
#include "tests/match3/play/play_test.h"

using namespace Match3Engine;

namespace {

class LevelTest : public PlayTest {
protected:
    using enum Match3EventID;

    // Listening begins in the constructor, before any board is dealt, so the events of the start
    // are heard too.
    LevelTest() {
        Listen({OnLevelPreparing, OnLevelPreparingFinished, OnLevelStart, OnMatch3TutorialManagerFinished,
                OnLevelPrewin, OnLevelSuccess, OnLevelFailed, OnRegenStateFinished});
    }
};

TEST_F(LevelTest, BeginsBySteps) {
    Play({"123", "231", "312"});
    EXPECT_EQ(heard,
              (std::vector<int>{int(OnLevelPreparing), int(OnLevelPreparingFinished), int(OnLevelStart),
                                int(OnLevelStart), int(OnMatch3TutorialManagerFinished)}));
    Level()->SetGameState(LevelStateID::Playing);
    // Asking for Playing once more while already playing tells nobody anything.
    EXPECT_EQ(heard.size(), 5u);
}

TEST_F(LevelTest, DevelopersPlayModeHoldsForOneLevel) {
    Engine::Settings::SetInt(Match3Define::START_FROM_EDITOR, 1);
    Engine::Settings::SetText(Match3Define::PLAY_MODE, "AutoWithAnim");
    Play({"123", "231", "312"});
    EXPECT_EQ(Level()->CurPlayMode(), PlayMode::AutoWithAnim);
    Leave();
    // Nothing resets the settings in between, so the first level must have used them up.
    Play({"123", "231", "312"});
    EXPECT_EQ(Level()->CurPlayMode(), PlayMode::Manual);
}

TEST_F(LevelTest, CountsTheLimitedElement) {
    Play({"1232", //
          "2313", //
          "3121"},
         R"("limit": {"piece": "yellow", "onBoard": 4, "inAll": 6})");
    // Four lie on the board.
    EXPECT_FALSE(Level()->CanSpawnElementUnderTheCountLimit(ElementSubType::Item_Normal, 2));
    EXPECT_TRUE(Level()->CanSpawnElementUnderTheCountLimit(ElementSubType::Item_Normal, 1));
    // Fifty draws, because a single one could miss yellow by chance.
    for (int i = 0; i < 50; ++i) EXPECT_NE(Level()->GetCanSpawnElementData().subId, 2);

    // One turns into something else, without being destroyed.
    ItemAt({1, 0})->SetNextType(ElementSubType::Item_SmallBomb);
    // The new type is only requested above and takes effect as time passes. Three yellow pieces
    // are then left on the board, below the limit of four.
    StepSeconds(1);
    EXPECT_EQ(SignOf(ItemAt({1, 0})), 'b');
    EXPECT_TRUE(Level()->CanSpawnElementUnderTheCountLimit(ElementSubType::Item_Normal, 2));
}

// --- no move is left ---

TEST_F(LevelTest, DealsAnewWhenNoMoveIsLeft) {
    Play({"1234", "3412", "1234", "3412"});
    ASSERT_TRUE(Settle());
    // Makes sure the board is really stuck, or the wait below would prove nothing.
    ASSERT_FALSE(Match3MoveTipMgr::GetNextCombine());
    // Looking for a hint is what finds that there is no move and starts the dealing.
    Match3EngineMgr::S->Match3MoveTipMgr()->StartTip();
    ASSERT_TRUE(PlayUntil(LevelStateID::Regen, 10));
    ASSERT_TRUE(PlayUntil(LevelStateID::Playing, 10));
    EXPECT_EQ(CountHeard(OnRegenStateFinished), 1);
    // The new board must not hold finished lines, which would clear without the player's doing.
    EXPECT_TRUE(CombineManager::S->GetAllCombines(*Level()->CurFieldBoard()).empty());
    EXPECT_EQ(ItemAt({0, 0})->GetElementView()->Node().LocalScale(), Engine::Vec3(1));
}

// Two colours on a board that random dealing can hardly free of lines.
TEST_F(LevelTest, DealingAnewEndsWhereChanceDoesNotHelp) {
    Play({"112211221", "221122112", "112211221", "221122112", "112211221", "221122112", "112211221",
          "221122112", "112211221"},
         R"("colors": [1, 2])");
    ASSERT_TRUE(Settle());
    Level()->SetGameState(LevelStateID::Regen);
    ASSERT_TRUE(PlayUntil(LevelStateID::Playing, 20));
    EXPECT_TRUE(CombineManager::S->GetAllCombines(*Level()->CurFieldBoard()).empty());
    // Being free of lines is not enough: the board must also offer a move, or it would be dealt
    // again.
    EXPECT_TRUE(Match3MoveTipMgr::GetNextCombine());
}

// However they are coloured: three never stand in a row.
TEST_F(LevelTest, BoardThatNoColoursHelpGetsABomb) {
    Play({"12", "21"});
    ASSERT_TRUE(Settle());
    Level()->SetGameState(LevelStateID::Regen);
    ASSERT_TRUE(PlayUntil(LevelStateID::Playing, 20));
    StepSeconds(1);
    const auto move = Match3MoveTipMgr::GetNextCombine();
    ASSERT_TRUE(move);
    // The move offered fires a bomb, since no line of three fits on two by two.
    EXPECT_EQ(move->combineResult, CombineResult::TriggerExplosion);
}

TEST_F(LevelTest, BoardWithoutAFreePieceGivesWay) {
    // Ice holds the eight pieces around the fish, so no swap can be made anywhere.
    Play({"iii", "ifi", "iii"}, R"("legend": {"i": "any ice", "f": "fish"})");
    ASSERT_TRUE(Settle());
    Match3EngineMgr::S->Match3MoveTipMgr()->StartTip();
    ASSERT_TRUE(PlayUntil(LevelStateID::Regen, 10));
    ASSERT_TRUE(PlayUntil(LevelStateID::Playing, 20));
    StepSeconds(1);
    // A piece has fallen to where the fish was, and nothing holds the others.
    for (const std::string& row : Pieces()) EXPECT_EQ(row.find('F'), std::string::npos);
    // The item is the top element of this corner square, so no ice lies over it any more.
    EXPECT_TRUE(At({0, 2})->IsItemMaxElement());
}

TEST_F(LevelTest, PiecesAreSeenAgainWhateverEndsTheDealing) {
    Play({"123", "231", "312"});
    ASSERT_TRUE(Settle());
    Level()->SetGameState(LevelStateID::Regen);
    // One step is enough for the pieces to be shrunk to nothing, which is the moment to interrupt.
    Step();
    ASSERT_EQ(ItemAt({1, 1})->GetElementView()->Node().LocalScale(), Engine::Vec3(0));
    Level()->SetGameState(LevelStateID::Failed);
    Level()->SetGameState(LevelStateID::Playing);
    StepSeconds(1);
    EXPECT_EQ(ItemAt({1, 1})->GetElementView()->Node().LocalScale(), Engine::Vec3(1));
    // The dealing was cut off, so it must not report that it finished.
    EXPECT_EQ(CountHeard(OnRegenStateFinished), 0);
}

// --- the bonus show ---

TEST_F(LevelTest, MovesLeftBecomeBonusPiecesThatFire) {
    Listen({OnSpawnBonusTrailEffect, OnMoveCountChanged});
    Play({"1213", "3121", "1312", "2131"}, R"("moves": 14, "letsPiecesIn": true)");
    ASSERT_TRUE(Settle());
    Level()->SetGameState(LevelStateID::Prewin);
    // Entering a second time must not start a second show; the event is counted once below.
    Level()->SetGameState(LevelStateID::Prewin);
    ASSERT_TRUE(PlayUntil(LevelStateID::Win, 120));
    EXPECT_EQ(CountHeard(OnLevelPrewin), 1);
    EXPECT_EQ(CountHeard(OnSpawnBonusTrailEffect), 10);
    // Of the 14 moves left ten become pieces, and the ten changes must still bring the count down
    // to 0.
    EXPECT_EQ(CountHeard(OnMoveCountChanged), 10);
    EXPECT_EQ(Hand()->LeftMoveCount(), 0);
    StepSeconds(20);
    // No moves are left after the show, and that must not be taken for a loss.
    EXPECT_EQ(CountHeard(OnLevelFailed), 0);
}

TEST_F(LevelTest, BonusShowEndsThoughIceHoldsAnUmbrella) {
    Play({"121", "3i2", "213"}, R"("moves": 0, "legend": {"i": "umbrella ice"})");
    ASSERT_TRUE(Settle());
    // With no moves to turn into pieces, the umbrella under ice is what could keep the show
    // waiting.
    Level()->SetGameState(LevelStateID::Prewin);
    EXPECT_TRUE(PlayUntil(LevelStateID::Win, 60));
}

TEST_F(LevelTest, BonusShowPassesOverABombThatHasLeftTheBoard) {
    Play({"1b2", "b13", "312"}, R"("legend": {"b": "small-bomb"})");
    ASSERT_TRUE(Settle());
    const auto gone = ItemAt({0, 1});
    const auto square = gone->GetSquareController();
    // Takes the bomb off its square while the list still holds it. The square is kept so that it
    // can be put back below.
    gone->SetSquareController(nullptr);
    LevelStatePrewin::Items reached;
    LevelStatePrewin::GetAllBonusItemInExplosionRange(ItemAt({1, 0}), {gone}, reached);
    EXPECT_TRUE(reached.empty());
    gone->SetSquareController(square);
    LevelStatePrewin::GetAllBonusItemInExplosionRange(ItemAt({1, 0}), {gone}, reached);
    // The same bomb is reached once it has a square again, so it was the missing square and not
    // the distance that left it out.
    EXPECT_EQ(reached.size(), 1u);
}

TEST_F(LevelTest, SkippingTheBonusShowWinsAtOnce) {
    Play({"121", "312", "213"});
    Level()->SetGameState(LevelStateID::Prewin);
    StepSeconds(1);
    Level()->SetGameState(LevelStateID::Win);
    // Long enough for the rest of the show to have run its course, had it gone on; the win must be
    // told only once.
    StepSeconds(30);
    EXPECT_EQ(CountHeard(OnLevelSuccess), 1);
    EXPECT_EQ(Level()->GetCurState(), LevelStateID::Win);
}

} // namespace
