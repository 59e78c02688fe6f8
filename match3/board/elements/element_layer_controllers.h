#pragma once

#include "match3/board/elements/element_controller.h"

namespace Match3Engine {

// The floor. Hits only make it answer.
class ElementGroundController final : public ElementController {};

// A tile on the floor.
class ElementBaseBoardController final : public ElementController {
public:
    void OnClear(const Match3Engine::DestroyItem& hit) override;
};

// A cover over the cell.
class ElementMaskController final : public ElementController {
public:
    void OnClear(const Match3Engine::DestroyItem& hit) override;
};

} // namespace Match3Engine
