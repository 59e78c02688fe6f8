#pragma once

#include "engine/ui/text.h"
#include "framework/ui/abstract_panel.h"
#include "game/ui/level/choose_shader_control.h"

namespace Corvanta::Game {

// While a skill waits to be used, tells beside its button what to do, and keeps touches to the board. Opened
// with a rectangle, or nothing, and the skill's picture.
class ChooseMaskPanel final : public Tovin::AbstractPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_RectangleCtrl", m_RectangleCtrl);
        v("m_TempRectTransform", m_TempRectTransform);
        v("m_BoostText", m_BoostText);
        v("m_SmallPop", m_SmallPop);
    }

protected:
    void OnOpen() override;
    void OnPanelOpen(Tovin::Args args) override;
    void OnLateFrame() override;

private:
    void OnSkillOver(int key, Tovin::Args args);
    void Place();
    void ShowHintAt(const Tovin::SceneObject& skill);

    Tovin::Ref<ChooseShaderControl> m_RectangleCtrl;
    Tovin::Ref<Tovin::SceneObject> m_TempRectTransform; // lies over the board
    Tovin::Ref<Engine::Text> m_BoostText;
    Tovin::Ref<Tovin::SceneObject> m_SmallPop;
    Tovin::Ref<Tovin::SceneObject> m_Skill; // its picture on the level's screen
};

} // namespace Corvanta::Game
