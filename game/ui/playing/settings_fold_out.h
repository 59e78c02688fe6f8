#pragma once

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/toggle.h"
#include "framework/ui/abstract_page.h"

namespace Corvanta::Game {

// A part of the level's screen: a button out of which music, sound and the way home roll. The board is
// blurred meanwhile.
class SettingsFoldOut final : public Tovin::AbstractPage {
public:
    bool IsSettingBtnClick() const { return m_IsBtnClick; } // it is folded out

    template <class V> void Fields(V& v) {
        AbstractPage::Fields(v);
        v("m_ImgMusicOff", m_ImgMusicOff);
        v("m_ImgMusicOn", m_ImgMusicOn);
        v("m_ImgSoundOff", m_ImgSoundOff);
        v("m_ImgSoundOn", m_ImgSoundOn);
        v("m_BtnQuit", m_BtnQuit);
        v("m_BtnSetting", m_BtnSetting);
        v("m_BtnSettingBack", m_BtnSettingBack);
        v("m_ToggleSoundBg", m_ToggleSoundBg);
        v("m_ToggleMusicBg", m_ToggleMusicBg);
        v("m_BlurParent", m_BlurParent);
        v("m_BlurTemplate", m_BlurTemplate);
    }

protected:
    void OnUIInit() override;
    void OnOpen() override;
    void OnParamUpdate() override;
    void OnClose() override;

private:
    using Object = Tovin::Ref<Tovin::SceneObject>;

    void OnClickSetting();
    void FoldIn();
    void OnClickQuit();
    void OnMusicChanged(bool isOn);
    void OnSoundChanged(bool isOn);
    void PlaySettingAnim(bool isOpen);
    void MoveSettingButton(const Object& button, Engine::Vec3 openPosition, float seconds, bool isOpen);
    void OnFirstMove(int key, Tovin::Args args);
    void OnLevelDecided(int key, Tovin::Args args);

    Tovin::Ref<Engine::Image> m_ImgMusicOff, m_ImgMusicOn, m_ImgSoundOff, m_ImgSoundOn;
    Tovin::Ref<Engine::Button> m_BtnQuit, m_BtnSetting;
    Tovin::Ref<Engine::Button> m_BtnSettingBack; // all around it, while it is folded out
    Tovin::Ref<Engine::Toggle> m_ToggleSoundBg, m_ToggleMusicBg;
    Object m_BlurParent, m_BlurTemplate;

    Object m_BlurBG;
    Engine::Vec3 m_MusicToPosition{0, 0, 0}, m_SoundToPosition{0, 0, 0}, m_BackBtnToPosition{0, 0, 0};
    Engine::Vec3 m_StartPosition{0, 0, 0}; // where they roll out from
    bool m_IsBtnClick = false;
    bool m_IsFirstMove = false; // it has been made
};

} // namespace Corvanta::Game
