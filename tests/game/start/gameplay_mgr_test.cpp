/*
 * Takes GameplayMgr from its preparation through starting levels to the way home, and checks the
 * events, reports and counts that come of it. Listeners append what they hear to one shared text,
 * so a single comparison covers both content and order. Work that spreads over frames moves on
 * only while a test steps the game.
 */
#include "game/play/gameplay_mgr.h"

#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/scenes.h"
#include "engine/storage/settings.h"
#include "framework/core/platform/services_above.h"
#include "framework/tables/sheets/td_map_config_table.h"
#include "framework/ui/ui_mgr.h"
#include "game/game_services.h"
#include "game/start/game_world_mgr.h"
#include "game/start/ui_data_module.h"
#include "game/ui/ui_mgr_extend.h"
#include "match3/play/event_id.h"
#include "tests/support/game_test.h"

using namespace Corvanta::Game;
using Tovin::EventSystem;

namespace {

class Gameplay : public GameTest {
protected:
    static void Hear(int key, Tovin::Args) { s_Heard += std::to_string(key) + " "; }
    // Writes the frames since s_Start and the progress, such as "1:0.4" for a report one frame
    // later.
    static void HearProgress(int, Tovin::Args args) {
        s_Heard += std::to_string(Engine::Clock::FrameNumber() - s_Start) + ":" +
                   Tovin::Format("{0} ", args.Get<float>(0));
    }
    // The text is static and outlives a test, so it is emptied before the next one listens.
    Gameplay() {
        UIDataModule::RegisterStaticPanel();
        s_Heard.clear();
        AddCamera();
    }
    // The first scene brings one.
    static void AddCamera() { Engine::SceneObject::Create("Main Camera")->Add<Engine::Camera>(); }

    static inline std::string s_Heard;
    static inline int64_t s_Start = 0;
};

// Writes level reports as id(level,count), and leaves the count out if none was sent. It keeps a
// reference to the test's string, so it must be uninstalled before that string goes.
class Reports final : public Tovin::IDataAnalysis {
public:
    explicit Reports(std::string& heard) : m_Heard(heard) {}
    void CustomEvent(const std::string& id, const std::string&) override { m_Heard += id + " "; }
    void CustomEventDic(const std::string& id, const std::map<std::string, Tovin::Arg>& values) override {
        m_Heard += id + "(" + values.at("LevelID").Get<std::string>();
        if (values.contains("EnterCount"))
            m_Heard += "," + std::to_string(values.at("EnterCount").Get<int>());
        m_Heard += ") ";
    }

private:
    std::string& m_Heard;
};

} // namespace

TEST_F(Gameplay, PreparesPieceByPiece) {
    EventSystem::S->Register(EventID::OnUpdateLoadProgress, Tovin::Bind<&Gameplay::HearProgress>());
    // Must be set before InitGameplay, which sends its first report within the call, on frame 0.
    s_Start = Engine::Clock::FrameNumber();
    GameplayMgr::S->InitGameplay();
    EXPECT_EQ(s_Heard, "0:0.2 ");
    EXPECT_FALSE(GameplayMgr::S->IsInitFinished());
    Step(10);
    // Five pieces of 0.2, one per frame. The frames after the fifth add nothing.
    EXPECT_EQ(s_Heard, "0:0.2 1:0.4 2:0.6 3:0.8 4:1 ");
    EXPECT_TRUE(GameplayMgr::S->IsInitFinished());
}

TEST_F(Gameplay, LetsTheWorldBeginOnceBothTheBarAndThePreparationAreDone) {
    // Either half may finish first. With one done the world must not begin however long the game
    // runs, and with both it begins exactly once.
    for (const bool isBarFirst : {true, false}) {
        const auto finish = [](bool bar) {
            bar ? GameplayMgr::S->LoadingEnd() : GameplayMgr::S->InitGameplay();
        };
        // Otherwise the "World init" of the first round would be found in the second.
        log.clear();
        finish(isBarFirst);
        Step(300);
        EXPECT_FALSE(Logged("World init")) << isBarFirst;
        finish(!isBarFirst);
        Step(300);
        EXPECT_EQ(CountLogged("World init"), 1) << isBarFirst;
        // The second round needs a new run, and with it a new camera, as the constructor added one
        // for the first run only.
        Kill();
        Engine::Application::BeginRun();
        AddCamera();
    }
}

TEST_F(Gameplay, ReportsLevelsAsTheyAreStarted) {
    std::string reports;
    Tovin::ServicesAbove::Install(std::make_unique<Reports>(reports));
    GameDataMgr::S->GetLevelInfoData().currentLevel = 2;
    EXPECT_TRUE(GameplayMgr::S->StartLevel());
    EXPECT_EQ(Engine::Settings::GetInt("Current_level_key"), 2);
    GameplayMgr::S->StartLevel();
    // A report carries the number of earlier starts, so the first says 0 and the second 1, while
    // the stored count is 2 by then.
    EXPECT_EQ(reports, "LevelStart(2,0) LevelStart(2,1) ");
    EXPECT_EQ(GameDataMgr::S->GetLevelInfoData().GetPassLevelCount(2), 2);
    // Takes the reporter out while the string it writes to still exists.
    Tovin::ServicesAbove::Install(std::unique_ptr<Tovin::IDataAnalysis>());
}

TEST_F(Gameplay, BringsThePlayerBackHomeWhenALevelCantBeLoaded) {
    EventSystem::S->Register(EventID::OnEnterMainScene, Tovin::Bind<&Gameplay::Hear>());
    GameDataMgr::S->GetLevelInfoData().currentLevel = 100'000;
    GameplayMgr::S->StartLevel();
    StepSeconds(1);
    // 22 is OnEnterMainScene. A level that failed to load doesn't count as started, and the
    // loading panel doesn't stay open.
    EXPECT_EQ(s_Heard, "22 ");
    EXPECT_TRUE(Logged("Level 100000 is missing"));
    EXPECT_EQ(GameDataMgr::S->GetLevelInfoData().GetPassLevelCount(100'000), 0);
    EXPECT_FALSE(Tovin::UIMgr::S->FindPanel(Tovin::UIID::LoadingPanel));
}

TEST_F(Gameplay, FindsTheMapOfALevel) {
    constexpr const char* kHead = "a\tb\tc\nint\tint\tint\nMapID\tLevelStart\tLevelEnd\n";
    Tovin::TDMapConfigTable::Parse(std::string(kHead) + "101\t1\t10\n102\t10\t20\n103\t40\t50\n");
    // Both ends belong to a map. Level 10 ends map 101 and begins 102, and 102 gets it. Levels 21
    // and 99 lie in no range and fall back to 101.
    for (const auto& [level, map] :
         {std::pair{1, 101}, {9, 101}, {10, 102}, {20, 102}, {21, 101}, {50, 103}, {99, 101}}) {
        EXPECT_EQ(GameplayMgr::GetMapIDFromLevelID(level), map) << level;
    }
    EventSystem::S->Register(EventID::OnMapIDUpdate, Tovin::Bind<&Gameplay::Hear>());
    GameDataMgr::S->GetLevelInfoData().currentLevel = 15;
    // Level 15 lies in map 102. The first call finds a new map and tells of it; the second finds
    // the same one and stays silent.
    GameplayMgr::S->UpdateMapID();
    GameplayMgr::S->UpdateMapID();
    EXPECT_EQ(s_Heard, "88 ");
    // Leaves a table without rows, so these maps don't reach other tests.
    Tovin::TDMapConfigTable::Parse(kHead);
}

TEST_F(Gameplay, ReturnsHomeInOrder) {
    // Registered in the opposite order to the one expected, so the text shows the order of
    // sending: OnEndLevel (15), then OnEnterMainScene (22).
    EventSystem::S->Register(EventID::OnEnterMainScene, Tovin::Bind<&Gameplay::Hear>());
    EventSystem::S->Register(EventID::OnEndLevel, Tovin::Bind<&Gameplay::Hear>());
    Tovin::UIMgrExtend::S->UIBackHome();
    EXPECT_EQ(s_Heard, "15 22 ");
}

TEST_F(Gameplay, LetsTheBackButtonUndoTheLatestFirst) {
    auto& ways = *Tovin::UIMgrExtend::S;
    // Adding key 1 again neither lists it twice nor moves it to the top: it keeps its place below
    // 2, so 2 is undone first. Each step back uses up its action, which ends the loop.
    for (const int key : {1, 2, 1})
        ways.AddAction(key, [key] { s_Heard += "back" + std::to_string(key) + " "; });
    while (ways.NeedShowBackBtn()) ways.BackBtnDoAction();
    EXPECT_EQ(s_Heard, "back2 back1 ");
}
