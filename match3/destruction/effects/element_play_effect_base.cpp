/*
 * Keeps track of a running press effect and of a view that is hidden for a while. Shakes and lost
 * layers lead to the same press effect if the derived class allows it, and both states are undone
 * by timers.
 */
#include "match3/destruction/effects/element_play_effect_base.h"

#include "engine/scene/scene_object.h"
#include "framework/core/time/timer.h"
#include "match3/board/elements/element_controller.h"
#include "match3/board/elements/element_view.h"

using Tovin::Timer;

namespace Match3Engine {

int ElementPlayEffectBase::GetLayerCount() const { return m_ElementController->GetLayerCount(); }

Vec3 ElementPlayEffectBase::GetElementViewPos() const {
    const Ref<ElementView>& view = m_ElementController->GetElementView();
    return view ? view->Node().Position() : Vec3(0);
}

void ElementPlayEffectBase::PlayPressEffect() {
    m_IsShowingEffect = true;
    // Timers outlive elements and levels.
    Timer::S->Post2Really(
        [self = Ref<ElementPlayEffectBase>(this)](int) {
            if (self) self->m_IsShowingEffect = false;
        },
        PressEffectShowTime());
}

void ElementPlayEffectBase::PlayShakeEffect() {
    if (IsCanShowShakeEffect()) PlayPressEffect();
}

void ElementPlayEffectBase::PlaySubLayerReduceEffect() {
    if (IsCanShowPressEffectOnSubLayerDestroy()) PlayPressEffect();
}

void ElementPlayEffectBase::HiddleElementAfterSecShow(float seconds) {
    const Ref<ElementView>& view = m_ElementController->GetElementView();
    if (!view) return;
    // The object is kept, not the view, so ShowElement can bring it back without asking the
    // element again.
    m_HiddenView = &view->Node();
    m_HiddenView->SetActive(false);
    Timer::S->Post2Really(
        [self = Ref<ElementPlayEffectBase>(this)](int) {
            if (self) self->ShowElement();
        },
        seconds);
}

// Also when the element goes: its view is pooled, and must not be invisible in its next life.
void ElementPlayEffectBase::ShowElement() {
    // Both the timer and the destructor come here; the reset makes a second call do nothing.
    if (m_HiddenView) m_HiddenView->SetActive(true);
    m_HiddenView.Reset();
}

} // namespace Match3Engine
