/*
 * Loads the levels in the LevelData folder and checks that they have no faults, start at rest with
 * a move to make, fill up from their entries, have lessons that can be followed and return in
 * later waves. All() supplies path and level. The tests that play load a deep copy, step it and
 * call Leave() before the next one, so the level that was read stays unchanged for the next seed.
 */
#include <limits>
#include <map>
#include <set>

#include "engine/assets/assets.h"
#include "engine/assets/package.h"
#include "engine/base/random.h"
#include "framework/tables/sheets/td_levels_table.h"
#include "match3/board/elements/element_type.h"
#include "match3/board/field_board_controller.h"
#include "match3/play/match3_input_mgr.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/match3_move_tip_mgr.h"
#include "match3/play/tutorial/tutorial_data.h"
#include "tests/match3/support/board_test.h"
#include "tests/match3/support/level_lint.h"

using namespace Match3Engine;

// All levels that the game ships.
class ShippedLevels : public BoardTest {
protected:
    static std::vector<std::pair<std::string, Engine::Ref<LevelData>>> All() {
        std::vector<std::pair<std::string, Engine::Ref<LevelData>>> levels;
        for (const std::string& path : Engine::Assets::PathsIn("LevelData")) {
            if (path.ends_with("_9000")) continue; // a test's own
            // A level that can't be read stays in the list as a null reference: CanBeWon reports
            // it, and the tests that play skip it.
            levels.emplace_back(path, Engine::Assets::Load<LevelData>(path));
        }
        return levels;
    }
};

TEST_F(ShippedLevels, CanBeWon) {
    // Without this an empty folder would pass, since the loop would have nothing to check.
    ASSERT_FALSE(All().empty());
    for (const auto& [path, level] : All()) {
        ASSERT_TRUE(level) << path << " can't be read: " << (log.empty() ? "" : log.back());
        EXPECT_TRUE(path.ends_with("_" + std::to_string(level->level)))
            << path << " calls itself " << level->level;
        for (const std::string& fault : FaultsOf(*level)) ADD_FAILURE() << path << ": " << fault;
    }
}

TEST_F(ShippedLevels, BeginWithAMoveAndWithoutAMatch) {
    for (const auto& [path, level] : All()) {
        if (!level) continue;
        for (const uint64_t seed : {1, 2, 3}) {
            Engine::Random::SetSeed(seed);
            Load(level->DeepCopy());
            // These handles are taken before the board settles. One turns false once its piece is
            // gone, which gives away a match that stood there from the start.
            const auto before = Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard()->GetItemList();
            EXPECT_TRUE(Settle(3)) << path << " never comes to rest";
            for (const Item& item : before)
                EXPECT_TRUE(item) << path << ": a piece goes before the level begins";
            EXPECT_TRUE(Match3MoveTipMgr::GetNextCombine()) << path << " has no move with seed " << seed;
            Leave();
        }
    }
}

// An empty board must fill up from its entries, or what is cleared stays empty.
TEST_F(ShippedLevels, LetPiecesReachEveryCell) {
    for (const auto& [path, level] : All()) {
        if (!level) continue;
        const auto bare = level->DeepCopy();
        for (const auto& square : bare->fieldDBData->squareDataArray) {
            if (!square->HasGround()) continue;
            // The cell's own choice of pieces is dropped, so it has no say in what may arrive.
            square->squareFallWayData.Reset();
            std::erase_if(square->elementDataList,
                          [](const auto& e) { return e->elementType != ElementType::Ground; });
            square->AddElementData(
                ElementData::Make(ElementType::Item, ElementSubType::Item_EmptyElement, 1, 1));
        }
        Load(bare->DeepCopy());
        Step(600);
        const auto pieces = Pieces();
        for (size_t row = 0; row < pieces.size(); ++row) {
            // Only the first gap of a row is reported; find gives npos when there is none.
            const size_t col = pieces[row].find('.');
            EXPECT_EQ(col, std::string::npos)
                << path << ": no piece gets to column " << col << ", row " << row;
        }
        Leave();
    }
}

// What the hand shows must be possible, whatever falls in meanwhile.
TEST_F(ShippedLevels, LessonsCanBeFollowed) {
    const std::string texts =
        Engine::Package::ReadAnywhere(Engine::Package::AssetsFolder() + "/config/language.txt").value();
    // Lessons keep the row in x and the column in y, while Cell wants the column first: (2, 5)
    // becomes Cell(5, 2).
    const auto cell = [](Engine::Vec2 place) {
        return Cell(static_cast<int>(place.y), static_cast<int>(place.x));
    };
    for (const auto& [path, level] : All()) {
        if (!level || !level->fieldDBData->TutorialData->isOpenTutorialData) continue;
        for (const uint64_t seed : {1, 2, 3, 4}) {
            Engine::Random::SetSeed(seed);
            Load(level->DeepCopy());
            Begin();
            for (const auto& step : level->fieldDBData->TutorialData->dataList) {
                ASSERT_TRUE(Settle()) << path;
                // The line break and the tab pin down a whole key at the start of a line, so a key
                // that is merely part of a longer one doesn't count.
                EXPECT_NE(texts.find("\n" + step.TutorialStr + "\t"), std::string::npos)
                    << path << " has no text " << step.TutorialStr;
                EXPECT_FALSE(step.MaskItemIndex.empty()) << path << " shows no cell";
                EXPECT_LE(step.MaskItemIndex.size(), 20u) << path;
                for (const Engine::Vec2 place : step.MaskItemIndex)
                    EXPECT_TRUE(At(cell(place)) && ItemAt(cell(place))) << path << ", " << step.TutorialStr;
                const auto& forced = step.ForceSlipeHandMovePos;
                // One place is a tap and needs a bomb there; two places are a swap. With another
                // number there is nothing to do, and the loop goes on.
                if (forced.size() == 1) {
                    EXPECT_TRUE(ItemAt(cell(forced[0]))->IsBomb()) << path << ", seed " << seed;
                }
                if (forced.size() != 2) continue;
                const auto hand = Match3EngineMgr::S->Match3InputMgr();
                // A rise by one within a second shows that the swap was accepted. What it sets off
                // is waited for by Settle() at the next step.
                const int moves = hand->CurMoveCount();
                Swap(cell(forced[0]), cell(forced[1]));
                StepSeconds(1);
                EXPECT_EQ(hand->CurMoveCount(), moves + 1)
                    << path << ", seed " << seed << ": the swap of " << step.TutorialStr << " does nothing";
            }
            Leave();
        }
    }
}

TEST_F(ShippedLevels, ComeAgainForEverInWavesAsBefore) {
    using Tovin::TDLevelsTable;
    TDLevelsTable::Parse(
        Engine::Package::ReadAnywhere(Engine::Package::AssetsFolder() + "/config/Levels.txt"));
    // The first ten levels don't come again. With 40 rows a round would be the 30 levels from 11
    // to 40, and the waves tested would begin at 41, 71 and 101.
    const int last = TDLevelsTable::count(), round = last - 10;
    EXPECT_EQ(All().size(), last) << "each has a row that tells how hard it is";

    // By what is drawn, as a player would know it.
    const auto boardOf = [](int level) {
        const auto data = Match3LevelMgr::LoadLevelData(level);
        // EXPECT and not ASSERT, which can't be used in a function that returns a value.
        EXPECT_EQ(data->level, level);
        EXPECT_FALSE(data->fieldDBData->TutorialData->isOpenTutorialData && level > TDLevelsTable::count())
            << level;
        std::string board = std::to_string(data->maxMoveCount);
        for (const auto& square : data->fieldDBData->squareDataArray) {
            board += ' ';
            for (const auto& element : square->elementDataList)
                board += std::to_string(static_cast<int>(element->elementSubType)) + "," +
                         std::to_string(element->subId) + "," + std::to_string(element->layerCount) + ";";
        }
        return board;
    };
    std::map<std::string, int> difficulty, lastSeen;
    std::vector<std::string> before;
    for (int level = 11; level <= last; ++level) {
        before.push_back(boardOf(level));
        difficulty[before.back()] = TDLevelsTable::GetData(level)->difficulty;
        lastSeen[before.back()] = level;
    }
    // Levels with the same key would share an entry, so the size proves that the boards of a round
    // can be told apart.
    ASSERT_EQ(difficulty.size(), round);
    for (const int first : {last + 1, last + 1 + round, last + 1 + 2 * round}) {
        std::vector<std::string> boards;
        for (int i = 0; i < round; ++i) {
            const std::string board = boardOf(first + i);
            // Asked first, because operator[] would add an unknown board with difficulty 0.
            ASSERT_TRUE(difficulty.contains(board)) << first + i;
            // The order changes but the curve stays: place i of a wave is as hard as level 11 + i.
            EXPECT_EQ(difficulty[board], TDLevelsTable::GetData(11 + i)->difficulty) << first + i;
            // exchange hands back the level where the board was last seen and notes the new one. A
            // board last seen at 38 may return at 48 at the earliest.
            EXPECT_GE(first + i - std::exchange(lastSeen[board], first + i), 10) << first + i;
            boards.push_back(board);
        }
        EXPECT_EQ(std::set(boards.begin(), boards.end()).size(), round) << "each once";
        // Compared in order: the wave has the same boards as the one before, but must not repeat
        // its sequence.
        EXPECT_NE(boards, before);
        before = boards;
    }
    // The highest number that an int can hold must still give a level.
    EXPECT_TRUE(Match3LevelMgr::LoadLevelData(std::numeric_limits<int>::max()));
}
