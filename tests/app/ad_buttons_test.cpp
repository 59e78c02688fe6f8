/*
 * Follows the buttons that offer a video, from the press to what the player gets, and the
 * interstitials between levels. The fixture starts a level without its lesson. Each test opens a
 * window directly instead of playing up to it, presses its button, closes the ad through Watch and
 * compares what the player has before and after.
 */
#include "engine/scene/scene_object.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "framework/ui/abstract_panel.h"
#include "game/play/gameplay_mgr.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/match3_input_mgr.h"
#include "match3/play/skills/boost_type.h"
#include "match3/play/tutorial/match3_tutorial_panel.h"
#include "outside/ads/simulated_ad.h"
#include "tests/support/whole_game.h"

using namespace Corvanta::Game;
using Match3Engine::BoostType;
using Outside::SimulatedAd;
using Tovin::UIID;
using Tovin::UIMgr;

namespace {

// What the player gets for a video, from the button on.
class AdButtons : public WholeGameTest {
protected:
    AdButtons() {
        Engine::Settings::SetInt(Match3Engine::Match3TutorialPanel::GetGuideKeyByLevel(1), 1); // no lesson
        StartAndGoHome();
        GameplayMgr::S->StartLevel();
        Play(8);
    }
    static void Press(Tovin::AnyUIID panel, const char* button) {
        Tap(*Shown(panel)->Node().Find(button));
        Play(0.3);
    }
    // The seconds decide whether the video earns anything: 2 are too few, 6 are enough. Close is
    // called directly rather than touched, so this also works for an interstitial, whose button is
    // inactive at first. A failed ASSERT leaves only this helper, and the test goes on.
    static void Watch(double seconds) {
        const auto ad = Engine::FindComponent<SimulatedAd>();
        ASSERT_TRUE(ad);
        Play(seconds);
        ad->Node().Find("Canvas/Close")->Get<Engine::Button>()->onClick();
        Play(1);
        EXPECT_FALSE(Engine::FindComponent<SimulatedAd>());
    }
};

} // namespace

TEST_F(AdButtons, GiveMoreMoves) {
    const auto moves = [] {
        return Shown(UIID::PlayingPanel)->Node().Find("Top/Moves/Disc/Count")->Get<Engine::Text>()->GetText();
    };
    const std::string before = moves();
    Match3Engine::Match3EngineMgr::S->Match3InputMgr()->SetMoveCountMax();
    UIMgr::S->OpenPanel(UIID::GameOverNoLimitsPanel);
    Play(1);
    Press(UIID::GameOverNoLimitsPanel, "Window/Video/Watch");
    Watch(2);
    EXPECT_EQ(moves(), before) << "not watched to the end";
    EXPECT_TRUE(Shown(UIID::GameOverNoLimitsPanel));
    // Leaves time for the next video to load before the button is pressed again.
    Play(5);
    Press(UIID::GameOverNoLimitsPanel, "Window/Video/Watch");
    Watch(6);
    EXPECT_EQ(moves(), "10");
    EXPECT_FALSE(Shown(UIID::GameOverNoLimitsPanel));
}

TEST_F(AdButtons, GiveBoosters) {
    const auto count = [] {
        // Starts at zero because the count comes back through this argument.
        int hammers = 0;
        GameDataMgr::S->GetPropsDbData().GetCountFromType(BoostType::ExplodeArea, hammers);
        return hammers;
    };
    const int before = count();
    UIMgr::S->OpenPanel(UIID::BoostBuyPanel, {BoostType::ExplodeArea});
    Play(1);
    Press(UIID::BoostBuyPanel, "Window/Buy");
    Watch(6);
    EXPECT_GT(count(), before);
}

TEST_F(AdButtons, LetAnInterstitialComeBetweenLevelsOnceInAWhile) {
    // LevelStartPanel is closed first because the round before ends with it open.
    const auto finishLevel = [] {
        UIMgr::S->ClosePanelAsUIID(UIID::LevelStartPanel);
        UIMgr::S->OpenPanel(UIID::GameSuccessPanel);
        Play(1);
        Press(UIID::GameSuccessPanel, "Body/Window/Confirm");
        Play(1);
    };
    finishLevel();
    EXPECT_FALSE(Engine::FindComponent<SimulatedAd>());
    Play(190);
    finishLevel();
    Watch(4);
    EXPECT_TRUE(Shown(UIID::LevelStartPanel));
    finishLevel();
    EXPECT_FALSE(Engine::FindComponent<SimulatedAd>());
}
