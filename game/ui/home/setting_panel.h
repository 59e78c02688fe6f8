/*
 * Declares the settings popup, whose widgets and link are handed in through Fields. They must be
 * there before OnWake, which sets the toggles and adds the handlers. OnPanelOpen then fills in
 * texts and pictures at each opening, and from there on each switch handler keeps its own pair of
 * pictures up to date.
 */
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "game/ui/popup_panel.h"

namespace Corvanta::Game {

// Music and sounds on and off, the privacy policy and the game's version.
class SettingPanel final : public PopupPanel {
public:
    // A new widget has to be listed here as well, since the class sets these references nowhere
    // else and uses them without a test.
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_ImgOffMusic", m_ImgOffMusic);
        v("m_ImgOnMusic", m_ImgOnMusic);
        v("m_ImgOffSound", m_ImgOffSound);
        v("m_ImgOnSound", m_ImgOnSound);
        v("m_ImgTitle", m_ImgTitle);
        v("m_TxtSound", m_TxtSound);
        v("m_TxtSound_Open", m_TxtSound_Open);
        v("m_TxtSound_Close", m_TxtSound_Close);
        v("m_TxtMusic", m_TxtMusic);
        v("m_TxtMusic_Open", m_TxtMusic_Open);
        v("m_TxtMusic_Close", m_TxtMusic_Close);
        v("m_TxtPrivacy", m_TxtPrivacy);
        v("m_TxtVersion", m_TxtVersion);
        v("m_ToggleMusic", m_ToggleMusic);
        v("m_ToggleSound", m_ToggleSound);
        v("m_BtnClose", m_BtnClose);
        v("m_BtnPrivacy", m_BtnPrivacy);
        v("m_URL", m_URL);
    }

protected:
    void OnWake() override;
    void OnPanelOpen(Tovin::Args args) override;

private:
    void SetLanguageText();
    // These two touch only the pictures, not the toggles, so calling them can't set off the change
    // handlers.
    void RefreshMusicToggle(bool isOn);
    void RefreshSoundToggle(bool isOn);

    void OnMusicToggleCallBack(bool isOn);
    void OnSoundToggleCallBack(bool isOn);
    void OnPrivacyBtCallBack();
    void OnCloseBtCallBack();

    Tovin::Ref<Engine::Image> m_ImgOffMusic, m_ImgOnMusic, m_ImgOffSound, m_ImgOnSound;
    Tovin::Ref<Engine::Image> m_ImgTitle;
    Tovin::Ref<Engine::Text> m_TxtSound, m_TxtSound_Open, m_TxtSound_Close;
    Tovin::Ref<Engine::Text> m_TxtMusic, m_TxtMusic_Open, m_TxtMusic_Close;
    Tovin::Ref<Engine::Text> m_TxtPrivacy, m_TxtVersion;
    Tovin::Ref<Engine::Toggle> m_ToggleMusic, m_ToggleSound;
    Tovin::Ref<Engine::Button> m_BtnClose, m_BtnPrivacy;
    // Comes in through Fields like the widgets and is passed to OpenLink as it is.
    std::string m_URL; // of the privacy policy
};

} // namespace Corvanta::Game
