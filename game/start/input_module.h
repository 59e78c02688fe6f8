#pragma once

#include "framework/core/actors/abstract_com.h"
#include "framework/core/input/key_code_tracker.h"
#include "framework/core/input/keyboard_inputter.h"

namespace Corvanta::Game {

// The back key, which panels may use; unused, a second press within two seconds ends the game.
class InputModule final : public Tovin::AbstractModule {
public:
    // The setting that is 1 where a first press tells what a second one would do.
    static constexpr const char* kTellsHowToQuit = "channel_exit_key";

    void OnComLateUpdate(float dt) override;

protected:
    void OnComAwake() override;

private:
    void ShowBackKeydownTips();

    Tovin::KeyCodeTracker m_KeyCodeTracker;
    Tovin::KeyboardInputter m_KeyboardInputter;
};

} // namespace Corvanta::Game
