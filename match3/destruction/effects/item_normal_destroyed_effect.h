#pragma once

#include "engine/scene/component.h"
#include "framework/core/args.h"
#include "match3/types.h"

namespace Match3Engine {

class SquareController;

// Lets what is left of a cleared piece give way when an explosion shakes its cell.
class ItemNormalDestroyedEffect final : public Component {
public:
    void SetSquare(const Ref<SquareController>& square) { m_SquareController = square; }

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void HandleEvent(int key, Tovin::Args args);
    void Shake(Vector2Int center);

    Ref<SquareController> m_SquareController;
};

} // namespace Match3Engine
