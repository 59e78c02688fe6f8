/*
 * Lets a tween change a single number, the radius, which Show passes to the material on waking and
 * then each frame. Both fades go through Fade and share one tween, so a new fade takes the place
 * of the one under way.
 */
#include "framework/ui/widgets/motion/switch_anim_shader_effect.h"

#include "engine/scene/scene_object.h"

namespace Tovin {

using Engine::Tween;
using Engine::Tweens;

static const Engine::RegisterComponent<SwitchAnimShaderEffect> registeredSwitchAnimShaderEffect;

// Wide enough to leave the whole screen free, and small enough to leave nothing.
static constexpr float kFree = 0.46f, kCovered = -0.1f;

void SwitchAnimShaderEffect::OnWake() {
    if (!m_Image) m_Image = Node().Get<Engine::RawImage>();
    Show();
}

void SwitchAnimShaderEffect::Show() {
    if (m_Material) m_Material->SetFloat("_Radium", m_Radium);
    if (m_Image) m_Image->SetMaterial(m_Material);
}

void SwitchAnimShaderEffect::FadeIn(Run<> callback) {
    Fade(kFree, kCovered, m_FadeInDuration, std::move(callback));
}
void SwitchAnimShaderEffect::FadeOut(Run<> callback) {
    Fade(kCovered, kFree, m_FadeOutDuration, std::move(callback)).SetEase(Engine::Ease::InQuad);
}

Tween SwitchAnimShaderEffect::Fade(float from, float to, float seconds, Run<> callback) {
    // Two fades at once would both write m_Radium.
    m_Fading.Kill();
    m_Radium = from;
    // The tween writes only the field; the material gets the value at the next Show.
    m_Fading = Tweens::Value(from, to, seconds, [this](float radius) { m_Radium = radius; })
                   .SetTarget(this)
                   .OnComplete([callback] { callback(); });
    return m_Fading;
}

} // namespace Tovin
