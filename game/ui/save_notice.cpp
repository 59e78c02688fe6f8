/*
 * Looks for trouble with saved files at each time refresh and shows it in the message box, one at
 * a time.
 */
#include "game/ui/save_notice.h"

#include "engine/storage/kept_file.h"
#include "framework/core/events/event_system.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/ui/msg_box.h"
#include "framework/ui/ui_mgr.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Engine::SaveTrouble;
using Tovin::TDLanguageTable;

static const char* TextKeyOf(SaveTrouble trouble) {
    // There is no default case, so compilers can warn when a new kind of trouble has no text here.
    switch (trouble) {
        case SaveTrouble::Restored:
            return "SaveNotice_Restored";
        case SaveTrouble::Damaged:
            return "SaveNotice_Damaged";
        case SaveTrouble::Unreadable:
            return "SaveNotice_Unreadable";
        case SaveTrouble::NotWritten:
            return "SaveNotice_NotWritten";
    }
    return "";
}

void SaveNotice::Start() {
    // Start has to come after the event system exists, as it registers there directly.
    Tovin::EventSystem::S->Register(EventID::OnTimeRefresh, Tovin::Bind<&SaveNotice::TellNext>());
}

void SaveNotice::TellNext(int, Tovin::Args) {
    // There is one box, and what it says now is to be read first.
    if (Tovin::UIMgr::S->FindPanel(Tovin::EngineUI::MsgBoxPanel)) return;
    // Taken only after the box is known to be free, so that no trouble is used up while it can't
    // be shown. Any others wait for a later refresh.
    const auto trouble = Engine::SaveTroubles::Take();
    if (!trouble) return;
    Tovin::MsgBox::S->Show(TDLanguageTable::Get("SaveNotice_Title"),
                           TDLanguageTable::Get(TextKeyOf(*trouble)), true,
                           Tovin::MsgBoxUIStyle::S_Title_Context_OK);
}

} // namespace Corvanta::Game
