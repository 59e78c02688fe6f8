/*
 * Hands a target's place and size to the mask's material, as a rectangle or a circle depending on
 * m_ChooseType.
 */
#include "game/ui/level/choose_shader_control.h"

#include "engine/scene/scene_object.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<ChooseShaderControl> registeredChooseShaderControl;

void ChooseShaderControl::Init(const Tovin::Ref<Tovin::SceneObject>& target) {
    if (m_ChooseType == ChooseType::Rectangle) InitWithRectangle(target);
    if (m_ChooseType == ChooseType::Circle) InitWithCircle(target);
}

void ChooseShaderControl::InitWithRectangle(const Tovin::Ref<Tovin::SceneObject>& target) {
    m_Target = target;
    m_IsNeedBlackMask = true;
    const auto material = GetMaterial();
    // Target and mask flag are set even without a material; only the shader's values are left out.
    if (!material) return;
    const Area area = AreaOf(*target);
    material->SetVector("_Center", {area.center, 0, 0});
    // The shader gets half the size: an area of 200 by 100 is sent as 100 by 50.
    material->SetVector("_RectangleSize", {area.size * 0.5f, 0, 0});
}

void ChooseShaderControl::InitWithCircle(const Tovin::Ref<Tovin::SceneObject>& target) {
    m_Target = target;
    m_IsNeedBlackMask = true;
    const Area area = AreaOf(*target);
    // Reaches the corners, not just the sides: 60 by 80 gives 50.
    m_Radius = area.HalfDiagonal();
    const auto material = GetMaterial();
    if (!material) return;
    material->SetVector("_Center", {area.center, 0, 0});
    material->SetFloat("_Radius", m_Radius);
}

void ChooseShaderControl::EndGuide() {
    m_CurrentRadius = kWideOpen;
    HoleControl::EndGuide();
}

} // namespace Corvanta::Game
