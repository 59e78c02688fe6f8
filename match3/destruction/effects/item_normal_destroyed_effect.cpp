/*
 * Nudges the remains of a cleared piece away from an explosion and back again. It listens for
 * shaken squares only while enabled, and moves when the square given by SetSquare is among them.
 */
#include "match3/destruction/effects/item_normal_destroyed_effect.h"

#include <algorithm>

#include "engine/flow/tweens.h"
#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/match3_define.h"
#include "match3/board/match3_event_id.h"

using Engine::Tweens;
using Tovin::EventSystem;

namespace Match3Engine {

void ItemNormalDestroyedEffect::OnEnabled() {
    EventSystem::S->Register(Match3EventID::OnShakeSquares,
                             Bind<&ItemNormalDestroyedEffect::HandleEvent>(this));
}

void ItemNormalDestroyedEffect::OnDisabled() {
    EventSystem::S->UnRegister(Match3EventID::OnShakeSquares,
                               Bind<&ItemNormalDestroyedEffect::HandleEvent>(this));
}

void ItemNormalDestroyedEffect::HandleEvent(int, Tovin::Args args) {
    // The event carries the centre first and the shaken squares second. Until a square is set
    // there is nothing to compare.
    if (args.Count() < 2 || !m_SquareController) return;
    const auto& shaken = args.Get<std::vector<Ref<SquareController>>>(1);
    if (std::find(shaken.begin(), shaken.end(), m_SquareController) != shaken.end())
        Shake(args.Get<Vector2Int>(0));
}

void ItemNormalDestroyedEffect::Shake(Vector2Int center) {
    const Vector2Int offset = m_SquareController->GetCoord() - center;
    // The centre itself has no direction, and normalizing a zero vector would divide by zero.
    if (offset == Vector2Int(0)) return;
    // Rows are counted downwards.
    const Vec2 away = glm::normalize(Vec2(offset.x, -offset.y)) * Match3Define::SQUARE_SHAKE_DISTANCE;
    Engine::Sequence shake = Tweens::Sequence();
    // Both moves are relative and cancel out, so the piece ends where it began, even if something
    // else has moved it meanwhile.
    shake.Append(Tweens::Move(&Node(), Vec3(away, 0), 0.2f).SetRelative());
    shake.Append(Tweens::Move(&Node(), Vec3(-away, 0), 0.3f).SetRelative());
}

} // namespace Match3Engine
