/*
 * Runs both input trackers in each late update and answers an otherwise unused back key with a
 * message, where the setting asks for one.
 */
#include "game/start/input_module.h"

#include "engine/storage/settings.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/ui/float_message.h"

namespace Corvanta::Game {

void InputModule::OnComAwake() {
    m_KeyCodeTracker.SetDefaultProcessListener(Tovin::Bind<&InputModule::ShowBackKeydownTips>(this));
}

void InputModule::OnComLateUpdate(float) {
    m_KeyboardInputter.LateUpdate();
    m_KeyCodeTracker.LateUpdate();
}

void InputModule::ShowBackKeydownTips() {
    // Where the setting is absent it reads as 0, and no message appears.
    if (Engine::Settings::GetInt(kTellsHowToQuit, 0) != 1) return;
    Tovin::FloatMessage::S->ShowMsg(Tovin::TDLanguageTable::Get("Press Again to Quit"));
}

} // namespace Corvanta::Game
