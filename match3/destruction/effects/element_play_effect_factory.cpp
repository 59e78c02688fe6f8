#include "match3/destruction/effects/element_play_effect_factory.h"

namespace Match3Engine {

std::unique_ptr<IElementPlayEffect> ElementPlayEffectFactory::GetElementPlayEffect(
    const Ref<ElementController>&) {
    return nullptr;
}

} // namespace Match3Engine
