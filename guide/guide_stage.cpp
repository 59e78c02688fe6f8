#include "guide/guide_stage.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/enum_name.h"
#include "engine/input/input.h"
#include "engine/scene/scene_object.h"
#include "framework/ui/abstract_panel.h"
#include "framework/ui/ui_mgr.h"
#include "game/data/game_data_mgr.h"
#include "game/play/boost_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "game/ui/playing/playing_panel.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/match3_move_tip_mgr.h"
#include "match3/play/tutorial/match3_tutorial_panel.h"

namespace Corvanta::Game {

using Match3Engine::BoostType;
using Match3Engine::Match3EngineMgr;
using Match3Engine::Match3TutorialPanel;
using Tovin::PanelRole;
using Tovin::UIID;
using Tovin::UIMgr;

static const Engine::RegisterComponent<GuideStage> registeredGuideStage;

// --- the level ---

static constexpr float kRest = 0.25f;

// Neither pieces are on their way nor a finger that may move one.
static bool IsQuiet(const Match3Engine::Match3LevelMgr& level) {
    return !Engine::Input::PointerIsDown() && level.IsBoardAtRest();
}

static bool IsGuideShown() {
    const auto isOpen = [](UIID panel) { return bool(UIMgr::S->FindPanel(panel)); };
    return isOpen(UIID::GuideMaskPanel) || isOpen(UIID::MyGuidePanel) ||
           isOpen(UIID::MyGuidePanelTwoHighlightTarget);
}

// Between two matches of one move the board may stand still for a moment. Once a guide is shown, the finger
// is its own.
bool GuideStage::IsBoardAtRest(const Match3Engine::Match3LevelMgr& level) const {
    return m_SecondsAtRest >= kRest && m_HasMove && (IsGuideShown() || IsQuiet(level));
}

void GuideStage::OnFrame() {
    const auto level = Match3EngineMgr::S ? Match3EngineMgr::S->Match3LevelMgr() : nullptr;
    if (!Node().Get<PlayingPanel>() || !level || IsGuideShown()) return;
    const bool wasAtRest = m_SecondsAtRest >= kRest;
    m_SecondsAtRest = IsQuiet(*level) ? m_SecondsAtRest + Engine::Clock::FrameTime() : 0;
    if (m_SecondsAtRest < kRest || wasAtRest) return;
    m_HasMove = Match3Engine::Match3MoveTipMgr::GetNextCombine().has_value();
    // Steps look for their nodes when the panels are sorted.
    UIMgr::S->SetPanelSortingOrderDirty();
}

// Boosters are shown before the level's own lesson, which waits for that; all else once the player may play.
// So two guides never come at once.
bool GuideStage::IsTimeInLevelFor(const Tovin::SceneObject& node) const {
    const auto level = Match3EngineMgr::S ? Match3EngineMgr::S->Match3LevelMgr() : nullptr;
    if (!level) return false;
    if (!node.Get<UIPropsItems>()) return level->IsLevelPlaying() && IsBoardAtRest(*level);
    const auto lesson = UIMgr::S->FindPanel<Match3TutorialPanel>(UIID::Match3TutorialPanel);
    return level->IsLevelTutorial() && lesson && lesson->IsWaitingForGuide();
}

// --- boosters ---

static std::vector<BoostType> Boosters() {
    std::vector<BoostType> all;
    for (int type = 0; type < static_cast<int>(BoostType::None); ++type) {
        const auto boost = static_cast<BoostType>(type);
        if (BoostMgr::IsSkill(boost) || BoostMgr::IsProp(boost)) all.push_back(boost);
    }
    return all;
}

// Of its kind, among those that the player has by now. A guide for an older one may have been broken off long
// ago.
static bool IsNewest(BoostType boost) {
    const PropsDbData& props = GameDataMgr::S->GetPropsDbData();
    const int level = LevelMgrExtend::S->GetLevelId();
    int since = 0;
    props.CheckPropsIsUnlock(boost, level, since);
    const std::vector<BoostType> all = Boosters();
    return std::none_of(all.begin(), all.end(), [&](BoostType other) {
        int otherSince = 0;
        return BoostMgr::IsSkill(other) == BoostMgr::IsSkill(boost) &&
               props.CheckPropsIsUnlock(other, level, otherSince) && otherSince > since;
    });
}

// One that ran out would only be offered for sale.
static bool IsWorthShowing(const Tovin::SceneObject& node) {
    const std::vector<BoostType> all = Boosters();
    const auto boost = std::find_if(all.begin(), all.end(),
                                    [&](BoostType type) { return node.Name() == Engine::EnumName(type); });
    return boost == all.end() || (BoostMgr::S->GetBoostCount(*boost) > 0 && IsNewest(*boost));
}

// --- the whole ---

Tovin::Ref<Tovin::SceneObject> GuideStage::Find(const std::string& path) const {
    const auto node = Node().Find(path);
    if (!node || !node->IsActive() || !IsInFront() || !IsWorthShowing(*node)) return nullptr;
    return !Node().Get<PlayingPanel>() || IsTimeInLevelFor(*node) ? node : nullptr;
}

bool GuideStage::IsInFront() const {
    const auto panel = Node().Get<Tovin::AbstractPanel>();
    return panel && panel->hasOpen() &&
           UIMgr::S->FindTopPanel({PanelRole::Screen, PanelRole::Window, PanelRole::Errand}) == panel->uiID();
}

} // namespace Corvanta::Game
