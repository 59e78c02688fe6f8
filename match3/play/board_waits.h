#pragma once

#include <vector>

#include "engine/scene/routine.h"
#include "framework/core/types.h"

namespace Match3Engine {

class AnimateTargetElement;

// What a level's routines wait for until the board has calmed down: co_await WaitFor(WaitWhileFall()).
// None of them holds up the end of the scene.

// A piece falls.
struct WaitWhileFall {
    bool keepWaiting() const;
};
// A piece is locked by something that happens to it.
struct WaitWhileLocked {
    bool keepWaiting() const;
};
// A bomb is on the board.
struct WaitWhileHaveBomb {
    bool keepWaiting() const;
};
// An effect holds up all falling.
struct WaitWhileFallBlocked {
    bool keepWaiting() const;
};
// Pieces that were collected before now are on their way to the targets.
class WaitWhileCollect {
public:
    WaitWhileCollect();
    bool keepWaiting() const;

private:
    std::vector<Tovin::Ref<AnimateTargetElement>> items;
};
struct WaitWhileMonkeyMissileFlying {
    bool keepWaiting() const;
};
// The power umbrella starts, or is about to. Without the level's screen this never ends.
class WaitPowerUmbrellaRelease {
public:
    WaitPowerUmbrellaRelease();
    bool keepWaiting() const;

private:
    bool m_HasPlayingPanel;
};
// The board hasn't rested for more than so many seconds on end: a piece was locked or falling, or colours
// were dealt anew.
class WaitUntilStill {
public:
    explicit WaitUntilStill(float seconds) : m_Seconds(seconds) {}
    bool keepWaiting();

private:
    float m_Seconds;
    float m_StillTime = 0;
};

template <class Condition> Engine::Wait WaitFor(Condition condition) {
    return Engine::Until([condition = std::move(condition)]() mutable { return !condition.keepWaiting(); });
}

} // namespace Match3Engine
