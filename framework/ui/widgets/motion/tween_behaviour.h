#pragma once

#include "engine/flow/tweens.h"
#include "engine/scene/component_class.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// Base of animations that stand on an object and may start by themselves.
class TweenBehaviour : public Component {
public:
    virtual void StartAnim(float /*delayTime*/) {}
    virtual void StopAnim() {}

    template <class V> void Fields(V& v) {
        v("m_AutoPlayOnStart", m_AutoPlayOnStart);
        v("m_IsLoop", m_IsLoop);
    }

protected:
    void OnFirstFrame() override;

    bool m_AutoPlayOnStart = false;
    bool m_IsLoop = false; // for those that can play again and again
};

// Moves its object from one place to another, once.
class PositionTweenBehaviour final : public TweenBehaviour {
public:
    // A delay of 0 leaves it at the authored one.
    void StartAnim(float delayTime) override;
    void StopAnim() override { m_Tweener.Kill(); }

    Engine::Vec3 startPos() const { return m_StartPos; }
    void SetStartPos(Engine::Vec3 position) { m_StartPos = position; }
    Engine::Vec3 endPos() const { return m_EndPosition; }
    void SetEndPos(Engine::Vec3 position) { m_EndPosition = position; }

    template <class V> void Fields(V& v) {
        TweenBehaviour::Fields(v);
        v("m_DelayTime", m_DelayTime);
        v("m_IsLocalPosition", m_IsLocalPosition);
        v("m_AutoSyncStartPosition", m_AutoSyncStartPosition);
        v("m_AdjustStartPosition", m_AdjustStartPosition);
        v("m_StartPos", m_StartPos);
        v("m_EndPosition", m_EndPosition);
        v("m_Duration", m_Duration);
        v("m_EaseMode", m_EaseMode);
        v("m_V0", m_V0);
        v("m_V1", m_V1);
    }

protected:
    void OnWake() override { InitStartPosition(); }

private:
    void InitStartPosition();

    float m_DelayTime = 0;
    bool m_IsLocalPosition = true;        // else in the world
    bool m_AutoSyncStartPosition = false; // starts from where the object stands at first
    bool m_AdjustStartPosition = true;    // jumps to the start before it moves
    Engine::Vec3 m_StartPos{0, 0, 0};
    Engine::Vec3 m_EndPosition{0, 0, 0};
    float m_Duration = 0.6f;
    Engine::Ease m_EaseMode = Engine::Ease::OutElastic;
    float m_V0 = 0.1f; // the ease's amplitude and period, for local moves
    float m_V1 = 0.3f;
    Engine::Tween m_Tweener;
    bool m_HasInit = false;
};

} // namespace Tovin
