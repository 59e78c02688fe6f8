#include <algorithm>

#include "engine/assets/assets.h"
#include "engine/base/random.h"
#include "match3/board/elements/combine_manager.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/square_util.h"
#include "match3/play/match3_level_mgr.h"
#include "tests/match3/support/board_test.h"

using namespace Match3Engine;

// A player who swaps and taps without waiting for anything to end.
class WildPlay : public BoardTest {
protected:
    static bool CanBeMoved(const Square& square) {
        const Item item = square ? square->ItemController() : Item();
        return item && item->IsIdle() && item->IsSwitchable() && square->CanSwitch() &&
               !item->JustCreatedItem() && !item->IsFunctionTriggered();
    }

    void DoSomething() {
        const auto& squares = Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard()->SquareArray();
        const Square square =
            squares[static_cast<size_t>(Engine::Random::Range(0, static_cast<int>(squares.size())))];
        if (!CanBeMoved(square)) return;
        if (Engine::Random::Range(0, 3) == 0) return square->ItemController()->OnDoubleClicked();
        const auto neighbors = SquareUtil::GetAllNeighborSquares(square);
        const Square to =
            neighbors[static_cast<size_t>(Engine::Random::Range(0, static_cast<int>(neighbors.size())))];
        if (CanBeMoved(to) && !SquareUtil::HasFenceBetweenSquares(square, to))
            Swap(square->GetCoord(), to->GetCoord());
    }

    // Every piece rests, seen, where it belongs, and nothing is left that should have vanished.
    void CheckBoard(const std::string& where) {
        const auto& board = *Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard();
        EXPECT_TRUE(CombineManager::S->GetAllCombines(board).empty()) << where << ": a match stands";
        for (const Square& square : Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard()->SquareArray()) {
            const Item item = square->ItemController();
            if (!item || !square->GetLinkedSquareList().empty()) continue;
            const auto& elements = square->ElementList();
            const auto pieces = std::ranges::count_if(
                elements, [](const Element& e) { return e->GetElementType() == ElementType::Item; });
            const float distance =
                glm::distance(Engine::Vec2(item->GetPosition()), Engine::Vec2(square->GetPosition()));
            EXPECT_TRUE(pieces == 1 && item->IsActive() && !item->JustCreatedItem() && distance < 0.01f &&
                        item->GetSquareController() == square && !item->IsSelectedDontDestroy() &&
                        !item->IsFinding())
                << where << ", " << square->GetSquareName() << ": " << pieces << " pieces, " << distance
                << " away";
        }
    }
};

TEST_F(WildPlay, LeavesAWholeBoard) {
    for (const double frameTime : {1.0 / 60, 0.1}) {
        m_FrameTime = frameTime;
        for (const int number : {5, 12, 16, 26, 33, 40}) {
            const std::string path = "LevelData/Level_" + std::to_string(number);
            const auto level = Engine::Assets::Load<LevelData>(path);
            if (!level) continue;
            Engine::Random::SetSeed(static_cast<uint64_t>(number));
            Load(level->DeepCopy());
            Begin();
            for (int i = 0; i < 150; ++i) {
                DoSomething();
                Step(Engine::Random::Range(1, 15), m_FrameTime);
            }
            EXPECT_TRUE(Settle(60)) << path << " never comes to rest";
            CheckBoard(path);
            Leave();
        }
    }
    EXPECT_FALSE(Logged("Missing object"));
}
