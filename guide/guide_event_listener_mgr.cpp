/*
 * Turns the progress of a level into the events that guides wait for. After Init the two board
 * events drive it: the end of the preparation sends the level's BeforeLesson debuts at once, the
 * end of the tutorial sends the AfterLesson ones with a delay. CheckIsEnterDressPanelGuide runs
 * only when asked and sends one event at most. Nothing is remembered here; the level and the saved
 * guides decide.
 */
#include "guide/guide_event_listener_mgr.h"

#include "framework/core/config/app_config.h"
#include "framework/core/time/timer.h"
#include "framework/guide/guide_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "match3/board/match3_define.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/event_id.h"
#include "match3/play/skills/booster_debut.h"

namespace Corvanta::Game {

using Match3Engine::BoosterDebut;
using Match3Engine::DebutsAt;
using Match3Engine::Match3EventID;
using Tovin::EventSystem;

static void SendLater(EventID event, float delay) {
    // The event is captured by value, since the call comes long after this function has returned.
    Tovin::Timer::S->Post2Really([event](int) { EventSystem::S->Send(event, 1); }, delay);
}

void GuideEventListenerMgr::Init() {
    EventSystem::S->Register(Match3EventID::OnLevelPreparingFinished,
                             Engine::Bind<&GuideEventListenerMgr::OnLevelPreparingMethod>(this));
    EventSystem::S->Register(Match3EventID::OnMatch3TutorialManagerFinished,
                             Engine::Bind<&GuideEventListenerMgr::OnTutorialManagerFinishedMethod>(this));
}

void GuideEventListenerMgr::OnLevelPreparingMethod(int, Tovin::Args) {
    for (const auto& debut : DebutsAt(LevelMgrExtend::S->GetLevelId(), BoosterDebut::Moment::BeforeLesson))
        EventSystem::S->Send(debut.event);
}

void GuideEventListenerMgr::OnTutorialManagerFinishedMethod(int, Tovin::Args) {
    const int level = LevelMgrExtend::S->GetLevelId();
    // In level 1 this goes out well before the debuts, which wait 3.
    if (level == 1) SendLater(EventID::OnFirstLevelTrigger, 0.5f);
    for (const auto& debut : DebutsAt(level, BoosterDebut::Moment::AfterLesson)) SendLater(debut.event, 3);
}

bool GuideEventListenerMgr::CheckIsEnterDressPanelGuide() {
    using namespace Match3Engine::Match3Define;
    if (!Tovin::AppConfig::S || !Tovin::AppConfig::S->isGuideActive()) return false;
    const struct {
        int fromLevel, guide;
        EventID event;
    } kGuides[] = {{2, TUTORIAL_ENTER_DRESS_PANEL_TRIGGER, EventID::OnGuideEnterDressPanelTrigger},
                   {3, TUTORIAL_ENTER_SHOES_PANEL_TRIGGER, EventID::OnGuideEnterShoesPanelTrigger},
                   {11, TUTORIAL_ENTER_MAP_PANEL_TRIGGER, EventID::OnGuideEnterMapTrigger}};
    // The first row that fits wins, so the order is the priority. In level 5 with the dress guide
    // finished, the first row is skipped and the shoes event is sent; the map row needs level 11.
    // Until its guide counts as finished, a row is sent again at the next call.
    for (const auto& [fromLevel, guide, event] : kGuides) {
        if (LevelMgrExtend::S->GetLevelId() < fromLevel || Tovin::GuideMgr::S->IsGuideFinish(guide)) continue;
        EventSystem::S->Send(event);
        return true;
    }
    return false;
}

} // namespace Corvanta::Game
