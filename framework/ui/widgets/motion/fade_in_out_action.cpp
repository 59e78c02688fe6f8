/*
 * Loads an effect, attaches it to the transition's panel and lets it cover and uncover the screen.
 * PrepareTransition has to come first; its result arrives in OnEffectLoadFinish, and each stage is
 * reported to the handler when it ends. Without an effect the stages are reported at once, so that
 * the change of panels doesn't get stuck.
 */
#include "framework/ui/widgets/motion/fade_in_out_action.h"

#include "engine/scene/scene_object.h"
#include "framework/core/log/log.h"
#include "framework/ui/abstract_panel.h"
#include "framework/ui/widgets/ui_helper.h"

namespace Tovin {

void FadeInOutAction::PrepareTransition() {
    // A second preparation uses the same loader again, after giving back what it held.
    if (m_ResLoader) m_ResLoader->ReleaseAllRes();
    else m_ResLoader = ResLoader::Allocate("FadeInOutAnim");
    const auto onFinish = Bind<&FadeInOutAction::OnEffectLoadFinish>(this);
    // If nothing was added, no load is started that could call back, so the failure is reported by
    // hand.
    if (m_ResLoader->Add2Load("SwitchAnimShaderAnim", onFinish)) m_ResLoader->LoadAsync();
    else OnEffectLoadFinish(false, {});
}

void FadeInOutAction::OnEffectLoadFinish(bool result, const Ref<IRes>& res) {
    // The panel to attach to comes from the handler, so without one there is nothing to build.
    if (!m_Handler) return;
    if (const Ref<SceneObject> asset = result ? res->asset().As<SceneObject>() : nullptr) {
        const Ref<SceneObject> panel = &m_Handler->transitionPanel()->Node();
        const Ref<SceneObject> object = Engine::Instantiate(asset, panel);
        UIHelper::AttachUI(object, panel);
        m_Effect = object->Get<SwitchAnimShaderEffect>();
    }
    if (!m_Effect) Log::e("The transition's effect is missing: SwitchAnimShaderAnim");
    m_Handler->OnTransitionPrepareFinish();
}

void FadeInOutAction::TransitionIn(const Ref<AbstractPanel>&) {
    if (m_Effect) m_Effect->FadeIn(Bind<&FadeInOutAction::OnFadeInFinish>(this));
    else OnFadeInFinish();
}
void FadeInOutAction::TransitionOut(const Ref<AbstractPanel>&) {
    if (m_Effect) m_Effect->FadeOut(Bind<&FadeInOutAction::OnFadeOutFinish>(this));
    else OnFadeOutFinish();
}

void FadeInOutAction::OnFadeInFinish() {
    if (m_Handler) m_Handler->OnTransitionInFinish();
}
void FadeInOutAction::OnFadeOutFinish() {
    if (m_Handler) m_Handler->OnTransitionOutFinish();
}

void FadeInOutAction::OnTransitionDestroy() {
    // The instance goes before the loader that holds its asset. The resets let the destructor call
    // this again after an explicit call.
    if (m_Effect) Engine::Destroy(Ref<SceneObject>(&m_Effect->Node()));
    m_Effect.Reset();
    if (m_ResLoader) m_ResLoader->Recycle2Cache();
    m_ResLoader.Reset();
}

} // namespace Tovin
