/*
 * Exercises the panel manager from opening to destruction. Panels note their events in Heard, Take
 * hands them over and empties the record, and callbacks in Heard::on run in the middle of a named
 * event. When its template loads, OpenPanel makes the instance at once, but the panel's events
 * wait for the next Step, so tests step before they look at them. Closing takes a panel out of
 * Find at once.
 */
#include "engine/assets/assets.h"
#include "engine/scene/scene_object.h"
#include "tests/framework/ui/panel_test.h"

using namespace Tovin;

// Registered while the program starts, so the component is known before a test loads a template
// that names it.
static const Engine::RegisterComponent<TestPanel> panelRegistered;
static const Engine::RegisterComponent<TestPage> pageRegistered;

namespace {

class UIMgrTest : public PanelTest {
protected:
    // Only Shop takes the parameters. Tests that need another template, or none, change `files`
    // before they call this.
    void Start(int cacheCount = 0, bool isSingleton = true) {
        Install();
        Register(Shop, "Shop", isSingleton, cacheCount);
        Register(Bag, "Bag");
        Register(Map, "Map");
    }
    // Builds the template in code instead of reading a file. The returned pointer owns it until
    // Assets::Put takes it over.
    static std::unique_ptr<Object> MakeShop() {
        const Ref<SceneObject> prefab = Engine::MakePrototype("Shop");
        prefab->Add<TestPanel>();
        return std::unique_ptr<Object>(prefab.Get());
    }
    // The panel has to be open, as the result of Find is used without a check.
    static int IndexOf(int id) { return Find(id)->GetSortOrder(); }
};

TEST_F(UIMgrTest, OpensAPanelWithinTheFrame) {
    Start();
    UIMgr::S->OpenPanel(
        Shop, [](const Ref<AbstractPanel>& panel) { Heard::Note(panel->uiName() + ".Listener"); }, {"hat"});
    ASSERT_TRUE(Find(Shop)) << "callers use it right after opening";
    // The node stays switched off until the step has raised the opening events, so nobody sees a
    // panel that isn't set up.
    EXPECT_FALSE(Find(Shop)->Node().IsActive());
    EXPECT_EQ(Heard::Take(), "");
    Step();
    EXPECT_EQ(Heard::Take(),
              "Shop.OnUIInit Shop.OnBecomeVisible Shop.OnOpen Shop.OnPanelOpen:hat "
              "Shop.OnParamUpdate Shop.Listener");
    EXPECT_TRUE(IsSeen(Shop));

    // The singleton is open already, so it gets the new argument without another OnUIInit or
    // OnOpen.
    UIMgr::S->OpenPanel(Shop, {"shoe"});
    Step();
    EXPECT_EQ(Heard::Take(), "Shop.OnPanelOpen:shoe Shop.OnParamUpdate");

    Find(Shop)->CloseSelfPanel();
    EXPECT_FALSE(Find(Shop));
    Step();
    EXPECT_EQ(Heard::Take(), "Shop.OnClose Shop.BeforDestroy");
}

TEST_F(UIMgrTest, MakesOneInstanceOfASingletonOpenedTwiceInAFrame) {
    Start();
    const auto note = [](std::string name) {
        return [name](const Ref<AbstractPanel>&) { Heard::Note(name); };
    };
    UIMgr::S->OpenPanel(Shop, note("first"), {"a"});
    // Finds the instance made by the line before, so its listener is called at once while the
    // first one still waits for the step. Of the two arguments only the newer is delivered.
    UIMgr::S->OpenPanel(Shop, note("second"), {"b"});
    EXPECT_EQ(Heard::Take(), "second") << "the instance is there already";
    Step();
    EXPECT_EQ(Heard::Take("Open"), "Shop.OnOpen Shop.OnPanelOpen:b");
    EXPECT_EQ(Root()->panelRoot()->ChildCount(), 1);
}

TEST_F(UIMgrTest, GivesIndexesBackInReverseOrderOnly) {
    Start();
    // Takes the next index and gives it straight back, which reads it without changing anything.
    // Indexes go up by 10 from 20, so with Shop at 20 and Bag at 30 the next is 40.
    const auto next = [] {
        const int index = Root()->RequireNextPanelSortingOrder(PanelType::Auto);
        Root()->ReleasePanelSortingOrder(index);
        return index;
    };
    UIMgr::S->OpenPanel(Shop);
    UIMgr::S->OpenPanel(Bag);
    EXPECT_EQ(next(), 40);
    UIMgr::S->ClosePanelAsUIID(Bag);
    EXPECT_EQ(next(), 30);
    UIMgr::S->ClosePanelAsUIID(Shop);
    EXPECT_EQ(next(), 20);

    UIMgr::S->OpenPanel(Shop);
    UIMgr::S->OpenPanel(Bag);
    // A dependent shares its master's index, but has none to give back.
    UIMgr::S->OpenDependPanel(Find(Bag)->panelID(), Map, {}, 0);
    UIMgr::S->CloseDependPanel(Find(Bag)->panelID(), Map);
    EXPECT_EQ(next(), 40);
    // Shop's 20 lies below Bag's 30, so it can't be given back and the next index stays 40. When
    // Bag closes, its 30 is free again, but 20 remains taken.
    UIMgr::S->ClosePanelAsUIID(Shop);
    EXPECT_EQ(next(), 40);
    UIMgr::S->ClosePanelAsUIID(Bag);
    EXPECT_EQ(next(), 30);
}

TEST_F(UIMgrTest, ReusesCachedInstances) {
    Start(1, false);
    UIMgr::S->OpenPanel(Shop);
    Step();
    // This Ref doesn't keep the panel alive: it turns false once the panel is destroyed, which the
    // checks below rely on.
    const Ref<AbstractPanel> panel = Find(Shop);
    const int panelID = panel->panelID();
    // What it was told last must not show in its next life.
    panel->HideSelfPanel();
    UIMgr::S->ClosePanel(panel);
    Step();
    EXPECT_EQ(Heard::Take("Close"), "Shop.OnClose");
    ASSERT_TRUE(panel);
    EXPECT_EQ(panel->Node().Layer(), 10);

    UIMgr::S->OpenPanel(Shop, {"again"});
    // The cached instance comes back under its old panelID, though Shop isn't a singleton here.
    EXPECT_EQ(Find(Shop), panel);
    EXPECT_EQ(panel->panelID(), panelID);
    Step();
    EXPECT_EQ(Heard::Take("Open"), "Shop.OnOpen Shop.OnPanelOpen:again");
    EXPECT_TRUE(IsSeen(Shop));

    // Of two open instances there is room for one.
    UIMgr::S->OpenPanel(Shop);
    const Ref<AbstractPanel> second = Find(Shop);
    // The instance closed first is destroyed and the one closed last is kept.
    UIMgr::S->ClosePanel(second);
    UIMgr::S->ClosePanel(panel);
    EXPECT_FALSE(second);
    EXPECT_TRUE(panel);

    UIMgr::S->ShortCachePanel(Shop);
    // Ending the short cache must not cost the panel its place, since Shop's own cache count of 1
    // still covers it.
    UIMgr::S->UnShortCachePanel(Shop, true);
    EXPECT_TRUE(panel);
    UIMgr::S->DestroyAllPanel();
    EXPECT_FALSE(panel);
}

TEST_F(UIMgrTest, KeepsADependentAsLongAsAMasterWantsIt) {
    Start();
    UIMgr::S->OpenPanel(Shop);
    UIMgr::S->OpenPanel(Bag);
    const int shop = Find(Shop)->panelID(), bag = Find(Bag)->panelID();
    // An offset of -1 puts Map below its master. Both masters ask in the same frame, and Bag,
    // being on top, wins: Map lies between Shop and Bag and hears "for bag" alone.
    UIMgr::S->OpenDependPanel(shop, Map, {}, -1, {"for shop"});
    UIMgr::S->OpenDependPanel(bag, Map, {}, -1, {"for bag"});
    Step();
    EXPECT_EQ(Heard::Take("Map.OnPanelOpen"), "Map.OnPanelOpen:for bag");
    EXPECT_LT(IndexOf(Shop), IndexOf(Map));
    EXPECT_LT(IndexOf(Map), IndexOf(Bag));

    // Takes Bag's request away with it. Map stays open for Shop, moves below it and is told Shop's
    // argument.
    UIMgr::S->ClosePanelAsUIID(Bag);
    Step();
    EXPECT_EQ(Heard::Take("Map.OnPanelOpen"), "Map.OnPanelOpen:for shop");
    EXPECT_LT(IndexOf(Map), IndexOf(Shop));

    UIMgr::S->ClosePanelAsUIID(Shop);
    EXPECT_FALSE(Find(Map));
}

TEST_F(UIMgrTest, ClosingWithdrawsTheOwnAndOneMoreRequest) {
    Start();
    UIMgr::S->OpenPanel(Shop);
    UIMgr::S->OpenPanel(Bag);
    const int shop = Find(Shop)->panelID(), bag = Find(Bag)->panelID();
    // Map is wanted by its own opening, by Bag and, in the first round, by Shop. Closing it
    // withdraws its own request and the one it is shown for, Bag's, so it stays open just when
    // Shop's is left.
    for (const bool hasThird : {true, false}) {
        UIMgr::S->OpenPanel(Map);
        UIMgr::S->OpenPanel(Bag); // on top, so the map is shown for it
        UIMgr::S->OpenDependPanel(bag, Map);
        if (hasThird) UIMgr::S->OpenDependPanel(shop, Map);
        UIMgr::S->ClosePanel(Find(Map));
        EXPECT_EQ(bool(Find(Map)), hasThird);
        // One or both of these requests are gone by now, and withdrawing them again must do no
        // harm.
        UIMgr::S->CloseDependPanel(shop, Map);
        UIMgr::S->CloseDependPanel(bag, Map);
        EXPECT_FALSE(Find(Map));
    }
}

TEST_F(UIMgrTest, ClosesTheParentOrTheWholeChain) {
    for (const bool allParent : {false, true}) {
        // The fixture lasts for both rounds, so the setup is done once.
        if (!allParent) Start();
        UIMgr::S->OpenPanel(Shop);
        UIMgr::S->OpenDependPanel(Find(Shop)->panelID(), Bag);
        UIMgr::S->OpenDependPanel(Find(Bag)->panelID(), Map);
        Step();
        // Map depends on Bag and Bag on Shop. Without allParent the closing stops after Bag; with
        // it, it goes on up to Shop.
        UIMgr::S->CloseParentPanel(Find(Map), allParent);
        EXPECT_FALSE(Find(Map));
        EXPECT_FALSE(Find(Bag));
        EXPECT_EQ(bool(Find(Shop)), !allParent);
        UIMgr::S->ClosePanelAsUIID(Shop);
    }
}

TEST_F(UIMgrTest, TriesAFailedTemplateAgainAtTheNextOpening) {
    files.erase("assets/resources/Shop.json");
    Start();
    UIMgr::S->OpenPanel(Shop, [](const Ref<AbstractPanel>&) { Heard::Note("Listener"); }, {"lost"});
    EXPECT_TRUE(Logged("Failed to Load UI Prefab:1 Path:Resources/Shop"));
    EXPECT_FALSE(Find(Shop));
    // The failed opening keeps its place in the manager although there is no instance, so the top
    // panel and Find disagree here.
    EXPECT_EQ(UIMgr::S->FindTopPanel(), Shop);
    Step();
    EXPECT_EQ(Heard::Take(), "");

    // Supplies the template late. The next opening loads again and delivers its own argument, not
    // the "lost" one.
    Engine::Assets::Put("Shop", MakeShop());
    UIMgr::S->OpenPanel(Shop, {"found"});
    Step();
    EXPECT_EQ(Heard::Take("Open"), "Shop.OnOpen Shop.OnPanelOpen:found");

    // One that never came closes quietly.
    UIMgr::S->OpenPanel(99);
    EXPECT_TRUE(Logged("Failed to OpenPanel, Not Find UIData for UIID:99"));
    // Unlike 99, this id has data but no template, so there is an entry to close without a panel
    // behind it.
    Register(98, "Nowhere", true, 1);
    UIMgr::S->OpenPanel(98);
    UIMgr::S->ClosePanelAsUIID(98);
    EXPECT_EQ(UIMgr::S->FindTopPanel(), Shop);
}

TEST_F(UIMgrTest, CopesWithPanelsThatCloseAndOpenInTheirOwnEvents) {
    for (const int cacheCount : {0, 1}) {
        if (cacheCount == 0) Start();
        // The table keeps the first registration of an id, so the count is changed in place. With
        // 0 the panel is destroyed in the middle of its own OnOpen, with 1 it is cached.
        UIDataTable::Get(Shop)->m_CacheCount = cacheCount;
        Heard::on["Shop.OnOpen"] = [] { Find(Shop)->CloseSelfPanel(); };
        UIMgr::S->OpenPanel(Shop, [](const Ref<AbstractPanel>&) { Heard::Note("Listener"); });
        UIMgr::S->OpenPanel(Bag);
        Step();
        EXPECT_FALSE(Find(Shop));
        // Shop closed itself in OnOpen, so its OnPanelOpen must not follow, while Bag, waiting in
        // the same step, still gets its events.
        EXPECT_EQ(Heard::Take("Open"), "Shop.OnOpen Bag.OnOpen Bag.OnPanelOpen");
        EXPECT_EQ(UIMgr::S->FindTopPanel(), Bag);
        UIMgr::S->ClosePanelAsUIID(Bag);
    }
    Heard::on["Shop.OnClose"] = [] { UIMgr::S->OpenPanel(Shop, {"back"}); };
    Heard::on.erase("Shop.OnOpen");
    UIMgr::S->OpenPanel(Shop);
    Step();
    UIMgr::S->ClosePanelAsUIID(Shop);
    // OnClose is raised within the closing call, so the hook has already opened Shop again. The
    // record is emptied next, to leave just the events of the new life.
    Heard::on.clear();
    Heard::Take();
    Step();
    EXPECT_EQ(Heard::Take("Open"), "Shop.OnOpen Shop.OnPanelOpen:back");
}

TEST_F(UIMgrTest, ForgetsAPanelThatOthersDestroy) {
    Start(1);
    UIMgr::S->OpenPanel(Shop);
    UIMgr::S->OpenDependPanel(Find(Shop)->panelID(), Bag);
    Step();
    // Destroys the node without telling the manager, which notices at the next step. It then
    // closes Bag as well, because its master is gone.
    Engine::Destroy(Ref<SceneObject>(&Find(Shop)->Node()));
    Step();
    EXPECT_EQ(UIMgr::S->FindTopPanel(), -1);
    EXPECT_EQ(Heard::Take("Close"), "Shop.OnClose Bag.OnClose");

    // Opened again before anyone noticed.
    UIMgr::S->OpenPanel(Shop);
    Step();
    Engine::Destroy(Ref<SceneObject>(&Find(Shop)->Node()));
    // The manager still has the entry of the destroyed panel at this point and must make a new
    // instance rather than use that one.
    UIMgr::S->OpenPanel(Shop, {"new"});
    Heard::Take();
    Step(2);
    EXPECT_EQ(Heard::Take("OnPanelOpen"), "Shop.OnPanelOpen:new");
    EXPECT_TRUE(IsSeen(Shop));
}

TEST_F(UIMgrTest, KeepsNothingOfAPanelThatIsGone) {
    Start();
    Heard::on["Bag.OnUIInit"] = [] { UIMgr::S->ClosePanelAsUIID(Bag); };
    for (const int id : {Shop, Bag}) {
        UIMgr::S->OpenPanel(id);
        // Read before the step, since Bag closes itself in OnUIInit and can't be found afterwards.
        const int panelID = Find(id)->panelID();
        Step();
        UIMgr::S->ClosePanelAsUIID(id);
        Step(2);
        EXPECT_FALSE(UIMgr::S->uiEventSystem()->Send(panelID)) << "the bus still has a list for it";
    }
}

TEST_F(UIMgrTest, KnowsPanelsByTheirRole) {
    Install();
    UIDataTable::AddPanelData(Shop, nullptr, "Shop", true, 0);
    UIDataTable::AddPanelData(Bag, nullptr, "Bag", true, 0, PanelRole::Errand);
    UIDataTable::AddPanelData(Map, nullptr, "Map", true, 0, PanelRole::Errand);
    for (const int id : {Shop, Bag}) UIMgr::S->OpenPanel(id);
    Step();
    EXPECT_EQ(UIMgr::S->FindTopPanel({PanelRole::Screen, PanelRole::Errand}), Bag);
    // Bag is on top but has another role, so the search passes over it to Shop, which was
    // registered without naming a role.
    EXPECT_EQ(UIMgr::S->FindTopPanel({PanelRole::Screen}), Shop);
    EXPECT_EQ(UIMgr::S->FindTopPanel({PanelRole::Guide}), -1);
    Heard::on["Bag.OnClose"] = [] { UIMgr::S->OpenPanel(Map); };
    // Closing Bag opens Map, which has the same role, so one pass over the panels open at the
    // start would leave Map behind.
    UIMgr::S->ClosePanelsOf(PanelRole::Errand);
    EXPECT_FALSE(Find(Bag) || Find(Map)) << "one led to the other";
    EXPECT_TRUE(Find(Shop));
}

TEST_F(UIMgrTest, DestroysWhatTheFilterPicksAndAllThatIsCached) {
    Start(1);
    UIMgr::S->OpenPanel(Shop);
    UIMgr::S->OpenPanel(Bag);
    UIMgr::S->OpenPanel(Map);
    const Ref<AbstractPanel> cached = Find(Shop);
    UIMgr::S->ClosePanel(cached);
    // The filter names Bag alone. Shop goes because it is cached, whatever the filter says, and
    // Map stays because it is open and wasn't picked.
    UIMgr::S->DestroyAllPanel([](int, int uiID) { return uiID == Bag; });
    EXPECT_FALSE(cached);
    EXPECT_FALSE(Find(Bag));
    EXPECT_TRUE(Find(Map));
}

TEST_F(UIMgrTest, ReportsOpeningsAndClosingsOfPanelsThatAskForIt) {
    struct Logger : Object, IPanelEventLogger {
        void LogPanelOpen(const std::string& name, PanelEventLogType) override {
            Heard::Note("logged:open " + name);
        }
        void LogPanelClose(const std::string& name, PanelEventLogType) override {
            Heard::Note("logged:close " + name);
        }
    } logger;
    // Only Shop's template asks for reports, so Bag must leave no trace. Shop is opened twice
    // without closing in between, which counts as one opening.
    files["assets/resources/Shop.json"] = PanelJson(1, R"("m_PanelEventLogType": "Repeat")");
    Start();
    UIMgr::S->SetPanelEventLogger(Ref<Logger>(&logger));
    for (const int id : {Shop, Bag}) UIMgr::S->OpenPanel(id);
    Step();
    UIMgr::S->OpenPanel(Shop);
    Step();
    UIMgr::S->ClosePanelAsUIID(Shop);
    UIMgr::S->ClosePanelAsUIID(Bag);
    EXPECT_EQ(Heard::Take("logged"), "logged:open Shop logged:close Shop");
}

} // namespace
