/*
 * Checks the tutorial that comes between the start panel and play: what it shows, which touches it
 * lets through and when it gives way. PlayTutorial writes the steps into a small level, loads it
 * and begins; the tests then touch the board with PlayTest's finger and read the panel and the
 * level's state. The finished event is the only one listened to, so the size of heard is its
 * count. That a tutorial was shown is kept in the settings, which outlive the level.
 */
#include "match3/play/tutorial/match3_tutorial_panel.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/scenes.h"
#include "engine/storage/settings.h"
#include "framework/resources/res_mgr.h"
#include "framework/ui/ui_mgr.h"
#include "match3/play/tutorial/match3_tutorial_mask.h"
#include "match3/play/tutorial/tutorial_data.h"
#include "tests/match3/play/play_test.h"

using namespace Match3Engine;
using Tovin::UIID;
using Tovin::UIMgr;

namespace {

class TutorialTest : public PlayTest {
protected:
    // The panel has to be known to the UI tables before a level asks for it, so this is done ahead
    // of any load.
    TutorialTest() {
        Tovin::ResMgr::S->InitResMgr();
        Tovin::PanelData::PREFIX_PATH = "Resources/UI/Panels/{0}";
        Tovin::UIDataTable::SetABMode(true);
        Tovin::UIDataTable::AddPanelData(UIID::Match3TutorialPanel, nullptr,
                                         "GamePanels/Match3TutorialPanel/Match3TutorialPanel", false, 0);
        Listen({Match3EventID::OnMatch3TutorialManagerFinished});
    }
    // Cells of the steps are written row, column.
    void PlayTutorial(const std::string& steps) {
        // The steps are JSON objects with commas between them and no brackets around. Unlike Play,
        // this adds no targets.
        Load(R"({"moves": 20, "entries": "marked", "board": ["2341", "1123", "3412"],
                 "tutorial": {"isOpenTutorialData": true, "dataList": [)" +
             steps + "]}}");
        StepSeconds(0.5);
        // With a tutorial open the level doesn't get to play, so Begin runs through all its 60
        // frames and returns with the first step on show.
        Begin();
    }
    // Empty while no panel is open, so IsShown may be called only during a tutorial.
    static Engine::Ref<Match3TutorialPanel> Panel() {
        return UIMgr::S->FindPanel<Match3TutorialPanel>(UIID::Match3TutorialPanel);
    }
    static bool IsShown(const char* node) { return Panel()->Node().Find(node)->IsActiveSelf(); }
    // Moves the 1 in row 2, column 2 up, which makes row 1 read 1113. The lit cells are the two
    // that change places and the two other reds of the match.
    static constexpr const char* kSwap =
        R"({"ForceSlipeHandMovePos": [[2, 2], [1, 2]], "MaskItemIndex": [[2, 2], [1, 2], [1, 1], [1, 0]], "HeadPos": [0, 1]})";
};

TEST_F(TutorialTest, LevelWithoutOneBeginsAtOnce) {
    Play({"2341", "1123", "3412"});
    StepSeconds(0.2);
    EXPECT_TRUE(Level()->IsLevelPlaying());
    // The finished event comes even where there was no tutorial, but no guide key is written.
    EXPECT_EQ(heard.size(), 1u);
    EXPECT_FALSE(Panel());
    EXPECT_FALSE(Engine::Settings::Has(Match3TutorialPanel::GetGuideKeyByLevel(Level()->CurLevel())));
}

TEST_F(TutorialTest, OnlyTheShownSwapIsPossible) {
    PlayTutorial(kSwap);
    ASSERT_TRUE(Level()->IsLevelTutorial());
    EXPECT_TRUE(IsShown("Dark"));
    EXPECT_TRUE(IsShown("Hand"));
    // Another pair of cells first, then the right piece in the wrong direction. Neither may end
    // the step.
    Swipe({0, 1}, {1, 0});
    StepSeconds(0.5);
    Swipe({2, 2}, {-1, 0});
    StepSeconds(0.5);
    EXPECT_TRUE(Level()->IsLevelTutorial());

    Swipe({2, 2}, {0, -1});
    // Kept short: the level has no target, so the first piece that goes wins it and it would no
    // longer be playing.
    StepSeconds(0.1);
    EXPECT_TRUE(Level()->IsLevelPlaying());
    EXPECT_EQ(heard.size(), 1u);
    EXPECT_FALSE(Panel());
}

TEST_F(TutorialTest, SpeakerCoversNothingThatIsLit) {
    for (const char* cells : {"[0, 0], [0, 3]", "[2, 1], [1, 2]", "[0, 0], [1, 1], [2, 2]"}) {
        PlayTutorial(std::string(R"({"HeadPos": [1, 1], "MaskItemIndex": [)") + cells + "]}");
        const auto head = Panel()->Node().Find("Head")->Rect();
        // Brought from the head's own space into the panel's, where the lit cells are given too.
        const Engine::Rect speech{head->LocalRect().min + Engine::Vec2(head->Node().LocalPosition()),
                                  head->Size()};
        const Engine::Rect screen = Panel()->Node().Rect()->LocalRect();
        EXPECT_TRUE(screen.Contains(speech.min) && screen.Contains(speech.Max())) << cells;
        for (const Engine::Rect& cell : Panel()->Node().Find("Dark")->Get<Match3TutorialMask>()->Lit()) {
            // The overlap of both rectangles. It has an area only if both sides are positive, so
            // edges that touch are allowed.
            const Engine::Vec2 shared = glm::min(speech.Max(), cell.Max()) - glm::max(speech.min, cell.min);
            EXPECT_FALSE(shared.x > 0 && shared.y > 0) << cells;
        }
        Leave();
        // Each round plays level 9000 again, and a guide key left behind would keep the next
        // tutorial from opening.
        Engine::Settings::Delete(Match3TutorialPanel::GetGuideKeyByLevel(9000));
    }
}

TEST_F(TutorialTest, IsShownOnce) {
    PlayTutorial(kSwap);
    Swipe({2, 2}, {0, -1});
    StepSeconds(0.1);
    Leave();
    PlayTutorial(kSwap);
    EXPECT_TRUE(Level()->IsLevelPlaying());
}

TEST_F(TutorialTest, StepsFollowEachOther) {
    PlayTutorial(std::string(R"({"MaskItemIndex": [[0, 0]], "SlipeHandMovePos": [[0, 0], [0, 1]]}, )") +
                 kSwap);
    // Any tap will do, also beside the light cells.
    Tap({3, 2});
    EXPECT_FALSE(IsShown("Dark"));
    // The index moves on at once, while the next step is seen only after the pause.
    EXPECT_EQ(Panel()->TutorialIndex(), 1);
    // In between nothing can be moved.
    Swipe({2, 2}, {0, -1});
    EXPECT_EQ(Hand()->CurMoveCount(), 0);
    StepSeconds(1.1);
    EXPECT_TRUE(IsShown("Dark"));
    Swipe({2, 2}, {0, -1});
    StepSeconds(0.1);
    EXPECT_TRUE(Level()->IsLevelPlaying());
}

TEST_F(TutorialTest, StepsWithNothingToShowArePassedOver) {
    // The second step has a text but neither cells nor a hand, so the level plays on without
    // another touch.
    PlayTutorial(std::string(kSwap) + R"(, {"TutorialStr": "Lesson"})");
    Swipe({2, 2}, {0, -1});
    StepSeconds(0.1);
    EXPECT_TRUE(Level()->IsLevelPlaying());
}

TEST_F(TutorialTest, MoveBesideTheBoardIsNotWaitedFor) {
    // The board has rows 0 to 2, so a move to row 3 can't be made. Were it waited for, the level
    // would never begin; any tap ends the step instead.
    PlayTutorial(R"({"ForceSlipeHandMovePos": [[2, 2], [3, 2]], "MaskItemIndex": [[2, 2]]})");
    ASSERT_TRUE(Level()->IsLevelTutorial());
    Tap({0, 0});
    StepSeconds(0.1);
    EXPECT_TRUE(Level()->IsLevelPlaying());
}

TEST_F(TutorialTest, LightCellsHaveOneOutline) {
    Play({"2341", "1123", "3412"});
    // Corners go clockwise from the upper left: 1 where both sides are dark, 0 where just one is
    // light, -1 where both are light but the cell across is dark.
    const Match3TutorialMask::Squares light{At({1, 0}), At({0, 1}), At({1, 1})};
    // Left and upper neighbours are light, the one across the corner isn't.
    EXPECT_EQ(Match3TutorialMask::GetCorners(*At({1, 1}), light), Engine::Vec4(-1, 0, 1, 0));
    EXPECT_EQ(Match3TutorialMask::GetCorners(*At({1, 0}), light), Engine::Vec4(1, 1, 0, 0));
}

TEST(TutorialData, StepsEndAtTheLast) {
    // Data as constructed holds one step, yet doesn't count as a tutorial that was set.
    const TutorialData data;
    EXPECT_NE(data.GetTutorialDetailData(0), nullptr);
    EXPECT_EQ(data.GetTutorialDetailData(1), nullptr);
    EXPECT_FALSE(Match3TutorialPanel::IsSetTutorialData(data));
}

} // namespace
