/*
 * Plays some shipped levels with random swaps and double clicks while earlier effects may still be
 * running, then lets each settle and checks that the board is whole and no match is left standing.
 * DoSomething() makes one attempt and Step() lets a random number of frames pass, so moves can
 * overlap with falling and clearing.
 */
#include <algorithm>

#include "engine/assets/assets.h"
#include "engine/base/random.h"
#include "match3/board/cells/square_util.h"
#include "match3/board/elements/combine_manager.h"
#include "match3/board/field_board_controller.h"
#include "match3/play/match3_level_mgr.h"
#include "tests/match3/support/board_test.h"

using namespace Match3Engine;

// A player who swaps and taps without waiting for anything to end.
class WildPlay : public BoardTest {
protected:
    void DoSomething() {
        const auto& squares = Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard()->SquareArray();
        const Square square =
            squares[static_cast<size_t>(Engine::Random::Range(0, static_cast<int>(squares.size())))];
        if (!SquareUtil::CanItemBeSwapped(square)) return;
        // One try in three is a double click. Range leaves out its upper bound, which the index
        // above relies on too.
        if (Engine::Random::Range(0, 3) == 0) return square->ItemController()->OnDoubleClicked();
        const auto neighbors = SquareUtil::GetAllNeighborSquares(square);
        const Square to =
            neighbors[static_cast<size_t>(Engine::Random::Range(0, static_cast<int>(neighbors.size())))];
        if (SquareUtil::CanChangePlaces(square, to)) Swap(square->GetCoord(), to->GetCoord());
    }
};

TEST_F(WildPlay, LeavesAWholeBoard) {
    // Short and long frames, because a long one packs more into a single update.
    for (const double frameTime : {1.0 / 60, 0.1}) {
        m_FrameTime = frameTime;
        for (const int number : {5, 12, 16, 26, 33, 40}) {
            const std::string path = "LevelData/Level_" + std::to_string(number);
            const auto level = Engine::Assets::Load<LevelData>(path);
            if (!level) continue;
            // A seed taken from the level number repeats the same choices on each run.
            Engine::Random::SetSeed(static_cast<uint64_t>(number));
            Load(level->DeepCopy());
            Begin();
            for (int i = 0; i < 150; ++i) {
                DoSomething();
                Step(Engine::Random::Range(1, 15), m_FrameTime);
            }
            EXPECT_TRUE(Settle(60)) << path << " never comes to rest";
            // Adds the path to failures that are reported inside ExpectWholeBoard().
            SCOPED_TRACE(path);
            ExpectWholeBoard();
            const auto& board = *Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard();
            EXPECT_TRUE(CombineManager::S->GetAllCombines(board).empty()) << "a match stands";
            Leave();
        }
    }
    EXPECT_FALSE(Logged("Missing object"));
}
