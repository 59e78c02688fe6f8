#pragma once

#include <string>

#include "engine/ui/button.h"

namespace Tovin {

// A button that plays a sound when it is clicked: its own, else the game's usual one.
class SoundButton : public Engine::Button {
public:
    static const std::string& defaultClickSound() { return s_defaultClickSound; }
    static void SetDefaultClickSound(std::string name) { s_defaultClickSound = std::move(name); }
    static void SetEnableSoundButton(bool isEnable) { s_EnableSoundButton = isEnable; }

    void OnPointerClick(const Engine::PointerEvent& event) override;

    template <class V> void Fields(V& v) {
        Engine::Button::Fields(v);
        v("m_IsSoundEnable", m_IsSoundEnable);
        v("m_ClickSound", m_ClickSound);
        v("m_UseDefaultSound", m_UseDefaultSound);
    }

private:
    static inline bool s_EnableSoundButton = true;
    static inline std::string s_defaultClickSound;

    bool m_IsSoundEnable = true;
    std::string m_ClickSound;
    bool m_UseDefaultSound = true;
};

} // namespace Tovin
