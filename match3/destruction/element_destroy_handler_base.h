#pragma once

#include <vector>

#include "match3/destruction/destroy_reason.h"
#include "match3/types.h"

namespace Match3Engine {

class ElementController;
class ElementItemController;
class SquareController;

// Decides for one or more reasons which of the given cells are really hit, and which ones around them.
class ElementDestroyHandlerBase {
public:
    using Squares = std::vector<Ref<SquareController>>;

    virtual ~ElementDestroyHandlerBase() = default;
    virtual void HandleDestroy(const Squares& squares, DestroyReason reason, float delay, int matchColor);
};

} // namespace Match3Engine
