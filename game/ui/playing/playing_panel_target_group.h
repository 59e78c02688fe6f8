#pragma once

#include <memory>
#include <vector>

#include "game/ui/playing/playing_panel_target.h"

namespace Corvanta::Game {

// The targets on the level's screen, in the order of the level. Collected pieces fly to them.
class PlayingPanel_TargetGroup {
public:
    PlayingPanel_TargetGroup(Tovin::Ref<Tovin::SceneObject> original, Tovin::Ref<PlayingPanel> panel,
                             Tovin::Ref<Tovin::SceneObject> parent)
        : m_PlayingPanel(panel), m_Original(original), m_TargetParent(parent) {}

    // Those of the current level, in place of any there were.
    void Init();
    void Close() { m_TargetList.clear(); }

    // In the world of the board. What is no target lies in its origin.
    Engine::Vec2 GetTargetUIPosition(Match3Engine::ElementSubType kind, int subId) const;
    static Engine::Vec3 GetUIObjWorldPos(const Tovin::Ref<Tovin::SceneObject>& object);

private:
    Tovin::Ref<PlayingPanel> m_PlayingPanel;
    Tovin::Ref<Tovin::SceneObject> m_Original;
    Tovin::Ref<Tovin::SceneObject> m_TargetParent;
    std::vector<std::unique_ptr<PlayingPanel_Target>> m_TargetList;
};

} // namespace Corvanta::Game
