/*
 * Keeps commands on two stacks and moves ownership between them: Undo passes the newest done
 * command to the redo stack, Redo passes it back. With an empty stack either does nothing.
 */
#include "match3/board/editing/level_editor_command_mgr.h"

namespace Match3Engine {

void LevelEditorCommandMgr::ExecuteCmd(std::unique_ptr<ICommand> command) {
    m_UndoCommandStack.push_back(std::move(command));
    // Runs from the stack, since command is empty after the move.
    m_UndoCommandStack.back()->Execute();
}

void LevelEditorCommandMgr::Undo() {
    if (m_UndoCommandStack.empty()) return;
    m_RedoCommandStack.push_back(std::move(m_UndoCommandStack.back()));
    m_UndoCommandStack.pop_back();
    m_RedoCommandStack.back()->Undo();
}

void LevelEditorCommandMgr::Redo() {
    if (m_RedoCommandStack.empty()) return;
    m_UndoCommandStack.push_back(std::move(m_RedoCommandStack.back()));
    m_RedoCommandStack.pop_back();
    m_UndoCommandStack.back()->Execute();
}

} // namespace Match3Engine
