/*
 * Shows one blade along the clicked row and one down the clicked column, and runs up to two
 * actions at moments of their own. PlayEffect resets the state, then UpdateMySelf moves the clock
 * on in each frame and compares it with the authored times. The clicked cell has to be set before
 * the blades are due, since their places are worked out from it when they appear.
 */
#include "game/play/effects/cross_clear_effect.h"

#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/match3_level_mgr.h"

namespace Corvanta::Game {

using Match3Engine::Match3EventID;
using Tovin::EventSystem;

static const Engine::RegisterComponent<CrossClearEffect> registeredCrossClearEffect;

void CrossClearEffect::PlayEffect(Actions actions) {
    // The base gets no action, because the actions are kept here and run by index.
    EffectBase::PlayEffect({});
    m_CationArray = std::move(actions);
    IndexNow = 0;
    crossClearEffect1->SetActive(false);
    crossClearEffect2->SetActive(false);
    EventSystem::S->Send(Match3EventID::OnStartUseCrossClearEffect);
}

void CrossClearEffect::UpdateMySelf() {
    if (!Advance()) return;
    if (Has(crossClearEffetHorizontalShowTime)) ShowBlade(crossClearEffect1, {0, clickCoord.y}, {-1, 0, 0});
    if (Has(crossClearEffectVerticalShowTime)) ShowBlade(crossClearEffect2, {clickCoord.x, 0}, {0, 1.5f, 0});
    // Action 0 raises IndexNow to 1, which lets ActionTime2 run action 1. If a long frame passes
    // both times, both run in it, in this order.
    if (Has(m_ShowTime) && IndexNow == 0) OnDoAction();
    if (Has(ActionTime2) && IndexNow == 1) OnDoAction();
    if (Has(DisapperaTime)) OnFinish();
}

// Beside the board, where its way begins.
void CrossClearEffect::ShowBlade(const Tovin::Ref<Tovin::SceneObject>& blade, Tovin::Vector2Int coord,
                                 Engine::Vec3 offset) {
    // The show time stays reached, so without this the blade would be put back to its start in the
    // next frames.
    if (blade->IsActiveSelf()) return;
    const auto square = Match3Engine::Match3EngineMgr::S->Match3LevelMgr()->GetSquare(coord.x, coord.y);
    if (!square) return;
    const Engine::Vec3 start = square->GetPosition() + offset;
    blade->SetPosition({start.x, start.y, -1});
    blade->SetActive(true);
}

void CrossClearEffect::OnDoAction() {
    if (IndexNow < m_CationArray.size()) m_CationArray[IndexNow++]();
}

void CrossClearEffect::OnFinish() {
    EffectBase::OnFinish();
    EventSystem::S->Send(Match3EventID::OnEndUseCrossClearEffect);
}

} // namespace Corvanta::Game
