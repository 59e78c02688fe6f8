/*
 * Runs the show between the last target and the win. Enter starts PreWinCor, which fires the bonus
 * pieces on the board, turns normal pieces into new ones for the moves that are left, fires again,
 * waits until the board is at rest and then sets Win. The steps are routines of their own that run
 * on the level, so Exit stops only the outer one. In auto mode the show is left out and Win
 * follows at once.
 */
#include "match3/play/states/level_state_prewin.h"

#include <algorithm>
#include <array>

#include "engine/assets/assets.h"
#include "engine/base/random.h"
#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "framework/ui/ui_mgr.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/elements/element_view.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/board/ui_pos_util.h"
#include "match3/destruction/effects/trail_effect.h"
#include "match3/destruction/explosion_pipeline_mgr.h"
#include "match3/play/board_waits.h"
#include "match3/play/match3_input_mgr.h"
#include "match3/play/match3_level_mgr.h"

namespace Match3Engine {
namespace {

using Item = Engine::Ref<ElementItemController>;
using Items = LevelStatePrewin::Items;
using LevelRef = Engine::Ref<Match3LevelMgr>;
using Tovin::Log;

constexpr int kMostTrails = 10;

bool Contains(const Items& items, const Item& item) {
    return std::find(items.begin(), items.end(), item) != items.end();
}

Engine::Routine DestroyAllBonusItems(LevelRef level) {
    Items bombs = LevelStatePrewin::GetAllBonusItems(*level);
    // Umbrellas go to the front and both groups keep their order: bomb A, umbrella U, bomb B
    // becomes U, A, B, which splits into U and then A, B. In spite of its name, firstBomb is the
    // end when there are no bombs.
    const auto firstBomb = std::stable_partition(bombs.begin(), bombs.end(),
                                                 [](const Item& item) { return item->IsUmbrella(); });
    const Items umbrellas(bombs.begin(), firstBomb);
    bombs.erase(bombs.begin(), firstBomb);

    for (const Item& umbrella : umbrellas) {
        if (level->SkipPrewinAnim()) break;
        // The list was taken before the waits, so an earlier piece may have destroyed this one or
        // taken it off its cell.
        if (!umbrella || !umbrella->GetSquareController()) continue;
        umbrella->UseFunction(DestroyReason::UmbreallaClear);
        // Each umbrella waits for the board to settle before the next one starts; bombs below only
        // keep a short distance in time.
        co_await WaitFor(WaitWhileLocked());
        co_await WaitFor(WaitWhileFall());
        co_await Engine::Seconds(0.3f);
    }

    while (!bombs.empty()) {
        // A copy, since the erase in the next line would change what a reference shows.
        const Item bomb = bombs.front();
        bombs.erase(bombs.begin());
        if (!bomb || !bomb->GetSquareController()) continue;
        // These go off by themselves.
        Items reached;
        LevelStatePrewin::GetAllBonusItemInExplosionRange(bomb, bombs, reached);
        // If A reaches B and B reaches C, both B and C are dropped and only A is fired by hand.
        // Firing them here as well would use them twice.
        std::erase_if(bombs, [&](const Item& item) { return Contains(reached, item); });
        bomb->UseFunction(DestroyReason::AutoInExplosion);
        co_await Engine::Seconds(0.3f);
        // Asked after a bomb was fired, unlike with the umbrellas, so a skipped show may still set
        // off one.
        if (level->SkipPrewinAnim()) break;
    }
}

// A trail has reached its piece.
void OnTrailArrived(const LevelRef& level, const Item& item) {
    if (!level) return;
    // Comes before the check of the piece: the move is counted even if the piece was lost while
    // the trail flew.
    Match3EngineMgr::S->Match3InputMgr()->CountMove();
    if (!item) return;
    static constexpr std::array kBonusTypes{ElementSubType::Item_BigBomb, ElementSubType::Item_SmallBomb,
                                            ElementSubType::Item_HorizontalStriped,
                                            ElementSubType::Item_VerticalStriped};
    const int which = Engine::Random::Range(0, static_cast<int>(kBonusTypes.size()));
    // Takes back the mark that was set when the trail started. It has to go before the second
    // round of firing, which is meant to destroy this piece.
    item->SetIsSelectedDontDestroy(false);
    item->SetNextType(kBonusTypes[static_cast<size_t>(which)]);
    item->SetState(ElementStateID::Idle);
}

// Where the moves are counted; without a counter trails begin where they end.
Engine::Vec3 StartOfTrails(const Item& item) {
    // Found by its name in the scene, so renaming that object moves the start of the trails.
    const auto counter = Engine::FindObject("MoveCountText");
    return counter ? UIPosUtil::GetUIObjWorldPos(counter, Tovin::UIMgr::S->uiRoot()->rootCanvas())
                   : item->GetPosition();
}

Engine::Routine SelectRandomItemToChangeType(LevelRef level) {
    const auto original = Engine::Assets::Load<Engine::SceneObject>("Effect/TrailEffect/WinTrail");
    // With 14 moves left there are 10 trails, with 4 there are 4, and a count below zero gives
    // none.
    const int count = std::clamp(Match3EngineMgr::S->Match3InputMgr()->LeftMoveCount(), 0, kMostTrails);
    const Items items = level->CurFieldBoard()->GetRandomNormalItems(count);
    for (const Item& item : items) {
        if (!item || !item->GetElementView()) continue;
        item->SetLocked(-1);
        // Keeps the piece for the trail that is on its way to it; OnTrailArrived lifts this.
        item->SetIsSelectedDontDestroy(true);
        if (const auto trail =
                original ? Engine::Instantiate(original, &level->Node())->Get<TrailEffect>() : nullptr) {
            trail->Node().SetPosition(StartOfTrails(item));
            trail->SetTarget(item, item->GetPosition());
            trail->StartAnim([level](const Item& target) { OnTrailArrived(level, target); });
        } else {
            // Without the trail asset the piece changes at once, so the show loses its looks but
            // not its bonus.
            OnTrailArrived(level, item);
        }
        Tovin::EventSystem::S->Send(Match3EventID::OnSpawnBonusTrailEffect);
        co_await Engine::Seconds(0.3f);
    }
    Match3EngineMgr::S->Match3InputMgr()->SetMoveCountMax();
}

// What it starts on the level goes on when the show is left early.
Engine::Routine PreWinCor(LevelRef level) {
    Log::i("Prewin cor start");
    co_await Engine::Seconds(0.5f);
    co_await WaitFor(WaitWhileFall());
    Log::i("Prewin cor no falling1");
    co_await Engine::Seconds(0.5f);
    co_await level->StartRoutine(DestroyAllBonusItems(level));
    Log::i("Prewin cor no destroy all bonus items1");
    co_await Engine::Seconds(0.5f);
    co_await level->StartRoutine(SelectRandomItemToChangeType(level));
    Log::i("Prewin cor change type");
    co_await Engine::Seconds(0.5f);
    // Collects the pieces afresh, so it finds those that the trails have made and any that the
    // first round left.
    co_await level->StartRoutine(DestroyAllBonusItems(level));
    Log::i("Prewin cor no destroy all bonus items2");
    co_await Engine::Seconds(0.5f);
    Log::i("Prewin cor no bomb");
    co_await WaitFor(WaitWhileLocked());
    Log::i("Prewin cor no locked");
    // Waited for after the locks, since pieces can begin to fall once cells are free again.
    co_await WaitFor(WaitWhileFall());
    co_await WaitFor(WaitUntilStill(1));
    Log::i("Prewin cor end");
    // Leaving this state calls Exit, which stops this very routine, so this has to stay the last
    // step.
    level->SetGameState(LevelStateID::Win);
}

} // namespace

void LevelStatePrewin::Enter(Match3LevelMgr& owner) {
    Tovin::EventSystem::S->Send(Match3EventID::OnLevelPrewin);
    // Returns at once, so that no show is started for a state that has already been left.
    if (owner.IsAutoMode()) return owner.SetGameState(LevelStateID::Win);
    m_PreWinCor = owner.StartRoutine(PreWinCor(&owner));
}

void LevelStatePrewin::Exit(Match3LevelMgr&) { m_PreWinCor.Stop(); }

Items LevelStatePrewin::GetAllBonusItems(const Match3LevelMgr& level) {
    Items items;
    for (const auto& square : level.CurFieldBoard()->SquareArray()) {
        const Item& item = square->ItemController();
        // Pieces that are already being destroyed are left out, or they would be fired a second
        // time.
        if (item && !item->IsDestroying() && (item->IsBomb() || item->IsUmbrella())) items.push_back(item);
    }
    return items;
}

void LevelStatePrewin::GetAllBonusItemInExplosionRange(const Item& bomb, const Items& candidates,
                                                       Items& result) {
    // Taken from where the bomb lies now, so the answer holds only until pieces move;
    // DestroyAllBonusItems asks anew for each bomb.
    const auto reached =
        ExplosionPipelineMgr::GetAllSquareInExplosionRange(
            ExplosionPipelineMgr::GetExplosionType(bomb->GetElementSubType()), bomb->GetCoord())
            .GetAllSquareController();
    for (size_t i = candidates.size(); i-- > 0;) {
        const Item& candidate = candidates[i];
        // Umbrellas don't count as set off. A candidate in the result was dealt with before, which
        // also ends the search where bombs reach each other. The first bomb should not be among
        // the candidates, or a neighbour could add it.
        if (!candidate || !candidate->IsBomb() || Contains(result, candidate)) continue;
        const auto& square = candidate->GetSquareController();
        // It may have gone off meanwhile. What lies over a bomb keeps the explosion from it.
        if (!square || !square->IsItemMaxElement() ||
            std::find(reached.begin(), reached.end(), square) == reached.end())
            continue;
        // Added before the search goes on from it: otherwise two bombs in each other's range would
        // call each other without end.
        result.push_back(candidate);
        GetAllBonusItemInExplosionRange(candidate, candidates, result);
    }
}

} // namespace Match3Engine
