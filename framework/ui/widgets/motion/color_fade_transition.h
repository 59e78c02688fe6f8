#pragma once

#include "engine/flow/tweens.h"
#include "engine/ui/raw_image.h"
#include "framework/ui/transition_panel.h"

namespace Tovin {

// Not used by the game yet.
// Covers the screen with a colour that fades in and out again.
class ColorFadeTransition final : public TransitionPanel {
public:
    void TransitionIn(const Ref<AbstractPanel>& prePanel) override;
    void TransitionOut(const Ref<AbstractPanel>& nextPanel) override;
    void OnTransitionDestroy() override { m_Fading.Kill(); }

    template <class V> void Fields(V& v) {
        TransitionPanel::Fields(v);
        v("m_FadeImage", m_FadeImage);
        v("m_FadeInDuration", m_FadeInDuration);
        v("m_FadeOutDelayTime", m_FadeOutDelayTime);
        v("m_FadeOutDuration", m_FadeOutDuration);
    }

private:
    Ref<Engine::RawImage> m_FadeImage;
    float m_FadeInDuration = 0.5f;
    float m_FadeOutDelayTime = 0;
    float m_FadeOutDuration = 1;
    Engine::Tween m_Fading;
};

} // namespace Tovin
