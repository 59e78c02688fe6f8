/*
 * Starts a move by itself on the first frame if so set, or whenever StartAnim is called. The start
 * position is settled once, on waking or at the first StartAnim, and each new start stops the move
 * before it.
 */
#include "framework/ui/widgets/motion/tween_behaviour.h"

#include "engine/scene/scene_object.h"

namespace Tovin {

using Engine::Tweens;

static const Engine::RegisterComponent<PositionTweenBehaviour> registeredPositionTweenBehaviour;

void TweenBehaviour::OnFirstFrame() {
    if (m_AutoPlayOnStart) StartAnim(0);
}

void PositionTweenBehaviour::InitStartPosition() {
    // The flag is set even without syncing. Reading the position again later would take a place to
    // which a tween has already moved the object.
    if (std::exchange(m_HasInit, true) || !m_AutoSyncStartPosition) return;
    m_StartPos = m_IsLocalPosition ? Node().LocalPosition() : Node().Position();
}

void PositionTweenBehaviour::StartAnim(float delayTime) {
    InitStartPosition();
    StopAnim();
    SceneObject& object = Node();
    if (m_IsLocalPosition) {
        if (m_AdjustStartPosition) object.SetLocalPosition(m_StartPos);
        m_Tweener = Tweens::LocalMove(&object, m_EndPosition, m_Duration).SetEase(m_EaseMode, m_V0, m_V1);
    } else {
        if (m_AdjustStartPosition) object.SetPosition(m_StartPos);
        m_Tweener = Tweens::Move(&object, m_EndPosition, m_Duration).SetEase(m_EaseMode);
    }
    // Negative delays fall back to m_DelayTime too.
    m_Tweener.SetDelay(delayTime > 0 ? delayTime : m_DelayTime);
}

} // namespace Tovin
