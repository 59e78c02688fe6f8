#pragma once

#include <string>

#include "engine/ui/text.h"
#include "framework/ui/abstract_panel.h"
#include "game/ui/guide_method.h"
#include "guide/panels/circle_shader_control.h"

namespace Corvanta::Game {

// Darkens all but one thing, points at that and says a few words. Opened with the target and the guide's
// step, perhaps a GuideMethod, perhaps two nodes for the moving hand. What isn't given stays as it was when
// it is opened again.
class MyGuidePanel final : public Tovin::AbstractPanel {
public:
    // The place counts from the middle of the screen to the side, and from the target up. The words give way
    // to what is lit.
    void LocateMyGuideTips(const std::string& text, Engine::Vec3 place);
    int GuideStepId() const { return m_GuidestepId; }

    template <class V> void Fields(V& v);

protected:
    void OnUIInit() override;
    void OnPanelOpen(Tovin::Args args) override;
    void OnLateFrame() override;
    void OnClose() override;

private:
    using Object = Tovin::Ref<Tovin::SceneObject>;

    void ShowMethod();
    void Follow();
    void StopMoving();

    Tovin::Ref<CircleShaderControl> m_CircleShaderControl;
    Object m_GuideMethod1, m_GuideMethod2, m_GuideMethod3; // one is shown
    Object m_GuideHandBg, m_Hand, m_GuideMove;             // Method1: where the hand taps
    Object m_Hand2;
    Object m_DownArrow, m_GuideMove3;
    Object m_GuideTipsImg;
    Object m_TipsPlace; // at the target's height
    Engine::Vec2 m_WantedTipsPlace{0, 0};
    Tovin::Ref<Engine::Text> m_GuideTipsText;

    Object m_TargetRect;
    Object m_Method2Start, m_Method2End;
    Engine::Vec3 m_StarHand{0, 0, 0}, m_StarArrow{0, 0, 0}; // where hand and arrow rest
    GuideMethod m_GuestMethod = GuideMethod::Method1;
    int m_GuidestepId = -1;
};

template <class V> void MyGuidePanel::Fields(V& v) {
    AbstractPanel::Fields(v);
    v("m_CircleShaderControl", m_CircleShaderControl);
    v("m_GuideMethod1", m_GuideMethod1);
    v("m_GuideMethod2", m_GuideMethod2);
    v("m_GuideMethod3", m_GuideMethod3);
    v("m_GuideHandBg", m_GuideHandBg);
    v("m_Hand", m_Hand);
    v("m_GuideMove", m_GuideMove);
    v("m_Hand2", m_Hand2);
    v("m_DownArrow", m_DownArrow);
    v("m_GuideMove3", m_GuideMove3);
    v("m_GuideTipsImg", m_GuideTipsImg);
    v("m_TipsPlace", m_TipsPlace);
    v("m_GuideTipsText", m_GuideTipsText);
}

} // namespace Corvanta::Game
