#pragma once

#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/play/target_mgr.h"

namespace Corvanta::Game {

// What the player is to collect, as windows show it: a picture and how many. The template, such as
// "UI/Common/TargetEntry", has the children "Icon" and "Count".
class LevelStartPanel_PanelTargetItem {
public:
    LevelStartPanel_PanelTargetItem(const Tovin::Ref<Tovin::SceneObject>& entryTemplate,
                                    const Tovin::Ref<Tovin::SceneObject>& parent, TargetInfo info);
    void Destroy() { Engine::Destroy(m_Object); }

private:
    Tovin::Ref<Tovin::SceneObject> m_Object;
    TargetInfo m_TargetInfo;
    Tovin::Ref<Engine::Image> m_Icon;
    Tovin::Ref<Engine::Text> m_Count;
};

} // namespace Corvanta::Game
