/*
 * Both clipboards use the machine's own and differ in how they tell of a copy: one by a floating
 * message, the other by a line in the console.
 */
#include "framework/core/platform/clip_board.h"

#include "engine/backend/machine.h"
#include "engine/base/console.h"
#include "framework/ui/float_message.h"

namespace Tovin {

using Engine::Machine::ClipboardText;
using Engine::Machine::SetClipboardText;

// The default message is Chinese for "Copied".
void AndroidClipBoard::SetText(const std::string& str) { SetText(str, "已复制"); }
void AndroidClipBoard::SetText(const std::string& str, const std::string& msg) {
    FloatMessage::S->ShowMsg(msg);
    SetClipboardText(str);
}
std::string AndroidClipBoard::GetText() { return ClipboardText(); }

void EditorClipBoard::SetText(const std::string& str) {
    Engine::Console::Info("Copied: " + str);
    SetClipboardText(str);
}
std::string EditorClipBoard::GetText() { return ClipboardText(); }

} // namespace Tovin
