/*
 * Fires volleys of monkey missiles on small boards and checks what they aim at, how long they hold
 * the board and what is left when a flight is cut short. Launch starts a volley from cell (0, 0),
 * Reserved lists the squares that missiles have claimed, and IsBoardFree tells whether input and
 * falling are open again. Listen records the volley's events and has to be called before Launch,
 * as the first event is sent during the launch.
 */
#include "match3/destruction/effects/monkey_missile.h"
#include "engine/scene/scene_object.h"

#include <set>

#include "engine/assets/assets.h"
#include "engine/render/sprite_renderer.h"
#include "framework/core/events/event_system.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/global_state_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/destruction/effects/match3_effect_mgr.h"
#include "match3/destruction/effects/missile_find_target_factory.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/targets/match3_target_mgr.h"
#include "tests/match3/support/board_test.h"

using namespace Match3Engine;
using Tovin::EventSystem;

namespace {

class Missiles : public BoardTest {
protected:
    // What a volley tells, by its last two digits.
    void Listen() {
        // 33 is told at the launch, 35 once no missile is under way any more, and 34 when the
        // launcher has had its time.
        for (const auto id : {Match3EventID::OnMonkeyMissileStart, Match3EventID::OnAllMonkeyMissileReached,
                              Match3EventID::OnMonkeyMissileEnd})
            EventSystem::S->Register(
                id, [this](int key, Tovin::Args) { told += std::to_string(key % 100) + " "; });
    }

    Ref<MonkeyMissileLauncher> Launch(int missiles) {
        // The manager hands out a template here, so the test makes its own instance. It is moved
        // to its cell before StartFly, for the flight to begin there.
        const auto launcher = Engine::Instantiate(Match3EffectMgr::S->SpawnMonkeyLauncherEffect(missiles));
        launcher->SetPosition(At({0, 0})->GetPosition());
        launcher->Get<MonkeyMissileLauncher>()->StartFly();
        return launcher->Get<MonkeyMissileLauncher>();
    }

    // Writes column before row, in the order of the board's square array: "10 30 01 " means two
    // cells of the top row and then the first of the second row.
    std::string Reserved() const {
        std::string cells;
        for (const Square& square : Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard()->SquareArray())
            if (square->IsFindingByMonkeyMissile())
                cells += std::to_string(square->Col()) + std::to_string(square->Row()) + " ";
        return cells;
    }

    bool IsBoardFree() const {
        const auto state = Match3EngineMgr::S->GlobalStateMgr();
        return state->IsGlobalInputEnabled() && !state->IsFallBlocked();
    }

    std::string told;
};

} // namespace

TEST_F(Missiles, FlyToWhatTheLevelStillNeeds) {
    struct Case {
        const char* what;
        std::vector<std::string> board;
        const char* more;
        const char* reserved; // by three missiles, column and row
    };
    // The legend's letters mark the cells of interest. With pieces of a colour, red stands at (1,
    // 0), (3, 0) and (0, 1), and three missiles claim just these. In the next case two reds are
    // left, so the third missile turns to the first ice at (0, 1). Below the drinks of columns 0
    // and 2 the parasol at (0, 1) is skipped, which leaves 21, 02 and 22. Among the clouds only
    // (1, 1) is open, so three missiles claim a single cell.
    const Case cases[] = {
        {"pieces of a colour, from the top", {"2131", "1424"}, R"("targets": {"red": 9})", "10 30 01 "},
        {"the next target when the first has no piece left",
         {"2121", "i4ii"},
         R"("targets": {"red": 9, "ice": 9}, "legend": {"i": "green ice"})",
         "10 30 01 "},
        {"what hides under paper",
         {"2p2p", "3p43"},
         R"("targets": {"paper-box": 9}, "legend": {"p": "blue paper-box:2"})",
         "10 30 11 "},
        {"small bombs",
         {"2b2b", "3b43"},
         R"("targets": {"small-bomb": 9}, "legend": {"b": "small-bomb"})",
         "10 30 11 "},
        {"tiles", {"2t2t", "3t43"}, R"("targets": {"tile": 9}, "legend": {"t": "blue tile"})", "10 30 11 "},
        {"the way below drinks, but no parasols",
         {"d2d2", "U3h4", "2345"},
         R"("targets": {"drink": 2}, "legend": {"d": "drink", "U": "umbrella", "h": "horizontal"})",
         "21 02 22 "},
        {"a way past what no missile can destroy",
         {"d24", "d34", "c52", "342", "523", "432"},
         R"("targets": {"cover": 1, "drink": 2}, "legend": {"d": "drink", "c": "red cover"})",
         "03 04 05 "},
        {"no clouds, nor what lies below them",
         {"ct", "ti"},
         R"("targets": {"cover": 1, "red": 2, "ice": 1, "tile": 2},
            "legend": {"c": "red cover", "t": "red ice tile cover", "i": "blue tile"})",
         "11 "},
        {"a drink that is held",
         {"2d42", "3443"},
         R"("targets": {"drink": 1}, "legend": {"d": "drink ice"})",
         nullptr},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.what);
        Play(one.board, one.more);
        ASSERT_TRUE(Settle());
        Launch(3);
        // For the held drink only its own cell (1, 0) is certain, so the other claims are left
        // open.
        if (one.reserved) EXPECT_EQ(Reserved(), one.reserved);
        else EXPECT_NE(Reserved().find("10 "), std::string::npos);
        // Gives the volley time to finish, as the board has to be free before the level is left.
        StepSeconds(6);
        EXPECT_TRUE(IsBoardFree());
        Leave();
    }
}

TEST_F(Missiles, TakeAnyPieceAndThenAnyCellWhenNothingIsNeeded) {
    // No fish is on the board, so the finders are tried without a target. The two pieces stand in
    // different columns, which is why x is enough to tell them apart.
    Play({"12", "ov"}, R"("targets": {"fish": 1})");
    ASSERT_TRUE(Settle());
    std::set<std::string> found;
    for (int i = 0; i < 2; ++i) {
        const auto piece = MissileFindTargetFactory::GetRandomNormalItem();
        ASSERT_TRUE(piece);
        found.insert(std::to_string(piece->GetCoord().x));
    }
    EXPECT_EQ(found.size(), 2u);
    // What was found once isn't offered again: two pieces and then the two other cells use up the
    // four cells, and after that the finders return nothing.
    EXPECT_FALSE(MissileFindTargetFactory::GetRandomNormalItem());
    for (int i = 0; i < 2; ++i) ASSERT_TRUE(MissileFindTargetFactory::GetRandomSquare());
    EXPECT_FALSE(MissileFindTargetFactory::GetRandomSquare());
}

TEST_F(Missiles, HoldTheBoardFromTheFirstToTheLastArrival) {
    Play({"1232", "2321", "3213"}, R"("targets": {"red": 9})");
    ASSERT_TRUE(Settle());
    Listen();
    const auto launcher = Launch(3);
    EXPECT_EQ(told, "33 ");
    EXPECT_FALSE(IsBoardFree());
    // The last is fired after 0.6 s and flies for 49 frames at least.
    StepSeconds(0.6 + 48.0 / 60);
    EXPECT_EQ(told, "33 ");
    StepSeconds(0.5);
    EXPECT_EQ(told, "33 35 ");
    EXPECT_TRUE(IsBoardFree());
    EXPECT_EQ(Reserved(), "");
    // What has broken isn't seen any more, though it stays for a while.
    for (const auto& missile : launcher->Node().GetAllInChildren<MonkeyMissile>())
        for (const auto& picture : missile->Node().GetAllInChildren<Engine::SpriteRenderer>())
            EXPECT_FALSE(picture->IsEnabled());
    StepSeconds(1.9);
    EXPECT_EQ(told, "33 35 34 ");
    EXPECT_FALSE(launcher);
    int left = 0; // what stood above the hits has fallen down
    for (const std::string& row : Pieces())
        left += static_cast<int>(row.size() - std::count(row.begin(), row.end(), '.'));
    // Twelve pieces less three hits leave nine; dots stand for empty places and aren't counted.
    EXPECT_EQ(left, 9);
}

// Its monkey goes, the scene closes, a template lacks a missile: the player must be able to go on.
TEST_F(Missiles, GiveTheBoardBackWhateverBecomesOfThem) {
    Play({"1232", "2321", "3213"}, R"("targets": {"red": 9})");
    ASSERT_TRUE(Settle());
    Listen();
    const auto launcher = Launch(3);
    StepSeconds(0.3);
    // Switching the launcher off in mid-flight has to free the board within the same call, as no
    // step follows before the checks. The claims are dropped and the piece at (0, 0) is unharmed.
    launcher->Node().SetActive(false);
    EXPECT_EQ(told, "33 35 ");
    EXPECT_TRUE(IsBoardFree());
    EXPECT_EQ(Reserved(), "");
    EXPECT_TRUE(ItemAt({0, 0})->IsIdle());

    told.clear();
    const auto faulty = Engine::Instantiate(Match3EffectMgr::S->SpawnMonkeyLauncherEffect(2));
    Engine::Destroy(faulty->Find("Missile_1"));
    Step();
    // The remaining missile has to carry the volley through all three events. The log counts from
    // 0, so the node Missile_1 is reported as missile 0.
    faulty->Get<MonkeyMissileLauncher>()->StartFly();
    StepSeconds(4);
    EXPECT_EQ(told, "33 35 34 ");
    EXPECT_TRUE(IsBoardFree());
    EXPECT_TRUE(Logged("Missile 0 is missing"));
}

TEST_F(Missiles, HitAtOnceWhenTheBotPlays) {
    Play({"1232", "2321", "3213"}, R"("targets": {"red": 9})");
    ASSERT_TRUE(Settle());
    Match3EngineMgr::S->Match3LevelMgr()->SetPlayMode(PlayMode::AutoInstantly);
    Listen();
    Launch(3);
    // The hits come within six frames, but the end event still takes its time: it falls in the
    // last 0.2 s stepped below.
    Step(6);
    EXPECT_EQ(told, "33 35 ");
    StepSeconds(1.7);
    EXPECT_EQ(told, "33 35 ");
    StepSeconds(0.2);
    EXPECT_EQ(told, "33 35 34 ");
}
