#pragma once

#include <memory>

#include "framework/core/types.h"

namespace Tovin {

class CommandNode;
using CommandNodeEvent = Run<CommandNode&>;

// Not used by the game yet.
// A step that takes its time: it begins in Start and tells by FinishCommand that its work is done. The base
// of what a CommandSequence runs one after another and a CommandGroup side by side.
//     class Fade : public CommandNode {
//         void Start() override { ...->OnComplete(Bind<&Fade::FinishCommand>(this)); }
//     };
class CommandNode : public Object {
public:
    virtual void Start() {}
    // To be called once for each Start, perhaps within it.
    virtual void FinishCommand() {
        // What hears it may replace the listener.
        const CommandNodeEvent listener = m_OnCommandComplate;
        if (listener) listener(*this);
    }
    void SetCommandNodeEventListener(CommandNodeEvent listener) { m_OnCommandComplate = std::move(listener); }

    // What follows it in its sequence.
    const std::shared_ptr<CommandNode>& nextCommand() const { return m_NextCommand; }
    void SetNextCommand(std::shared_ptr<CommandNode> next) { m_NextCommand = std::move(next); }

private:
    CommandNodeEvent m_OnCommandComplate;
    std::shared_ptr<CommandNode> m_NextCommand;
};

} // namespace Tovin
