#pragma once

#include <memory>
#include <vector>

#include "framework/core/actors/singleton.h"
#include "match3/board/editing/i_command.h"

namespace Match3Engine {

// Not used by the game yet.
class LevelEditorCommandMgr final : public Tovin::TSingleton<LevelEditorCommandMgr> {
public:
    // What was undone before can still be redone.
    void ExecuteCmd(std::unique_ptr<ICommand> command);
    void Undo();
    void Redo();

private:
    std::vector<std::unique_ptr<ICommand>> m_UndoCommandStack;
    std::vector<std::unique_ptr<ICommand>> m_RedoCommandStack;
};

} // namespace Match3Engine
