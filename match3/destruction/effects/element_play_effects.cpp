/*
 * Plays what is seen and heard when an element is pressed, destroyed or loses a layer. Each class
 * turns its element's state and config into calls to Match3EffectMgr, which owns the pooled
 * effects, and to Match3AudioMgr. ShowPress and ShowDestruction are the shared steps that the fish
 * and the chain build on.
 */
#include "match3/destruction/effects/element_play_effects.h"

#include "engine/scene/scene_object.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/elements/element_view.h"
#include "match3/destruction/effects/match3_effect_mgr.h"
#include "match3/destruction/match3_audio_mgr.h"

namespace Match3Engine {

// --- normal pieces ---

ItemNormalPlayEffect::ItemNormalPlayEffect(const Ref<ElementController>& element)
    : ElementPlayEffectBase(element), m_ItemController(element.As<ElementItemController>()) {}

void ItemNormalPlayEffect::PlayDestroyEffect() {
    Match3EffectMgr::S->PlayItemMatchClearEffect(m_ItemController->GetColor(),
                                                 m_ItemController->GetPosition(), m_ItemController);
}

// --- what stands in the way ---

static void Play(Match3AudioEnum sound) {
    if (sound != Match3AudioEnum::None) Match3AudioMgr::S->PlaySound(sound);
}

void ObstaclePlayEffect::PlayPressEffect() {
    Play(m_Config.pressEffect.sound);
    // The sound comes with each press, but the effect doesn't start again while one is still
    // showing.
    if (!IsShowingEffect()) ShowPress(GetLayerCount());
}

void ObstaclePlayEffect::PlayDestroyEffect() {
    Play(m_Config.destroyEffect.sound);
    ShowDestruction();
}

void ObstaclePlayEffect::ShowPress(int layerCount) {
    // A hideTime of 0 leaves the element in sight under its effect.
    if (m_Config.pressEffect.hideTime > 0) HiddleElementAfterSecShow(m_Config.pressEffect.hideTime);
    ElementPlayEffectBase::PlayPressEffect();
    Match3EffectMgr::S->SpawnPressEffectWithElementSubType(m_Config.elementSubType, layerCount,
                                                           GetElementViewPos(), PressEffectShowTime());
}

Ref<SceneObject> ObstaclePlayEffect::ShowDestruction() const {
    return Match3EffectMgr::S->SpawnDestroyEffectWithElementSubType(
        m_Config.elementSubType, GetLayerCount(), GetElementViewPos(), DestroyEffectShowTime());
}

void ItemFishPlayEffect::PlayDestroyEffect() {
    const Ref<SceneObject> effect = ShowDestruction();
    // Without an effect the fish is silent too, while other obstacles sound in either case.
    if (!effect) return;
    Play(m_Config.destroyEffect.sound);
    // It moves with a fish that stays. A last one takes its view away too soon.
    const Ref<ElementView>& view = m_ElementController->GetElementView();
    if (view && GetLayerCount() > 1) effect->SetParent(&view->Node());
}

// Called before the layer is taken off: what rattles is what stays.
void ParasitismChainPlayEffect::PlaySubLayerReduceEffect() {
    // Two layers or more give 1, the last one gives 0. For 0 the manager shows nothing, unless the
    // kind lists exactly one press effect, which serves whatever count is asked for.
    if (!IsShowingEffect()) ShowPress(GetLayerCount() > 1 ? 1 : 0);
}

} // namespace Match3Engine
