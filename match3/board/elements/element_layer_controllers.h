#pragma once

#include "match3/board/elements/element_controller.h"

namespace Match3Engine {

// The floor. Hits only make it answer.
class ElementGroundController final : public ElementController {};

// Loses a layer with each hit, and goes with the last.
class ElementWearingController : public ElementController {
public:
    void OnClear(const Match3Engine::DestroyItem& hit) override;
};

// A tile on the floor.
class ElementBaseBoardController final : public ElementWearingController {};

// A cover over the cell.
class ElementMaskController final : public ElementWearingController {};

} // namespace Match3Engine
