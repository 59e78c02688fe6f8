#pragma once

#include "framework/core/args.h"
#include "framework/guide/abstract_guide_command.h"

namespace Corvanta::Game {

// Base of commands that do their visible work when MyDelayCommand opens the step; a step with one of them needs that
// command as well.
//
// What they ask of the player may become impossible meanwhile, as the button or the piece can vanish. Then the step
// ends by itself, so that nobody gets stuck behind its mask.
class OpenedCommand : public Tovin::AbstractGuideCommand {
protected:
    void OnStart() override;
    void OnFinish(bool forceClean) override;

    // At most once for each start.
    virtual void OnOpened() = 0;
    // Each frame, also before the step opens.
    virtual void OnFrame() {}
    // Asked once the step is open.
    virtual bool IsPossible() const { return true; }
    // Whether it answers to the opening of whatever step.
    virtual bool OpensWithAnyStep() const { return false; }

    bool isOpen() const { return m_IsOpen; }

private:
    void StartCommand(int key, Tovin::Args args);
    void OnUpdate();

    bool m_IsOpen = false;
    float m_SecondsImpossible = 0;
};

} // namespace Corvanta::Game
