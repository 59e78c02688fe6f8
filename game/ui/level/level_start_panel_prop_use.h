#pragma once

#include <vector>

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "framework/core/args.h"
#include "game/play/boost_mgr.h"
#include "game/ui/level/props_is_unlock_mask_panel.h"

namespace Corvanta::Game {

// A prop to start the level with. A tap takes it along or puts it back; one that the player has none of is
// offered for sale.
class LevelStartPanel_PropUse final : public Engine::Component {
public:
    using BoostType = Match3Engine::BoostType;

    void UpdateMyUIOutSide(BoostType type);
    // Also shows whether the current level is high enough for it.
    bool IsUnlock();
    // The player doesn't want it after all.
    void Deselect();

    template <class V> void Fields(V& v) {
        v("m_MainBtn", m_MainBtn);
        v("m_PropsNumberText", m_PropsNumberText);
        v("m_BGImg", m_BGImg);
        v("m_ChooseImg", m_ChooseImg);
        v("m_PropsItemImg", m_PropsItemImg);
        v("m_PropsMaskPanel", m_PropsMaskPanel);
        v("UnlockNeedHiddleObjList", UnlockNeedHiddleObjList);
        v("m_FreeSprite", m_FreeSprite);
        v("m_ChosenSprite", m_ChosenSprite);
        v("m_LockedSprite", m_LockedSprite);
    }

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnMainBtnClick();
    void OnBoostRefresh(int key, Tovin::Args args);
    void ShowCount();
    void Select(bool isSelect);
    void ShowChoice();

    Tovin::Ref<Engine::Button> m_MainBtn;
    Tovin::Ref<Engine::Text> m_PropsNumberText; // stands on a badge
    Tovin::Ref<Engine::Image> m_BGImg;
    Tovin::Ref<Engine::Image> m_ChooseImg;
    Tovin::Ref<Engine::Image> m_PropsItemImg;
    Tovin::Ref<PropsIsUnlockMaskPanel> m_PropsMaskPanel;
    std::vector<Tovin::Ref<Tovin::SceneObject>>
        UnlockNeedHiddleObjList; // only to be seen once it is unlocked
    Tovin::Ref<Engine::Sprite> m_FreeSprite, m_ChosenSprite, m_LockedSprite; // of the background

    BoostType m_Type = BoostType::None;
    Tovin::TDBoostItemsTable::RowPtr m_BoostItems;
};

} // namespace Corvanta::Game
