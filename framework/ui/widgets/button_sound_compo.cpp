/*
 * Listens to the button's clicks while enabled and answers them with a sound.
 */
#include "framework/ui/widgets/button_sound_compo.h"

#include "engine/scene/scene_object.h"
#include "framework/resources/audio/audio_mgr.h"
#include "framework/resources/audio/sound_button.h"

namespace Tovin {

static const Engine::RegisterComponent<ButtonSoundCompo> registeredButtonSoundCompo;

void ButtonSoundCompo::OnEnabled() {
    m_Button = Node().Get<Engine::Button>();
    if (m_Button) m_Button->onClick.Add(Bind<&ButtonSoundCompo::OnClickButton>(this));
}

void ButtonSoundCompo::OnDisabled() {
    // Bound to the same method and object as in OnEnabled, so that it matches the listener added
    // there.
    if (m_Button) m_Button->onClick.Remove(Bind<&ButtonSoundCompo::OnClickButton>(this));
}

void ButtonSoundCompo::OnClickButton() {
    const std::string& sound = soundName.empty() ? SoundButton::defaultClickSound() : soundName;
    // With neither a name of its own nor a usual one, the click stays silent.
    if (!sound.empty()) AudioMgr::S->PlaySound(sound);
}

} // namespace Tovin
