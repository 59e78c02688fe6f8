/*
 * Moves a tip to the pointer and picks its pivot so that it opens inwards, then lets it grow from
 * that point. The bounds are those of this component's own object, taken once on waking.
 */
#include "framework/ui/widgets/place/position_adjuster.h"

#include "engine/input/input.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"

namespace Tovin {

using Engine::Vec2;
using Engine::Vec3;

static const Engine::RegisterComponent<PositionAdjuster> registeredPositionAdjuster;

void PositionAdjuster::OnWake() {
    if (Node().Rect()) m_ParentRect = Node().Rect()->LocalRect();
}

void PositionAdjuster::AdjustPosition() {
    SceneObject& tip = m_Root->Node();
    // A growth still running from the last call would go on changing the scale.
    Engine::Tweens::KillAll(&tip);
    tip.SetLocalScale(1);
    m_Root->SetPivot({0.5f, 0.5f});

    const Ref<Engine::Camera> camera = tip.GetInParents<Engine::Canvas>()->GetCamera();
    const Vec3 pointer(Engine::Input::PointerPosition(), 0);
    tip.SetPosition(camera->ScreenToWorld(pointer));
    const Vec3 place(Vec2(tip.LocalPosition()) + m_Offset, 0);
    tip.SetLocalPosition(place);

    const Vec3 seen = camera->ScreenToViewport(pointer);
    // The comparisons become 0 or 1: a tap at (0.8, 0.3) gives pivot (1, 0), and the tip extends
    // left and up.
    Vec2 pivot(seen.x > 0.5f, seen.y > 0.5f);
    m_Root->SetPivot(pivot);
    const Vec2 size = m_Root->Size();
    const Vec2 corner = m_Root->AnchoredPosition() - m_Root->SizeDelta() * pivot;
    // An axis that falls below the parent's minimum goes back to pivot 0 and extends right or up
    // instead.
    for (int axis = 0; axis < 2; ++axis)
        if (corner[axis] - size[axis] / 2 < m_ParentRect.min[axis]) pivot[axis] = 0;
    m_Root->SetPivot(pivot);
    // Set again so that the final pivot lies on `place`, whatever the pivot changes did to the
    // position.
    tip.SetLocalPosition(place);

    if (m_AnimTime <= 0) return;
    tip.SetLocalScale(0);
    Engine::Tweens::Scale(&tip, 1, m_AnimTime).SetEase(m_AnimEase);
}

} // namespace Tovin
