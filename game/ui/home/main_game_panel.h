#pragma once

#include "engine/base/delegate.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "framework/ui/abstract_panel.h"

namespace Corvanta::Game {

// The home screen. It is opened once; during levels it only hides, and its music rests.
class MainGamePanel final : public Tovin::AbstractPanel {
public:
    static constexpr const char* kMusic = "Sound_MainGameBg";

    Engine::Signal<> onClickBtnMainLevel;

    // Where buttons at the screen's side belong, see MainGamePanel_RightBt.
    Tovin::Ref<Tovin::SceneObject> RightBtRoot() const { return m_RightBtRoot; }

    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_TransEffectRoot", m_TransEffectRoot);
        v("m_RightBtRoot", m_RightBtRoot);
        v("m_TxtLevelNow", m_TxtLevelNow);
        v("m_BtnMainLevel", m_BtnMainLevel);
        v("m_BtnMainLevelBG", m_BtnMainLevelBG);
        v("m_BtnSetting", m_BtnSetting);
    }

protected:
    void OnWake() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void OnClickBtnMainLevel();
    void OnClickBtnMainLevelReal();
    void OnClickBtnSetting();
    void OnLevelSuccessedCallBack(int key, Tovin::Args args);
    void HandleEvent(int key, Tovin::Args args);
    void SetLanguage();

    Tovin::Ref<Tovin::SceneObject> m_TransEffectRoot;
    Tovin::Ref<Tovin::SceneObject> m_RightBtRoot;
    Tovin::Ref<Engine::Text> m_TxtLevelNow;
    Tovin::Ref<Engine::Button> m_BtnMainLevel;
    Tovin::Ref<Engine::Image> m_BtnMainLevelBG; // the word on it
    Tovin::Ref<Engine::Button> m_BtnSetting;
};

} // namespace Corvanta::Game
