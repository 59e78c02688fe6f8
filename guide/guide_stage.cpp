#include "guide/guide_stage.h"

#include "engine/base/enum_name.h"
#include "engine/scene/scene_object.h"
#include "framework/ui/abstract_panel.h"
#include "framework/ui/ui_mgr.h"
#include "game/play/boost_mgr.h"
#include "game/ui/playing/playing_panel.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/tutorial/match3_tutorial_panel.h"

namespace Corvanta::Game {

using Match3Engine::Match3EngineMgr;
using Match3Engine::Match3TutorialPanel;
using Tovin::EngineUI;
using Tovin::UIID;
using Tovin::UIMgr;

static const Engine::RegisterComponent<GuideStage> registeredGuideStage;

// Boosters are shown before the level's own lesson, which waits for that; all else once the player may play.
// So two guides never come at once.
static bool IsTimeInLevelFor(const Tovin::SceneObject& node) {
    const auto level = Match3EngineMgr::S ? Match3EngineMgr::S->Match3LevelMgr() : nullptr;
    if (!level) return false;
    if (!node.Get<UIPropsItems>()) return level->IsLevelPlaying();
    const auto lesson = UIMgr::S->FindPanel<Match3TutorialPanel>(UIID::Match3TutorialPanel);
    return level->IsLevelTutorial() && lesson && lesson->IsWaitingForGuide();
}

// A booster that ran out would only be offered for sale.
static bool IsInStock(const Tovin::SceneObject& node) {
    for (int type = 0; type < static_cast<int>(Match3Engine::BoostType::None); ++type) {
        const auto boost = static_cast<Match3Engine::BoostType>(type);
        if ((BoostMgr::IsSkill(boost) || BoostMgr::IsProp(boost)) && node.Name() == Engine::EnumName(boost))
            return BoostMgr::S->GetBoostCount(boost) > 0;
    }
    return true;
}

Tovin::Ref<Tovin::SceneObject> GuideStage::Find(const std::string& path) const {
    const auto node = Node().Find(path);
    if (!node || !node->IsActive() || !IsInFront() || !IsInStock(*node)) return nullptr;
    return !Node().Get<PlayingPanel>() || IsTimeInLevelFor(*node) ? node : nullptr;
}

bool GuideStage::IsInFront() const {
    // What guides show themselves, what belongs to the panel, and what passes by without being in the way.
    static const std::vector<Tovin::AnyUIID> kNotInTheWay{
        UIID::MyGuidePanel,           UIID::MyGuidePanelTwoHighlightTarget,
        UIID::MyGuideTipsPanel,       UIID::GuideMaskPanel,
        UIID::NoMaskClickPanel,       UIID::WorldGuideClickPanel,
        UIID::TopGuideMaskPanel,      EngineUI::GuideHandPanel,
        EngineUI::HighlightMaskPanel, UIID::Match3TutorialPanel,
        UIID::SkillUsePanel,          UIID::ChooseMaskPanel,
        UIID::BlurMaskPanel,          UIID::TopMaskPanel,
        UIID::TopPartPanel,           UIID::FloatMsgPanel,
        EngineUI::FloatMessagePanel,  EngineUI::LightMessagePanel,
        UIID::UIParticalPanel,        UIID::LogPanel};
    const auto panel = Node().Get<Tovin::AbstractPanel>();
    return panel && panel->hasOpen() && UIMgr::S->FindTopPanel(kNotInTheWay, false) == panel->uiID();
}

} // namespace Corvanta::Game
