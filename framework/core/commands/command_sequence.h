#pragma once

#include "framework/core/commands/command_node.h"

namespace Tovin {

// Not used by the game yet.
// Runs commands one after another. Itself a command, so sequences and groups nest:
//     CommandSequence show;
//     show.Append(fadeIn).Append(fly).Join(sound).Append(fadeOut);
//     show.Start();
// Here `fly` and `sound` run together. It must be kept until it ends.
class CommandSequence : public CommandNode {
public:
    CommandSequence& Append(std::shared_ptr<CommandNode> command);
    // Runs it together with what was appended or joined last.
    CommandSequence& Join(std::shared_ptr<CommandNode> command);
    void Start() override;

private:
    void Begin(std::shared_ptr<CommandNode> command);
    void OnSubCommandComplate(CommandNode& command);

    std::shared_ptr<CommandNode> m_FirstCommand;
    std::shared_ptr<CommandNode> m_CurrentCommand; // the last one
    std::shared_ptr<CommandNode> m_PreCommand;     // the one before it
    std::shared_ptr<CommandNode> m_RuntimeCurrentNode;
};

} // namespace Tovin
