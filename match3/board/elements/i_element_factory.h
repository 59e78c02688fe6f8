#pragma once

#include "match3/board/elements/element_controller.h"

namespace Match3Engine {

// Makes the elements of one layer.
class IElementFactory {
public:
    virtual ~IElementFactory() = default;
    // Nothing, with an error in the log, for a kind that isn't configured or has no template.
    virtual std::unique_ptr<ElementController> CreateElement(const std::shared_ptr<ElementData>& record,
                                                             const Ref<SquareController>& square) = 0;
    virtual ElementType GetTargetElementType() const = 0;
};

} // namespace Match3Engine
