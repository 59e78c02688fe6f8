/*
 * Shows one booster with its icon, count and lock, and turns taps on it into a choice held by
 * BoostMgr. UpdateMyUIOutSide settles the type and fills everything in; until then Refresh does
 * nothing. OnSelectSkill treats two kinds differently: a skill is armed for the board, while
 * another booster is switched on or off with a change of background. Afterwards the events take
 * over: OnSkillUsed lowers the stored count, and OnTouchEmptyPlace puts the booster away.
 */
#include "game/ui/playing/ui_props_items.h"

#include <algorithm>

#include "engine/assets/assets.h"
#include "engine/base/enum_name.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "game/data/game_data_mgr.h"
#include "game/game_services.h"
#include "game/play/boost_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "game/ui/ui_mgr_extend.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/board/match3_utils.h"
#include "match3/play/event_id.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/skills/booster_debut.h"
#include "match3/play/targets/match3_target_mgr.h"

namespace Corvanta::Game {

using Match3Engine::Match3EngineMgr;
using Match3Engine::Match3EventID;
using Tovin::Bind;
using Tovin::EventSystem;
using Tovin::UIMgrExtend;

static const Engine::RegisterComponent<UIPropsItems> registeredUIPropsItems;

static bool IsLevelPlaying() {
    // Without a level manager the answer is no.
    const auto level = LevelMgrExtend::S->GetLevelmanager();
    return level && level->IsLevelPlaying();
}

// --- life ---

void UIPropsItems::OnEnabled() {
    m_MainBtn->onClick.Add(Bind<&UIPropsItems::OnSelectSkill>(this));
    EventSystem::S->Register(EventID::OnBoostUIRefresh, Bind<&UIPropsItems::OnBoostRefresh>(this));
    EventSystem::S->Register(Match3EventID::OnSkillUsed, Bind<&UIPropsItems::OnSkillUsed>(this));
    EventSystem::S->Register(Match3EventID::OnTouchEmptyPlace, Bind<&UIPropsItems::OnTouchEmptyPlace>(this));
}

void UIPropsItems::OnDisabled() {
    // Mirrors OnEnabled, so that enabling it again doesn't leave a handler registered twice. The
    // event handlers are taken off even if there is no button.
    if (m_MainBtn) m_MainBtn->onClick.Remove(Bind<&UIPropsItems::OnSelectSkill>(this));
    EventSystem::S->UnRegister(EventID::OnBoostUIRefresh, Bind<&UIPropsItems::OnBoostRefresh>(this));
    EventSystem::S->UnRegister(Match3EventID::OnSkillUsed, Bind<&UIPropsItems::OnSkillUsed>(this));
    EventSystem::S->UnRegister(Match3EventID::OnTouchEmptyPlace,
                               Bind<&UIPropsItems::OnTouchEmptyPlace>(this));
}

// --- what it shows ---

void UIPropsItems::UpdateUIBySelf(bool isPlaying) { UpdateMyUIOutSide(type, isPlaying); }

void UIPropsItems::UpdateMyUIOutSide(BoostType newType, bool isPlaying) {
    // The type goes first: the name, the table row, the count and the lock are all looked up by
    // it.
    type = newType;
    Node().SetName(Engine::EnumName(type));
    // From here on refresh events count. Earlier ones would have shown the number for a type not
    // yet settled.
    m_IsInit = true;
    m_BoostItems = Tovin::TDBoostItemsTable::GetBoostItemByType(type);
    ShowIcon();
    Refresh();
    IsUnlock(isPlaying);
}

void UIPropsItems::Refresh() {
    if (!m_IsInit) return;
    const int count = BoostMgr::S->GetBoostCount(type);
    m_PropsNumberText->SetText(std::to_string(count));
    if (count > 0) ShowIcon();
}

void UIPropsItems::ShowIcon() {
    if (!m_BoostItems) return;
    m_PropsItemImg->SetSprite(Engine::Assets::Load<Engine::Sprite>("UI/BoostItem/" + m_BoostItems->icon));
}

void UIPropsItems::ShowBackground(const char* name) {
    // Without a panel, or for a name it doesn't know, the present background stays.
    if (const auto background = panel ? panel->FindSprite(name) : nullptr) m_BGImg->SetSprite(background);
}

bool UIPropsItems::IsUnlock(bool isPlaying) {
    if (!m_PropsMaskPanel) return false;
    int unlockLevel = 0;
    // The call also fills in unlockLevel, which the mask is given below.
    const bool isUnlocked = GameDataMgr::S->GetPropsDbData().CheckPropsIsUnlock(
        type, LevelMgrExtend::S->GetPlayedLevelId(), unlockLevel);
    // During a level the background of a locked booster is left alone.
    if (!isUnlocked && !isPlaying) ShowBackground("LevelStartPanel_PropBG3");
    for (const auto& object : UnlockNeedHiddleObjList) object->SetActive(isUnlocked);
    m_PropsMaskPanel->Node().SetActive(!isUnlocked);
    m_PropsMaskPanel->Init(unlockLevel);
    return isUnlocked;
}

// --- arming ---

bool UIPropsItems::IsTutorialUseSkill() {
    // A guide counts only if the booster it introduces is a skill.
    return std::ranges::any_of(Match3Engine::kBoosterDebuts, [](const auto& debut) {
        return BoostMgr::IsSkill(debut.type) && GameServices::IsGuiding(debut.guide);
    });
}

// Not once the level is decided. After the last move it is still time.
static bool IsTimeForSkills() {
    // Reached targets rule skills out first, even while the level still counts as playing or a
    // guide is open.
    if (!Match3EngineMgr::S || Match3EngineMgr::S->Match3TargetMgr()->IsAllTargetFinished()) return false;
    return IsLevelPlaying() ||
           (Match3EngineMgr::S->Match3LevelMgr()->IsLevelTutorial() && UIPropsItems::IsTutorialUseSkill());
}

void UIPropsItems::OnSelectSkill() {
    const bool isSkill = BoostMgr::IsSkill(type);
    if (!GameDataMgr::S->GetPropsDbData().CheckPropsIsUnlock(type, LevelMgrExtend::S->GetPlayedLevelId()))
        return;
    // While BoostMgr reports a selected booster, a tap does nothing, even on that same one;
    // putting it away is left to Close. The time is checked for skills only, since the others are
    // chosen outside of play too.
    if (BoostMgr::S->CurSelectedBoostType() != BoostType::None || (isSkill && !IsTimeForSkills())) return;
    if (!BoostMgr::S->CheckCanSelect(type)) return;

    const Tovin::Ref<Tovin::SceneObject> icon = &m_PropsItemImg->Node();
    BoostMgr::S->SetChooseBoost(type, !BoostMgr::S->IsChosen(type), icon);
    if (isSkill) {
        // In a tutorial the skill may be armed while the level isn't playing; then the mask panel
        // stays away.
        if (IsLevelPlaying()) UIMgrExtend::S->OpenChooseMaskPanel({}, icon, true);
        return;
    }
    // Asked again after the change, so that the picture follows what BoostMgr really holds.
    const bool isChosen = BoostMgr::S->IsChosen(type);
    ShowBackground(isChosen ? "LevelStartPanel_PropBG2" : "LevelStartPanel_PropBG1");
    // The parent is the badge, so the number disappears together with it.
    m_PropsNumberText->Node().Parent()->SetActive(!isChosen);
}

void UIPropsItems::Close() {
    // Checked first, so that an item that isn't chosen leaves the choice of another alone.
    if (BoostMgr::S->IsChosen(type)) BoostMgr::S->SetChooseBoost(type, false);
}

// --- what happens in the level ---

void UIPropsItems::OnBoostRefresh(int, Tovin::Args) { Refresh(); }

void UIPropsItems::OnSkillUsed(int, Tovin::Args args) {
    // The event reaches every enabled item, but only one of the type used pays for it. All of them
    // refresh.
    if (args.Count() > 0 && args.Get<BoostType>(0) == type)
        GameDataMgr::S->GetPropsDbData().ReduceCountFromType(type, 1);
    Refresh();
}

void UIPropsItems::OnTouchEmptyPlace(int, Tovin::Args args) {
    // The sender has to give the place as a Vec3, of which x and y are used. A touch on this item
    // itself doesn't count as empty, or it could undo its own arming.
    const Engine::Vec2 touch(args.Get<Engine::Vec3>(0));
    if (!Match3Engine::Match3Utils::ScreenPositionIsInsideTheImage(*Node().Rect(), touch) && IsLevelPlaying())
        Close();
}

} // namespace Corvanta::Game
