/*
 * Widgets are put on nodes built in code, time and touches are fed by hand, and texts, sizes,
 * sprites and counts are read back. The gesture test works from the other end: an observer on the
 * stack writes what InputMgr tells it into a string, whose content and order are compared.
 * Managers and the frame loop are global, so the fixture takes them down after each of its tests.
 */
#include "engine/flow/skeletal_animation.h"
#include "engine/ui/text.h"
#include "framework/resources/res_mgr.h"
#include "game/game_services.h"
#include "game/helpers/screen_adjust_mgr.h"
#include "game/helpers/vector_extend.h"
#include "game/input/input_mgr.h"
#include "game/ui/widgets/auto_translate.h"
#include "game/ui/widgets/buttons.h"
#include "game/ui/widgets/color_module.h"
#include "game/ui/widgets/content_size_fitter.h"
#include "tests/framework/ui/widgets/author.h"
#include "tests/support/ui_test.h"

using namespace Corvanta::Game;
using Engine::Color;

namespace {

class SmallComponents : public UiTest {
protected:
    // The loop goes first, so that no frame runs while the singletons are being dropped.
    ~SmallComponents() override {
        Engine::FrameLoop::ShutDown();
        Tovin::Singletons::Reset();
    }
};

// The press itself counts as the first action, and repeats follow only after a pause.
TEST_F(SmallComponents, AHeldButtonActsEverFaster) {
    const auto node = MakeImage("Plus", {0, 0}, {100, 100});
    const auto button = node->Add<Engine::Button>();
    const auto held = node->Add<ButtonClickStay>();
    int count = 0;
    held->clickAction = [&] { ++count; };
    Step();
    for (int i = 0; i < 2; ++i) { // slow again the second time
        count = 0;
        Press({0, 0});
        EXPECT_EQ(count, 1);
        StepSeconds(0.65);
        EXPECT_EQ(count, 1);
        // Together 1.52 seconds after the press. Nothing was added in the first 0.65, yet four
        // actions fit into the next 0.87, so the gaps are shorter than the first pause.
        StepSeconds(0.87);
        EXPECT_EQ(count, 5);
        Lift({0, 0});
        StepSeconds(1);
        EXPECT_EQ(count, 5);
    }
    // The count stays at 5 from the last round, as a button that can't be used gives neither the
    // first action nor the repeats.
    button->SetInteractable(false);
    Press({0, 0});
    StepSeconds(1);
    EXPECT_EQ(count, 5);
}

TEST_F(SmallComponents, AListGrowsWithItsEntries) {
    const auto list = MakeNode("List", {0, 0}, {300, 10});
    const auto fitter = AddAuthored<ContentSizeFitter>(list, R"({"offset": 20})");
    fitter->BuildRect();
    // Without entries only the offset is left as height. The width of 300 is kept.
    EXPECT_EQ(list->Rect()->Size(), Engine::Vec2(300, 20));
    for (const float y : {0, -100, -500}) {
        const auto entry = MakeNode("Entry", {0, 0}, {100, 100}, list);
        entry->SetLocalPosition({0, y, 0});
        // Far below the others, so it would show in the height at once if inactive entries were
        // counted.
        if (y == -500) entry->SetActive(false);
    }
    fitter->BuildRect();
    // Two active entries of 100 each, at 0 and -100, make 200, and the offset of 20 makes 220.
    EXPECT_EQ(list->Rect()->Size(), Engine::Vec2(300, 220));
}

// Three colours lie evenly at 0, 0.5 and 1, so 0.25 is halfway from black to white and gives 0.5.
// Positions outside that range, such as 3 and -1, give the colour at the nearer end.
TEST(ColorGradientHelper, RunsThroughAllColours) {
    const std::array ramp{Color::Black(), Color::White(), Color::Black()};
    for (const auto& [at, red] :
         {std::pair(0.0f, 0.0f), {0.25f, 0.5f}, {0.5f, 1}, {0.75f, 0.5f}, {1, 0}, {3, 0}, {-1, 0}}) {
        EXPECT_NEAR(ColorGradientHelper::CalcualteColor(ramp, at).r, red, 0.001f) << at;
    }
    // A ramp of one colour has no neighbour to blend with and gives that colour, here white, at
    // 0.3 too.
    EXPECT_EQ(ColorGradientHelper::CalcualteColor(std::span(ramp).subspan(1, 1), 0.3f).r, 1);
}

TEST_F(SmallComponents, VectorsAndScreensAreTold) {
    EXPECT_EQ(VectorExtend::Vector3ToString({1.5f, 2, -3}), "1.5,2,-3");
    EXPECT_EQ(ScreenAdjustMgr::S->GetScreenType(), ScreenType::Normal);
    EXPECT_NEAR(ScreenAdjustMgr::S->GetWedthHeightRatio(), 1334.0f / 750, 0.01f);
}

TEST_F(SmallComponents, LabelsAndPicturesSpeakThePlayersLanguage) {
    const auto text = MakeNode("Text", {0, 0}, {1, 1})->Add<Engine::Text>();
    const auto label = text->Node().Add<AutoTranslate>();
    label->SetKeyValue("{0} of {1}", {3, "ten"}); // a key without a text shows itself
    EXPECT_EQ(text->GetText(), "3 of ten");
    MakeNode("Bare", {0, 0}, {1, 1})->Add<AutoTranslate>();
    EXPECT_TRUE(Logged("Not Find Text Or Image Componment On:Bare"));

    Tovin::ResMgr::S->InitResMgr();
    const auto image = MakeImage("Image", {0, 0}, {1, 1});
    // The currency sign is appended to the key to find the sprite. A sign without a picture of its
    // own, such as "?", falls back to the one for "$".
    for (const auto& [symbol, shown] : {std::pair("R$", "lan_img_cash_small_R$"),
                                        {"Rp", "lan_img_cash_small_Rp"},
                                        {"?", "lan_img_cash_small_$"}}) {
        GameServices::CurrencySymbol = [symbol] { return std::string(symbol); };
        AddAuthored<AutoTranslate>(image, R"({"m_Key": "lan_img_cash_small"})");
        ASSERT_TRUE(image->Get<Engine::Image>()->GetSprite());
        EXPECT_EQ(image->Get<Engine::Image>()->GetSprite()->Name(), shown);
        // The node was made 1 by 1, so the component must also have resized it for the sprite.
        EXPECT_GT(image->Rect()->Size().x, 50);
    }
    // The hook is static and would otherwise reach into later tests.
    GameServices::CurrencySymbol = nullptr;
}

class Watcher final : public Tovin::Object, public IInputObserver {
public:
    void On_TouchStart(const Gesture& gesture) override {
        heard += "start" + std::to_string(gesture.fingerIndex) + " ";
    }
    void On_TouchDown(const Gesture&) override {}
    void On_TouchUp(const Gesture&) override {}
    void On_Swipe(const Gesture&) override { heard += "swipe "; }
    void On_LongTap(const Gesture&) override {}
    void On_Drag(const Gesture&, bool) override { heard += "drag "; }
    std::string heard;
};

// The observer is added twice but hears each gesture once, and a single removal is enough to
// silence it. It lives on the stack, so it has to be removed before the test ends.
TEST_F(SmallComponents, GesturesReachTheirObservers) {
    Watcher watcher;
    InputMgr::S->AddTouchObserver(&watcher);
    InputMgr::S->AddTouchObserver(&watcher);
    InputMgr::S->Init();
    Step();
    Tap({0, 0});
    Step();
    // Called directly, with an empty gesture, to test the passing on without having to act out a
    // swipe.
    InputMgr::S->On_Swipe({});
    InputMgr::S->On_Drag({}, false);
    InputMgr::S->SetIsDragEnabled(false);
    // Dropped while dragging is disabled, which is why "drag" is heard once and not twice.
    InputMgr::S->On_Drag({}, false);
    EXPECT_EQ(watcher.heard, "start0 swipe drag ");
    InputMgr::S->CheckLongTimeNoTouch(1);
    EXPECT_TRUE(InputMgr::S->LongTimeNoTouch());
    InputMgr::S->RemoveTouchObserver(&watcher);
    Tap({0, 0});
    Step();
    EXPECT_EQ(watcher.heard, "start0 swipe drag ");
}

} // namespace
