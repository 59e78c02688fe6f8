#pragma once

#include <vector>

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "framework/tables/sheets/td_boost_items_table.h"
#include "framework/ui/abstract_anim_panel.h"
#include "game/ui/level/props_is_unlock_mask_panel.h"
#include "match3/play/skills/boost_type.h"

namespace Corvanta::Game {

// A booster on the level's screen. A tap arms its skill, which is used by the next tap or swap on the board;
// a tap beside everything puts it away again. One that the player has none of is offered for sale. Whether it
// is armed only BoostMgr knows.
class UIPropsItems final : public Engine::Component {
public:
    using BoostType = Match3Engine::BoostType;

    // As the template says, or another one.
    void UpdateUIBySelf(bool isPlaying);
    void UpdateMyUIOutSide(BoostType type, bool isPlaying);
    // Also shows whether the current level is high enough for it.
    bool IsUnlock(bool isPlaying);
    // Arms it, unless this isn't the time.
    void OnSelectSkill();
    // Puts it away if it is armed.
    void Close();

    // A guide is showing how to use a skill.
    static bool IsTutorialUseSkill();

    template <class V> void Fields(V& v) {
        v("type", type);
        v("panel", panel);
        v("m_MainBtn", m_MainBtn);
        v("m_PropsNumberText", m_PropsNumberText);
        v("m_BGImg", m_BGImg);
        v("m_PropsItemImg", m_PropsItemImg);
        v("m_PropsMaskPanel", m_PropsMaskPanel);
        v("UnlockNeedHiddleObjList", UnlockNeedHiddleObjList);
    }

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnBoostRefresh(int key, Tovin::Args args);
    void OnSkillUsed(int key, Tovin::Args args);
    void OnTouchEmptyPlace(int key, Tovin::Args args);
    void Refresh();
    void ShowIcon();
    void ShowBackground(const char* name);

    BoostType type = BoostType::None;
    Tovin::Ref<Tovin::AbstractAnimPanel> panel; // has the backgrounds
    Tovin::Ref<Engine::Button> m_MainBtn;
    Tovin::Ref<Engine::Text> m_PropsNumberText; // stands on a badge
    Tovin::Ref<Engine::Image> m_BGImg;
    Tovin::Ref<Engine::Image> m_PropsItemImg;
    Tovin::Ref<PropsIsUnlockMaskPanel> m_PropsMaskPanel;
    std::vector<Tovin::Ref<Tovin::SceneObject>>
        UnlockNeedHiddleObjList; // only to be seen once it is unlocked

    bool m_IsInit = false;
    Tovin::TDBoostItemsTable::RowPtr m_BoostItems;
};

} // namespace Corvanta::Game
