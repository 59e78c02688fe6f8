/*
 * Makes one reward entry from a template below the given parent and fills in its picture and
 * count.
 */
#include "game/ui/level/game_success_panel_reward_item.h"

#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Corvanta::Game {

GameSuccessPanel_RewardItem::GameSuccessPanel_RewardItem(const Tovin::Ref<Tovin::SceneObject>& cellTemplate,
                                                         const Tovin::Ref<Tovin::SceneObject>& parent,
                                                         const RewardBase& reward)
    : m_Object(Engine::Instantiate(cellTemplate, parent)) {
    m_Object->Find("RewardIcon")->Get<Engine::Image>()->SetSprite(reward.GetSprite());
    m_Object->Find("NumBG/Text")->Get<Engine::Text>()->SetText(reward.GetRewardCount());
    // A reward of type "Clothes" shows its picture alone: the count is a child of "NumBG" and
    // disappears with it.
    m_Object->Find("NumBG")->SetActive(reward.Type() != "Clothes");
}

} // namespace Corvanta::Game
