/*
 * Checks how UIMgr stacks panels: the sorting orders it gives to their canvases, what a panel's
 * hide mask does to those below, where hidden panels are put, and who hears the back key or a tap.
 * Tests change the JSON files if they need to, call Start, open panels and let at least one frame
 * pass, because orders and visibility are settled there. They then compare orders, the States
 * string or the calls in Heard.
 */
#include "engine/flow/tweens.h"
#include "engine/input/input.h"
#include "engine/render/renderer.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/raycaster.h"
#include "engine/ui/text.h"
#include "framework/core/input/key_code_tracker.h"
#include "framework/ui/close_panel_mask.h"
#include "tests/framework/ui/panel_test.h"

using namespace Tovin;

namespace {

class PanelOrderTest : public PanelTest {
protected:
    // Not in the constructor, so that a test can first replace a template in files.
    void Start() {
        Install();
        Register(Shop, "Shop");
        Register(Bag, "Bag");
        Register(Map, "Map");
    }
    static void OpenAll() {
        // From the bottom to the top: Shop, Bag, Map. States uses the same order.
        for (const int id : {Shop, Bag, Map}) UIMgr::S->OpenPanel(id);
        Step();
    }
    static bool TakesInput(int id) {
        return IsSeen(id) && Find(id)->Node().Get<Engine::Raycaster>()->IsEnabled();
    }
    // Per panel: "-" hidden, "o" visible, "!" takes input.
    static std::string States() {
        std::string states;
        // Every panel must be open, since TakesInput and IsSeen look into it.
        for (const int id : {Shop, Bag, Map}) states += TakesInput(id) ? '!' : IsSeen(id) ? 'o' : '-';
        return states;
    }
    // Counted from the middle of the screen.
    static void Tap(Engine::Vec2 place) {
        // Touches count from the corner of the screen. Half its size is added, so that {0, 0} is
        // the middle at any size.
        place += Engine::Renderer::ScreenSize() * 0.5f;
        Engine::Input::Feed(Engine::Touch::Phase::Began, place);
        Engine::Input::Feed(Engine::Touch::Phase::Ended, place);
        Step(3);
    }
    // Whether a panel said that it handled the key.
    static bool PressBack() {
        KeyCodeEventInfo info;
        // Panels answer through the info that the pointer leads to, so it can be read as soon as
        // Send is back.
        EventSystem::S->Send(EngineEventID::BackKeyDown, &info);
        return info.IsProcess();
    }
};

TEST_F(PanelOrderTest, NumbersCanvasesSoThatPanelsNeverInterleave) {
    files["assets/resources/Shop.json"] = PanelJson(3);
    Start();
    OpenAll();
    // Each canvas takes a step of 10. Shop has three of them, at 0, 10 and 20, so Bag starts at 30
    // and Map at 40.
    EXPECT_EQ(Find(Shop)->Node().Find("Nested2")->Get<Engine::Canvas>()->SortingOrder(), 20);
    EXPECT_EQ(Find(Bag)->GetSortOrder(), 30);
    EXPECT_EQ(Find(Map)->GetSortOrder(), 40);

    UIMgr::S->OpenPanel(Shop); // to the top
    Step();
    // Now Bag has 0, Map 10 and the canvases of Shop 20, 30 and 40. maxSortingOrder is the first
    // order past them, 50.
    EXPECT_EQ(Find(Bag)->GetSortOrder(), 0);
    EXPECT_EQ(Find(Shop)->GetSortOrder(), 20);
    EXPECT_EQ(Find(Shop)->maxSortingOrder(), 50);
    EXPECT_EQ(UIMgr::S->FindTopPanel(), Shop);
    // With false the listed panels are passed over, with true only they are looked at. An id that
    // isn't open, such as 99, does no harm.
    EXPECT_EQ(UIMgr::S->FindTopPanel({Shop, Bag}, false), Map);
    EXPECT_EQ(UIMgr::S->FindTopPanel({Bag, 99}, true), Bag);
}

TEST_F(PanelOrderTest, MasksWhatLiesBelow) {
    Start();
    OpenAll();
    EXPECT_EQ(States(), "!!!");
    const auto check = [&](PanelHideMask bag, PanelHideMask map, PanelHideMask top,
                           const std::string& states) {
        Find(Bag)->SetHideMask(bag);
        Find(Map)->SetHideMask(map);
        UIMgr::S->SetTopPanelHideMask(top);
        Step();
        EXPECT_EQ(States(), states);
    };
    using enum PanelHideMask;
    // A mask works on all panels below its owner and not on the owner. The mask of the manager
    // lies above the whole stack and so reaches Map as well.
    check(Hide, None, None, "-!!");
    check(Hide, UnInteractive, None, "-o!");
    // The stronger mask wins: Bag would only take the input of Shop, but Map hides both.
    check(UnInteractive, Hide, None, "--!");
    check(None, None, UnInteractive, "ooo");
    check(None, None, Hide, "---");
    check(None, None, None, "!!!");
}

TEST_F(PanelOrderTest, OpensAPanelUnderAHidingOneOnlyWhenItCanBeSeen) {
    files["assets/resources/Map.json"] = PanelJson(1, R"("m_HideMask": "Hide")");
    Start();
    UIMgr::S->OpenTopPanel(Map);
    UIMgr::S->OpenPanel(Shop);
    Step(3);
    // Shop has been asked for but not opened: it hears nothing and stays inactive until Map is
    // closed.
    EXPECT_EQ(Heard::Take("Shop"), "");
    EXPECT_FALSE(Find(Shop)->Node().IsActive());
    UIMgr::S->ClosePanelAsUIID(Map);
    Step();
    EXPECT_EQ(Heard::Take("Shop.OnOpen"), "Shop.OnOpen");
}

TEST_F(PanelOrderTest, ParksHiddenPanelsInRowsOfTheirOwn) {
    Start();
    OpenAll();
    const auto y = [](int id) { return Find(id)->Node().LocalPosition().y; };
    for (const int id : {Shop, Bag, Map}) {
        Find(id)->HideSelfPanel();
        Step();
    }
    // Rows start at 6000 and are 1000 apart, so that no two hidden panels lie on each other.
    EXPECT_EQ(y(Shop), 6000);
    EXPECT_EQ(y(Bag), 7000);
    EXPECT_EQ(y(Map), 8000);
    EXPECT_TRUE(Find(Shop)->Node().IsActive()) << "routines and timers go on";
    // Map has the last row, which becomes free. If Shop gave one back too, the next panel to hide
    // would get 7000, where Bag still is. So Map lands on 8000 again.
    Find(Map)->ShowSelfPanel();
    Find(Shop)->ShowSelfPanel(); // not the last row: nothing is given back
    Step();
    EXPECT_EQ(y(Map), 0);
    Find(Map)->HideSelfPanel();
    Step();
    EXPECT_EQ(y(Map), 8000);
    EXPECT_EQ(Heard::Take("Shop.OnBecome"), "Shop.OnBecomeVisible Shop.OnBecomeHide Shop.OnBecomeVisible");
}

TEST_F(PanelOrderTest, KeepsAHiddenPanelOutOfReachWhereverTheGameMovesIt) {
    files["assets/resources/Shop.json"] =
        PanelJson(1, "", R"("Wall": {"rect": {"anchor": "stretch"}, "components": {"Image": {}}},)");
    Start();
    UIMgr::S->OpenPanel(Shop);
    Step(2);
    const auto isHit = [] {
        std::vector<Engine::RaycastHit> hits;
        Engine::Raycaster::RaycastAll(Engine::Renderer::ScreenSize() / 2.0f, hits);
        return !hits.empty();
    };
    EXPECT_TRUE(isHit());
    // The move ends near the middle of the screen, after the panel was hidden. Position alone
    // would put it back within reach of the ray.
    Engine::Tweens::LocalMove(&Find(Shop)->Node(), {50, 0, 0}, 0.5f);
    Find(Shop)->HideSelfPanel();
    StepSeconds(1);
    EXPECT_FALSE(isHit());
    Find(Shop)->ShowSelfPanel();
    Step();
    EXPECT_TRUE(isHit());
    // Showing the panel also undoes the 50 units that the move left.
    EXPECT_EQ(Find(Shop)->Node().LocalPosition().x, 0);
}

TEST_F(PanelOrderTest, DeliversWhatPanelsOpenWhileOpeningInTheSameFrame) {
    struct Listener : Object {
        int count = 0;
        void OnPanelUpdate(int, Args) { ++count; }
    } listener;
    Start();
    EventSystem::S->Register(EngineEventID::OnPanelUpdate, Bind<&Listener::OnPanelUpdate>(&listener));
    // Bag is opened from inside the opening of Shop, with an offset of -1 that places it just
    // below its master.
    Heard::on["Shop.OnOpen"] = [] { UIMgr::S->OpenDependPanel(Find(Shop)->panelID(), Bag, {}, -1); };
    UIMgr::S->OpenPanel(Shop);
    Step(1);
    EXPECT_EQ(Heard::Take("OnPanelOpen"), "Shop.OnPanelOpen Bag.OnPanelOpen");
    EXPECT_EQ(Find(Bag)->GetSortOrder(), 0);
    EXPECT_EQ(Find(Shop)->GetSortOrder(), 10);
    // Two panels came up in this frame, yet listeners hear of one update.
    EXPECT_EQ(listener.count, 1);
}

TEST_F(PanelOrderTest, RoutesTheBackKeyFromTheTopDown) {
    Start();
    OpenAll();
    Find(Map)->HideSelfPanel();
    Step();
    // Drops the calls from opening and hiding, so that the first case sees only its own.
    Heard::Take();
    struct Case {
        int shop, bag, map;
        bool isHandled;
        std::string asked;
    };
    const std::string all = "Map.OnBackKeyDown Bag.OnBackKeyDown Shop.OnBackKeyDown";
    // The answer works as two bits: 1 stops the key here, 2 marks it as handled, and 3 does both.
    // In the second case Map handles it with 2 but lets it go on, so all three are asked. In the
    // third Bag stops it without handling it. Map is hidden and is still asked first.
    for (const Case& c : {Case{0, 0, 0, false, all}, Case{1, 0, 2, true, all},
                          Case{0, 1, 0, false, "Map.OnBackKeyDown Bag.OnBackKeyDown"},
                          Case{0, 0, 3, true, "Map.OnBackKeyDown"}}) {
        Find(Shop).As<TestPanel>()->backKeyAnswer = c.shop;
        Find(Bag).As<TestPanel>()->backKeyAnswer = c.bag;
        Find(Map).As<TestPanel>()->backKeyAnswer = c.map;
        EXPECT_EQ(PressBack(), c.isHandled);
        EXPECT_EQ(Heard::Take(), c.asked);
    }
    // An argument that isn't a KeyCodeEventInfo is ignored.
    EventSystem::S->Send(EngineEventID::BackKeyDown, 5);
    EXPECT_EQ(Heard::Take(), "");
    // The panels vanish while the manager is still going through them.
    Heard::on["Map.OnBackKeyDown"] = [] { UIMgr::S->DestroyAllPanel(); };
    PressBack();
    EXPECT_EQ(UIMgr::S->FindTopPanel(), -1);
}

TEST_F(PanelOrderTest, CoversTheScreenWhenThePlayerSelectsAnotherControl) {
    files["assets/resources/Shop.json"] = PanelJson(
        1, "", R"("Buy": {"rect": {"size": [200, 200]}, "components": {"Image": {}, "Button": {}}},)");
    files["assets/resources/Mask.json"] = PanelJson();
    Start();
    Register(static_cast<int>(UIID::TopMaskPanel), "Mask");
    UIMgr::S->OpenPanel(Shop);
    Step(2);
    const auto tap = [](Engine::Vec2 place) {
        Tap(place);
        const bool isCovered = bool(UIMgr::S->FindPanel(UIID::TopMaskPanel));
        // The cover is closed after each tap; otherwise the next one would find the old cover.
        UIMgr::S->ClosePanelAsUIID(UIID::TopMaskPanel);
        Step();
        return isCovered;
    };
    // Buy reaches 100 units from the middle, so 300 is beside it.
    EXPECT_FALSE(tap({0, 300})) << "nothing is selected there";
    EXPECT_TRUE(tap({0, 0}));
    EXPECT_FALSE(tap({0, 0})) << "the same control";
    // Forgets the selection, which makes the same button count as new.
    UIMgr::S->ResetCurrentSelectedObj();
    EXPECT_TRUE(tap({0, 0}));
}

TEST_F(PanelOrderTest, ClosesByATapBesideItOnceThePlayerHasSeenIt) {
    files["assets/resources/Shop.json"] = PanelJson(1, "", R"("Window": {"rect": {"size": [200, 200]},
        "components": {"Image": {}, "Canvas": {}, "Raycaster": {}, "ClosePanelMask": {"m_Delay": 1}}},)");
    Start();
    UIMgr::S->OpenPanel(Shop);
    Step(2);
    // Beside the window, but within the delay of one second, so the panel stays.
    Tap({0, 300});
    EXPECT_TRUE(Find(Shop));
    StepSeconds(1);
    Tap({0, 300});
    EXPECT_FALSE(Find(Shop));
}

TEST_F(PanelOrderTest, RollsANumberToAnother) {
    Start();
    const Ref<SceneObject> label = SceneObject::Create("Label");
    const Ref<Engine::Text> text = label->Add<Engine::Text>();
    text->SetText("5");
    UIMgr::S->RefreshTextAndImage(label, text, 30);
    // Counting up begins in the call itself, from 5 to 7, and ends at 30 within the second.
    EXPECT_EQ(text->GetText(), "7");
    StepSeconds(1);
    EXPECT_EQ(text->GetText(), "30");
    EXPECT_EQ(label->LocalPosition().y, 0);
    UIMgr::S->RefreshTextAndImage(label, text, 3);
    // A smaller number is shown at once, without rolling.
    EXPECT_EQ(text->GetText(), "3");
}

} // namespace
