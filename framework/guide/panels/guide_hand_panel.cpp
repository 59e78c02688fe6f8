/*
 * Places a hand over a node, shifted by an offset, and moves it from there in an endless loop.
 * OnPanelOpen picks the target, and Follow, run again on each frame, restarts the motion only when
 * the target has moved.
 */
#include "framework/guide/panels/guide_hand_panel.h"

#include "engine/flow/tweens.h"
#include "engine/scene/component_class.h"
#include "engine/scene/scene_object.h"

namespace Tovin {

using Engine::Vec2;
using Engine::Vec3;

static const Engine::RegisterComponent<GuideHandPanel> registeredGuideHandPanel;

void GuideHandPanel::OnUIInit() { m_Button->onClick.Add(Bind<&GuideHandPanel::OnClick>(this)); }

void GuideHandPanel::OnPanelOpen(Args args) {
    const bool hasTarget = args.Count() > 0;
    m_Button->Node().SetActive(!hasTarget);
    if (!hasTarget) {
        m_Target = &Node();
        m_OffsetPos = {0, -150, 0};
    } else {
        m_Target.Reset();
        m_Target = args.Get<Ref<SceneObject>>(0);
        if (args.Count() > 1) m_OffsetPos = args.Get<Vec3>(1);
    }
    Follow();
}

Vec3 GuideHandPanel::GetHandPos() const { return m_Target->Position(); }

void GuideHandPanel::Follow() {
    // Once the target is gone the hand stays where it was.
    if (!m_Target) return;
    const Vec3 target = GetHandPos();
    // Only x and y count. Restarting on each frame would hold the motion at its start.
    if (m_OldPos && Vec2(*m_OldPos) == Vec2(target)) return;
    m_OldPos = target;
    m_HandImage->SetPosition(target);
    // With local y 0 over the target, offset -150 and the default 15, the hand moves from -150 to
    // -135.
    const Vec3 rest = m_HandImage->LocalPosition() + m_OffsetPos;
    m_HandImage->SetLocalPosition(rest);
    Engine::Tweens::KillAll(m_HandImage);
    if (m_MoveToPos == Vec3(0)) return;
    Engine::Tweens::LocalMove(m_HandImage, rest + m_MoveToPos, 1)
        .SetEase(Engine::Ease::Linear)
        .SetLoops(Engine::Tween::kEndless);
}

void GuideHandPanel::OnClick() {
    if (!m_Target || m_Target == &Node()) EventSystem::S->Send(EngineEventID::OnWorldHandBeClick);
}

} // namespace Tovin
