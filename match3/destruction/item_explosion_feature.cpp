/*
 * Turns a swap, a double click or a hit into an explosion in the pipeline. OnSwitched picks the
 * type from both pieces, OnUseFunction from this one alone, and both end in TriggerExplosion. The
 * piece's triggered flag is the shared state: it is set when the piece is hidden and tested before
 * anything else, so a piece goes off once whichever way comes first.
 */
#include "match3/destruction/item_explosion_feature.h"

#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/destruction/effects/match3_effect_mgr.h"
#include "match3/destruction/explosion_pipeline_mgr.h"
#include "match3/destruction/match3_audio_mgr.h"

namespace Match3Engine {

namespace {

// Seconds from the swap of two bombs to their joint explosion. The light lasts 0.7 s and so
// overlaps its start by 0.2 s.
constexpr float kMergeTime = 0.5f;
// Of the light that stands for the two until theirs is seen.
constexpr float kMergeLightTime = kMergeTime + 0.2f;

// It has gone off and waits for its explosion to take it. Else it could fall out of reach meanwhile, and
// stand there unseen.
void HideInPlace(ElementItemController& item) {
    // OnSwitched and TriggerExplosion both test this flag, so from here on neither sets the piece
    // off again.
    item.SetIsFunctionTriggered(true);
    item.HideBody();
    item.RecycleExchangeItemEffect();
    item.SetLocked(-1);
}

} // namespace

// When a plain piece is moved onto this one, LetPartnerAct calls this with the roles exchanged, so
// the moving item is then this piece and the explosion starts from its cell.
void ItemExplosionFeature::OnSwitched(const Ref<ElementItemController>& movingItem,
                                      const Ref<ElementItemController>& partnerItem) {
    if (m_Item->IsFunctionTriggered()) return;
    const Ref<SquareController> center = movingItem->GetSquareController();
    // An empty cell counts as a plain piece, so the moving piece explodes as it would alone.
    const ElementSubType partnerType =
        partnerItem ? partnerItem->GetElementSubType() : ElementSubType::Item_Normal;
    float delay = 0;
    if (partnerItem && movingItem->IsBomb() && partnerItem->IsBomb()) {
        const Ref<SquareController> other = partnerItem->GetSquareController();
        if (center && other) {
            Match3EffectMgr::S->SpawnTwoBombSwtichingEffect(center->GetPosition(), other->GetPosition(),
                                                            kMergeLightTime);
        }
        // The partner is spent here and this piece in TriggerExplosion, so the pair makes one
        // explosion and not two.
        HideInPlace(*partnerItem);
        Match3AudioMgr::S->PlaySound(Match3AudioEnum::Sound_TwoExplosionMerge);
        delay = kMergeTime;
    }
    TriggerExplosion(DestroyReason::ManualInExplosion,
                     GetFinalExplosionType(movingItem->GetElementSubType(), partnerType), center, delay);
}

void ItemExplosionFeature::OnUseFunction(DestroyReason reason) {
    TriggerExplosion(reason, ExplosionPipelineMgr::GetExplosionType(m_Item->GetElementSubType()),
                     m_Item->GetSquareController(), 0);
}

void ItemExplosionFeature::TriggerExplosion(DestroyReason reason, ExplosionType type,
                                            const Ref<SquareController>& center, float delay) {
    if (m_Item->IsFunctionTriggered()) return;
    // Has to follow the test above, as it sets the very flag that is tested there.
    HideInPlace(*m_Item);
    ExplosionPipelineMgr::SetAllBombIngnoreDestroyFalse();
    if (!center) return;
    ExplosionPipelineMgr& explosions = *Match3EngineMgr::S->ExplosionPipelineMgr();
    // The hit that destroys it may have set it off already.
    if (m_Item->IsDestroying()) return explosions.AddExplosion(type, center->GetCoord(), reason, delay);
    // Also where one of the same type has just gone off: that was before this piece came here.
    Explosions own{delay, {}};
    own.AddExplosionItem({type, center->GetCoord(), reason});
    explosions.AddExplosion(std::move(own));
}

// No pair fits two of these rules, so their order doesn't matter. Horizontal stripes with a small
// bomb fail all the tests down to Horizontal3, whichever of the two was moved.
ExplosionType ItemExplosionFeature::GetFinalExplosionType(ElementSubType movingType,
                                                          ElementSubType partnerType) {
    using enum ElementSubType;
    const auto isStriped = [](ElementSubType type) {
        return type == Item_HorizontalStriped || type == Item_VerticalStriped;
    };
    const auto areBoth = [=](ElementSubType one, ElementSubType other) {
        return (movingType == one && partnerType == other) || (movingType == other && partnerType == one);
    };
    if (areBoth(Item_SmallBomb, Item_SmallBomb)) return ExplosionType::Intermediate;
    if (areBoth(Item_BigBomb, Item_BigBomb)) return ExplosionType::Legendary;
    if (areBoth(Item_SmallBomb, Item_BigBomb)) return ExplosionType::Super;
    // Direction plays no part: two horizontal ones make a cross as well.
    if (isStriped(movingType) && isStriped(partnerType)) return ExplosionType::Cross;
    if (areBoth(Item_VerticalStriped, Item_SmallBomb)) return ExplosionType::Vertical3;
    if (areBoth(Item_HorizontalStriped, Item_SmallBomb)) return ExplosionType::Horizontal3;
    if (areBoth(Item_VerticalStriped, Item_BigBomb) || areBoth(Item_HorizontalStriped, Item_BigBomb))
        return ExplosionType::Cross3;
    if (areBoth(Item_Umbrella, Item_Umbrella)) return ExplosionType::ClearAll;
    // No special pair, so the partner's kind is left out: a big bomb moved onto a coloured piece
    // explodes as a big bomb.
    return ExplosionPipelineMgr::GetExplosionType(movingType);
}

} // namespace Match3Engine
