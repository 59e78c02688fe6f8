/*
 * Shows a level's name in digit pictures when it is a plain number that fits, and hides them
 * otherwise.
 */
#include "game/ui/level/level_start_panel_level_title_num.h"

#include <algorithm>

#include "engine/scene/scene_object.h"
#include "game/ui/row_of_children.h"

namespace Corvanta::Game {

LevelStartPanel_LevelTitleNum::LevelStartPanel_LevelTitleNum(const Tovin::Ref<Tovin::SceneObject>& holder,
                                                             const Tovin::Ref<Tovin::AbstractPanel>& panel)
    : m_Holder(holder), m_LevelStartPanel(panel) {
    // Counts up from "LevelNum1" and ends at the first name that is missing, so a gap in the
    // numbering hides the later children from it.
    while (const auto digit = holder->Find("LevelNum" + std::to_string(m_Nums.size() + 1)))
        m_Nums.push_back(digit->Get<Engine::Image>());
}

void LevelStartPanel_LevelTitleNum::Refresh(const std::string& levelName) {
    // With three pictures, "12" shows two and hides the third, while "1234", "3b" and an empty
    // name hide them all.
    const bool isNumber = !levelName.empty() && levelName.size() <= m_Nums.size() &&
                          std::all_of(levelName.begin(), levelName.end(),
                                      [](char letter) { return letter >= '0' && letter <= '9'; });
    for (size_t i = 0; i < m_Nums.size(); ++i) m_Nums[i]->Node().SetActive(isNumber && i < levelName.size());
    // The pictures are already hidden by now, so no digits of an earlier level remain.
    if (!isNumber) return;
    for (size_t i = 0; i < levelName.size(); ++i)
        m_Nums[i]->SetSprite(
            m_LevelStartPanel->FindSprite(std::string("LevelStartPanel_LevelNum_") + levelName[i]));
    PlaceInRow(m_Holder, -26);
}

} // namespace Corvanta::Game
