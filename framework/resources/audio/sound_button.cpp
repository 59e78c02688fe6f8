/*
 * Registers SoundButton with the engine and handles its clicks. The sound and both switches are
 * read before the base class handles the click, and AudioMgr then plays the sound if it exists.
 */
#include "framework/resources/audio/sound_button.h"

#include "framework/resources/audio/audio_mgr.h"

namespace Tovin {

static const Engine::RegisterComponent<SoundButton> registeredSoundButton;

void SoundButton::OnPointerClick(const Engine::PointerEvent& event) {
    // Kept for afterwards, as the click may end the button.
    const std::string sound = !m_ClickSound.empty() ? m_ClickSound
                              : m_UseDefaultSound   ? s_defaultClickSound
                                                    : "";
    const bool isHeard = m_IsSoundEnable && s_EnableSoundButton;
    Button::OnPointerClick(event);
    if (isHeard && AudioMgr::S) AudioMgr::S->PlaySound(sound);
}

} // namespace Tovin
