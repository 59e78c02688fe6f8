/*
 * Shows one amount as a label and, on a click, plays the default sound and logs that amount.
 */
#include "cash/ui/cashout/withdrawal_item.h"

#include "framework/core/log/log.h"
#include "framework/resources/audio/audio_mgr.h"
#include "framework/resources/audio/sound_button.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<WithdrawalItem> registeredWithdrawalItem;

void WithdrawalItem::Init(std::pair<int, int> config, const Tovin::Ref<Tovin::AbstractPanel>& parent) {
    m_config = config;
    m_parent = parent;
    m_TxtCount->SetText(Tovin::Format("x{0}", config.second));
    // Adds a handler on each call, so an item is meant to get one Init.
    m_BtnChoose->onClick.Add(Tovin::Bind<&WithdrawalItem::OnClickChoose>(this));
}

void WithdrawalItem::Init(int count, const Tovin::Ref<Tovin::AbstractPanel>& parent) {
    // A count of 5 becomes {0, 500} and reads "x500".
    Init({0, count * 100}, parent);
}

void WithdrawalItem::OnClickChoose() {
    Tovin::AudioMgr::S->PlaySound(Tovin::SoundButton::defaultClickSound());
    Tovin::Log::i("Chose {0}", m_config.second);
}

} // namespace Corvanta::Game
