/*
 * Declares the window that shows a level's targets before play, with the entries and the timer
 * that belong to one showing.
 */
#pragma once

#include <vector>

#include "engine/ui/image.h"
#include "game/ui/popup_panel.h"

namespace Corvanta::Game {

// Shows for two seconds what a level asks for, and lets it begin.
class GameStartShowPanel final : public PopupPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_TargetParent", m_TargetParent);
        v("m_TargetItemTemplate", m_TargetItemTemplate);
        v("m_Title", m_Title);
    }

protected:
    void OnPanelOpen(Tovin::Args args) override;
    void OnClose() override;

private:
    void CreateShowTarget();
    void ClearTargets();
    void OnTimeIsUp(int times);

    Tovin::Ref<Tovin::SceneObject> m_TargetParent;
    Tovin::Ref<Tovin::SceneObject> m_TargetItemTemplate;
    Tovin::Ref<Engine::Image> m_Title;
    // Filled by CreateShowTarget, which clears it first so that targets do not pile up.
    std::vector<Tovin::Ref<Tovin::SceneObject>> m_Targets;
    // Kept between openings so that the next one can cancel it; 0 until the first.
    int m_Timer = 0;
};

} // namespace Corvanta::Game
