/*
 * Checks the marks that DotHintMgr hangs on a button and the two numbers it works out for the
 * player from level and tables. The first test reads the button's children after each change, the
 * second sets the current level and asks for both numbers together.
 */
#include "game/ui/home/dot_hint_mgr.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "framework/tables/sheets/td_map_config_table.h"
#include "framework/tables/sheets/td_scenario_table.h"
#include "tests/support/game_test.h"

using namespace Corvanta::Game;

namespace {

class DotHints : public GameTest {};

TEST_F(DotHints, LeaveOneMarkOnAButton) {
    const Tovin::Ref<Tovin::SceneObject> button = Engine::SceneObject::Create("Button");
    button->Add<Engine::RectTransform>();
    // A removed child may still be in the list, so those already gone are skipped. Names are
    // joined, so a second mark would show up in the text.
    const auto marks = [&] {
        std::string names;
        for (const auto* child : button->Children())
            if (!child->IsGone()) names += child->Name();
        return names;
    };
    DotHintMgr::S->AddDot(button, DotHintType::Exclamation, {10, 20});
    // The later mark replaces the earlier one and brings its own position.
    DotHintMgr::S->AddDot(button, DotHintType::Dot, {30, 40});
    EXPECT_EQ(marks(), "2_Dot");
    EXPECT_EQ(button->Children().back()->Rect()->AnchoredPosition(), Engine::Vec2(30, 40));
    DotHintMgr::S->AddDot(button, DotHintType::None, {0, 0});
    EXPECT_EQ(marks(), "");
    // Nothing is left to remove here, and the call must cope with that.
    DotHintMgr::S->RemoveDot(button);
}

TEST_F(DotHints, CountWhatWaitsForThePlayer) {
    StartGame();
    // A map counts once the player is past its last level: at 20 only map 101 does, at 21 map 102
    // as well. Map 104 ends at 5 but isn't counted behind the unfinished 103. Chapters too need a
    // level beyond their own, and chapter 1 isn't counted at all.
    Tovin::TDMapConfigTable::Parse("A\tB\nint\tint\nMapID\tLevelEnd\n101\t10\n102\t20\n103\t50\n104\t5\n");
    Tovin::TDScenarioTable::Parse("A\tB\nint\tint\nChapterID\tLevelID\n1\t1\n2\t3\n3\t20\n4\t21\n");
    const auto counts = [](int level) {
        GameDataMgr::S->GetLevelInfoData().currentLevel = level;
        return std::pair(DotHintMgr::S->GetMapRewardNum(), DotHintMgr::S->GetMapStoryShowItemNum());
    };
    EXPECT_EQ(counts(1), std::pair(0, 0));
    EXPECT_EQ(counts(20), std::pair(1, 1));
    EXPECT_EQ(counts(21), std::pair(2, 2));
    // A claimed map leaves the map number and doesn't touch the stories.
    GameDataMgr::S->GetPlayerInfoData().AddMapRewardId(101);
    EXPECT_EQ(counts(21), std::pair(1, 2));
}

} // namespace
