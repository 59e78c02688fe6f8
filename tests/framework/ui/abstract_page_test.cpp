/*
 * Follows pages and animated panels from opening to closing. Callbacks leave notes in Heard, and
 * Take hands over those gathered since the last time, so the tests compare order and number as one
 * string. Opening needs a frame after OpenPanel, and animations need about a second of stepping;
 * checks placed before that look at the state in between. The second half adds panels that close
 * themselves once their hiding has ended, which makes interrupted animations the delicate case.
 */
#include "engine/assets/assets.h"
#include "engine/scene/scene_object.h"
#include "framework/ui/abstract_anim_panel.h"
#include "tests/framework/ui/panel_test.h"

using namespace Tovin;

namespace {

class AbstractPageTest : public PanelTest {
protected:
    // Tests with JSON of their own put it into files before they call this.
    void Start() {
        Install();
        Register(Shop, "Shop", true, 1);
        UIDataTable::AddPageData(Page, nullptr, "Page");
    }
    // OpenPanel alone leaves the panel asleep; the step wakes it and lets OnOpen run.
    static void Open(std::vector<Arg> args = {}) {
        UIMgr::S->OpenPanel(Shop, std::move(args));
        Step();
    }
};

TEST_F(AbstractPageTest, PagesShareThePanelsLife) {
    // This page is part of the panel's own JSON, so it opens and closes with the panel without
    // being attached.
    files["assets/resources/Shop.json"] = PanelJson(1, "", R"("Shelf": {"components": {"TestPage": {}}},)");
    Start();
    Open();
    EXPECT_EQ(Heard::Take("OnOpen"), "Shop.OnOpen Page.OnOpen");
    const Ref<AbstractPage> shelf = Find(Shop)->Node().GetInChildren<TestPage>();
    EXPECT_EQ(shelf->panelID(), Find(Shop)->panelID());

    const Ref<AbstractPanel> panel = Find(Shop);
    // A page has no closing of its own here: the call closes the panel that it stands on.
    shelf->CloseSelfPanel();
    EXPECT_FALSE(Find(Shop));
    EXPECT_EQ(Heard::Take("OnClose"), "Shop.OnClose Page.OnClose");
    // One that closes itself in OnOpen takes its pages along.
    Heard::on["Shop.OnOpen"] = [=] { panel->CloseSelfPanel(); };
    Open();
    // The panel hears OnOpen before its pages do. After it has closed itself there, the page must
    // not be opened on its own.
    EXPECT_FALSE(shelf->hasOpen());
}

TEST_F(AbstractPageTest, AttachesPages) {
    Start();
    Open();
    Heard::Take();
    const Ref<AbstractPanel> panel = Find(Shop);
    const Ref<SceneObject> body = panel->Node().Find("Body");
    // Tells a listener called with a page from one called with none.
    const auto note = [](const Ref<AbstractPage>& page) { Heard::Note(page ? "Listener" : "nothing"); };
    panel->AttachPage(Page, body, note);
    EXPECT_EQ(Heard::Take(), "Page.OnUIInit Page.OnOpen Listener");
    // The page is there already, so it is neither set up nor opened again, but the listener is
    // still called.
    panel->AttachPage(Page, body, note);
    EXPECT_EQ(Heard::Take(), "Listener") << "a singleton page is loaded once";
    Ref<AbstractPage> page = panel->GetPage(Page);
    ASSERT_TRUE(page);
    EXPECT_EQ(page->Node().Parent(), body);
    EXPECT_EQ(page->parentPage(), panel);

    // Destroyed behind the panel's back, without being closed. The panel must notice that its
    // singleton is gone instead of handing out the dead one.
    Engine::Destroy(Ref<SceneObject>(&page->Node()));
    Step();
    Heard::Take();
    panel->AttachPage(Page, body, note);
    EXPECT_EQ(Heard::Take(), "Page.OnUIInit Page.OnOpen Listener") << "another in place of a lost one";
    page = panel->GetPage(Page);

    // A page on a page belongs to the same panel.
    page->AttachPage(Page, Ref<SceneObject>(&page->Node()), note, false);
    // With false as the last argument a second page of the same kind is made, although one exists:
    // one on the body and one on that page.
    EXPECT_EQ(body->GetAllInChildren<TestPage>().size(), 2u);
    Heard::Take();
    panel->CloseSelfPanel();
    // Closing reaches the nested page too, which has a page and not the panel as its parent.
    EXPECT_EQ(Heard::Take("Page"), "Page.OnClose Page.OnClose");

    // Three ways to fail, each with its own message: no parent, no open panel 77, and no data for
    // page 78. The panel was closed above, so it is opened again before the last one.
    panel->AttachPage(Page, {});
    UIMgr::S->AttachPage(77, Page, body);
    Open();
    panel->AttachPage(78, body);
    for (const char* text : {"Failed to Open Page, parent is Null.", "Not Find Panel To Attach Page:77",
                             "Failed to load UI, Not Find UIData For:78"})
        EXPECT_TRUE(Logged(text)) << text;
}

TEST_F(AbstractPageTest, SetsUpAPageOfASleepingPanelBeforeItOpens) {
    Start();
    UIMgr::S->OpenPanel(Shop);
    Find(Shop)->AttachPage(Page, Find(Shop)->Node().Find("Body"));
    // No frame has passed, so the panel hasn't opened, yet the attached page is set up and opened
    // at once. When the panel wakes later, it has to leave this page out.
    EXPECT_EQ(Heard::Take(), "Page.OnUIInit Page.OnOpen");
    Step();
    EXPECT_EQ(Heard::Take("Page"), "") << "not a second time";
}

TEST_F(AbstractPageTest, RegistrationsEndWithTheOpening) {
    struct Listener : Object {
        int count = 0;
        void Hear(int, Args) { ++count; }
    } listener;
    Start();
    // Registers anew at each opening, so the closing has to take the registration away. The counts
    // show it: 1 after the first event, still 1 after the one sent while closed, and 2 after
    // reopening, where a leftover would give more.
    Heard::on["Shop.OnOpen"] = [&] {
        Find(Shop)->RegisterEvent(EngineEventID::OnDateUpdate, Bind<&Listener::Hear>(&listener));
    };
    Open();
    EventSystem::S->Send(EngineEventID::OnDateUpdate);
    UIMgr::S->ClosePanelAsUIID(Shop);
    EventSystem::S->Send(EngineEventID::OnDateUpdate);
    EXPECT_EQ(listener.count, 1);
    Open();
    EventSystem::S->Send(EngineEventID::OnDateUpdate);
    EXPECT_EQ(listener.count, 2);
}

TEST_F(AbstractPageTest, FindsSpritesNearestFirst) {
    // Two of the sprites are called Coin, so the one returned tells which set was asked first.
    const std::string svg = R"(<svg xmlns="http://www.w3.org/2000/svg" width="4" height="4"/>)";
    for (const char* name : {"Own/Coin", "Above/Coin", "Above/Gem", "Free"})
        files["assets/resources/" + std::string(name) + ".svg"] = svg;
    files["assets/resources/Set/Own.json"] = R"({"class": "SpritesData", "m_SpriteList": ["@Own/Coin"]})";
    files["assets/resources/Set/Above.json"] =
        R"({"class": "SpritesData", "m_SpriteList": ["@Above/Coin", "@Above/Gem"]})";
    files["assets/resources/Shop.json"] =
        PanelJson(1, R"("m_SpritesData": ["@Set/Above"])",
                  R"("Shelf": {"components": {"TestPage": {"m_SpritesData": ["@Set/Own"]}}},)");
    Start();
    Open();
    const Ref<AbstractPage> shelf = Find(Shop)->Node().GetInChildren<TestPage>();
    const auto load = [](const char* path) { return Engine::Assets::Load<Engine::Sprite>(path); };
    EXPECT_EQ(shelf->FindSprite("Coin"), load("Own/Coin"));
    // Skips the page's own set, which also has a Coin. Gem isn't in that set, so the plain search
    // goes up to the panel by itself.
    EXPECT_EQ(shelf->FindSpriteFromParent("Coin"), load("Above/Coin"));
    EXPECT_EQ(shelf->FindSprite("Gem"), load("Above/Gem"));
    // Free is in neither set. It is loaded by its path only if the second argument allows it;
    // without that the search fails with a message.
    EXPECT_FALSE(shelf->FindSprite("Resources/Free"));
    EXPECT_TRUE(Logged("Not Find Sprite:Resources/Free"));
    EXPECT_TRUE(shelf->FindSprite("Resources/Free", true));
}

TEST_F(AbstractPageTest, KeepsQuietWhenTheGameQuits) {
    Start();
    Open();
    Heard::Take();
    // The panel is still open, and yet no OnClose may be heard while the game shuts down.
    Engine::FrameLoop::ShutDown();
    EXPECT_EQ(Heard::Take(), "");
}

// --- panels that come and go with an animation ---

class TestAnimPanel : public AbstractAnimPanel {
protected:
    void OnPanelShowComplete() override { Heard::Note("shown"); }
    // The panel closes here, at the end of the hiding, so a hiding that was called off must not
    // get this far.
    void OnPanelHideComplete() override {
        Heard::Note("hidden");
        CloseSelfPanel();
    }
    void OnPanelOpen(Args) override { Heard::Note("opened"); }
};
// Makes the class known by name, so that "TestAnimPanel" in the JSON below can become a component.
const Engine::RegisterComponent<TestAnimPanel> animRegistered;

class AnimPanelTest : public AbstractPageTest {
protected:
    AnimPanelTest() {
        // Both panels are alike: the root is an animated element named after its panel, and the
        // child Hat is a second one.
        for (const std::string name : {"Shop", "Bag"})
            files["assets/resources/" + name + ".json"] = R"({"rect": {}, "components": {"TestAnimPanel": {},
                "AnimatedElement": {"m_ElementName": ")" + name +
                                                          R"("}, "Canvas": {}, "Raycaster": {}},
                "children": {
                    "Hat": {"rect": {}, "components": {"AnimatedElement": {"m_ElementName": "Hat"}}}}})";
        Start();
        // Bag, unlike Shop, may be open several times at once.
        Register(Bag, "Bag", false);
        Open();
        // Long enough for the showing to end. The notes of this first opening stay in Heard, so
        // tests check them or take them away first.
        StepSeconds(1);
    }
    // Dereferences what it finds, so it may be called just while the shop is there.
    static TestAnimPanel& Panel() { return *UIMgr::S->FindPanel<TestAnimPanel>(Shop); }
};

TEST_F(AnimPanelTest, ClosesWhenItHasGone) {
    EXPECT_EQ(Heard::Take(), "opened shown");
    Panel().HideSelfWithAnim();
    // The panel stays until its animation has run; the closing follows from the hide callback.
    EXPECT_TRUE(Find(Shop));
    StepSeconds(1);
    EXPECT_EQ(Heard::Take(), "hidden");
    EXPECT_FALSE(Find(Shop));
    Open();
    StepSeconds(1);
    EXPECT_EQ(Heard::Take(), "opened shown");
}

TEST_F(AnimPanelTest, ComesBackWhenOpenedAgainWhileItGoes) {
    for (const bool wasClosed : {false, true}) {
        Heard::Take();
        Panel().HideSelfWithAnim();
        // Three frames leave the hiding half done. The panel is then opened again, either straight
        // away or after having been closed as well.
        Step(3);
        if (wasClosed) UIMgr::S->ClosePanelAsUIID(Shop);
        Open();
        StepSeconds(1);
        ASSERT_TRUE(Find(Shop));
        // No "hidden" may appear: it would close the panel that has just come back.
        EXPECT_EQ(Heard::Take(), "opened shown");
    }
}

TEST_F(AnimPanelTest, LeavesOtherInstancesAlone) {
    // Gives the very instance that this call opened, by way of the callback; a search by id
    // couldn't tell several bags apart.
    const auto open = [] {
        Ref<AbstractPanel> opened;
        UIMgr::S->OpenPanel(Bag, [&](const Ref<AbstractPanel>& panel) { opened = panel; });
        Step();
        return opened.As<TestAnimPanel>();
    };
    const auto element = [](const auto& panel) {
        return panel->Node().template Get<Engine::AnimatedElement>();
    };
    // Three bags share their element names: one stands, one is going and one is coming. Showing or
    // hiding by name must not reach across them.
    const auto stands = open();
    StepSeconds(1);
    const auto goes = open();
    StepSeconds(1);
    // Hides the element itself instead of calling the panel; the panel still hears the end and
    // closes.
    element(goes)->Hide();
    Step(3);
    Heard::Take();
    const auto comes = open();
    EXPECT_FALSE(stands->Node().HasLook()) << "it doesn't flash";
    comes->ShowSubElements("Hat");
    StepSeconds(1);
    // "opened" and "shown" come from the new bag and "hidden" from the one that goes. The standing
    // one adds nothing.
    EXPECT_EQ(Heard::Take(), "opened hidden shown");
    EXPECT_FALSE(goes);
    EXPECT_FALSE(stands->Node().Find("Hat")->Get<Engine::AnimatedElement>()->IsVisible());
}

TEST_F(AnimPanelTest, GoesEvenIfItHasNotWokenYet) {
    for (const bool wakesMeanwhile : {false, true}) {
        // With this mask the bag is open but inactive, so it hasn't woken when it is told to hide.
        UIMgr::S->SetTopPanelHideMask(PanelHideMask::Hide);
        UIMgr::S->OpenPanel(Bag);
        Step();
        const auto panel = Find(Bag).As<TestAnimPanel>();
        ASSERT_FALSE(panel->Node().IsActive());
        Heard::Take();
        panel->HideSelfWithAnim();
        Step();
        if (wakesMeanwhile) UIMgr::S->SetTopPanelHideMask(PanelHideMask::None);
        StepSeconds(1);
        // Hiding ends and closes the bag either way. If it wakes in the meantime it still opens,
        // but it isn't shown.
        EXPECT_EQ(Heard::Take(), wakesMeanwhile ? "opened hidden" : "hidden");
        EXPECT_FALSE(Find(Bag));
    }
}

TEST_F(AnimPanelTest, ShowsAndHidesWhatIsOnIt) {
    Heard::Take();
    // Copies the name, since the callback runs long after this call has returned.
    const auto note = [](std::string name) { return Tovin::Run<>([name] { Heard::Note(name); }); };
    // "Shop" is the panel's own element and doesn't count as one on it, so this callback isn't
    // heard.
    Panel().ShowSubElements("Shop", note("itself"));
    Panel().ShowSubElements("Hat", note("first"));
    StepSeconds(1);
    EXPECT_EQ(Heard::Take(), "first");
    Panel().HideSubElements("Hat");
    StepSeconds(1);
    // Shown a second time with another callback: the first one was used up and must not be heard
    // again.
    Panel().ShowSubElements("Hat", note("second"));
    StepSeconds(1);
    EXPECT_EQ(Heard::Take(), "second");
}

} // namespace
