/*
 * Two ways by which GuideEventListenerMgr tells that a guide is due are checked against tables.
 * During a level it answers events of the match-3 part with a guide event, at once or some seconds
 * later. At home it is asked directly and decides by the current level and the guides recorded as
 * done. In both tests a listener keeps the number of the last guide event in a local variable.
 */
#include "guide/guide_event_listener_mgr.h"

#include "framework/core/config/app_config.h"
#include "framework/core/saves/data_record.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/event_id.h"
#include "tests/support/booster_debuts.h"
#include "tests/support/game_test.h"

using namespace Corvanta::Game;
using Match3Engine::BoostType;
using Match3Engine::Match3EventID;
using Tovin::EventSystem;

using GuideEventListenerMgrTest = GameTest;

TEST_F(GuideEventListenerMgrTest, TellsTheGuidesOfTheirLevels) {
    struct Case {
        int level;
        Match3EventID happened;
        EventID told;
        int secondsLater;
    };
    // The booster levels come from DebutOf instead of fixed numbers, so the table follows when a
    // booster's first level is moved.
    const Case cases[] = {
        {DebutOf(BoostType::ExplodeArea).level, Match3EventID::OnLevelPreparingFinished,
         EventID::OnClickExplodeAreaTrigger, 0},
        {DebutOf(BoostType::CrossClear).level, Match3EventID::OnLevelPreparingFinished,
         EventID::OnClickCrossClearTrigger, 0},
        {DebutOf(BoostType::FreeMove).level, Match3EventID::OnLevelPreparingFinished,
         EventID::OnClickFreeMoveTrigger, 0},
        {1, Match3EventID::OnMatch3TutorialManagerFinished, EventID::OnFirstLevelTrigger, 1},
        {DebutOf(BoostType::PowerUmbrellaInGame).level, Match3EventID::OnMatch3TutorialManagerFinished,
         EventID::OnUsePowerUmbrellaTrigger, 4},
    };
    StartGame();
    // Init comes before the events are sent, as the manager has to be listening by then.
    GuideEventListenerMgr::S->Init();
    int told = 0;
    for (const Case& c : cases)
        EventSystem::S->Register(c.told, [&told](int key, Tovin::Args) { told = key; });
    for (const Case& c : cases) {
        GameDataMgr::S->GetLevelInfoData().currentLevel = c.level;
        told = 0;
        EventSystem::S->Send(c.happened);
        // A guide event with a delay must not have come yet, and one without must be there before
        // any time passes.
        EXPECT_EQ(told != 0, c.secondsLater == 0) << c.level;
        PassSeconds(c.secondsLater);
        EXPECT_EQ(told, static_cast<int>(c.told)) << c.level;
    }
}

TEST_F(GuideEventListenerMgrTest, KnowsWhichGuideIsDueAtHome) {
    struct Case {
        int level;
        std::vector<const char*> done;
        int told; // 0: none
    };
    // Guides once recorded stay recorded in the cases after them. That works because each list
    // holds at least the guides of the list before it, so new rows must keep to this order. Levels
    // 2 and 3 show both conditions: level 2 with guide_9 done gives nothing, and level 3 with the
    // same record gives 59.
    const Case cases[] = {{1, {}, 0},
                          {2, {}, 56},
                          {2, {"guide_9"}, 0},
                          {3, {"guide_9"}, 59},
                          {10, {"guide_9", "guide_11"}, 0},
                          {11, {"guide_9", "guide_11"}, 47},
                          {11, {"guide_9", "guide_11", "guide_13"}, 0}};
    StartGame();
    int told = 0;
    for (const int event : {47, 56, 59})
        EventSystem::S->Register(event, [&told](int key, Tovin::Args) { told = key; });
    for (const Case& c : cases) {
        GameDataMgr::S->GetLevelInfoData().currentLevel = c.level;
        for (const char* guide : c.done) Tovin::DataRecord::S->SetBool(guide, true);
        told = 0;
        // The return value and the event have to agree: true exactly when one was sent.
        EXPECT_EQ(GuideEventListenerMgr::S->CheckIsEnterDressPanelGuide(), c.told != 0) << c.level;
        EXPECT_EQ(told, c.told) << c.level;
    }
}
