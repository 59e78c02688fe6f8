/*
 * Makes one target entry from a template and writes its picture and count.
 */
#include "game/ui/level/level_start_panel_panel_target_item.h"

#include <string>

namespace Corvanta::Game {

// Members are set in the order of their declaration, so m_Object has to stay before the icon and
// the count, which are found in it.
LevelStartPanel_PanelTargetItem::LevelStartPanel_PanelTargetItem(
    const Tovin::Ref<Tovin::SceneObject>& entryTemplate, const Tovin::Ref<Tovin::SceneObject>& parent,
    TargetInfo info)
    : m_Object(Engine::Instantiate(entryTemplate, parent)),
      m_TargetInfo(std::move(info)),
      m_Icon(m_Object->Find("Icon")->Get<Engine::Image>()),
      m_Count(m_Object->Find("Count")->Get<Engine::Text>()) {
    m_Icon->SetSprite(m_TargetInfo.GetSprite());
    m_Count->SetText("x" + std::to_string(m_TargetInfo.Data().targetCount));
}

} // namespace Corvanta::Game
