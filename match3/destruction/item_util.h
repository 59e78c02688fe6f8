#pragma once

#include "match3/types.h"

namespace Match3Engine {

class ElementItemController;

class ItemUtil {
public:
    // The piece next to it, if there is one.
    static Ref<ElementItemController> GetLeftItem(const Ref<ElementItemController>& item);
    static Ref<ElementItemController> GetTopItem(const Ref<ElementItemController>& item);
};

} // namespace Match3Engine
