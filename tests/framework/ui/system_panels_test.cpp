/*
 * Runs the framework's own panels from the real resources: toasts, message boxes, the exit
 * question, the disconnect notice and the blur. The constructor registers them, a test opens one
 * through UIMgr, MsgBox or FloatMessage and steps a frame, and then reads the visible texts with
 * Seen or presses a button with Click. Listeners made by Note add to answers, which shows who was
 * called and in which order.
 */
#include "framework/ui/system_panels.h"
#include "engine/render/renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/button.h"
#include "engine/ui/raw_image.h"
#include "engine/ui/text.h"
#include "framework/core/input/key_code_tracker.h"
#include "framework/resources/res_mgr.h"
#include "framework/ui/float_message.h"
#include "framework/ui/float_message_panel.h"
#include "framework/ui/msg_box_panel.h"
#include "framework/ui/ui_mgr.h"
#include "tests/support/framework_test.h"
#include "tests/support/toasts.h"

using namespace Tovin;

namespace {

// The framework's own panels, as the game ships them.
class SystemPanelsTest : public FrameworkTest {
protected:
    SystemPanelsTest() {
        ResMgr::S->InitResMgr();
        PanelData::PREFIX_PATH = "Resources/UI/Panels/{0}";
        const auto add = [](AnyUIID id, const char* name, bool isSingleton, int cacheCount) {
            UIDataTable::AddPanelData(id, nullptr, name, isSingleton, cacheCount);
        };
        // The mode is switched between the registrations, so the first two panels are added
        // without it and the others with it. Their order matters.
        UIDataTable::SetABMode(false);
        add(EngineUI::FloatMessagePanel, "FloatMessagePanel/FloatMessagePanel", true, 0);
        add(SDKUI::DisconnectPanel, "DisconnectPanel/DisconnectPanel", true, 0);
        UIDataTable::SetABMode(true);
        add(EngineUI::MsgBoxPanel, "Common/MsgBoxPanel", true, 1);
        add(EngineUI::MaskPanel, "Common/MaskPanel", true, 1);
        add(EngineUI::ExitPanel, "Common/ExitPanel", true, 0);
        // Not a singleton, unlike the others.
        add(UIID::BlurMaskPanel, "GamePanels/BlurMaskPanel/BlurMaskPanel", false, 0);
        add(UIID::UIParticalPanel, "Common/UIParticalPanel", true, 0);
    }
    template <class T = AbstractPanel> static Ref<T> Find(AnyUIID id) { return UIMgr::S->FindPanel<T>(id); }

    // Names of the controls and texts that can be seen, with what the texts say.
    static std::string Seen(AnyUIID id) {
        std::string seen;
        // Texts come in the order of the hierarchy, joined by "|". The panel must be open.
        for (const auto& text : Find(id)->Node().GetAllInChildren<Engine::Text>())
            seen += (seen.empty() ? "" : "|") + text->GetText();
        return seen;
    }
    static void Click(AnyUIID id, const std::string& button) {
        // Calls the listeners directly, without a touch or a ray, so what it does can be checked
        // without a further frame. The button has to be a child of Window.
        Find(id)->Node().Find("Window/" + button)->Get<Engine::Button>()->onClick();
    }
    Tovin::Run<> Note(const std::string& text) {
        // The text is copied into the listener, which may run long after Note has returned.
        return [this, text] { answers += text; };
    }
    std::string answers;
};

// --- toasts ---

class ToastTest : public SystemPanelsTest {
protected:
    // Texts on their way, oldest first.
    static std::string Floating() { return Find(EngineUI::FloatMessagePanel) ? Toasts::Shown() : "closed"; }
    static void ShowAll(const std::string& texts) {
        // One message for each letter, all in the same frame.
        for (const char text : texts) FloatMessage::S->ShowMsg(std::string(1, text));
    }
};

TEST_F(ToastTest, PlaysOneAtATimeAndTheNewestFirst) {
    ShowAll("-");
    // Lets the panel open and the pause after the first toast pass, so that A can start at once
    // while B and C wait.
    StepSeconds(0.5);
    ShowAll("ABC");
    EXPECT_EQ(Floating(), "-A");
    Step(6); // not more than 0.1 s yet
    EXPECT_EQ(Floating(), "-A");
    Step(1);
    // C came last and goes before B, which has waited longer.
    EXPECT_EQ(Floating(), "-AC");
    Step(7);
    EXPECT_EQ(Floating(), "-ACB");
    StepSeconds(2.1); // a second to float, one to fade
    EXPECT_EQ(Floating(), "closed");
}

TEST_F(ToastTest, StandsAboveEverythingAndComesAgain) {
    UIMgr::S->OpenTopPanel(SDKUI::DisconnectPanel);
    ShowAll("A");
    Step();
    EXPECT_GT(Find(EngineUI::FloatMessagePanel)->GetSortOrder(),
              Find(SDKUI::DisconnectPanel)->GetSortOrder());
    StepSeconds(2.5);
    EXPECT_EQ(Floating(), "closed");
    // Opened directly, the panel plays its argument as a toast.
    UIMgr::S->OpenPanel(EngineUI::FloatMessagePanel, {"B"});
    Step(2);
    EXPECT_EQ(Floating(), "B");
    const auto item = Find(EngineUI::FloatMessagePanel)->Node().GetInChildren<FloatMessageItem>();
    const Engine::Vec2 screen = Engine::Renderer::ScreenSize();
    // Both sides follow from the width of the screen: at 750 it would be 750 by 157.5.
    EXPECT_EQ(item->Node().Rect()->Size(), screen.x * Engine::Vec2(1, 0.21f));
    // An empty message makes no toast.
    FloatMessage::S->ShowMsg("");
    EXPECT_EQ(Floating(), "B");
}

TEST_F(ToastTest, LosesNothingPlayedBeforeThePanelIsSeen) {
    ShowAll("AB"); // the first waits for the opening, the second finds the instance
    Step();
    // So B is seen before A, but A isn't lost: it follows after the pause.
    EXPECT_EQ(Floating(), "B");
    Step(8);
    EXPECT_EQ(Floating(), "BA");
}

// --- message boxes ---

using MsgBoxTest = SystemPanelsTest;

TEST_F(MsgBoxTest, ShowsWhatTheStyleAsksFor) {
    struct Case {
        MsgBoxUIStyle style;
        std::string seen;
    };
    for (const Case& c :
         {Case{MsgBoxUIStyle::Default, "text|title|Cancel|OK"}, Case{MsgBoxUIStyle::ShowOneButton, "OK"},
          Case{MsgBoxUIStyle::S_Title_Ok, "title|OK"}, Case{MsgBoxUIStyle::S_Context_YesNo, "text|Cancel|OK"},
          Case{MsgBoxUIStyle::NONE, ""}}) {
        // The box from the round before is still open and has to take the new style, hiding what
        // it no longer needs.
        MsgBox::S->Show("title", "text", false, c.style);
        Step();
        EXPECT_EQ(Seen(EngineUI::MsgBoxPanel), c.seen);
    }
}

TEST_F(MsgBoxTest, TheLastMessageWins) {
    MsgBox::S->Show("1", "", false, MsgBoxUIStyle::S_Title_Ok, Note("first"));
    MsgBox::S->Show("2", "", true, MsgBoxUIStyle::S_Title_YesNo, Note("second"), Note("no"), "Yes", "No");
    Step();
    // The cancel button stands before the other in the hierarchy, so "No" is read first.
    EXPECT_EQ(Seen(EngineUI::MsgBoxPanel), "2|No|Yes");
    EXPECT_EQ(Find(EngineUI::MsgBoxPanel)->hideMask(), PanelHideMask::UnInteractive);
    Click(EngineUI::MsgBoxPanel, "Ok");
    // Only the listener of the second message runs; the first was replaced before it was ever
    // shown.
    EXPECT_EQ(answers, "second");
    EXPECT_FALSE(Find(EngineUI::MsgBoxPanel));
}

TEST_F(MsgBoxTest, AListenerMayShowAnother) {
    MsgBox::S->Show("sure?", "", false, MsgBoxUIStyle::S_Title_Ok, [this] {
        // Runs while the first box is being closed. That closing must not take the new box with
        // it.
        MsgBox::S->Show("really?", "", false, MsgBoxUIStyle::S_Title_YesNo, {}, Note("no"));
    });
    Step();
    // Center is the single button; a box with two has Ok and Cancel.
    Click(EngineUI::MsgBoxPanel, "Center");
    Step();
    ASSERT_TRUE(Find(EngineUI::MsgBoxPanel));
    EXPECT_EQ(Seen(EngineUI::MsgBoxPanel), "really?|Cancel|OK");
    Click(EngineUI::MsgBoxPanel, "Cancel");
    EXPECT_EQ(answers, "no");
    EXPECT_FALSE(Find(EngineUI::MsgBoxPanel));

    // One that fails must not leave the player with a box that stays.
    MsgBox::S->Show("", "", false, MsgBoxUIStyle::ShowOneButton, [] { throw std::runtime_error("Oops"); });
    Step();
    Click(EngineUI::MsgBoxPanel, "Center");
    // The exception is logged and goes no further, and the box closes all the same.
    EXPECT_TRUE(Logged("Oops"));
    EXPECT_FALSE(Find(EngineUI::MsgBoxPanel));
}

TEST_F(MsgBoxTest, ABuilderCanBeShownAgain) {
    auto builder = MsgBox::S->CreateBuilder();
    builder.SetTitle("again").SetUIStyle(MsgBoxUIStyle::S_Title_Ok).SetOkListener(Note("ok"));
    for (int i = 0; i < 2; ++i) {
        // Showing doesn't use up the builder: title, style and listener serve both rounds, which
        // gives "okok".
        builder.Show();
        Step();
        EXPECT_EQ(Seen(EngineUI::MsgBoxPanel), "again|OK");
        Click(EngineUI::MsgBoxPanel, "Center");
    }
    EXPECT_EQ(answers, "okok");
}

// --- the others ---

struct Banner : Object {
    std::string events;
    void OnShow(int, Args) { events += "+"; }
    void OnHide(int, Args) { events += "-"; }
};

TEST_F(SystemPanelsTest, AsksBeforeThePlayerLeaves) {
    Banner banner;
    EventSystem::S->Register(EngineEventID::OnNeedShowBanner, Bind<&Banner::OnShow>(&banner));
    EventSystem::S->Register(EngineEventID::OnNeedHideBanner, Bind<&Banner::OnHide>(&banner));
    UIMgr::S->OpenPanel(EngineUI::ExitPanel);
    Step();
    EXPECT_EQ(banner.events, "-");
    // The exit panel brings its mask along and keeps it below itself.
    EXPECT_LT(Find(EngineUI::MaskPanel)->GetSortOrder(), Find(EngineUI::ExitPanel)->GetSortOrder());

    KeyCodeEventInfo key;
    EventSystem::S->Send(EngineEventID::BackKeyDown, &key);
    EXPECT_TRUE(key.IsProcess());
    // The back key closes the panel and its mask, so nothing is left on the stack, and the banner
    // comes back.
    EXPECT_EQ(UIMgr::S->FindTopPanel(), -1);
    EXPECT_EQ(banner.events, "-+");

    UIMgr::S->OpenPanel(EngineUI::ExitPanel);
    Step();
    Click(EngineUI::ExitPanel, "Ok");
    EXPECT_TRUE(Engine::Application::WantsToQuit());
}

TEST_F(SystemPanelsTest, StaysUsableWhenTheConnectionIsLostTwice) {
    for (int i = 0; i < 2; ++i) {
        // The second time the panel is already open. One press of Continue must be enough to close
        // it.
        UIMgr::S->OpenTopPanel(SDKUI::DisconnectPanel);
        Step();
    }
    Click(SDKUI::DisconnectPanel, "Continue");
    EXPECT_FALSE(Find(SDKUI::DisconnectPanel));
    EXPECT_FALSE(Logged("Not Find PanelInfo")) << "closed once";
    EXPECT_FALSE(Engine::Application::WantsToQuit());
}

TEST_F(SystemPanelsTest, BlursWhatLiesBelowUntilItHasFaded) {
    UIMgr::S->OpenPanel(UIID::BlurMaskPanel, {Engine::Color{1, 0, 0, 1}});
    Step();
    // The reference doesn't keep the panel alive; at the end it turns empty when the panel is
    // destroyed.
    const Ref<BlurMaskPanel> panel = Find<BlurMaskPanel>(UIID::BlurMaskPanel);
    const auto image = panel->Node().GetInChildren<Engine::RawImage>();
    EXPECT_EQ(image->GetColor(), (Engine::Color{1, 0, 0, 1}));
    EXPECT_EQ(image->GetMaterial()->GetFloat("_Size"), 5);
    EXPECT_EQ(panel->GetSortOrder(), -1) << "whoever opens it places it";
    // Lets the panel appear fully before it is asked to fade.
    StepSeconds(1);
    panel->HideSelfWithAnim();
    StepSeconds(1);
    EXPECT_FALSE(panel);
}

} // namespace
