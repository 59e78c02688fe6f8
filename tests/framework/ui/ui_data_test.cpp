/*
 * Checks how a template's name becomes a short name and a path, and how the table finds panel data
 * by id or name. The path prefix and the AB mode are static and the tests change them, so the
 * fixture's constructor sets both anew before each test.
 */
#include "framework/ui/ui_data.h"

#include "tests/support/framework_test.h"

using namespace Tovin;

namespace {

class UIDataTest : public FrameworkTest {
protected:
    UIDataTest() {
        PanelData::PREFIX_PATH = "Resources/UI/Panels/{0}";
        UIDataTable::SetABMode(false);
    }
};

TEST_F(UIDataTest, KnowsWhereEachTemplateLies) {
    struct Case {
        bool isBundled;
        std::string name, shortName, fullPath;
    };
    // Unbundled names are put whole into the prefix's {0}. Bundled ones lose folder and last
    // extension, so "Common/Box.v2.json" becomes "Box.v2" with its inner dot kept.
    for (const Case& c : std::vector<Case>{
             {false, "Game/Home/HomePanel", "HomePanel", "Resources/UI/Panels/Game/Home/HomePanel"},
             {false, "Plain", "Plain", "Resources/UI/Panels/Plain"},
             {false, "Folder/", "", "Resources/UI/Panels/Folder/"},
             {true, "Common/MsgBoxPanel", "MsgBoxPanel", "MsgBoxPanel"},
             {true, "Common/Box.v2.json", "Box.v2", "Box.v2"}}) {
        const PanelData data(1, nullptr, c.name, c.isBundled);
        EXPECT_EQ(data.shortName(), c.shortName);
        EXPECT_EQ(data.fullPath(), c.fullPath);
    }
    PanelData::PREFIX_PATH.clear();
    // A prefix without {0} has no place for the name, so the path is empty.
    EXPECT_EQ(PanelData(1, nullptr, "Plain", false).fullPath(), "");
}

TEST_F(UIDataTest, KeepsTheFirstRegistration) {
    UIDataTable::AddPanelData(EngineUI::FloatMessagePanel, nullptr, "Toast", true, 0);
    UIDataTable::SetABMode(true);
    // The same id as FloatMessagePanel. The refused entry must not reach the index of names
    // either, hence -1 for "Other".
    UIDataTable::AddPanelData(100001, nullptr, "Other", true, 0);
    EXPECT_TRUE(Logged("Already Add UIData:100001"));
    EXPECT_EQ(UIDataTable::Get(EngineUI::FloatMessagePanel)->m_Name, "Toast");
    EXPECT_EQ(UIDataTable::PanelName2UIID("Toast"), 100001);
    EXPECT_EQ(UIDataTable::PanelName2UIID("Other"), -1);

    // Pages are found by their short name, and this one takes over the AB mode that was switched
    // on above.
    UIDataTable::AddPageData(7, nullptr, "Pages/Chest.json");
    EXPECT_EQ(UIDataTable::Get("Chest")->cacheCount(), -1);
    EXPECT_TRUE(UIDataTable::Get("Chest")->m_IsABMode);
    EXPECT_FALSE(UIDataTable::Get("Chest")->m_IsSingleton);
}

} // namespace
