#pragma once

#include "engine/scene/component_class.h"
#include "framework/core/types.h"

namespace Corvanta::Game {

// Diamonds that burst from the middle of the screen and fly to their counter, whatever screen it is on.
class DiamondFlight final : public Engine::Component {
public:
    // A quarter of them goes to the piggy bank if so wanted.
    static void Start(bool isFlyToPiggy);
    static bool IsDiamondFlying() { return s_FlightsUnderWay > 0; }

protected:
    void OnGone() override { s_FlightsUnderWay = 0; }

private:
    using Object = Tovin::Ref<Tovin::SceneObject>;

    Engine::Routine ReadyToFlyDiamond(bool isFlyToPiggy);
    void FlyDimond(const Object& prefab, const Object& target, const Object& piggyBank);

    static inline int s_FlightsUnderWay = 0;
};

} // namespace Corvanta::Game
