/*
 * Fills the level's name, its targets and the slots for props each time a window of this family
 * opens, and gives derived windows two ways out. StartLevel keeps the chosen props for the try,
 * while Leave gives them up. Target entries are destroyed on closing; the slots stay until the
 * next opening replaces them.
 */
#include "game/ui/level/level_preview_panel.h"

#include "framework/tables/sheets/td_levels_table.h"
#include "game/play/gameplay_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "game/ui/row_of_children.h"

namespace Corvanta::Game {

void LevelPreviewPanel::OnPanelOpen(Tovin::Args args) {
    PopupPanel::OnPanelOpen(args);
    m_LevelText->SetText("LEVEL " + Tovin::TDLevelsTable::NameOf(LevelMgrExtend::S->GetLevelId()));
    UpdateTarget();
    UpdateBoost();
}

void LevelPreviewPanel::UpdateTarget() {
    ClearTargets();
    for (const TargetInfo& target : TargetMgr::S->GetTargetInfoListNow())
        m_PanelTargetItemList.emplace_back(m_TargetItemTemplate, m_StartGameTransTargetGrid, target);
    PlaceInRow(m_StartGameTransTargetGrid, 12);
}

void LevelPreviewPanel::UpdateBoost() {
    using enum Match3Engine::BoostType;
    // The member is empty before the old slots are destroyed, and the loop below fills it anew.
    for (const auto& slot : std::exchange(m_UIpropsItems, {})) Engine::Destroy(&slot->Node());
    for (const auto type : {Item_HorizontalAndVertical, Item_BigBomb, Item_Umbrella}) {
        const auto slot = Engine::Instantiate(m_PropItemTemplate, m_StartGameTransPropsGrid);
        m_UIpropsItems.push_back(slot->Get<LevelStartPanel_PropUse>());
        // The slot learns its prop only here, after it has been made; the order of the types above
        // is the order of the slots.
        m_UIpropsItems.back()->UpdateMyUIOutSide(type);
    }
    PlaceInRow(m_StartGameTransPropsGrid, 16);
}

void LevelPreviewPanel::OnClose() {
    PopupPanel::OnClose();
    ClearTargets();
}

void LevelPreviewPanel::ClearTargets() {
    // Clearing the list alone would leave the objects in the scene, as an item removes its object
    // only in Destroy.
    for (LevelStartPanel_PanelTargetItem& item : m_PanelTargetItemList) item.Destroy();
    m_PanelTargetItemList.clear();
}

void LevelPreviewPanel::StartLevel() {
    // The order matters: a leaving window must not start the level again, and if the start is
    // refused the window stays open.
    if (!IsLeaving() && GameplayMgr::S->StartLevel()) HideWithBackdrop();
}

bool LevelPreviewPanel::Leave() {
    if (IsLeaving()) return false;
    // Nobody would see in the next window that they are still chosen, yet they would be paid for.
    for (const auto& slot : m_UIpropsItems) slot->Deselect();
    // Comes after the slots, because Deselect asks BoostMgr whether its prop is chosen. After a
    // reset it would find nothing to do, and the slot would go on looking chosen.
    BoostMgr::S->ResetBoost();
    HideWithBackdrop();
    return true;
}

} // namespace Corvanta::Game
