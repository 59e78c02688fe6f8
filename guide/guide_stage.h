#pragma once

#include <string>

#include "engine/scene/component_class.h"
#include "framework/core/types.h"

namespace Match3Engine {
class Match3LevelMgr;
}

namespace Corvanta::Game {

// Stands on a panel that guides point at, and knows when they may: the guide sheet asks it for what it wants
// to show.
//     UINodeFinder:PlayingPanel;MonoFuncCall:#0,Corvanta.Game.GuideStage,Find,Bottom/Boosters/ExplodeArea
// A step that waits for this node begins when its moment has come, and gives way to whatever opens above it.
// On the board that moment is when nothing moves, neither pieces nor a finger, and the player has a move: no
// guide may take one away.
class GuideStage final : public Engine::Component {
public:
    // The part of the panel at that path, while the player sees it, can reach it and has a use for it.
    // Nothing otherwise.
    Tovin::Ref<Tovin::SceneObject> Find(const std::string& path) const;

    template <class V> void Fields(V&) {}

protected:
    void OnFrame() override;

private:
    bool IsInFront() const;
    bool IsTimeInLevelFor(const Tovin::SceneObject& node) const;
    bool IsBoardAtRest(const Match3Engine::Match3LevelMgr& level) const;

    float m_SecondsAtRest = 0; // of the board; stands still while a guide is shown
    bool m_HasMove = false;    // when it had come to rest; else it is about to be dealt anew
};

} // namespace Corvanta::Game
