#include "match3/destruction/effects/element_play_effect_factory.h"

#include "match3/board/elements/element_controller.h"
#include "match3/destruction/effects/element_play_effects.h"

namespace Match3Engine {

std::unique_ptr<IElementPlayEffect> ElementPlayEffectFactory::GetElementPlayEffect(
    const Ref<ElementController>& element) {
    switch (element->GetElementSubType()) {
        case ElementSubType::Item_Normal:
            return std::make_unique<ItemNormalPlayEffect>(element);
        case ElementSubType::Item_Fish:
            return std::make_unique<ItemFishPlayEffect>(element);
        case ElementSubType::Item_MetalBox:
            return std::make_unique<MetalBoxPlayEffect>(element);
        case ElementSubType::BaseBoard_Normal:
            return std::make_unique<BaseBoardNormalDestroyEffect>(element);
        case ElementSubType::Parasitism_Ice:
            return std::make_unique<ParasitismIcePlayEffect>(element);
        case ElementSubType::Parasitism_Chain:
            return std::make_unique<ParasitismChainPlayEffect>(element);
        case ElementSubType::Parasitism_PaperBox:
            return std::make_unique<ParasitismPaperBoxPlayEffect>(element);
        default:
            return nullptr;
    }
}

} // namespace Match3Engine
