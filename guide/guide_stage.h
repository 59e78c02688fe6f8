#pragma once

#include <string>

#include "engine/scene/component_class.h"
#include "framework/core/types.h"

namespace Corvanta::Game {

// Stands on a panel that guides point at, and knows when they may: the guide sheet asks it for what it wants to show.
//     UINodeFinder:PlayingPanel;MonoFuncCall:#0,Corvanta.Game.GuideStage,Find,Bottom/Boosters/ExplodeArea
// A step that waits for this node begins when its moment has come, and gives way to whatever opens above it.
class GuideStage final : public Engine::Component {
public:
    // The part of the panel at that path, while the player sees it, can reach it and has a use for it. Nothing otherwise.
    Tovin::Ref<Tovin::SceneObject> Find(const std::string& path) const;

    template <class V> void Fields(V&) {}

private:
    bool IsInFront() const;
};

} // namespace Corvanta::Game
