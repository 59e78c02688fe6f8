/*
 * Feeds taps beside and inside the window of a Bag panel and checks which of them close it. The
 * fixture describes the panel in its own JSON, opens it and steps a few frames on; the tests then
 * tap at distances from the screen's centre. The window is 200 wide and high, so 50 aside hits it
 * and 300 aside misses.
 */
#include "framework/ui/widgets/tips_panel.h"

#include "engine/input/input.h"
#include "engine/render/renderer.h"
#include "engine/scene/scene_object.h"
#include "tests/framework/ui/panel_test.h"

using namespace Tovin;

namespace {

class TipsPanelTest : public PanelTest {
protected:
    TipsPanelTest() {
        files["assets/resources/Bag.json"] =
            R"({"rect": {"anchor": "stretch"}, "components": {"TestPanel": {},
            "Canvas": {}, "Raycaster": {}}, "children": {"Window": {"rect": {"size": [200, 200]},
            "components": {"Image": {}, "Canvas": {}, "Raycaster": {}, "TipsPanel": {}}}}})";
        Install();
        Register(Shop, "Shop");
        Register(Bag, "Bag");
        UIMgr::S->OpenPanel(Bag);
        Step(3);
    }
    ~TipsPanelTest() override { Engine::Input::Clear(); }
    static void Tap(Engine::Vec2 fromCenter) {
        // Press and release go into separate frames, so the panel meets them one after the other.
        const Engine::Vec2 place = Engine::Renderer::ScreenSize() / 2.0f + fromCenter;
        Engine::Input::Feed(Engine::Touch::Phase::Began, place);
        Step();
        Engine::Input::Feed(Engine::Touch::Phase::Ended, place);
        Step();
    }
};

TEST_F(TipsPanelTest, ATapBesideTheWindowClosesThePanel) {
    Tap({50, 50});
    EXPECT_TRUE(Find(Bag));
    UIMgr::S->OpenPanel(Shop);
    Step(3);
    Tap({300, 0});
    EXPECT_TRUE(Find(Bag)) << "another panel lies above";
    UIMgr::S->ClosePanelAsUIID(Shop);
    Step(3);
    int taps = 0;
    const auto tips = Find(Bag)->Node().Find("Window")->Get<TipsPanel>();
    // A listener takes the place of closing: the tap is counted and Bag stays. An empty one brings
    // the closing back.
    tips->SetOnClickEmptyListener([&] { ++taps; });
    Tap({300, 0});
    EXPECT_EQ(taps, 1);
    EXPECT_TRUE(Find(Bag));
    tips->SetOnClickEmptyListener({});
    Tap({300, 0});
    EXPECT_FALSE(Find(Bag));
}

TEST_F(TipsPanelTest, TheTapThatOpensThePanelDoesNotCloseIt) {
    Engine::Input::Feed(Engine::Touch::Phase::Began, {10, 10});
    Step();
    // The fixture has opened Bag already, so this asks for it again between the press and the
    // release of one tap.
    UIMgr::S->OpenPanel(Bag); // hears of it in this frame
    Engine::Input::Feed(Engine::Touch::Phase::Ended, {10, 10});
    Step();
    EXPECT_TRUE(Find(Bag));
}

} // namespace
