#include "match3/play/states/level_state_regen.h"

#include "engine/base/random.h"
#include "engine/flow/tweens.h"
#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/ui/float_message.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/combine_manager.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/elements/element_view.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/levels/level_data.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/destruction/element_destroy_pipeline_mgr.h"
#include "match3/play/board_waits.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/match3_move_tip_mgr.h"

namespace Match3Engine {
namespace {

using LevelRef = Engine::Ref<Match3LevelMgr>;

// A board whose colours can't be dealt at random in so many passes gets a pattern.
constexpr int kMaxPasses = 100;

template <class Use> void ForEachView(const FieldBoardController& board, Use&& use) {
    for (const auto& square : board.SquareArray()) {
        const auto& item = square->ItemController();
        if (item && item->GetElementView()) use(item->GetElementView()->Node());
    }
}

// Two colours in pairs, shifted from row to row: no line stands, and nearly every pair needs one move only.
void DealPattern(const Match3LevelMgr& level) {
    const auto& colors = level.GetColorLimitDataList();
    for (const auto& square : level.CurFieldBoard()->SquareArray()) {
        const auto& item = square->ItemController();
        if (!item || !item->IsNormalItem()) continue;
        const auto which = static_cast<size_t>(square->Col() / 2 + square->Row()) % 2;
        item->SetColor(colors[which % colors.size()].subId);
    }
}

// For a board that no colours help, or it would be dealt anew for ever. A bomb is a move wherever it stands;
// where no piece is free to become one, all cells lose what lies on top.
void MakeWayOut(const Match3LevelMgr& level) {
    std::vector<Engine::Ref<ElementItemController>> free;
    for (const auto& square : level.CurFieldBoard()->SquareArray()) {
        const auto& item = square->ItemController();
        if (item && item->IsNormalItem() && square->IsItemMaxElement()) free.push_back(item);
    }
    if (free.empty()) {
        return Match3EngineMgr::S->ElementDestroyPipelineMgr()->HandleDestroy(
            level.CurFieldBoard()->SquareArray(), DestroyReason::Normal);
    }
    const int chosen = Engine::Random::Range(0, static_cast<int>(free.size()));
    free[static_cast<size_t>(chosen)]->SetNextType(ElementSubType::Item_SmallBomb);
}

// Whether there were any.
bool RecolorMatches(const Match3LevelMgr& level) {
    const auto combines = CombineManager::S->GetAllCombines(*level.CurFieldBoard());
    for (const Combine& combine : combines)
        for (const auto& item : combine.items) item->RandomColor();
    return !combines.empty();
}

Engine::Routine Regen(LevelRef level) {
    level->CurFieldBoard()->RegenItems();
    ForEachView(*level->CurFieldBoard(), [](Engine::SceneObject& view) { view.SetLocalScale(0); });
    co_await Engine::NextFixedStep();

    // Until no line stands, and there is a move.
    for (int pass = 1;; ++pass) {
        if (!RecolorMatches(*level)) {
            if (Match3MoveTipMgr::GetNextCombine()) break;
            level->CurFieldBoard()->RegenItems();
        }
        if (pass > kMaxPasses) {
            DealPattern(*level);
            break;
        }
        co_await WaitFor(WaitWhileFall());
    }
    co_await Engine::EndOfFrame();
    co_await WaitFor(WaitWhileFall());

    ForEachView(*level->CurFieldBoard(),
                [](Engine::SceneObject& view) { Engine::Tweens::Scale(&view, 1, 0.3f); });
    co_await Engine::Seconds(0.3f);
    if (!Match3MoveTipMgr::GetNextCombine()) MakeWayOut(*level);
    level->SetGameState(LevelStateID::Playing);
    Tovin::EventSystem::S->Send(Match3EventID::OnRegenStateFinished);
}

} // namespace

void LevelStateRegen::Enter(Match3LevelMgr& owner) {
    Tovin::FloatMessage::S->ShowMsg(Tovin::TDLanguageTable::Get("FloatMessage_8"));
    m_Regen = Match3EngineMgr::S->StartRoutine(Regen(&owner));
}

void LevelStateRegen::Exit(Match3LevelMgr& owner) {
    m_Regen.Stop();
    if (owner.CurFieldBoard())
        ForEachView(*owner.CurFieldBoard(), [](Engine::SceneObject& view) { view.SetLocalScale(1); });
}

} // namespace Match3Engine
