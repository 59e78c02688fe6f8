/*
 * Sends pairs of start and end events and reads back whether falling and input are held up.
 * State() folds both answers into two characters, and s_Blocks counts the OnFallBlocked events
 * that the sends give rise to. The tests rely on holds being counted: a second start needs a
 * second end before things move again.
 */
#include "framework/core/events/event_system.h"
#include "match3/board/global_state_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/match3_level_mgr.h"
#include "tests/match3/support/board_test.h"

using namespace Match3Engine;

static int s_Blocks;
static void CountBlock(int, Tovin::Args) { ++s_Blocks; }

class GlobalState : public BoardTest {
protected:
    using enum Match3EventID;

    GlobalState() {
        Play({"12"});
        // The counter is static because the handler is a free function, so it outlives a test and
        // is set back here, after the board has loaded.
        s_Blocks = 0;
        Tovin::EventSystem::S->Register(OnFallBlocked, Tovin::Bind<&CountBlock>());
    }
    static void Send(Match3EventID id) { Tovin::EventSystem::S->Send(id); }
    // Falling and input: '-' while held up.
    static std::string State() {
        const auto state = Match3EngineMgr::S->GlobalStateMgr();
        return std::string(state->IsFallBlocked() ? "-" : "f") + (state->IsGlobalInputEnabled() ? "i" : "-");
    }
};

TEST_F(GlobalState, HoldsPiecesAndTouchesWhileEffectsPlay) {
    const struct {
        Match3EventID start, end;
        const char* during;
    } pairs[]{
        {OnStartPlayingClearEffect, OnEndPlayingClearEffect, "-i"},
        {OnClearAllStart, OnClearAllEnd, "--"},
        {OnMonkeyMissileStart, OnAllMonkeyMissileReached, "--"},
        {OnLaunchUmbrellaStart, OnLaunchUmbrellaEnd, "--"},
        {OnVendingMachineStartSpawnDrinks, OnVendingMachineEndSpawnDrinks, "--"},
        {OnStartUseCrossClearEffect, OnEndUseCrossClearEffect, "--"},
    };
    EXPECT_EQ(State(), "fi");
    for (const auto& pair : pairs) {
        s_Blocks = 0;
        Send(pair.start);
        Send(pair.start);
        EXPECT_EQ(State(), pair.during);
        Send(pair.end);
        EXPECT_EQ(State(), pair.during) << "one of them still plays";
        // Two starts and the first end make three; the second end isn't sent yet.
        EXPECT_EQ(s_Blocks, 3) << "told with each change but the last";
        Send(pair.end);
        EXPECT_EQ(State(), "fi");
    }
}

TEST_F(GlobalState, LeavesTheBonusShowOfAWonLevelAlone) {
    Match3EngineMgr::S->Match3LevelMgr()->SetGameState(LevelStateID::Win);
    // In the Win state the same start that gives "-i" in play holds up nothing.
    Send(OnStartPlayingClearEffect);
    EXPECT_EQ(State(), "fi");
}

TEST_F(GlobalState, LocksInputOnceAllTargetsAreMet) {
    Send(OnAllTargetFinished);
    EXPECT_EQ(State(), "f-");
    Send(OnLevelStart); // moves were bought
    EXPECT_EQ(State(), "fi");
}
