#pragma once

#include "engine/scene/scene_object.h"
#include "game/rewards/reward_base.h"

namespace Corvanta::Game {

// Not used by the game yet.
// A reward as windows show it: a picture and how many. The template, such as "UI/Common/RewardEntry", has the
// children "RewardIcon" and "NumBG/Text".
class GameSuccessPanel_RewardItem {
public:
    GameSuccessPanel_RewardItem(const Tovin::Ref<Tovin::SceneObject>& cellTemplate,
                                const Tovin::Ref<Tovin::SceneObject>& parent, const RewardBase& reward);
    void Destroy() { Engine::Destroy(m_Object); }

private:
    Tovin::Ref<Tovin::SceneObject> m_Object;
};

} // namespace Corvanta::Game
