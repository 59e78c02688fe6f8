#pragma once

#include <vector>

#include "engine/flow/tweens.h"
#include "engine/ui/image.h"
#include "engine/ui/pointer_events.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// Swings its target when tapped, ever less.
class CircleRotateAnim final : public Component, public Engine::IPointerDown {
public:
    void StartAction();
    void OnPointerDown(const Engine::PointerEvent&) override { StartAction(); }
    Run<> OnFinish;

    template <class V> void Fields(V& v) {
        v("m_MaxOffsetAngle", m_MaxOffsetAngle);
        v("m_DecalFactor", m_DecalFactor);
        v("m_RotateSpeed", m_RotateSpeed);
        v("m_RandomDecalFactor", m_RandomDecalFactor);
        v("m_Target", m_Target);
    }

protected:
    void OnEnabled() override;

private:
    Engine::Routine Swing(float amplitude, float decay);

    float m_MaxOffsetAngle = 45; // degrees
    float m_DecalFactor = 10;    // what the swing loses in a second
    float m_RotateSpeed = 10;    // degrees of the sine a second
    bool m_RandomDecalFactor = false;
    Ref<SceneObject> m_Target;
    float m_PreRotateAngle = 0;
};

// A cloud that drifts to and fro within an area, each time at another height and speed.
class CloudAnim final : public Component {
public:
    template <class V> void Fields(V& v) {
        v("m_Rect", m_Rect);
        v("m_SpeedX", m_SpeedX);
    }

protected:
    void OnWake() override;
    void OnFrame() override;

private:
    void ChoosePath(bool startsAtEdge);

    Engine::Rect m_Rect;
    float m_SpeedX = 10;
    float m_R = 5; // how far it goes up and down
    float m_BaseY = 0;
    float m_CurrentSpeed = 0;
    Engine::Vec3 m_OriPosition{0, 0, 0};
};

// Stars that twinkle, each at a pace of its own.
class StarAnim final : public Component {
public:
    void ShowOnce();
    void ShowLoop() { StartRoutine(Loop()); }

    template <class V> void Fields(V& v) {
        v("m_Stars", m_Stars);
        v("m_IsAutoPlay", m_IsAutoPlay);
    }

protected:
    void OnWake() override;

private:
    Engine::Routine Loop();
    const std::vector<Ref<Engine::Image>>& Stars();

    std::vector<Ref<Engine::Image>> m_Stars; // by default all on its object and below it
    bool m_IsAutoPlay = true;
};

// Turns a card over: its front gets narrow, then its back wide. The next flip goes back.
class FlipAnim final : public Component {
public:
    void FlipPage();
    void FlipPage(Engine::Ease ease, float duration);

    template <class V> void Fields(V& v) {
        v("m_FrontPage", m_FrontPage);
        v("m_BackPage", m_BackPage);
    }

private:
    Ref<SceneObject> m_FrontPage;
    Ref<SceneObject> m_BackPage;
    Engine::Tween m_Hiding, m_Showing;
};

} // namespace Tovin
