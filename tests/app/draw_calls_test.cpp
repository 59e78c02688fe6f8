/*
 * Keeps the number of draw calls low on levels 17, 30 and 40, first with the board left alone and
 * then while two neighbouring umbrellas are swapped. The game is started again between levels, and
 * the highest count over several seconds is what has to stay under the limit.
 */
#include "engine/render/renderer.h"
#include "engine/scene/scene_object.h"
#include "game/data/game_data_mgr.h"
#include "game/play/gameplay_mgr.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/tutorial/match3_tutorial_panel.h"
#include "tests/support/whole_game.h"

using namespace Corvanta::Game;
using namespace Match3Engine;

namespace {

class DrawCalls : public WholeGameTest {
protected:
    static void Enter(int level) {
        GameDataMgr::S->GetLevelInfoData().currentLevel = level;
        Engine::Settings::SetInt(Match3TutorialPanel::GetGuideKeyByLevel(level), 1); // no lesson
        GameplayMgr::S->StartLevel();
    }
    // The most that a frame took.
    static size_t Most(double seconds) {
        size_t most = 0;
        // Samples 20 times a second: Most(7) compares 140 counts.
        for (int i = 0; i < static_cast<int>(seconds * 20); ++i) {
            Play(0.05);
            most = std::max(most, Engine::Renderer::CountDrawCalls());
        }
        return most;
    }
};

TEST_F(DrawCalls, AreFewOnTheMostColourfulBoards) {
    StartAndGoHome();
    EXPECT_LT(Engine::Renderer::CountDrawCalls(), 40u);
    for (const int level : {17, 30, 40}) {
        Enter(level);
        EXPECT_LT(Most(7), 60u) << level;
        // Asks the square each time, since changing the type may put another item there.
        const auto item = [](int column) {
            return Match3EngineMgr::S->Match3LevelMgr()->GetSquare(column, 4)->ItemController();
        };
        for (const int column : {4, 5}) item(column)->SetNextType(ElementSubType::Item_Umbrella);
        Play(0.5);
        ASSERT_EQ(item(5)->GetElementSubType(), ElementSubType::Item_Umbrella) << level;
        item(4)->OnSwitched(item(4), item(5));
        const size_t umbrellas = Most(5);
        EXPECT_LT(umbrellas, 40u) << level;
        // Without a lower bound, a board that draws next to nothing would pass as well.
        EXPECT_GT(umbrellas, 3u) << level;
        Close();
        StartAgain();
        Play(3);
    }
}

} // namespace
