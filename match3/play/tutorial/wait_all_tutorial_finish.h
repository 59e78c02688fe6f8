#pragma once

#include "framework/core/args.h"

namespace Match3Engine {

// What ends a step of the level's tutorial.
enum class TutorialType { Tap, DoubleTap, Swap };

// Until the player has done that, wherever on the screen a tap goes.
class WaitAllTutorialFinish {
public:
    explicit WaitAllTutorialFinish(TutorialType type);
    ~WaitAllTutorialFinish();
    WaitAllTutorialFinish(const WaitAllTutorialFinish&) = delete;
    WaitAllTutorialFinish& operator=(const WaitAllTutorialFinish&) = delete;
    bool keepWaiting() const { return !nextMove; }

private:
    void HandleEvent(int key, Tovin::Args args);
    bool nextMove = false;
};

} // namespace Match3Engine
