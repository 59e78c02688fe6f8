/*
 * Writes small guide tables as text, lets the guide manager play them against the running game and
 * checks how its panels answer. Run parses the rows and starts tracking, Done reads the progress
 * back from the guide manager and the log, and the tests press or change the game's own panels in
 * between. The steps depend on one another, so a press that counts twice or not at all shows up in
 * Done.
 */
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "framework/guide/guide_mgr.h"
#include "framework/tables/sheets/td_guide_table.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/ui/abstract_panel.h"
#include "match3/play/event_id.h"
#include "tests/framework/tables/table_test.h"
#include "tests/support/whole_game.h"

using namespace Corvanta::Game;
using Tovin::UIID;
using Tovin::UIMgr;

namespace {

// What a later version of the sheets may ask of the game's panels. The player is at home; guide 100 begins at
// once.
class GuideSheets : public WholeGameTest {
protected:
    GuideSheets() {
        KnowTheWay();
        StartAndGoHome();
    }

    // Steps that follow each other, each by its commands.
    static void Run(const std::vector<std::string>& steps, const std::string& commonParam = "") {
        // Each row requires the one before it: the first gets id 1001 and requires 0, the second
        // gets 1002 and requires 1000 + 1 = 1001. That keeps a later step from starting early.
        std::string rows;
        for (size_t i = 0; i < steps.size(); ++i)
            rows += Tovin::Format("{0}\t100\tEmptyTrigger\t{1}\t{2}\t{3}\t0\n", 1001 + i, steps[i],
                                  commonParam, i == 0 ? 0 : 1000 + i);
        Tovin::TDGuideTable::Parse(
            Sheet("Id\tTrigger\tCommonParam\tRequireGuideId\tJumpTrigger\n100\tEmptyTrigger\t\t0\t\n"));
        Tovin::TDGuideStepTable::Parse(
            Sheet("Id\tGuideID\tTrigger\tCommand\tCommonParam\tRequireStepId\tKeyFrame\n" + rows));
        Tovin::GuideMgr::S->StartGuideTrack();
        Play(0.5);
    }
    // How many steps are over; -1 when the guide is.
    int Done() {
        // Asked first, because a finished guide gives -1 whatever the log holds. Otherwise the log
        // is searched from 1001 upwards until an id is absent, so with 1001 and 1002 finished the
        // answer is 2.
        if (Tovin::GuideMgr::S->IsGuideFinish(100)) return -1;
        int steps = 0;
        while (Logged("#GuideStep Finish:" + std::to_string(1001 + steps))) ++steps;
        return steps;
    }

    static void TapAt(Engine::Vec2 shareOfScreen) {
        const Engine::Vec2 place = shareOfScreen * Engine::Renderer::ScreenSize();
        Engine::Input::Feed(Engine::Touch::Phase::Began, place);
        Step();
        Engine::Input::Feed(Engine::Touch::Phase::Ended, place);
        Play(0.6);
    }
    static Tovin::Ref<Tovin::SceneObject> Part(UIID panel, const char* path) {
        return UIMgr::S->FindPanel(panel)->Node().Find(path);
    }
};

constexpr const char* kSettings = "UINodeFinder:MainGamePanel,Buttons/Settings";

} // namespace

TEST_F(GuideSheets, CountClicksOnAButton) {
    Run({"GuideButtonCommand:#0,3;MyDelayCommand:0.1"}, kSettings);
    for (int clicks = 1; clicks <= 3; ++clicks) {
        EXPECT_EQ(Done(), 0);
        EXPECT_TRUE(Shown(UIID::MyGuidePanel));
        // A tap in the middle of the screen must not count; only the button's own onClick does, so
        // the guide stays at 0 until the third click.
        TapAt({0.5f, 0.5f});
        Part(UIID::MainGamePanel, "Buttons/Settings")->Get<Engine::Button>()->onClick();
    }
    EXPECT_EQ(Done(), -1);
    Play(0.1);
    EXPECT_FALSE(Shown(UIID::MyGuidePanel));
    EXPECT_TRUE(Shown(UIID::SettingPanel)) << "the button's own work is done as well";
}

TEST_F(GuideSheets, LeadToASwitchOfAPanelThatTheyOpen) {
    Run({"OpenPanelCommand:Tovin.UIID,SettingPanel", "DelayCommand:1",
         "GuideToggleCommand:#0;MyDelayCommand:0.1"},
        "UINodeFinder:SettingPanel,Window/Music/Switch");
    // Run has played 0.5 seconds already; with these 2 the one-second delay of the second step is
    // over and the switch is awaited.
    Play(2);
    EXPECT_EQ(Done(), 2);
    const auto music = Part(UIID::SettingPanel, "Window/Music/Switch");
    const bool wasOn = music->Get<Engine::Toggle>()->IsOn();
    Tap(*music);
    Play(0.2);
    EXPECT_EQ(Done(), -1);
    EXPECT_NE(music->Get<Engine::Toggle>()->IsOn(), wasOn);
}

TEST_F(GuideSheets, NeedAPressForEachHintThatAnyPressDismisses) {
    Run({"NoMaskClickCommand:0,100,GuideTargets;MyDelayCommand:0.1",
         "GuideButtonCommand:#0,0;MyDelayCommand:0.1", "NoMaskClickCommand:0,0,GuideSwap;MyDelayCommand:0.1"},
        kSettings);
    for (int presses = 0; presses < 3; ++presses) {
        EXPECT_EQ(Done(), presses);
        // The middle step points with MyGuidePanel, the outer two with NoMaskClickPanel, so
        // exactly one of them is up at each check.
        EXPECT_EQ(bool(Shown(UIID::NoMaskClickPanel)), presses != 1);
        EXPECT_EQ(bool(Shown(UIID::MyGuidePanel)), presses == 1);
        TapAt({0.5f, 0.7f});
    }
    EXPECT_EQ(Done(), -1);
    EXPECT_FALSE(Shown(UIID::NoMaskClickPanel));
}

TEST_F(GuideSheets, LetTheMonkeySayAllItsPagesButNoEmptyOnes) {
    Tovin::TDLanguageTable::Parse(Sheet("Id\tValue\nTalk\t;Hello!; ;Bye!;\n"));
    Run({"GuideTipsCommand:Talk;DelayCommand:9"});
    // The text splits at semicolons into five parts, of which just Hello! and Bye! aren't blank.
    // Each page takes 2 + 0.6 seconds, so with the 0.5 from Run about 5.7 of the 9 seconds have
    // passed after both, and the step is still open.
    for (const char* line : {"Hello!", "Bye!"}) {
        Play(2);
        ASSERT_TRUE(Shown(UIID::MyGuideTipsPanel)) << line;
        EXPECT_EQ(Part(UIID::MyGuideTipsPanel, "Talk/Bubble/Text")->Get<Engine::Text>()->GetText(), line);
        TapAt({0.5f, 0.2f});
    }
    EXPECT_FALSE(Shown(UIID::MyGuideTipsPanel));
    EXPECT_EQ(Done(), 0) << "the pages don't end the step";
    Play(6);
    EXPECT_EQ(Done(), -1);
}

TEST_F(GuideSheets, ShieldThePauseBetweenTwoStepsInRealTime) {
    // With game time standing still, a panel that counted in it would never close; the 1.0 given
    // here runs out between 0.9 and 1.1 real seconds.
    Engine::Clock::SetTimeScale(0);
    UIMgr::S->OpenTopPanel(UIID::TopGuideMaskPanel, {}, {1.0f});
    Play(0.9);
    EXPECT_TRUE(Shown(UIID::TopGuideMaskPanel));
    Play(0.2);
    EXPECT_FALSE(Shown(UIID::TopGuideMaskPanel));
}

// The sheet is older than the panel, or newer.
TEST_F(GuideSheets, NeverLockTheGameWithWhatCannotBeDone) {
    struct Case {
        const char *what, *finder;
        void (*spoil)(Tovin::SceneObject& home);
    };
    const Case cases[] = {
        {"no such button", "UINodeFinder:MainGamePanel,Buttons/Nowhere", [](Tovin::SceneObject&) {}},
        {"can't be touched", "UINodeFinder:MainGamePanel,Buttons/Level", [](Tovin::SceneObject&) {}},
        {"disabled", kSettings,
         [](Tovin::SceneObject& home) {
             home.Find("Buttons/Settings")->Get<Engine::Button>()->SetInteractable(false);
         }},
        {"covered", kSettings,
         [](Tovin::SceneObject& home) {
             const auto cover = Engine::SceneObject::Create("Cover", &home);
             cover->Add<Engine::RectTransform>();
             cover->Add<Engine::Image>();
             cover->Rect()->SetSize({4000, 4000});
         }},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.what);
        Close();
        // Each case ends with guide 100 finished, so the next begins from empty settings.
        Engine::Settings::DeleteAll();
        KnowTheWay();
        StartAgain();
        Play(3);
        c.spoil(UIMgr::S->FindPanel(UIID::MainGamePanel)->Node());
        Run({"GuideButtonCommand:#0,1;MyDelayCommand:0.1"}, c.finder);
        Play(3);
        // The step needs a click that can't come; the guide must end by itself within the 3.5
        // seconds and take its panels down.
        EXPECT_EQ(Done(), -1);
        EXPECT_FALSE(Shown(UIID::MyGuidePanel) || Shown(UIID::GuideMaskPanel));
    }
}
