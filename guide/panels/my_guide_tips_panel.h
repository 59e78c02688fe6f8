#pragma once

#include <string>
#include <vector>

#include "engine/flow/tweens.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "framework/ui/abstract_panel.h"

namespace Corvanta::Game {

// The monkey says one line after another; a tap brings the next one, and the last closes the panel. Opened
// with the lines (std::vector<std::string>), perhaps a Tovin::Run<> for the end, and where it stands.
class MyGuideTipsPanel final : public Tovin::AbstractPanel {
public:
    // Shows at once what is still being typed.
    void CompleteTextImmediately();

    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_GuideTips", m_GuideTips);
        v("m_Root", m_Root);
        v("m_ContinueBtn", m_ContinueBtn);
        v("m_GuideManImg", m_GuideManImg);
        v("m_GuideTextBgImg", m_GuideTextBgImg);
        v("m_NextImg", m_NextImg);
    }

protected:
    void OnUIInit() override;
    void OnPanelOpen(Tovin::Args args) override;
    void OnClose() override;

private:
    void ShowLine();
    void OnLineComplete();
    void AllowNext();
    void OnClickContinue();
    void CloseAndTell();

    Tovin::Ref<Engine::Text> m_GuideTips;
    Tovin::Ref<Tovin::SceneObject> m_Root;
    Tovin::Ref<Engine::Button> m_ContinueBtn;
    Tovin::Ref<Engine::Image> m_GuideManImg, m_GuideTextBgImg;
    Tovin::Ref<Engine::Image> m_NextImg; // there is more to come

    std::vector<std::string> m_StringArray; // without empty ones
    size_t m_TextIndex = 0;
    Tovin::Run<> m_EndCallBack;
    Engine::Tween m_TextTween, m_NextTween, m_ShowAnimeSequence;
    Engine::RoutineHandle m_Pause;
    bool m_IsTypewriting = false;
    bool m_IsCanContinueNext = false;
};

} // namespace Corvanta::Game
