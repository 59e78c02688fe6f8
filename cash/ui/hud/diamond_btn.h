#pragma once

#include "cash/ui/hud/hud_button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Corvanta::Game {

// The player's diamonds, out of those that the next exchange takes while there is any.
class DiamondBtn final : public HudButton {
public:
    template <class V> void Fields(V& v) {
        v("m_Btn", m_Btn);
        v("m_TextNum", m_TextNum);
        v("m_ImgFill", m_ImgFill);
        v("m_ObjRedpoint", m_ObjRedpoint);
    }

protected:
    void OnWake() override;

private:
    void OnIsControlChanged(int key, Tovin::Args args);
    void UpdateShow();
    void OnBtnClick();

    Tovin::Ref<Engine::Button> m_Btn;
    Tovin::Ref<Engine::Text> m_TextNum;
    Tovin::Ref<Engine::Image> m_ImgFill;
    Tovin::Ref<Tovin::SceneObject> m_ObjRedpoint; // they can be exchanged
};

} // namespace Corvanta::Game
