/*
 * Fades one image's opacity up and later down, and reports the end of each fade to the base class.
 * m_Fading holds the latest fade, so that OnTransitionDestroy can kill it before its callback
 * reaches a panel that is gone.
 */
#include "framework/ui/widgets/motion/color_fade_transition.h"

namespace Tovin {

using Engine::Ease;
using Engine::Tweens;

static const Engine::RegisterComponent<ColorFadeTransition> registeredColorFadeTransition;

void ColorFadeTransition::TransitionIn(const Ref<AbstractPanel>&) {
    m_FadeImage->SetAlpha(0);
    m_Fading = Tweens::Fade(m_FadeImage, 1, m_FadeInDuration);
    m_Fading.SetEase(Ease::Linear).OnComplete([this] { OnTransitionInFinish(); });
}

void ColorFadeTransition::TransitionOut(const Ref<AbstractPanel>&) {
    m_Fading = Tweens::Fade(m_FadeImage, 0, m_FadeOutDuration);
    m_Fading.SetEase(Ease::Linear).SetDelay(m_FadeOutDelayTime).OnComplete([this] {
        OnTransitionOutFinish();
    });
}

} // namespace Tovin
