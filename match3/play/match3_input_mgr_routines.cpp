#include "framework/core/log/log.h"
#include "match3/board/elements/combine_manager.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/global_state_mgr.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/autoplay/auto_play_mgr.h"
#include "match3/play/board_waits.h"
#include "match3/play/match3_input_mgr.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/skills/skill_mgr.h"
#include "match3/play/targets/match3_target_mgr.h"

namespace Match3Engine {

using Tovin::Log;

// The last move was made: once everything that it set off is over, the level may be lost.
Engine::Routine Match3InputMgr::CheckLevelState() {
    const auto level = Match3EngineMgr::S->Match3LevelMgr();
    co_await Engine::Seconds(3);
    for (int i = 0; i < 6 && HaveJustCreatedItem(); ++i) co_await Engine::Seconds(1);
    co_await WaitFor(WaitPowerUmbrellaRelease());
    Log::i("------------wait power umbrella release");
    co_await WaitFor(WaitWhileLocked());
    Log::i("------------No item locked");
    co_await WaitFor(WaitWhileCollect());
    Log::i("------------No item collected");
    co_await WaitFor(WaitWhileFall());
    Log::i("------------No item falling");
    // Whatever goes on may still bring the last target: pieces that are about to fall or to match, missiles
    // on their way, colours that are being dealt anew, a skill that the player has taken up.
    const auto skills = Match3EngineMgr::S->SkillMgr();
    const auto areSkillsAtRest = [skills] { return !skills->IsAtWork(); };
    do {
        co_await Engine::Until(areSkillsAtRest);
        co_await WaitFor(WaitWhileFallBlocked());
        co_await WaitFor(WaitWhileCollect());
        co_await WaitFor(WaitUntilStill(1));
    } while (skills->IsAtWork() || Match3EngineMgr::S->GlobalStateMgr()->IsFallBlocked() ||
             !CombineManager::S->GetAllCombines(*level->CurFieldBoard()).empty());
    const bool isLost = !Match3EngineMgr::S->Match3TargetMgr()->IsAllTargetFinished();
    // Moves may have been bought meanwhile.
    if (isLost && level->IsLevelPlaying() && m_RemainMoveCount == 0)
        level->SetGameState(LevelStateID::Failed);
}

// The bot's hand: a move whenever the board has come to rest.
Engine::Routine Match3InputMgr::AutoPlayCor() {
    const auto level = Match3EngineMgr::S->Match3LevelMgr();
    const auto bot = Match3EngineMgr::S->AutoPlayMgr();
    while (level->IsLevelPlaying() || level->IsLevelRegen()) {
        bot->ClearSquareAutoTestScore();
        co_await Engine::Seconds(bot->AutoPlayInterval());
        co_await WaitFor(WaitWhileLocked());
        co_await WaitFor(WaitWhileFall());
        co_await WaitFor(WaitUntilStill(bot->AutoPlayWaitInterval()));

        Log::i(
            "Start--------------------------Auto play get next combine--------------------- left move "
            "count:{0}",
            m_RemainMoveCount);
        const auto move = bot->GetNextAutoPlayCombine();
        Log::i(
            "End--------------------------Auto play get next combine--------------------- left move "
            "count:{0}",
            m_RemainMoveCount);
        if (!move) continue;
        Log::i("Next auto move combine type is: {0}", Engine::EnumName(move->combineResult));
        const Item moving = move->nextSwitchingItem, partner = move->nextSwitchedItem;
        if (!moving) continue;
        // A swap is told its direction the other way round.
        if (moving == partner) moving->OnDoubleClicked();
        else moving->StartSwitching(move->nextSwitchedItemSquare, partner, -move->switchDir);
    }
    Log::i("Current game state is: {0}", Engine::EnumName(level->GetCurState()));
}

} // namespace Match3Engine
