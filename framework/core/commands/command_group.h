#pragma once

#include <vector>

#include "framework/core/commands/command_node.h"

namespace Tovin {

// Not used by the game yet.
// Runs its commands side by side and ends with the last of them.
class CommandGroup : public CommandNode {
public:
    void Add(std::shared_ptr<CommandNode> command) { m_GuideCommandList.push_back(std::move(command)); }
    void Start() override;

private:
    void OnSubCommandComplate(CommandNode& command);

    std::vector<std::shared_ptr<CommandNode>> m_GuideCommandList;
    size_t m_ComplateCommandCount = 0; // still running
};

} // namespace Tovin
