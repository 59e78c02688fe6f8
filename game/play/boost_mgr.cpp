/*
 * Stands between the screens and those who keep the boosters. Counts come from the player's saved
 * data, and a choice is passed to SkillMgr or PropMgr according to the kind of booster. The
 * questions about what is chosen are answered by asking those two again, so no second copy of the
 * choice can drift apart from theirs. Only the row last offered for sale is kept here.
 */
#include "game/play/boost_mgr.h"

#include <algorithm>

#include "framework/core/platform/custom_extensions_services.h"
#include "game/data/game_data_mgr.h"
#include "game/play/temp_level_manager.h"
#include "game/ui/ui_mgr_extend.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/skills/prop_mgr.h"
#include "match3/play/skills/skill_mgr.h"

namespace Corvanta::Game {

using Match3Engine::BoostType;
using Match3Engine::Match3EngineMgr;
using Match3Engine::PropMgr;

bool BoostMgr::IsSkill(BoostType type) {
    return type == BoostType::FreeMove || type == BoostType::ExplodeArea || type == BoostType::CrossClear;
}

bool BoostMgr::IsProp(BoostType type) {
    return type == BoostType::Item_Umbrella || type == BoostType::Item_BigBomb ||
           type == BoostType::Item_HorizontalAndVertical;
}

int BoostMgr::GetBoostCount(BoostType type) const {
    // Stays -1 where the inventory doesn't know the type. Callers test for more than 0, so an
    // unknown booster counts as one the player doesn't have.
    int count = -1;
    GameDataMgr::S->GetPropsDbData().GetCountFromType(type, count);
    return count;
}

bool BoostMgr::CheckCanSelect(BoostType type) {
    if (GetBoostCount(type) > 0) return true;
    // Set before the panel opens, so that SelectItems already gives the right row by then.
    m_SelectTDBoostItems = Tovin::TDBoostItemsTable::GetBoostItemByType(type);
    Tovin::UIMgrExtend::S->OpenBuyBoostPanel(type);
    return false;
}

void BoostMgr::BuyBoost(Tovin::Run<bool> callback, Tovin::Run<> pay) {
    Tovin::CustomExtensions::PlayAd("PlayAdBuyBoost", std::move(callback), "Reward0", "MainReward",
                                    std::move(pay));
}

void BoostMgr::SetChooseBoost(BoostType type, bool isToSelect, const Tovin::Ref<Tovin::SceneObject>& icon) {
    // Only choosing needs a booster in stock. Letting go of one must work even when the count has
    // dropped to 0, or it would stay chosen.
    if (isToSelect && GetBoostCount(type) <= 0) return;
    // The two kinds don't overlap, and a type that is neither is ignored. A new booster has to be
    // added to IsSkill or IsProp to be choosable.
    if (IsSkill(type)) {
        const auto skills = Match3EngineMgr::S->SkillMgr();
        isToSelect ? skills->OnSkillSelected(type, icon) : skills->OnSkillDeselected(type);
    } else if (IsProp(type)) {
        isToSelect ? PropMgr::S->OnPropSelected(type) : PropMgr::S->OnPropDeselected(type);
    }
}

BoostType BoostMgr::CurSelectedBoostType() const {
    // Screens may ask while there is no board, and then no skill is armed.
    return Match3EngineMgr::S ? Match3EngineMgr::S->SkillMgr()->CurSkillType() : BoostType::None;
}

std::vector<BoostType> BoostMgr::ActivedBoostTypeList() const {
    std::vector<BoostType> chosen = PropMgr::S->SelectedPropList();
    // None is left out, so the list is empty when nothing is chosen. The skill comes last, after
    // the props.
    if (const BoostType skill = CurSelectedBoostType(); skill != BoostType::None) chosen.push_back(skill);
    return chosen;
}

bool BoostMgr::IsChosen(BoostType type) const {
    const std::vector<BoostType> chosen = ActivedBoostTypeList();
    return std::find(chosen.begin(), chosen.end(), type) != chosen.end();
}

void BoostMgr::ResetBoost() { TempLevelManager::ClearData(); }

} // namespace Corvanta::Game
