#include "framework/core/commands/command_group.h"

namespace Tovin {

void CommandGroup::Start() {
    // A copy, as the last one may end within its Start and what hears of that may change the group.
    const auto commands = m_GuideCommandList;
    m_ComplateCommandCount = commands.size();
    if (commands.empty()) FinishCommand();
    for (const auto& command : commands) {
        command->SetCommandNodeEventListener(Bind<&CommandGroup::OnSubCommandComplate>(this));
        command->Start();
    }
}

void CommandGroup::OnSubCommandComplate(CommandNode&) {
    if (--m_ComplateCommandCount == 0) FinishCommand();
}

} // namespace Tovin
