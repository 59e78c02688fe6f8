#pragma once

#include "match3/types.h"

namespace Match3Engine {

class ElementItemController;

namespace ItemUtil {

// The piece next to it, if there is one.
Ref<ElementItemController> GetLeftItem(const Ref<ElementItemController>& item);
Ref<ElementItemController> GetTopItem(const Ref<ElementItemController>& item);

} // namespace ItemUtil
} // namespace Match3Engine
