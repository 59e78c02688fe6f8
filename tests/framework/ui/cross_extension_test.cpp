/*
 * Opens a panel made from JSON over a small configuration table and checks that its list shows one
 * card per application with the name from the table, and that a click on a card opens its link.
 * Recommend fills the table before the panel opens, Names reads the cards back, and the link
 * opener set in the constructor puts the link into opened for the test to compare.
 */
#include "engine/backend/machine.h"
#include "engine/ui/button.h"
#include "engine/ui/pointer_events.h"
#include "framework/ui/cross_extension_panel.h"
#include "framework/ui/cross_extension_view.h"
#include "tests/framework/ui/panel_test.h"

using namespace Tovin;

class CrossExtensionTest : public PanelTest {
protected:
    CrossExtensionTest() {
        files["assets/resources/Cross.json"] = R"({
            "rect": {"anchor": "stretch"},
            "components": {"CrossExtensionPanel": {"m_ListView": "List"}, "Canvas": {}, "Raycaster": {}},
            "children": {
                "List": {"rect": {"size": [400, 600]}, "components": {
                    "ScrollView": {}, "USimpleListView": {"itemPrefab": "../Card"}}},
                "Card": {"active": false, "rect": {"size": [400, 100]}, "components": {
                    "UListItemView": {}, "Button": {},
                    "CrossExtensionView": {"m_NameLabel": "Name", "m_DownloadButton": "."}},
                    "children": {"Name": {"rect": {}, "components": {"Text": {}}}}}}})";
        Install();
        Register(Shop, "Cross");
        Engine::Machine::SetLinkOpener([this](const std::string& link) {
            opened = link;
            return true;
        });
    }
    // The opener holds `this`, so it is replaced before the fixture is gone.
    ~CrossExtensionTest() override { Engine::Machine::SetLinkOpener({}); }

    static void Recommend(const std::string& rows) {
        TDAppConfigTable::Reset();
        // Three heading lines come before the rows. A row is a key, a tab and a value, such as
        // com.a.name and Ant.
        TDAppConfigTable::Parse("ID\t\n\t\nId\tValue\n" + rows);
    }
    static std::vector<Ref<CrossExtensionView>> Cards() {
        return Engine::FindComponents<CrossExtensionView>();
    }
    static std::string Names() {
        std::string names;
        for (const auto& card : Cards())
            names += card->Node().Find("Name")->Get<Engine::Text>()->GetText() + " ";
        return names;
    }
    std::string opened;
};

TEST_F(CrossExtensionTest, ListsTheApplicationsOfTheSheetAsItIsNow) {
    Recommend(
        "com.a\tAndroid\ncom.a.name\tAnt\ncom.a.download_android\thttps://ant.example/\n"
        "com.b\tAndroid\ncom.b.name\tBee\n");
    UIMgr::S->OpenPanel(Shop);
    Step(3);
    EXPECT_EQ(Names(), "Ant Bee ");
    // m_DownloadButton is ".", the card itself, so the click goes to the card's own node and not
    // to a child.
    Engine::PointerEvents::Send(&Engine::IPointerClick::OnPointerClick, Ref<SceneObject>(&Cards()[0]->Node()),
                                {});
    EXPECT_EQ(opened, "https://ant.example/");

    // The panel is still open: opening it again must read the new table and not keep the old
    // cards.
    Recommend("com.a\tAndroid\ncom.a.name\tAnteater\ncom.b\tAndroid\ncom.b.name\tBee\n");
    UIMgr::S->OpenPanel(Shop);
    Step(3);
    EXPECT_EQ(Names(), "Anteater Bee ");
}
