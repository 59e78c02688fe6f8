#pragma once

#include <string>
#include <vector>

#include "engine/ui/image.h"
#include "framework/ui/abstract_panel.h"

namespace Corvanta::Game {

// A level's number in pictures of digits, which are the panel's own.
class LevelStartPanel_LevelTitleNum {
public:
    // The holder has the children "LevelNum1" and so on, one for each digit that there may be.
    LevelStartPanel_LevelTitleNum(const Tovin::Ref<Tovin::SceneObject>& holder,
                                  const Tovin::Ref<Tovin::AbstractPanel>& panel);
    // Of a number with more digits, or of a name that is none, nothing is shown.
    void Refresh(const std::string& levelName);

private:
    Tovin::Ref<Tovin::SceneObject> m_Holder;
    Tovin::Ref<Tovin::AbstractPanel> m_LevelStartPanel;
    std::vector<Tovin::Ref<Engine::Image>> m_Nums;
};

} // namespace Corvanta::Game
