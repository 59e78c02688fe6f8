/*
 * Keeps two lists of boosters, each holding a type at most once: those chosen for a level and
 * those that lie on its board. Choosing and laying fill the lists, and SpendLevelUsedProp turns
 * the second into a charge through GameShell. Init empties the second list and leaves the choices
 * alone.
 */
#include "match3/play/skills/prop_mgr.h"

#include <algorithm>

#include "match3/play/game_shell.h"

namespace Match3Engine {
namespace {

void AddOnce(std::vector<BoostType>& list, BoostType type) {
    if (std::find(list.begin(), list.end(), type) == list.end()) list.push_back(type);
}

} // namespace

void PropMgr::Init() {
    // What lay on the board of a level that was left before its first move costs nothing.
    ClearLevelUsedProp();
}

void PropMgr::OnPropSelected(BoostType type) { AddOnce(m_SelectedPropList, type); }
void PropMgr::OnPropDeselected(BoostType type) { std::erase(m_SelectedPropList, type); }
void PropMgr::AddLevelUsedProp(BoostType type) { AddOnce(m_LevelUsedPropList, type); }

// Takes one of each type on the list. The list is emptied afterwards, so a second call before
// anything is added takes nothing.
void PropMgr::SpendLevelUsedProp() {
    for (const BoostType type : m_LevelUsedPropList) GameShell::S->ReduceCountFromType(type, 1);
    ClearLevelUsedProp();
}

const char* PropMgr::GetPropIDByBoostType(BoostType type) {
    switch (type) {
        case BoostType::FreeMove:
            return "Hand";
        case BoostType::ExplodeArea:
            return "Hammer";
        case BoostType::Item_Umbrella:
            return "Umbrella";
        case BoostType::Item_BigBomb:
            return "Bottle_b";
        case BoostType::CrossClear:
            return "Scissors";
        case BoostType::Item_HorizontalAndVertical:
            return "Bottle_s";
        default:
            return "";
    }
}

} // namespace Match3Engine
