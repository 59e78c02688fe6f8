/*
 * Hands a text to the panel with the given id if there is one, and otherwise opens that panel and
 * plays the text from the callback, which holds its own copy.
 */
#include "framework/ui/float_message.h"

#include "framework/ui/float_message_panel.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

void FloatMessage::Show(EngineUI uiID, const std::string& msg) {
    if (MonoSingleton::isApplicationQuit()) return;
    if (const Ref<FloatMessagePanel> panel = UIMgr::S->FindPanel<FloatMessagePanel>(uiID))
        return panel->PlayFloatMessage(msg);
    UIMgr::S->OpenPanel(uiID, [msg](const Ref<AbstractPanel>& panel) {
        if (const Ref<FloatMessagePanel> opened = panel.As<FloatMessagePanel>())
            opened->PlayFloatMessage(msg);
    });
}

} // namespace Tovin
