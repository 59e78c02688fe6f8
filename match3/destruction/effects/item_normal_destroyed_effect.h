#pragma once

#include "engine/scene/component.h"
#include "framework/core/args.h"
#include "match3/types.h"

namespace Match3Engine {

class SquareController;

// Lets what is left of a cleared piece give way when an explosion shakes its cell.
class ItemNormalDestroyedEffect final : public Engine::Component {
public:
    void SetSquare(const Ref<SquareController>& square) { m_SquareController = square; }

private:
    Ref<SquareController> m_SquareController;
};

} // namespace Match3Engine
