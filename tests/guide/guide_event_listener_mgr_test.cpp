#include "guide/guide_event_listener_mgr.h"

#include "match3/board/match3_event_id.h"
#include "match3/play/event_id.h"
#include "tests/support/game_test.h"

using namespace Corvanta::Game;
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
    const Case cases[] = {
        {9, Match3EventID::OnLevelPreparingFinished, EventID::OnClickExplodeAreaTrigger, 0},
        {27, Match3EventID::OnLevelPreparingFinished, EventID::OnClickCrossClearTrigger, 0},
        {36, Match3EventID::OnLevelPreparingFinished, EventID::OnClickFreeMoveTrigger, 0},
        {1, Match3EventID::OnMatch3TutorialManagerFinished, EventID::OnFirstLevelTrigger, 1},
        {9, Match3EventID::OnMatch3TutorialManagerFinished, EventID::OnUsePowerUmbrellaTrigger, 4},
    };
    StartGame();
    GuideEventListenerMgr::S->Init();
    int told = 0;
    for (const Case& c : cases)
        EventSystem::S->Register(c.told, [&told](int key, Tovin::Args) { told = key; });
    for (const Case& c : cases) {
        GameDataMgr::S->GetLevelInfoData().currentLevel = c.level;
        told = 0;
        EventSystem::S->Send(c.happened);
        EXPECT_EQ(told != 0, c.secondsLater == 0) << c.level;
        PassSeconds(c.secondsLater);
        EXPECT_EQ(told, static_cast<int>(c.told)) << c.level;
    }
}
