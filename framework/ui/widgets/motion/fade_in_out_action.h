#pragma once

#include "framework/resources/res_loader.h"
#include "framework/ui/transition.h"
#include "framework/ui/widgets/motion/switch_anim_shader_effect.h"

namespace Tovin {

// Not used by the game yet.
// Covers the screen by a circle that closes over the one panel and opens over the next. Where its effect
// can't be loaded the panels change without it.
class FadeInOutAction final : public Object, public ITransitionAction {
public:
    ~FadeInOutAction() override { OnTransitionDestroy(); }

    Ref<ITransitionHandler> transitionHandler() override { return m_Handler; }
    void SetTransitionHandler(const Ref<ITransitionHandler>& handler) override { m_Handler = handler; }
    bool transitionSameTime() override { return false; }
    void PrepareTransition() override;
    void TransitionIn(const Ref<AbstractPanel>& prePanel) override;
    void TransitionOut(const Ref<AbstractPanel>& nextPanel) override;
    void OnTransitionDestroy() override;
    void OnNextPanelReady() override {}

private:
    void OnEffectLoadFinish(bool result, const Ref<IRes>& res);
    void OnFadeInFinish();
    void OnFadeOutFinish();

    Ref<ITransitionHandler> m_Handler;
    Ref<ResLoader> m_ResLoader;
    Ref<SwitchAnimShaderEffect> m_Effect;
};

} // namespace Tovin
