#pragma once

#include "match3/types.h"

namespace Match3Engine {

// A component that shows an entity of the board and leads from the scene back to it.
template <class T> class IEntityView {
public:
    virtual ~IEntityView() = default;
    virtual Ref<T> GetController() const = 0;
};

} // namespace Match3Engine
