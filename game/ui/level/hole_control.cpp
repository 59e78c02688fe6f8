/*
 * Lets touches through to one target and drives the radius of the hole around it. The tweens
 * change only m_CurrentRadius; OnFrame carries it to the material while a guide with a black mask
 * runs. ShowGuideAnimation closes the hole in and passes on to StartYoYo, which breathes until
 * EndGuide or a new animation kills the tweens. Derived classes can step in through OnClosing and
 * OnClosedIn.
 */
#include "game/ui/level/hole_control.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "framework/ui/ui_mgr.h"
#include "match3/board/match3_utils.h"

namespace Corvanta::Game {

using Engine::Tweens;
using Engine::Vec2;

bool HoleControl::IsRaycastLocationValid(Vec2 screenPoint, const Tovin::Ref<Engine::Camera>&) {
    // True means that the picture takes the touch, so a point inside the target gives false and
    // the touch goes on to what lies below.
    return !m_Target ||
           !Match3Engine::Match3Utils::ScreenPositionIsInsideTheImage(*m_Target->Rect(), screenPoint);
}

Vec2 HoleControl::WorldToCanvasPos(Engine::Vec3 world) {
    return Vec2(Tovin::UIMgr::S->uiRoot()->rootCanvas()->Node().ToLocal(world));
}

HoleControl::Area HoleControl::AreaOf(const Tovin::SceneObject& target) {
    const auto corners = target.Rect()->WorldCorners();
    // Two opposite corners are enough: (-50, 20) and (150, 120) give the center (50, 70) and the
    // size (200, 100). The absolute value keeps the size positive for a mirrored target.
    const Vec2 low = WorldToCanvasPos(corners[0]), high = WorldToCanvasPos(corners[2]);
    return {(low + high) * 0.5f, glm::abs(high - low)};
}

Tovin::Ref<Engine::Material> HoleControl::GetMaterial() const {
    const auto picture = Node().Get<Engine::Graphic>();
    return picture ? picture->GetMaterial() : nullptr;
}

void HoleControl::WriteRadius() const {
    if (const auto material = GetMaterial()) material->SetFloat("_Slider", m_CurrentRadius);
}

void HoleControl::OnFrame() {
    if (m_IsGuide && m_IsNeedBlackMask) WriteRadius();
}

void HoleControl::InitAsNoBlack(const Tovin::Ref<Tovin::SceneObject>& target) {
    m_IsNeedBlackMask = false;
    m_IsGuide = true;
    m_Target = target;
    // OnFrame writes nothing without the black mask, so the radius is written once here.
    WriteRadius();
}

void HoleControl::ShowGuideAnimation() {
    // Tweens of an earlier call would write to the same radius as the new one.
    KillTweens();
    OnClosing();
    // Each step starts from the radius reached so far, not from the first one, so the hole closes
    // faster than way grows. From 2000 towards 100, a way of 0.1 gives 1810 and a following 0.2
    // gives 1468; a way of 1 lands on m_Radius itself.
    const auto closeIn = [this](float way) { m_CurrentRadius = std::lerp(m_CurrentRadius, m_Radius, way); };
    m_Tweener = Tweens::Value(0, 1, 0.5f, closeIn).SetTarget(this).OnComplete([this] { StartYoYo(); });
}

void HoleControl::StartYoYo() {
    OnClosedIn();
    constexpr float kBreath = 1.15f;
    const auto breathe = [this](float way) {
        // Both ends are reckoned from m_Radius, so the swing does not drift: a radius of 100 goes
        // between 100 and 115.
        m_CurrentRadius = std::lerp(m_Radius, m_Radius * kBreath, way);
    };
    m_Tweener2 = Tweens::Value(0, 1, 1, breathe)
                     .SetTarget(this)
                     .SetLoops(Engine::Tween::kEndless, Engine::Tween::Loop::Yoyo);
}

void HoleControl::KillTweens() {
    m_Tweener.Kill();
    m_Tweener2.Kill();
}

void HoleControl::EndGuide() {
    KillTweens();
    m_IsGuide = false;
    // With m_IsGuide off, OnFrame writes no more, so the last radius has to reach the material
    // here.
    WriteRadius();
}

} // namespace Corvanta::Game
