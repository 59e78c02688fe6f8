#pragma once

#include "engine/scene/scene_object.h"
#include "game/play/target_mgr.h"

namespace Corvanta::Game {

// What is still to be collected, as windows in the middle of a level show it. The template, such as
// "UI/Common/TargetEntry", has the children "Icon", "Count" and, for what is collected, "Check".
class PausePanel_Target {
public:
    PausePanel_Target(const Tovin::Ref<Tovin::SceneObject>& entryTemplate,
                      const Tovin::Ref<Tovin::SceneObject>& parent);
    void SetIconAndCount(const Tovin::Ref<Engine::Sprite>& sprite, int completed, int sum);
    void Destroy() { Engine::Destroy(m_Object); }

    // One for each target of the level on the board, side by side.
    static std::vector<PausePanel_Target> CreateRow(const Tovin::Ref<Tovin::SceneObject>& entryTemplate,
                                                    const Tovin::Ref<Tovin::SceneObject>& parent);
    static void DestroyRow(std::vector<PausePanel_Target>& row);

private:
    Tovin::Ref<Tovin::SceneObject> m_Object;
};

} // namespace Corvanta::Game
