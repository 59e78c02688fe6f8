/*
 * Runs one slot in which the player chooses a prop for the coming level. UpdateMyUIOutSide gives
 * it a type and draws it; later clicks switch the choice, and a refresh event renews the count.
 * The choice itself is kept by BoostMgr and read back for drawing, so the slot has no flag of its
 * own that could differ.
 */
#include "game/ui/level/level_start_panel_prop_use.h"

#include "engine/assets/assets.h"
#include "engine/base/enum_name.h"
#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "game/data/game_data_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Tovin::Bind;
using Tovin::EventSystem;

static const Engine::RegisterComponent<LevelStartPanel_PropUse> registeredLevelStartPanel_PropUse;

void LevelStartPanel_PropUse::OnEnabled() {
    m_MainBtn->onClick.Add(Bind<&LevelStartPanel_PropUse::OnMainBtnClick>(this));
    EventSystem::S->Register(EventID::OnBoostUIRefresh, Bind<&LevelStartPanel_PropUse::OnBoostRefresh>(this));
}

void LevelStartPanel_PropUse::OnDisabled() {
    // The button may be gone by the time the slot is disabled. What is removed here must be bound
    // just as in OnEnabled, or clicks would go on arriving.
    if (m_MainBtn) m_MainBtn->onClick.Remove(Bind<&LevelStartPanel_PropUse::OnMainBtnClick>(this));
    EventSystem::S->UnRegister(EventID::OnBoostUIRefresh,
                               Bind<&LevelStartPanel_PropUse::OnBoostRefresh>(this));
}

void LevelStartPanel_PropUse::UpdateMyUIOutSide(BoostType type) {
    Node().SetName(Engine::EnumName(type));
    m_Type = type;
    m_BoostItems = Tovin::TDBoostItemsTable::GetBoostItemByType(type);
    // A type without a row in the table keeps the picture that the slot had before.
    if (m_BoostItems)
        m_PropsItemImg->SetSprite(Engine::Assets::Load<Engine::Sprite>("UI/BoostItem/" + m_BoostItems->icon));
    ShowCount();
    // IsUnlock draws the locked or free look first, and ShowChoice then refines it. A locked slot
    // must skip that, as it would get the free or the chosen background.
    if (IsUnlock()) ShowChoice();
}

void LevelStartPanel_PropUse::OnBoostRefresh(int, Tovin::Args) { ShowCount(); }

void LevelStartPanel_PropUse::ShowCount() {
    // The slot listens for refreshes from the moment it is enabled, which may be before it has
    // been given a type.
    if (m_Type != BoostType::None)
        m_PropsNumberText->SetText(std::to_string(BoostMgr::S->GetBoostCount(m_Type)));
}

// Draws the lock besides answering: the mask and the objects in UnlockNeedHiddleObjList are shown
// in turn, never together.
bool LevelStartPanel_PropUse::IsUnlock() {
    int unlockLevel = 0;
    const bool isUnlocked = GameDataMgr::S->GetPropsDbData().CheckPropsIsUnlock(
        m_Type, LevelMgrExtend::S->GetLevelId(), unlockLevel);
    if (!m_PropsMaskPanel) return false;
    for (const auto& object : UnlockNeedHiddleObjList) object->SetActive(isUnlocked);
    m_PropsMaskPanel->Node().SetActive(!isUnlocked);
    m_PropsMaskPanel->Init(unlockLevel);
    m_BGImg->SetSprite(isUnlocked ? m_FreeSprite : m_LockedSprite);
    return isUnlocked;
}

void LevelStartPanel_PropUse::OnMainBtnClick() {
    // Asks the data directly and not IsUnlock, which would redraw the slot on each click.
    if (!GameDataMgr::S->GetPropsDbData().CheckPropsIsUnlock(m_Type, LevelMgrExtend::S->GetLevelId())) return;
    // Each click turns the choice around, provided that BoostMgr allows it for this type.
    if (BoostMgr::S->CheckCanSelect(m_Type)) Select(!BoostMgr::S->IsChosen(m_Type));
}

void LevelStartPanel_PropUse::Deselect() {
    // A slot that is not chosen is left alone, so this can be called on every slot.
    if (BoostMgr::S->IsChosen(m_Type)) Select(false);
}

void LevelStartPanel_PropUse::Select(bool isSelect) {
    // The choice has to be stored first, because ShowChoice reads it back.
    BoostMgr::S->SetChooseBoost(m_Type, isSelect);
    ShowChoice();
}

void LevelStartPanel_PropUse::ShowChoice() {
    const bool isSelect = BoostMgr::S->IsChosen(m_Type);
    m_ChooseImg->Node().SetActive(isSelect);
    // The count is hidden together with its parent while the prop is chosen, and returns when it
    // is not.
    m_PropsNumberText->Node().Parent()->SetActive(!isSelect);
    m_BGImg->SetSprite(isSelect ? m_ChosenSprite : m_FreeSprite);
}

} // namespace Corvanta::Game
