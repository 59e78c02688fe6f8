#include "match3/destruction/effects/element_play_effects.h"

#include "engine/scene/scene_object.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/elements/element_view.h"
#include "match3/destruction/effects/match3_effect_mgr.h"
#include "match3/destruction/match3_audio_mgr.h"

namespace Match3Engine {

namespace {

void Play(Match3AudioEnum sound) { Match3AudioMgr::S->PlaySound(sound); }

Ref<SceneObject> ShowPress(const ElementPlayEffectBase& effect, ElementSubType kind, int layerCount) {
    return Match3EffectMgr::S->SpawnPressEffectWithElementSubType(
        kind, layerCount, effect.GetElementViewPos(), effect.PressEffectShowTime());
}

Ref<SceneObject> ShowDestruction(const ElementPlayEffectBase& effect, ElementSubType kind) {
    return Match3EffectMgr::S->SpawnDestroyEffectWithElementSubType(
        kind, effect.GetLayerCount(), effect.GetElementViewPos(), effect.DestroyEffectShowTime());
}

} // namespace

// --- normal pieces ---

ItemNormalPlayEffect::ItemNormalPlayEffect(const Ref<ElementController>& element)
    : ElementPlayEffectBase(element), m_ItemController(element.As<ElementItemController>()) {}

void ItemNormalPlayEffect::PlayDestroyEffect() {
    Match3EffectMgr::S->PlayItemMatchClearEffect(m_ItemController->GetColor(),
                                                 m_ItemController->GetPosition(), m_ItemController);
}

// --- fish ---

void ItemFishPlayEffect::PlayPressEffect() {
    Play(Match3AudioEnum::Sound_FishClick);
    if (IsShowingEffect()) return;
    ElementPlayEffectBase::PlayPressEffect();
    ShowPress(*this, ElementSubType::Item_Fish, 1);
}

void ItemFishPlayEffect::PlayDestroyEffect() {
    const int layers = GetLayerCount();
    if (layers == 1 || layers == 2) Play(Match3AudioEnum::Sound_FishDestroy);
    const Ref<SceneObject> effect = ShowDestruction(*this, ElementSubType::Item_Fish);
    // It moves with a fish that stays. A last one takes its view away too soon.
    const Ref<ElementView>& view = m_ElementController->GetElementView();
    if (effect && view && layers > 1) effect->SetParent(&view->Node());
}

// --- metal boxes and tiles ---

void MetalBoxPlayEffect::PlayDestroyEffect() { ShowDestruction(*this, ElementSubType::Item_MetalBox); }

void BaseBoardNormalDestroyEffect::PlayDestroyEffect() {
    ShowDestruction(*this, ElementSubType::BaseBoard_Normal);
}

// --- ice ---

void ParasitismIcePlayEffect::PlayPressEffect() {
    Play(Match3AudioEnum::Sound_IceClick);
    if (IsShowingEffect()) return;
    ElementPlayEffectBase::PlayPressEffect();
    if (m_ElementController->GetElementView())
        ShowPress(*this, ElementSubType::Parasitism_Ice, GetLayerCount());
}

void ParasitismIcePlayEffect::PlayDestroyEffect() {
    Play(Match3AudioEnum::Sound_IceDestroy);
    ShowDestruction(*this, ElementSubType::Parasitism_Ice);
}

// --- chains ---

void ParasitismChainPlayEffect::PlayPressEffect() {
    Play(Match3AudioEnum::Sound_ChainClick);
    if (!IsShowingEffect()) Rattle(GetLayerCount());
}

void ParasitismChainPlayEffect::PlayDestroyEffect() {
    Play(Match3AudioEnum::Sound_ChainDestroy);
    ShowDestruction(*this, ElementSubType::Parasitism_Chain);
}

// Called before the layer is taken off: what rattles is what stays.
void ParasitismChainPlayEffect::PlaySubLayerReduceEffect() {
    if (!IsShowingEffect()) Rattle(GetLayerCount() > 1 ? 1 : 0);
}

// The chain comes back a little before the effect ends, so that it is never gone.
void ParasitismChainPlayEffect::Rattle(int layerCount) {
    HiddleElementAfterSecShow(PressEffectShowTime() - 0.2f);
    ElementPlayEffectBase::PlayPressEffect();
    ShowPress(*this, ElementSubType::Parasitism_Chain, layerCount);
}

// --- paper boxes ---

void ParasitismPaperBoxPlayEffect::PlayPressEffect() {
    Play(Match3AudioEnum::Sound_BoxClick);
    if (IsShowingEffect()) return;
    HiddleElementAfterSecShow(PressEffectShowTime() - 0.35f);
    ElementPlayEffectBase::PlayPressEffect();
    ShowPress(*this, ElementSubType::Parasitism_PaperBox, GetLayerCount());
}

void ParasitismPaperBoxPlayEffect::PlayDestroyEffect() {
    Play(Match3AudioEnum::Sound_BoxDestroy);
    ShowDestruction(*this, ElementSubType::Parasitism_PaperBox);
}

} // namespace Match3Engine
