/*
 * Chains commands by their next pointers while being built, then runs them one by one. Append and
 * Join set this sequence as listener of each link in the chain, so the end of one command begins
 * the next, and the end of the last finishes the sequence itself.
 */
#include "framework/core/commands/command_sequence.h"

#include <typeinfo>
#include <utility>

#include "framework/core/commands/command_group.h"

namespace Tovin {

CommandSequence& CommandSequence::Append(std::shared_ptr<CommandNode> command) {
    command->SetCommandNodeEventListener(Bind<&CommandSequence::OnSubCommandComplate>(this));
    if (m_CurrentCommand) m_CurrentCommand->SetNextCommand(command);
    else m_FirstCommand = command;
    m_PreCommand = std::exchange(m_CurrentCommand, std::move(command));
    return *this;
}

CommandSequence& CommandSequence::Join(std::shared_ptr<CommandNode> command) {
    // A subclass may have ways of its own, so only a plain group takes more commands in.
    if (m_CurrentCommand && typeid(*m_CurrentCommand) == typeid(CommandGroup)) {
        static_cast<CommandGroup&>(*m_CurrentCommand).Add(std::move(command));
        return *this;
    }
    // The last command gives its place in the chain to a new group that holds it, so the one
    // before must now point to the group.
    const auto group = std::make_shared<CommandGroup>();
    if (!m_CurrentCommand) {
        Append(group);
    } else {
        group->SetCommandNodeEventListener(Bind<&CommandSequence::OnSubCommandComplate>(this));
        m_CurrentCommand->SetCommandNodeEventListener({});
        group->Add(m_CurrentCommand);
        if (m_PreCommand) m_PreCommand->SetNextCommand(group);
        else m_FirstCommand = group;
        m_CurrentCommand = group;
    }
    group->Add(std::move(command));
    return *this;
}

void CommandSequence::Start() { Begin(m_FirstCommand); }

void CommandSequence::Begin(std::shared_ptr<CommandNode> command) {
    // Set before Start, as a command may finish within it and OnSubCommandComplate goes on from
    // this node. An empty sequence finishes at once.
    m_RuntimeCurrentNode = command;
    if (command) command->Start();
    else FinishCommand();
}

void CommandSequence::OnSubCommandComplate(CommandNode&) {
    if (m_RuntimeCurrentNode) Begin(m_RuntimeCurrentNode->nextCommand());
}

} // namespace Tovin
