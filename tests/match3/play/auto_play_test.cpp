/*
 * Checks the bot that plays levels by itself: how its runs are summed up, when it starts, restarts
 * and stops, and how it scores possible moves. BotTest asks for the bot through the settings,
 * which have to be written before Play, and installs a shell that merely counts the calls to start
 * a level. ScoreTest builds on it and replaces the bot's weights after Play, so that scores can be
 * worked out by hand.
 */
#include "engine/storage/settings.h"
#include "match3/board/match3_define.h"
#include "match3/play/autoplay/auto_play_mgr.h"
#include "match3/play/autoplay/auto_play_util.h"
#include "tests/match3/play/play_test.h"

using namespace Match3Engine;
using enum ElementSubType;
using Engine::Settings;

namespace {

TEST(AutoPlayResultCache, TellsHowManyMovesLevelsTook) {
    AutoPlayResultCache cache;
    cache.SetAutoTestData({{{12, true}, {15, true}, {12, false}, {20, true}}});
    const auto items = cache.GetAutoTestAnalysisData().itemList;
    ASSERT_EQ(items.size(), 3u);
    // Runs are grouped by their number of moves, and the rate is the share of runs that took that
    // many or fewer: 2 of 4 for 12 moves, 3 of 4 for 15, 4 of 4 for 20.
    EXPECT_EQ(items[0].count, 2);
    EXPECT_EQ(items[0].passRate, 50);
    EXPECT_EQ(items[1].passRate, 75);
    EXPECT_EQ(items[2].passRate, 100);
    EXPECT_EQ(cache.GetAutoTestData().itemList.back().passLevelMoveCount, 20);
    cache.Reset();
    EXPECT_TRUE(cache.GetAutoTestData().itemList.empty());
}

class BotTest : public PlayTest {
protected:
    struct Shell : IGameShell {
        int restarts = 0;
        void StartLevel() override { ++restarts; }
    };
    BotTest() { GameShell::Install(shell); }

    static void AskFor(const char* mode) {
        Settings::SetInt(Match3Define::START_FROM_EDITOR, 1);
        Settings::SetText(Match3Define::PLAY_MODE, mode);
    }
    static Engine::Ref<AutoPlayMgr> Bot() { return Match3EngineMgr::S->AutoPlayMgr(); }

    const std::shared_ptr<Shell> shell = std::make_shared<Shell>();
};

TEST_F(BotTest, PlaysALevelByItself) {
    AskFor("AutoInstantly");
    Play({"......", "......", "......", "......", "......", "......"},
         R"("letsPiecesIn": true, "colors": [1, 2, 3], "targets": {"red": 12})");
    EXPECT_TRUE(PlayUntil(LevelStateID::Win, 120));
    EXPECT_TRUE(Bot()->IsAutoPlayFinished());
    // No number of runs was set, so one level is all.
    EXPECT_EQ(shell->restarts, 0);
}

TEST_F(BotTest, StartsAnewUntilThereWereEnoughRuns) {
    Settings::SetInt(Match3Define::AUTO_TEST_MAX_COUNT, 2);
    // What the count has to be after each run: the first of two asks for another level, the second
    // does not, so it stays at 1.
    for (const int restarts : {1, 1}) {
        AskFor("AutoInstantly");
        Play({"......", "......", "......", "......", "......", "......"},
             R"("letsPiecesIn": true, "colors": [1, 2, 3], "targets": {"red": 3})");
        // The limit keeps a bot that got stuck from hanging the test.
        for (int i = 0; i < 6000 && !Targets()->IsAllTargetFinished(); ++i) Step();
        EXPECT_EQ(shell->restarts, restarts);
        Leave();
    }
    EXPECT_EQ(Settings::GetInt(Match3Define::AUTO_TEST_CURRENT_TEST_COUNT), 1);
}

TEST_F(BotTest, EndsALevelThatItIsHandedInTheMiddle) {
    Play({"......", "......", "......", "......", "......", "......"},
         R"("letsPiecesIn": true, "colors": [1, 2, 3], "targets": {"red": 12})");
    ASSERT_TRUE(Settle());
    Engine::Input::AllowAllKeys(true);
    // The level was started by hand; this key passes it to the bot, which reads it in the next
    // frame.
    Engine::Input::FeedKey(Engine::KeyOf('A'), true);
    Step();
    EXPECT_TRUE(PlayUntil(LevelStateID::Win, 120));
}

// The window that showed the targets closes once more behind the bot's back.
TEST_F(BotTest, GoesOnWhenTheLevelBeginsTwice) {
    AskFor("AutoInstantly");
    Play({"123", "231", "312"});
    ASSERT_TRUE(Level()->IsLevelPlaying());
    // Listens only from here on, when the level has already begun, so a second beginning is all
    // that could be counted.
    Listen({Match3EventID::OnLevelStart});
    Tovin::EventSystem::S->Send(Match3EventID::OnGameStartShowPanelHiddle);
    EXPECT_EQ(CountHeard(Match3EventID::OnLevelStart), 0);
}

TEST_F(BotTest, LeavesTheGameAtItsOwnPace) {
    Settings::SetFloat(Match3Define::AUTO_TEST_TIME_SCALE, 4);
    AskFor("AutoWithAnim");
    Play({"123", "231", "312"});
    EXPECT_EQ(Engine::Clock::TimeScale(), 4);
    Leave();
    // The faster clock must not outlast the level, or whatever comes next would run at it.
    EXPECT_EQ(Engine::Clock::TimeScale(), 1);
}

// Weights that make the sums below easy to follow.
class ScoreTest : public BotTest {
protected:
    void PlayAndWeigh(const std::vector<std::string>& rows, const std::string& more,
                      std::vector<AutoPlayScoreConfigItem> weights) {
        Play(rows, more);
        auto& config = const_cast<AutoPlayScoreConfig&>(Bot()->ScoreConfig());
        config.scoreConfigList = std::move(weights);
        // Emptied, so that pieces which are targets add nothing beyond the weights given.
        config.impactItemInTargetRangeScoreConfig = {};
    }
};

TEST_F(ScoreTest, CountsPiecesAndObstacles) {
    using enum AutoPlayScoreType;
    for (const bool areFishWanted : {false, true}) {
        PlayAndWeigh({"2131", "3224", "4FF3"},
                     std::string(R"("legend": {"F": "fish"}, "targets": {)") +
                         (areFishWanted ? R"("fish": 2})" : R"("red": 2})"),
                     {{GatherUmbrellaPower, 1}, {ImpactBlockObj, 2}});
        auto moves = AutoPlayUtil::GetPossibleMatch3Combines();
        // The 2 in the corner moves down and makes 2224 of the middle row; nothing else matches.
        ASSERT_EQ(moves.size(), 1u);
        EXPECT_EQ(moves[0].GetImpactedSquareList().size(), 5u);
        // Three pieces at 1 each make 3. The two fish below them are the other squares of the
        // five: as obstacles they add 2 each, which makes 7, but as targets they do not fall under
        // that weight.
        EXPECT_FLOAT_EQ(moves[0].GetScore(), areFishWanted ? 3 : 7);
        EXPECT_EQ(moves[0].score, 0); // nobody asked the bot
        Leave();
    }
}

TEST_F(ScoreTest, BonusPiecesCountMoreAtTheBeginning) {
    using enum AutoPlayScoreType;
    PlayAndWeigh({"34143", "11211", "43434"}, "", {{CreateBigBomb, 1}, {CreateBigBombWithBigScore, 9}});
    EXPECT_FLOAT_EQ(AutoPlayCombine::GetCombineBombScore(Item_BigBomb), 9);
    // Six moves are enough to leave the beginning behind, and the plain weight takes over from the
    // big one.
    for (int i = 0; i < 6; ++i) Hand()->CountMove();
    EXPECT_FLOAT_EQ(AutoPlayCombine::GetCombineBombScore(Item_BigBomb), 1);
    // A piece without a weight in the list counts nothing.
    EXPECT_FLOAT_EQ(AutoPlayCombine::GetCombineBombScore(Item_Umbrella), 0);
}

TEST_F(ScoreTest, StrategiesDiffer) {
    using enum AutoPlayScoreType;
    PlayAndWeigh({"34143", "11211", "43434", "4343b"}, R"("legend": {"b": "small-bomb"})",
                 {{GatherUmbrellaPower, 1}});
    Level()->SetPlayMode(PlayMode::AutoWithAnim);
    // The 1 above the gap in 11211 moves down and makes five in a row, which gives the big bomb,
    // though the weights hold nothing for making one.
    EXPECT_EQ(AutoPlayDefaultStrategy().GetNextAutoPlayCombine()->bonusType, Item_BigBomb);
    const auto best = AutoPlaySmartStrategy().GetNextAutoPlayCombine();
    // The smart strategy goes by score. Its choice may be of another kind, but no move with a
    // single bomb, such as the one in the lower right corner, may score higher.
    for (const auto& other : AutoPlayUtil::GetPossibleOneBombCombines()) EXPECT_GE(best->score, other.score);
    Level()->SetPlayMode(PlayMode::Manual);
}

} // namespace
