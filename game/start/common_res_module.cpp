/*
 * Sets the default click sound from the constants table, with an empty name as fallback, and then
 * loads the queued resources synchronously, before OnComAwake() returns.
 */
#include "game/start/common_res_module.h"

#include "framework/resources/audio/sound_button.h"
#include "framework/resources/res_holder.h"
#include "framework/tables/sheets/const_type.h"
#include "framework/tables/sheets/td_const_table.h"

namespace Corvanta::Game {

void CommonResModule::OnComAwake() {
    Tovin::SoundButton::SetDefaultClickSound(
        Tovin::TDConstTable::QueryString(Tovin::ConstType::SOUND_BUTTONCLICK, ""));
    Tovin::ResHolder::S->loader()->LoadSync();
}

} // namespace Corvanta::Game
