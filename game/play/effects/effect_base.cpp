/*
 * Times an effect from a pool: PlayEffect starts the clock, UpdateMySelf runs the action when
 * m_ShowTime is reached, and OnFinish gives the object back at DisapperaTime.
 */
#include "game/play/effects/effect_base.h"

#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"
#include "framework/core/pools/game_object_pool.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/destruction/explosion_type.h"
#include "match3/play/match3_level_mgr.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<EffectBase> baseRegistered;
static const Engine::RegisterComponent<ClickEffect> clickRegistered;
static const Engine::RegisterComponent<ExplodeAreaEffect> areaRegistered;

void EffectBase::PlayEffect(Actions actions) {
    p_Time = 0;
    p_IsStarted = true;
    p_IsDoActionCompleted = false;
    if (!actions.empty()) p_CallBackAction = std::move(actions.front());
}

bool EffectBase::Advance() {
    if (p_IsStarted) p_Time += Engine::Clock::FrameTime();
    return p_IsStarted;
}

void EffectBase::UpdateMySelf() {
    if (!Advance()) return;
    // The time stays reached in later frames, so the flag keeps the action to one run for each
    // play.
    if (Has(m_ShowTime) && !std::exchange(p_IsDoActionCompleted, true)) OnDoAction();
    if (Has(DisapperaTime)) OnFinish();
}

void EffectBase::OnDoAction() {
    // Emptied before the call, so the pooled object doesn't hold on to the action after it has
    // run.
    const Tovin::Run<> action = std::exchange(p_CallBackAction, {});
    if (action) action();
}

void EffectBase::OnFinish() {
    // Stopped first, so that Advance returns false and a finished effect does nothing until
    // PlayEffect starts it again.
    p_IsStarted = false;
    Tovin::GameObjectPoolMgr::S->Recycle(&Node());
}

void ExplodeAreaEffect::SetExplodeTargetType() { m_ShowTime = 1.183333f; }

void ExplodeAreaEffect::OnDoAction() {
    EffectBase::OnDoAction();
    const auto board = Match3Engine::Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard();
    if (board) board->Shake(Match3Engine::ExplosionType::Big);
}

} // namespace Corvanta::Game
