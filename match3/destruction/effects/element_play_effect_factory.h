#pragma once

#include <memory>

#include "match3/destruction/effects/i_element_play_effect.h"
#include "match3/types.h"

namespace Match3Engine {

class ElementController;

class ElementPlayEffectFactory {
public:
    // Nothing for kinds that don't answer.
    static std::unique_ptr<IElementPlayEffect> GetElementPlayEffect(const Ref<ElementController>& element);
};

} // namespace Match3Engine
