/*
 * Waits, runs an offset down from 1 to 0 for the shader, pauses and repeats. OnFrame is in one of
 * three phases, told apart by m_StartBlink and m_IsBlinking.
 */
#include "game/ui/ui_blink_image.h"

#include "engine/assets/assets.h"
#include "engine/base/clock.h"
#include "engine/render/shader.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphic.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<UIBlinkImage> registeredUIBlinkImage;

void UIBlinkImage::OnWake() {
    // A material of its own, so that the offset moves only this picture.
    m_Mat = std::make_unique<Engine::Material>(Engine::Assets::Load<Engine::Shader>("Shader/UIBlinkImage"));
    Node().Get<Engine::Graphic>()->SetMaterial(m_Mat.get());
    SetOffset(-1);
}

void UIBlinkImage::OnGone() {
    // The picture holds a bare pointer, so it has to let go before the material is destroyed.
    if (const auto picture = Node().Get<Engine::Graphic>()) picture->SetMaterial(nullptr);
    m_Mat.reset();
}

void UIBlinkImage::OnEnabled() {
    // Enabling begins again with the first delay.
    m_StartBlink = m_IsBlinking = false;
    m_CurrentDelayTime = m_CurrentIntervalTime = 0;
}

void UIBlinkImage::StartBlink() {
    m_StartBlink = m_IsBlinking = true;
    m_CurOffset = 1;
    m_CurrentIntervalTime = 0;
}

void UIBlinkImage::OnFrame() {
    const float passed = Engine::Clock::FrameTime();
    if (!m_StartBlink) {
        m_CurrentDelayTime += passed;
        if (m_CurrentDelayTime > m_StartDelayTime) StartBlink();
    } else if (m_IsBlinking) {
        m_CurOffset -= passed * m_Speed;
        // With a start offset of 1 the shader gets 2 down to 1, which takes one second at speed 1.
        SetOffset(m_CurOffset + m_StartOffset_x);
        m_IsBlinking = m_CurOffset > 0;
    } else {
        m_CurrentIntervalTime += passed;
        if (m_CurrentIntervalTime > m_BlinkInterval) StartBlink();
    }
}

void UIBlinkImage::SetOffset(float offset) const {
    if (m_Mat) m_Mat->SetFloat("_CurrentOffset", offset);
}

} // namespace Corvanta::Game
