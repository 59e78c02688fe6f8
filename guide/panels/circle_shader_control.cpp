/*
 * Drives the material that cuts a lit hole into the dark. OnEnabled makes the material, so it must
 * come before Init or InitTwoTarget; these let Begin measure the target, set a wide starting
 * radius and start the animation. While the guide lasts, each late frame moves the hole along with
 * its target. OnGone takes the material away again.
 */
#include "guide/panels/circle_shader_control.h"

#include <algorithm>

#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "framework/ui/ui_mgr.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<CircleShaderControl> registeredCircleShaderControl;

// Which gets a long hole, no wider than itself: its neighbours stay dark.
static bool IsRow(Engine::Vec2 size) { return size.x > 2 * size.y; }

void CircleShaderControl::OnEnabled() {
    auto fresh = std::make_unique<Engine::Material>(m_GuideShader);
    Node().Get<Engine::Graphic>()->SetMaterial(fresh.get());
    // The old material dies only here, when the picture already has the new one.
    m_Material = std::move(fresh);
}

void CircleShaderControl::OnGone() {
    if (const auto picture = Node().Get<Engine::Graphic>()) picture->SetMaterial(nullptr);
    m_Material.reset();
}

void CircleShaderControl::Begin(const Tovin::Ref<Tovin::SceneObject>& target) {
    constexpr float kSoftness = 0.167f;
    // Parts that only look like a button have no size to go by.
    constexpr float kRadiusOfBackgrounds = 250;
    m_Target = target;
    m_IsNeedBlackMask = m_IsGuide = true;
    const Area area = AreaOf(*target);
    m_Radius = target->Name() == "BtnBg" ? kRadiusOfBackgrounds : area.HalfDiagonal();
    m_Material->SetVector("_Center", {area.center, 0, 0});
    m_Material->SetFloat("_AlphaSlider", kSoftness);
    // For a row of 300 by 100, end is 50 and _HalfLength is 150 - 50 = 100. _Flat is m_Radius -
    // 50, so m_Radius less _Flat comes to 50, half the height.
    const bool isRow = IsRow(area.size);
    const float end = area.size.y / 2;
    m_Material->SetFloat("_HalfLength", isRow ? area.size.x / 2 - end : 0);
    m_Material->SetFloat("_Flat", isRow ? m_Radius - end : 0);
}

void CircleShaderControl::Init(const Tovin::Ref<Tovin::SceneObject>& target) {
    Begin(target);
    m_CurrentRadius = kWideOpen;
    // The material may still have this switched on from InitTwoTarget.
    m_Material->SetFloat("_UseSecondCircle", 0);
    WriteRadius();
    ShowGuideAnimation();
}

void CircleShaderControl::InitTwoTarget(const Tovin::Ref<Tovin::SceneObject>& target,
                                        Engine::Vec2 secondCenter) {
    Begin(target);
    // From the farthest corner of the screen.
    const Engine::Vec2 center = AreaOf(*target).center;
    // With the target in the middle of a 1920 by 1080 canvas, each corner is about 1101 away. The
    // radius becomes at least that, so the hole starts out around the whole screen.
    for (const Engine::Vec3 corner : Tovin::UIMgr::S->uiRoot()->rootCanvas()->Node().Rect()->WorldCorners())
        m_CurrentRadius = std::max(m_CurrentRadius, glm::distance(WorldToCanvasPos(corner), center));
    m_Material->SetFloat("_UseSecondCircle", 1);
    m_Material->SetVector("_Center2", {secondCenter, 0, 0});
    WriteRadius();
    ShowGuideAnimation();
}

Engine::Rect CircleShaderControl::Lit() const {
    if (!m_Target) return {};
    const Area area = AreaOf(*m_Target);
    // A row is lit just as far as it reaches, anything else as a square around the circle: a BtnBg
    // that is no row gives 500 by 500.
    const Engine::Vec2 half = IsRow(area.size) ? area.size * 0.5f : Engine::Vec2(m_Radius);
    return {area.center - half, half * 2.0f};
}

void CircleShaderControl::EndGuide() {
    // The guide may end while the hole is still closing in, before OnClosedIn has hidden this.
    ShowMaskUI(false);
    HoleControl::EndGuide();
}

// The target moves when the window changes its shape, or a panel is still on its way in.
void CircleShaderControl::OnLateFrame() {
    if (m_IsGuide && m_IsNeedBlackMask && m_Target)
        m_Material->SetVector("_Center", {AreaOf(*m_Target).center, 0, 0});
}

void CircleShaderControl::ShowMaskUI(bool isShown) const {
    if (m_MaskUI) m_MaskUI->SetActive(isShown);
}

} // namespace Corvanta::Game
