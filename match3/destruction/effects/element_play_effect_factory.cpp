/*
 * Picks the object that answers for an element's presses and hits, judged by its subtype. Normal
 * pieces are settled before the config is looked up and need none. The others get an effect that
 * works from their config row.
 */
#include "match3/destruction/effects/element_play_effect_factory.h"

#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/elements/element_controller.h"
#include "match3/destruction/effects/element_play_effects.h"

namespace Match3Engine {

std::unique_ptr<IElementPlayEffect> ElementPlayEffectFactory::GetElementPlayEffect(
    const Ref<ElementController>& element) {
    const ElementSubType kind = element->GetElementSubType();
    if (kind == ElementSubType::Item_Normal) return std::make_unique<ItemNormalPlayEffect>(element);
    const ElementItemConfigBase* const config = ElementConfigMgr::S->GetElementConfig(kind);
    // One filled half of the row is enough for an object. Only a missing row, or one with both
    // halves empty, gives null, so callers have to check.
    if (!config || (config->pressEffect.IsEmpty() && config->destroyEffect.IsEmpty())) return nullptr;
    switch (kind) {
        case ElementSubType::Item_Fish:
            return std::make_unique<ItemFishPlayEffect>(element, *config);
        case ElementSubType::Parasitism_Chain:
            return std::make_unique<ParasitismChainPlayEffect>(element, *config);
        default:
            return std::make_unique<ObstaclePlayEffect>(element, *config);
    }
}

} // namespace Match3Engine
