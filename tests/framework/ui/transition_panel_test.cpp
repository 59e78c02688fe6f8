/*
 * Drives the change from one panel to the next while a cover panel hides it. The fixture writes
 * the templates of two covers into `files`, registers everything and leaves Shop open, and
 * FromShopTo builds a request that closes Shop and opens a given id. A test either calls Open() on
 * the request or passes it as an argument to a cover it opens itself. It then steps frames and
 * checks that the cover has gone, whatever became of the next panel.
 */
#include "framework/ui/transition_panel.h"

#include "engine/scene/scene_object.h"
#include "framework/ui/widgets/motion/color_fade_transition.h"
#include "framework/ui/widgets/motion/fade_in_out_action.h"
#include "tests/framework/ui/panel_test.h"

using namespace Tovin;

namespace {

class TransitionPanelTest : public PanelTest {
protected:
    TransitionPanelTest() {
        // `more` is pasted after the brace that closes "components", so it has to bring its own
        // leading comma, as the "children" part below does.
        const auto panel = [](const std::string& component, const std::string& more = "") {
            return R"({"rect": {"anchor": "stretch"}, "components": {)" + component +
                   R"(, "Canvas": {}, "Raycaster": {}})" + more + "}";
        };
        files["assets/resources/Cover.json"] = panel(R"("TransitionPanel": {})");
        files["assets/resources/Fade.json"] =
            panel(R"("ColorFadeTransition": {"m_FadeImage": "Color"})",
                  R"(, "children": {"Color": {"components": {"RawImage": {}}}})");
        Install();
        Register(Shop, "Shop");
        Register(Bag, "Bag");
        Register(int(EngineUI::TransitionPanel), "Cover");
        Register(int(EngineUI::ColorFadeTransition), "Fade");
        UIMgr::S->OpenPanel(Shop);
        // Opening makes the panel but its events wait for the next step; without this one Shop
        // would not be shown yet when a test begins.
        Step();
    }
    TransitionHelper::OpenParam FromShopTo(int id) {
        return TransitionHelper::CreateBuilder()
            .SetPrePanel(Find(Shop))
            .SetNeedClosePrePanel(true)
            .SetNextPanelUIID(id);
    }
    // Looks for the plain cover alone. Tests that use ColorFadeTransition have to look for that id
    // themselves.
    static bool IsCovered() { return bool(Find(int(EngineUI::TransitionPanel))); }
};

TEST_F(TransitionPanelTest, GoesFromOnePanelToTheNext) {
    // Drops what Shop reported while the fixture opened it, so that the later Take holds nothing
    // older than the transition.
    Heard::Take();
    FromShopTo(Bag).SetOpenParam({"gold"}).Open();
    Step(5);
    EXPECT_FALSE(Find(Shop));
    EXPECT_EQ(Heard::Take("OnPanelOpen"), "Bag.OnPanelOpen:gold");
    EXPECT_FALSE(IsCovered());

    // This request names neither a previous nor a next panel, yet the cover still has to run to
    // its end.
    TransitionHelper::CreateBuilder().Open();
    Step(5);
    EXPECT_FALSE(IsCovered()) << "none has to follow";
    UIMgr::S->OpenPanel(EngineUI::TransitionPanel);
    Step(5);
    EXPECT_FALSE(IsCovered()) << "opened without anything to do";
}

// Asks for a string argument that FromShopTo never sets, so that preparing this panel fails.
struct Picky : AbstractPanel {
    static std::string PrepareDynamicResource(Args args) { return args.Get<std::string>(0); }
};

TEST_F(TransitionPanelTest, NeverLeavesTheScreenCovered) {
    Register(Map, "Missing");
    constexpr int kPicky = 78; // throws, as it gets no argument
    UIDataTable::AddPanelData(kPicky, PanelClass::Of<Picky>(), "Map", true, 0);
    // Three ways for the next panel not to come: Map's template "Missing" has no file, 77 was
    // never registered, and kPicky throws. Shop isn't opened again between the rounds.
    for (const int next : {int(Map), 77, kPicky}) {
        FromShopTo(next).SetTransitionAction(std::make_shared<FadeInOutAction>()).Open();
        EXPECT_TRUE(StepUntil([] { return !IsCovered(); })) << next;
    }
    EXPECT_TRUE(Logged("SwitchAnimShaderAnim"));
    EXPECT_TRUE(Logged("Not Find UIData for UIID:77"));
}

TEST_F(TransitionPanelTest, UncoversTheScreenWhenTheNextPanelClosesItself) {
    Register(Map, "Map", true, 1);
    for (const char* call : {"Bag.OnUIInit", "Bag.OnOpen", "Bag.OnPanelOpen", "Map.OnPanelOpen"})
        Heard::on[call] = [id = call[0] == 'B' ? Bag : Map] { UIMgr::S->ClosePanelAsUIID(id); };
    for (const auto& [next, cover] : {std::pair(Bag, EngineUI::TransitionPanel),
                                      {Map, EngineUI::TransitionPanel},
                                      {Map, EngineUI::ColorFadeTransition}}) { // cached by now
        // The request goes straight to the cover as its argument, which lets the loop choose the
        // kind of cover.
        UIMgr::S->OpenTopPanel(cover, {}, {FromShopTo(next)});
        StepSeconds(2);
        EXPECT_FALSE(Find(int(cover))) << next;
        EXPECT_FALSE(Find(next));
    }
}

TEST_F(TransitionPanelTest, LeadsFromAPanelToItself) {
    Heard::Take();
    for (int i = 0; i < 2; ++i) {
        // The previous and the next panel are the same id, so closing the old one must not take
        // the reopened one with it. The second round shows that the first left nothing behind that
        // blocks another.
        FromShopTo(Shop).SetOpenParam({"anew"}).Open();
        Step(5);
        EXPECT_FALSE(IsCovered());
        ASSERT_TRUE(Find(Shop));
        EXPECT_EQ(Heard::Take("OnPanelOpen"), "Shop.OnPanelOpen:anew");
    }
}

// Has nothing to show, and so is through with each step at once.
class Blink final : public ITransitionAction {
public:
    // Counts the living instances: up in the constructor, down in the destructor.
    static inline int count = 0;
    Blink() { ++count; }
    ~Blink() override { --count; }
    Ref<ITransitionHandler> transitionHandler() override { return m_Handler; }
    void SetTransitionHandler(const Ref<ITransitionHandler>& handler) override { m_Handler = handler; }
    bool transitionSameTime() override { return false; }
    // Reports back from inside the call, as the other steps do, so the handler is entered again
    // before its own call has returned.
    void PrepareTransition() override { m_Handler->OnTransitionPrepareFinish(); }
    void TransitionIn(const Ref<AbstractPanel>&) override { m_Handler->OnTransitionInFinish(); }
    void TransitionOut(const Ref<AbstractPanel>&) override {
        m_Handler->OnTransitionOutFinish();
        // The handler may drop the action while this method is still running. The counter is
        // static, so reading it doesn't depend on the object being there.
        EXPECT_EQ(count, 1) << "it is still at work";
    }
    void OnTransitionDestroy() override {}
    void OnNextPanelReady() override {}

private:
    // Has to be set before PrepareTransition, because the steps call it without a check.
    Ref<ITransitionHandler> m_Handler;
};

TEST_F(TransitionPanelTest, KeepsACoverUntilItIsThrough) {
    // The test keeps no pointer of its own, so a count of 0 at the end means that the transition
    // has let go of the action.
    FromShopTo(Bag).SetTransitionAction(std::make_shared<Blink>()).Open();
    Step(5);
    EXPECT_FALSE(IsCovered());
    EXPECT_EQ(Blink::count, 0);
}

TEST_F(TransitionPanelTest, FadesAColourInAndOut) {
    UIMgr::S->OpenTopPanel(EngineUI::ColorFadeTransition, {}, {FromShopTo(Bag)});
    Step();
    const auto image =
        Find(int(EngineUI::ColorFadeTransition))->Node().Find("Color")->Get<Engine::RawImage>();
    EXPECT_LT(image->Alpha(), 0.1f);
    // After a quarter of a second the colour is half opaque, so Shop would still show through and
    // must not be exchanged yet. By about 0.6 s the exchange is done, and the remaining 1.1 s let
    // the colour fade out and the cover close.
    StepSeconds(0.25);
    EXPECT_NEAR(image->Alpha(), 0.5f, 0.05f);
    EXPECT_TRUE(Find(Shop));
    EXPECT_FALSE(Find(Bag));
    StepSeconds(0.35);
    EXPECT_FALSE(Find(Shop));
    EXPECT_TRUE(Find(Bag));
    StepSeconds(1.1);
    EXPECT_FALSE(Find(int(EngineUI::ColorFadeTransition)));
}

} // namespace
