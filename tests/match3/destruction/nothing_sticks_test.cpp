/*
 * Sets off special pieces, makes pieces vanish at various moments of the act and then checks that
 * falling, input and the marks on other pieces are released. Acts lists the pieces and how each is
 * started, and PlayAround builds a board around one of them. VanishMeanwhile goes through the
 * combinations of act, victims and moment with a fresh level for each; one test runs it at the
 * usual frame time and one at a coarse one. The last test leaves the whole level in the middle of
 * the act and looks at the next one.
 */
#include "engine/scene/scene_object.h"
#include "match3/destruction/i_item_feature_handler.h"
#include "tests/match3/destruction/destruction_test.h"

using namespace Match3Engine;

namespace {

// What a special piece takes while it acts - falling, the player's touches, other pieces - it gives back,
// whatever vanishes meanwhile.
class NothingSticksTest : public DestructionTest {
protected:
    struct Act {
        const char* piece;
        // Null where whatever the mixed board has there will do.
        const char* neighbor; // to the right
        std::function<void(NothingSticksTest&)> start;
    };
    static std::vector<Act> Acts();

    enum class Vanishing { Itself, Neighbors, Targets, Everything };

    // The piece stands in the middle, new ones come in from above. Some survive whatever hits them.
    void PlayAround(const Act& act) {
        Rows board = Mixed(8, 8);
        // Rows come first here, while cells are {x, y}: board[3][4] is the cell {4, 3}.
        board[3][3] = 'P';
        board[6] = "12345123";
        std::string legend = std::string(R"("P": ")") + act.piece + "\"";
        const char* const colors[] = {"red", "yellow", "green", "purple", "blue"};
        for (size_t i = 0; i < 5; ++i) {
            // Turns the row of digits into abcdeabc, and the legend makes each letter a colored
            // piece under ice: a is "red ice:2", b is "yellow ice:2" and so on.
            std::ranges::replace(board[6], static_cast<char>('1' + i), static_cast<char>('a' + i));
            legend += std::string(", \"") + static_cast<char>('a' + i) + "\": \"" + colors[i] + " ice:2\"";
        }
        if (act.neighbor) {
            board[3][4] = 'N';
            legend += std::string(R"(, "N": ")") + act.neighbor + "\"";
        }
        Play(board, R"("letsPiecesIn": true, "legend": {)" + legend + "}");
    }

    // Gone from one moment to the next, however well protected.
    static void Remove(const Item& item) {
        // The feature is reached through the item, so it has to hear of the end before the item is
        // destroyed.
        if (IItemFeatureHandler* const feature = item->ItemFeatureHandler()) feature->OnDestroyed();
        item->DestroyItem({});
    }
    static void Vanish(Vanishing what, const std::vector<Item>& actors) {
        for (const Item& item : Board().GetItemList()) {
            // Compared by piece and not by cell, since a swap may have moved the actors by now.
            const bool isActor = std::ranges::find(actors, item) != actors.end();
            const Cell offset = item->GetCoord() - Cell{3, 3};
            // Counted in steps along rows and columns: {5, 3} is 2 away and near, {5, 4} is 3 away
            // and not.
            const bool isNear = std::abs(offset.x) + std::abs(offset.y) <= 2;
            // Read off the marks at this very moment, so one act can have different targets at
            // 0.05 s and at 0.9 s.
            const bool isTarget = item->IsLocked() || item->IsSelectedDontDestroy() || item->IsFinding();
            if (what == Vanishing::Everything || (what == Vanishing::Itself && isActor) ||
                (what == Vanishing::Neighbors && !isActor && isNear) ||
                (what == Vanishing::Targets && !isActor && isTarget))
                Remove(item);
        }
    }
    void Pass(double seconds) const {
        // At least one frame, however coarse. At 0.1 s a frame, 0.4 s gives four frames and 0.9 s
        // gives nine.
        Step(std::max(1, static_cast<int>(seconds / m_FrameTime + 0.5)), m_FrameTime);
    }
    void VanishMeanwhile();
    void ExpectNothingStuck() {
        const GlobalStateMgr& state = *Match3EngineMgr::S->GlobalStateMgr();
        // The board comes to rest first, so that what is still held afterwards is held for good.
        EXPECT_TRUE(Settle());
        EXPECT_FALSE(state.IsFallBlocked());
        EXPECT_TRUE(state.IsGlobalInputEnabled());
        for (const Item& item : Board().GetItemList()) {
            EXPECT_FALSE(item->IsSelectedDontDestroy() || item->IsFinding()) << item->GetElementName();
            EXPECT_TRUE(item->IsActive()) << item->GetElementName();
        }
    }
};

std::vector<NothingSticksTest::Act> NothingSticksTest::Acts() {
    const auto swap = [](NothingSticksTest& test) { test.Swap({3, 3}, {4, 3}); };
    const auto fire = [](NothingSticksTest& test) {
        test.ItemAt({3, 3})->UseFunction(DestroyReason::AutoInExplosion);
    };
    const auto hit = [](NothingSticksTest& test) { test.Destroy({{3, 3}}, DestroyReason::Normal); };
    // The vending machine acts at its third hit, and each hit gets a frame of its own.
    const auto hitThreeTimes = [](NothingSticksTest& test) {
        for (int i = 0; i < 3; ++i) {
            test.Destroy({{3, 3}}, DestroyReason::Normal);
            Step();
        }
    };
    return {
        {"horizontal", nullptr, fire},
        {"small-bomb", nullptr, fire},
        {"vertical", "big-bomb", swap},
        {"small-bomb", "big-bomb", swap},
        {"umbrella", nullptr, swap},
        {"umbrella", nullptr, fire},
        {"umbrella", "umbrella", swap},
        {"monkey:3", nullptr, hit},
        {"vending-machine", nullptr, hitThreeTimes},
        {"goldfish-bowl", nullptr, hit},
        {"pens", nullptr, hit},
    };
}

} // namespace

void NothingSticksTest::VanishMeanwhile() {
    for (const Act& act : Acts()) {
        for (const auto what :
             {Vanishing::Itself, Vanishing::Neighbors, Vanishing::Targets, Vanishing::Everything}) {
            // Early, in the midst and late. With eleven acts and four kinds of vanishing this
            // makes 132 levels.
            for (const double after : {0.05, 0.4, 0.9}) {
                SCOPED_TRACE(std::string(act.piece) + ", case " + std::to_string(static_cast<int>(what)) +
                             " after " + std::to_string(after));
                PlayAround(act);
                // Taken before the start, while the pieces are still in their cells. One that is
                // gone by the time of Vanish matches nothing on the board.
                std::vector<Item> actors{ItemAt({3, 3})};
                if (act.neighbor) actors.push_back(ItemAt({4, 3}));
                act.start(*this);
                Pass(after);
                Vanish(what, actors);
                Pass(4);
                ExpectNothingStuck();
                Leave();
            }
        }
    }
}

TEST_F(NothingSticksTest, WhateverVanishesMeanwhile) { VanishMeanwhile(); }

TEST_F(NothingSticksTest, WhateverVanishesOnASlowMachine) {
    // Ten frames a second: what otherwise happens some frames apart now falls into the same one.
    m_FrameTime = 0.1;
    VanishMeanwhile();
}

TEST_F(NothingSticksTest, WhenTheSceneGoesMeanwhile) {
    for (const Act& act : Acts()) {
        for (const double after : {0.05, 0.4, 0.9}) {
            SCOPED_TRACE(std::string(act.piece) + " after " + std::to_string(after));
            PlayAround(act);
            act.start(*this);
            StepSeconds(after);
            Leave();
            // The next level hears nothing of it: one lock more, and it holds.
            PlayMixed(8, 8);
            // A callback left over from the old level that gave back its lock would take this one
            // away, and one that blocked input would show in the check after it.
            StopFalling();
            StepSeconds(3);
            EXPECT_TRUE(Match3EngineMgr::S->GlobalStateMgr()->IsFallBlocked());
            EXPECT_TRUE(Match3EngineMgr::S->GlobalStateMgr()->IsGlobalInputEnabled());
            Leave();
        }
    }
}
