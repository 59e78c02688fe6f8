#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "framework/tables/sheets/td_boost_items_table.h"
#include "game/ui/popup_panel.h"
#include "match3/play/skills/boost_type.h"

namespace Corvanta::Game {

// Gives a pack of a booster that the player has run out of, for watching a video. Opened with the BoostType;
// without one it offers the last booster again.
class BoostBuyPanel final : public PopupPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_Icon", m_Icon);
        v("m_Title", m_Title);
        v("m_Sure", m_Sure);
        v("m_Cancel", m_Cancel);
        v("m_BtnBuy", m_BtnBuy);
        v("m_BtnClose", m_BtnClose);
        v("m_BtnClose2", m_BtnClose2);
        v("m_Spend", m_Spend);
        v("m_Count", m_Count);
    }

protected:
    void OnWake() override;
    void OnPanelOpen(Tovin::Args args) override;

private:
    void OnClockBuyBtn();
    void BuSuccessCB(bool clicked);
    void OnBackCallBack();

    Match3Engine::BoostType m_BoostType = Match3Engine::BoostType::None;
    Tovin::TDBoostItemsTable::RowPtr m_TDBoostItems;

    Tovin::Ref<Engine::Image> m_Icon;
    Tovin::Ref<Engine::Image> m_Title;
    Tovin::Ref<Engine::Image> m_Sure; // the words on the buttons
    Tovin::Ref<Engine::Image> m_Cancel;
    Tovin::Ref<Engine::Button> m_BtnBuy;
    Tovin::Ref<Engine::Button> m_BtnClose;
    Tovin::Ref<Engine::Button> m_BtnClose2;
    Tovin::Ref<Engine::Text> m_Spend; // in videos
    Tovin::Ref<Engine::Text> m_Count;
};

} // namespace Corvanta::Game
