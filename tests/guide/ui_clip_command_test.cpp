/*
 * A guide step darkens the screen except for a circle that closes in on the shop's button, and
 * ends when that button is touched. The sheets name the command and the node, the panel shows the
 * circle through its material, and the touch goes in through Input, so it has to find its way past
 * the dark image to the button.
 */
#include "guide/commands/ui_clip_command.h"

#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "engine/ui/button.h"
#include "guide/panels/ui_clip_panel.h"
#include "tests/framework/guide/guide_test.h"

using namespace Corvanta::Game;
using Tovin::UIID;
using Tovin::UIMgr;

// Lets the panel's JSON name TestPanel as a component.
static const Engine::RegisterComponent<TestPanel> clipTestPanelRegistered;

// As the sheets would use it if it were registered.
TEST_F(GuideTest, ClosesACircleInOnTheOnlyNodeThatCanBeTouched) {
    files["assets/resources/Shop.json"] = PanelJson(
        1, "",
        R"("Buy": {"rect": {"pos": [200, 0], "size": [60, 80]}, "components": {"Image": {}, "Button": {}}},)");
    files["assets/resources/Clip.json"] = R"({"rect": {"anchor": "stretch"}, "components": {"UIClipPanel": {},
        "Canvas": {}, "Raycaster": {}}, "children": {"Dark": {"rect": {"anchor": "stretch"},
        "components": {"Image": {}, "UIClipImage": {}}}}})";
    files["assets/resources/Shader/UI/UIClipImage.frag"] = "vec4 Paint() { return tint; }";
    Install();
    Register(Shop, "Shop");
    Register(int(UIID::UIClipPanel), "Clip");
    Register(int(UIID::TopMaskPanel), "Map");
    UIMgr::S->OpenPanel(Shop);
    Step(2);
    const auto buy = Find(Shop)->Node().Find("Buy");
    // Tells whether the button acted before or after the step was done. "!late" would mean that
    // the guide had moved on before the click was handled.
    buy->Get<Engine::Button>()->onClick.Add([] { Heard::Note(IsDone(1) ? "!late" : "!Buy"); });

    Tovin::GuideMgr::S->RegisterGuideCommand<UIClipCommand>();
    Guides("1\tEmptyTrigger\t\t0\t\n");
    Steps("101\t1\tEmptyTrigger\tUIClipCommand:#0,10,0|0|0\tUINodeFinder:Shop,Buy\t0\t0\n");
    Start();
    EXPECT_TRUE(Logged("UIClipCommand param error")) << "but it ends the step all the same";
    Step(2);
    const auto material =
        Find(int(UIID::UIClipPanel))->Node().Find("Dark")->Get<Engine::Graphic>()->GetMaterial();
    ASSERT_TRUE(material);
    // It starts far larger than the button and has three seconds to shrink.
    EXPECT_GT(material->GetFloat("_Silder"), 500);
    StepSeconds(3);
    // Half the diagonal of the 60 by 80 button, the root of 30 * 30 + 40 * 40, is 50, so the
    // circle ends up just around its corners.
    EXPECT_NEAR(material->GetFloat("_Silder"), 50, 0.1f);
    EXPECT_NEAR(material->GetVector("_Center").x, 200, 0.1f);

    const auto place = ToScreen(*buy->Rect(), {0, 0}, Root()->uiCamera());
    Engine::Input::Feed(Engine::Touch::Phase::Began, place);
    Step();
    Engine::Input::Feed(Engine::Touch::Phase::Ended, place);
    Step();
    EXPECT_EQ(Heard::Take("!"), "!Buy");
    EXPECT_TRUE(IsDone(1));
    EXPECT_FALSE(Find(int(UIID::UIClipPanel)));
    // The step must also give back the mask it held, not only close its panel.
    EXPECT_EQ(UIMgr::S->topPanelHideMask(), Tovin::PanelHideMask::None);
}
