#pragma once

#include "framework/core/args.h"
#include "framework/guide/abstract_guide_command.h"

namespace Corvanta::Game {

// Base of commands that do their visible work when MyDelayCommand opens the step; a step with one of them
// needs that command as well.
class OpenedCommand : public Tovin::AbstractGuideCommand {
protected:
    void OnStart() override;
    void OnFinish(bool forceClean) override;

    // At most once for each start.
    virtual void OnOpened() = 0;
    // Each frame, also before the step opens.
    virtual void OnFrame() {}
    // Whether the player can do what is asked for. If that stays false, the step ends by itself.
    virtual bool IsPossible() const { return true; }
    // Whether it answers to the opening of whatever step.
    virtual bool OpensWithAnyStep() const { return false; }

private:
    void StartCommand(int key, Tovin::Args args);
    void OnUpdate();

    bool m_IsOpen = false;
    float m_SecondsImpossible = 0;
};

} // namespace Corvanta::Game
