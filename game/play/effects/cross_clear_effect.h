#pragma once

#include "engine/base/maths.h"
#include "framework/core/maths/int_vectors.h"
#include "game/play/effects/effect_base.h"

namespace Corvanta::Game {

// Shears that cut along a row and then down a column. Nothing falls on the board meanwhile, and the player
// waits.
class CrossClearEffect final : public EffectBase {
public:
    // Before playing: column and row of the cell where they cross.
    void SetClickCoord(Tovin::Vector2Int coord) { clickCoord = coord; }
    // Clear the row, and the column.
    void PlayEffect(Actions actions) override;

    template <class V> void Fields(V& v) {
        EffectBase::Fields(v);
        v("ActionTime2", ActionTime2);
        v("crossClearEffetHorizontalShowTime", crossClearEffetHorizontalShowTime);
        v("crossClearEffectVerticalShowTime", crossClearEffectVerticalShowTime);
        v("crossClearEffect1", crossClearEffect1);
        v("crossClearEffect2", crossClearEffect2);
    }

protected:
    void UpdateMySelf() override;
    void OnDoAction() override;
    void OnFinish() override;

private:
    static void ShowBlade(const Tovin::Ref<Tovin::SceneObject>& blade, Tovin::Vector2Int coord,
                          Engine::Vec3 offset);

    float ActionTime2 = 0; // the column's
    float crossClearEffetHorizontalShowTime = 0;
    float crossClearEffectVerticalShowTime = 0;
    Tovin::Ref<Tovin::SceneObject> crossClearEffect1; // the blades: along the row, down the column
    Tovin::Ref<Tovin::SceneObject> crossClearEffect2;

    Actions m_CationArray;
    size_t IndexNow = 0; // the next action
    Tovin::Vector2Int clickCoord{0, 0};
};

} // namespace Corvanta::Game
