#pragma once

#include <vector>

#include "engine/ui/text.h"
#include "game/ui/level/level_start_panel_panel_target_item.h"
#include "game/ui/level/level_start_panel_prop_use.h"
#include "game/ui/popup_panel.h"

namespace Corvanta::Game {

// What the windows before a try at a level have in common: the level's name and targets, and the props to
// start with.
class LevelPreviewPanel : public PopupPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_TargetItemTemplate", m_TargetItemTemplate);
        v("m_PropItemTemplate", m_PropItemTemplate);
        v("m_StartGameTransTargetGrid", m_StartGameTransTargetGrid);
        v("m_StartGameTransPropsGrid", m_StartGameTransPropsGrid);
        v("m_LevelText", m_LevelText);
    }

protected:
    void OnPanelOpen(Tovin::Args args) override;
    void OnClose() override;

    // Starts the current level with the chosen props, and goes.
    void StartLevel();
    // Goes, and the chosen props stay at home. False when it is already on its way.
    bool Leave();

private:
    void UpdateTarget();
    void ClearTargets();
    void UpdateBoost();

    Tovin::Ref<Tovin::SceneObject> m_TargetItemTemplate;
    Tovin::Ref<Tovin::SceneObject> m_PropItemTemplate;
    Tovin::Ref<Tovin::SceneObject> m_StartGameTransTargetGrid;
    Tovin::Ref<Tovin::SceneObject> m_StartGameTransPropsGrid;
    Tovin::Ref<Engine::Text> m_LevelText;

    std::vector<LevelStartPanel_PanelTargetItem> m_PanelTargetItemList;
    std::vector<Tovin::Ref<LevelStartPanel_PropUse>> m_UIpropsItems;
};

} // namespace Corvanta::Game
