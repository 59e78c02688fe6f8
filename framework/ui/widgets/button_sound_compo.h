#pragma once

#include <string>

#include "engine/ui/button.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// Gives the button on its object a sound: its own, else the game's usual one.
class ButtonSoundCompo final : public Component {
public:
    std::string soundName;

    template <class V> void Fields(V& v) { v("soundName", soundName); }

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnClickButton();

    Ref<Engine::Button> m_Button; // listened to
};

} // namespace Tovin
