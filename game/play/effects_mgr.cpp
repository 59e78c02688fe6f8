/*
 * Takes effects from object pools and plays them for touches, boosters and free moves. Init has to
 * fill the pools first, as the other methods ask for them by name. Booster and free move effects
 * go through TakeEffect, which hangs the object on a cell, while click sparkles are placed through
 * the UI camera. Playing effects time themselves and return to their pool, so nothing here keeps
 * track of them.
 */
#include "game/play/effects_mgr.h"

#include "engine/input/input.h"
#include "engine/physics/collider.h"
#include "engine/render/camera.h"
#include "engine/scene/layers.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/pointer_events.h"
#include "framework/core/pools/game_object_pool.h"
#include "framework/ui/ui_mgr.h"
#include "game/play/effects/cross_clear_effect.h"
#include "game/play/level_mgr_extend.h"
#include "match3/board/cells/square_util.h"
#include "match3/board/cells/square_view.h"

namespace Corvanta::Game {

using Engine::Input;
using Engine::Vec2;
using Engine::Vec3;
using Match3Engine::BoostType;
using Match3Engine::SquareController;
using Tovin::GameObjectPoolMgr;
using Tovin::Ref;
using Tovin::SceneObject;
namespace SquareUtil = Match3Engine::SquareUtil;

void EffectsMgr::Init() {
    struct Pool {
        const char *name, *effect;
        int maxCount, initCount;
    };
    for (const auto& [name, effect, maxCount, initCount] : {
             Pool{"ClickEffectPool", "ClickSparkles", 20, 10},
             Pool{"ExplodeArea", "AreaRemoveHammer", 10, 2},
             Pool{"FreeMove_B_T", "FreeMove_B_T", 2, 1},
             Pool{"FreeMove_L_R", "FreeMove_L_R", 2, 1},
             Pool{"FreeMove_R_L", "FreeMove_R_L", 2, 1},
             Pool{"FreeMove_T_B", "FreeMove_T_B", 2, 1},
             Pool{"CrossClear", "CutterEffect", 10, 2},
         }) {
        // The pool's name is what Allocate is given later, and it can differ from the resource:
        // "ExplodeArea" hands out copies of "AreaRemoveHammer".
        GameObjectPoolMgr::S->AddPool(name, m_EffectsResLoader->LoadSync(effect).As<SceneObject>(), maxCount,
                                      initCount);
    }
}

// --- touches ---

// The board stays there, unseen, when the player is at home.
static bool HitsPiece(Vec2 screenPosition) {
    const auto camera = Engine::Camera::Main();
    // Without a camera or a level in play the touch counts as a miss, so it gets its sparkles even
    // over a piece.
    if (!camera || !LevelMgrExtend::S->IsPlayingMatch3()) return false;
    return bool(Engine::Physics::OverlapPoint(Vec2(camera->ScreenToWorld({screenPosition, 0})),
                                              Engine::Layers::kItem));
}

void EffectsMgr::Update() {
    if (Input::PointerWentDown() && !HitsPiece(Input::PointerPosition()))
        ShowClickEffect(Input::PointerPosition());
}

// Above all panels, which cover the world.
void EffectsMgr::ShowClickEffect(Vec2 screenPosition) {
    const Ref<SceneObject> effect = GameObjectPoolMgr::S->Allocate("ClickEffectPool");
    // The UI's camera and not the main one that HitsPiece uses, since the sparkles belong over the
    // panels.
    const auto camera = Tovin::UIMgr::S->uiRoot()->uiCamera();
    if (!effect || !camera) return;
    effect->SetParent({});
    effect->SetPosition({Vec2(camera->ScreenToWorld({screenPosition, 0})), 1});
    effect->Get<EffectBase>()->PlayEffect({});
}

// --- boosters ---

Ref<EffectBase> EffectsMgr::TakeEffect(const char* pool, const SquareController& cell, float depth) {
    const Ref<SceneObject> object = GameObjectPoolMgr::S->Allocate(pool);
    // An empty result tells the caller that the pool had nothing to give, so it has to be checked
    // before playing.
    if (!object) return {};
    object->SetParent(&cell.SquareView()->Node());
    object->SetPosition(cell.GetPosition() + Vec3(0, 0, depth));
    return object->Get<EffectBase>();
}

void EffectsMgr::PlayEffectByBoostType(const Ref<Match3Engine::ElementItemController>& item, BoostType type,
                                       std::vector<Tovin::Run<>> actions) {
    const bool isHammer = type == BoostType::ExplodeArea;
    // These two boosters have an effect here. For another type the call returns without running
    // its actions.
    if (!isHammer && type != BoostType::CrossClear) return;
    const Ref<SquareController> cell = item->GetSquareController();
    const Ref<EffectBase> effect = TakeEffect(isHammer ? "ExplodeArea" : "CrossClear", *cell);
    // A cast to the other type gives nothing, so one of these two lines applies. Both settings
    // must be in place before PlayEffect starts the clock.
    if (const auto hammer = effect.As<ExplodeAreaEffect>()) hammer->SetExplodeTargetType();
    if (const auto shears = effect.As<CrossClearEffect>()) shears->SetClickCoord(cell->GetCoord());
    // The effect runs the actions at its own times. If there is none, they run at once and in
    // order, so the booster still works.
    if (effect) return effect->PlayEffect(std::move(actions));
    for (const Tovin::Run<>& action : actions) action();
}

void EffectsMgr::PlayFreeMoveEffects(Vec3 direction, const Ref<SquareController>& cell) {
    // To the side where the piece goes.
    const char* trail = nullptr;
    Ref<SquareController> target;
    // The neighbour lies against the sign of the direction: (1, 0, 0) picks the left cell and the
    // right-to-left trail. Since x is looked at before y, (1, 1, 0) counts as a sideways move too.
    if (direction.x > 0) trail = "FreeMove_R_L", target = SquareUtil::GetNeighborLeft(cell);
    else if (direction.x < 0) trail = "FreeMove_L_R", target = SquareUtil::GetNeighborRight(cell);
    else if (direction.y > 0) trail = "FreeMove_T_B", target = SquareUtil::GetNeighborBottom(cell);
    else if (direction.y < 0) trail = "FreeMove_B_T", target = SquareUtil::GetNeighborTop(cell);
    // Empty for a zero direction, and where the cell has no neighbour on that side.
    if (!target) return;
    if (const Ref<EffectBase> effect = TakeEffect(trail, *target, -2)) effect->PlayEffect({});
}

} // namespace Corvanta::Game
