#include "engine/scene/scene_object.h"
#include "match3/board/elements/element_view.h"
#include "match3/board/global_state_mgr.h"
#include "tests/match3/support/board_test.h"

using namespace Match3Engine;

using Rows = std::vector<std::string>;

namespace {

class Falling : public BoardTest {
protected:
    // Where each piece has gone. The marks are colours, all different where it matters.
    Rows Settled(const Rows& rows, const std::string& more = "") {
        Play(rows, more);
        EXPECT_TRUE(Settle());
        const Rows pieces = Pieces();
        Leave();
        return pieces;
    }
};

} // namespace

TEST_F(Falling, GoesDownAndSlidesToTheLeftFirst) {
    const struct {
        const char* what;
        Rows board;
        Rows settled;
        const char* more = "";
    } cases[]{
        {"straight down", {"123", "ooo", "ooo"}, {"...", "...", "123"}},
        {"to the left", {"o1o", "o2o"}, {"...", "12."}},
        {"a heap", {"o1o", "o2o", "o3o"}, {"...", "...", "132"}},
        {"not below what is held", {"1s2", "ooo"}, {".X.", "1.2"}, R"("legend": {"s": "metal-box ice"})"},
        {"not where the neighbour will fall", {"12", "3o"}, {"1.", "32"}},
        {"not over a hole", {"1", " ", "o"}, {"1", " ", "."}},
        {"past a hole", {"o1o", "o o"}, {"...", "1 ."}},
    };
    for (const auto& c : cases) EXPECT_EQ(Settled(c.board, c.more), c.settled) << c.what;
}

TEST_F(Falling, StopsAtFences) {
    EXPECT_EQ(Settled({"1", "o"}, R"("fences": {"below": [[0, 0]]})"), (Rows{"1", "."}));

    // A piece that could slide down to the left. One fence doesn't close the slope, these pairs do.
    const char *const under = "[1, 0]", *const underSide = "[0, 0]", *const beside = "[0, 0]",
                      *const besideBelow = "[0, 1]";
    const struct {
        const char* what;
        std::string below, right;
        bool isOpen;
    } cases[]{
        {"none", "", "", true},
        {"under the piece", under, "", true},
        {"beside the piece", "", beside, true},
        {"a floor", std::string(under) + "," + underSide, "", false},
        {"a corner around the piece", under, beside, false},
        {"a wall", "", std::string(beside) + "," + besideBelow, false},
        {"a corner around the target", underSide, besideBelow, false},
    };
    for (const auto& c : cases) {
        const std::string fences = R"("fences": {"below": [)" + c.below + R"(], "right": [)" + c.right + "]}";
        EXPECT_EQ(Settled({"o1", "o2"}, fences), c.isOpen ? (Rows{"..", "12"}) : (Rows{".1", ".2"}))
            << c.what;
    }
}

TEST_F(Falling, GoesThroughTeleports) {
    EXPECT_EQ(Settled({" 1", "o2", "o "}, R"("teleports": [{"from": [1, 1], "to": [0, 1]}])"),
              (Rows{" .", "1.", "2 "}));
    // An exit isn't fed from above, so the piece takes the way around it.
    EXPECT_EQ(Settled({"3 ", "oo", "oo"}, R"("teleports": [{"from": [1, 2], "to": [0, 1]}])"),
              (Rows{". ", "..", "3."}));
    // Who stands at an entrance leaves only through it: the cell below is filled from the side.
    EXPECT_EQ(Settled({"12 ", "oo ", "34o"}, R"("teleports": [{"from": [1, 1], "to": [2, 2]}])"),
              (Rows{".. ", "1. ", "342"}));
    EXPECT_EQ(Settled({"12 ", "35 ", "4o1"}, R"("teleports": [{"from": [1, 1], "to": [2, 2]}])"),
              (Rows{".2 ", "15 ", "431"}));
    // Nothing gets to this entrance, so the exit is filled from the side as well.
    EXPECT_EQ(Settled({"1   ", "2 o ", "3o  "}, R"("teleports": [{"from": [2, 1], "to": [1, 2]}])"),
              (Rows{".   ", "1 . ", "32  "}));
    // A fence between the two ends doesn't matter.
    EXPECT_EQ(
        Settled({"1o"}, R"("fences": {"right": [[0, 0]]}, "teleports": [{"from": [0, 0], "to": [1, 0]}])"),
        (Rows{".1"}));
}

// What slides from the exit back to the entrance neither goes round for ever nor keeps others waiting for it.
TEST_F(Falling, EndsWhereATeleportLeadsAround) {
    EXPECT_EQ(Settled({" 1", "o "}, R"("teleports": [{"from": [0, 1], "to": [1, 0]}])"), (Rows{" .", "1 "}));
    EXPECT_EQ(Settled({"1  ", " o ", "  o"}, R"("teleports": [{"from": [2, 2], "to": [1, 1]}])"),
              (Rows{".  ", " . ", "  1"}));
}

TEST_F(Falling, HoldsWhatIsHeld) {
    const std::string legend =
        R"("legend": {"i": "red ice", "c": "red chain", "p": "red paper-box", "e": "none ice"})";
    EXPECT_EQ(Settled({"icp", "ooo"}, legend), (Rows{"1.1", ".1."}));
    EXPECT_EQ(Settled({"2", "e"}, legend), (Rows{"2", "."}));

    Play({"c", "o"}, legend);
    ASSERT_TRUE(Settle());
    const Element chain = At({0, 1})->GetElement(ElementSubType::Parasitism_Chain);
    ASSERT_TRUE(chain) << "falls with its piece";
    EXPECT_EQ(chain->GetCoord(), (Cell{0, 1}));
    EXPECT_FALSE(At({0, 1})->CanSwitch());
    EXPECT_TRUE(At({0, 0})->CanSwitch());
}

TEST_F(Falling, TakesChainsAlong) {
    Play({"c", "2", "o"}, R"("legend": {"c": "red chain"})");
    ASSERT_TRUE(Settle());
    const Item item = ItemAt({0, 1});
    const Element chain = At({0, 1})->GetElement(ElementSubType::Parasitism_Chain);
    At({0, 1})->Shake({1, 0});
    ItemAt({0, 2})->DestroyItem({});
    for (int i = 0; i < 30; ++i) {
        Step();
        EXPECT_EQ(chain->GetElementView()->Node().Position(), item->GetPosition()) << "in frame " << i;
    }
    EXPECT_EQ(item->GetCoord(), (Cell{0, 2}));
}

// Only a piece of its own can take a chain along.
TEST_F(Falling, LeavesOtherChainsWhereTheyAre) {
    Play({"G12", "312", "12o"}, R"("legend": {"G": "goldfish-bowl"})");
    ASSERT_TRUE(Settle());
    for (const Cell cell : {Cell{1, 1}, {2, 2}}) {
        const Element chain = Put(cell, "chain");
        ASSERT_TRUE(Settle());
        EXPECT_LT(glm::distance(Engine::Vec2(chain->GetElementView()->Node().Position()),
                                Engine::Vec2(At(cell)->GetPosition())),
                  0.01f);
    }
}

TEST_F(Falling, LetsNewPiecesInFromOutside) {
    Play({"."}, R"("letsPiecesIn": true, "colors": [4])");
    ASSERT_TRUE(Settle());
    const auto height = [this] { return ItemAt({0, 0})->GetPosition().y - At({0, 0})->GetPosition().y; };

    // While an effect holds up all falling, the next one waits above its cell.
    const auto state = Match3EngineMgr::S->GlobalStateMgr();
    state->AddFallBlockLockCount(1);
    ItemAt({0, 0})->DestroyItem({});
    Step();
    ASSERT_TRUE(ItemAt({0, 0}));
    EXPECT_FALSE(ItemAt({0, 0})->IsSwitchable());
    At({0, 0})->Shake({0, 1}); // as an explosion does meanwhile
    for (int i = 0; i < 2; ++i, Step(40)) {
        EXPECT_TRUE(ItemAt({0, 0})->JustCreatedItem());
        EXPECT_FLOAT_EQ(height(), 0.9f);
    }
    state->AddFallBlockLockCount(-1);
    ASSERT_TRUE(Settle());
    EXPECT_FLOAT_EQ(height(), 0);
    EXPECT_FALSE(ItemAt({0, 0})->JustCreatedItem());
}

TEST_F(Falling, FollowsTheListsOfEntries) {
    const auto comeIn = [this](const std::string& order) {
        return Settled({"v", "o", "o", "o"}, R"("colors": [5], "fallWays": [{"cells": [[0, 0]], "order": ")" +
                                                 order + R"(", "pieces": ["red", "metal-box:9"]}])");
    };
    EXPECT_EQ(comeIn("Circle"), (Rows{"X", "1", "X", "1"}));
    EXPECT_EQ(comeIn("StopAfterExecuted"), (Rows{"5", "5", "X", "1"}));
}
