/*
 * Holds the game's own sheets against the code that reads them, so that a mistake in a data file
 * shows up in a test run. The tests load the tables through the module as the game does, then
 * parse the files of the config folder one by one, compare column heads with the members the
 * tables read, and follow ids from one table into another. None of them ships sheets of its own,
 * so a change to the data can make them fail without a change to the code.
 */
#include <set>

#include "engine/assets/package.h"
#include "framework/resources/file_mgr.h"
#include "framework/tables/sheets/const_type.h"
#include "framework/tables/sheets/td_ad_config_table.h"
#include "framework/tables/sheets/td_ad_placement_table.h"
#include "framework/tables/sheets/td_app_config_table.h"
#include "framework/tables/sheets/td_blueprint_table.h"
#include "framework/tables/sheets/td_boost_items_table.h"
#include "framework/tables/sheets/td_cashout_tables.h"
#include "framework/tables/sheets/td_clothes_config_table.h"
#include "framework/tables/sheets/td_clothes_shop_table.h"
#include "framework/tables/sheets/td_const_table.h"
#include "framework/tables/sheets/td_daily_sign_table.h"
#include "framework/tables/sheets/td_draw_table.h"
#include "framework/tables/sheets/td_guide_table.h"
#include "framework/tables/sheets/td_item_table.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/tables/sheets/td_levels_table.h"
#include "framework/tables/sheets/td_main_task_table.h"
#include "framework/tables/sheets/td_map_config_table.h"
#include "framework/tables/sheets/td_ox_scene_table.h"
#include "framework/tables/sheets/td_purchase_table.h"
#include "framework/tables/sheets/td_remote_config_table.h"
#include "framework/tables/sheets/td_scenario_table.h"
#include "framework/tables/sheets/td_shop_config_table.h"
#include "framework/tables/sheets/td_shop_tab_config_tables.h"
#include "framework/tables/sheets/td_social_adapter_table.h"
#include "framework/tables/sheets/td_story_table.h"
#include "framework/tables/sheets/td_strategy_table.h"
#include "framework/tables/table_config.h"
#include "tests/framework/tables/table_test.h"

using namespace Tovin;

namespace {

// The sheets that come with the game.
class ShippedSheets : public TableTest {};

TEST_F(ShippedSheets, AllLoadWithoutAFault) {
    std::vector<std::string> faults;
    // Listens from before Load, so that the start-up's messages count too. Whatever isn't mere
    // information is kept with its text, and the comparison at the end then prints the faults
    // themselves.
    const int subscription =
        Engine::Console::Subscribe([&](Engine::Console::Kind kind, const std::string& text) {
            if (kind != Engine::Console::Kind::Info) faults.push_back(text);
        });
    Load();
    EXPECT_EQ(TableConfig::preLoadTableArray.size(), 29u);
    EXPECT_EQ(CountLogged("Parse Success TD"), 29);

    // Variants for a country or a language are read like the sheet they stand for.
    std::vector<std::string> files;
    FileMgr::S->GetFileInInner(".txt", files);
    // Tables for which a file was seen. As a set it counts a table once, however many variants it
    // has.
    std::set<std::string> known;
    for (const std::string& file : files) {
        if (file.find("assets/config/") == file.npos) continue;
        const std::string name = file.substr(file.rfind('/') + 1);
        // Picks the table with the longest name that the file name begins with, so a table whose
        // name starts another's doesn't take the other's files. If none fits, every score is 0 and
        // max_element returns the first table, which is why the name is checked again below.
        const auto sheet =
            std::max_element(TableConfig::preLoadTableArray.begin(), TableConfig::preLoadTableArray.end(),
                             [&](auto& a, auto& b) {
                                 const auto fit = [&](auto& s) {
                                     return name.starts_with(s.tableName) ? s.tableName.size() : 0;
                                 };
                                 return fit(a) < fit(b);
                             });
        ASSERT_TRUE(name.starts_with(sheet->tableName)) << name << " belongs to no table";
        SCOPED_TRACE(name);
        const auto bytes = FileMgr::S->ReadSync("config/" + name);
        // Stops here on a file that can't be read, since there would be nothing to parse; a last
        // row without its line break counts as a fault too.
        ASSERT_TRUE(bytes && bytes->ends_with('\n'));
        // Parses without Apply, so the variants are tried out while the rows loaded above stay in
        // force.
        EXPECT_NO_THROW(sheet->onParse()->Parse(bytes));
        known.insert(sheet->tableName);
    }
    // The other direction: no table is without a file.
    EXPECT_EQ(known.size(), 29u);

    Engine::Console::Unsubscribe(subscription);
    EXPECT_EQ(faults, std::vector<std::string>());
}

// Runs the same check for one table type after another; a mismatch in one doesn't keep the rest
// from being checked.
template <class... Tables> void ExpectExactColumns() {
    // Compares the head of the file with the table's members and needs no loaded rows, so the test
    // that uses this doesn't call Load.
    const auto check = [](const TDTableMetaData& sheet, const FieldIndex& members) {
        const DataStreamReader reader(FileMgr::S->ReadSync(TableHelper::GetTableFilePath(sheet.tableName)));
        EXPECT_TRUE(reader.CheckFieldMatch(members, sheet.tableName)) << sheet.tableName;
    };
    (check(Tables::metaData(), Tables::GetFieldHeadIndex()), ...);
}

TEST_F(ShippedSheets, HaveTheColumnsThatTheGameReads) {
    // The list is kept by hand, so a new table is checked once it is named here. TDCashoutTable
    // and TDLanguageTable aren't among these.
    ExpectExactColumns<TDAdConfigTable, TDAdPlacementTable, TDAppConfigTable, TDBlueprintTable,
                       TDBoostItemsTable, TDClothesConfigTable, TDClothesShopTable, TDConstTable,
                       TDDailySignTable, TDDiamondcashoutTable, TDDrawTable, TDGuideStepTable, TDGuideTable,
                       TDItemTable, TDLevelsTable, TDMainTaskTable, TDMapConfigTable, TDOxSceneTable,
                       TDPurchaseTable, TDRemoteConfigTable, TDScenarioTable, TDShopConfigTable,
                       TDShopDiamondTabConfigTable, TDShopPackageTabConfigTable, TDSocialAdapterTable,
                       TDStoryTable, TDStrategyTable>();
}

TEST_F(ShippedSheets, FitTogether) {
    Load();
    // Both ends belong to a range, and exactly one map may claim a level. 10 and 11, or 40 and 41,
    // are neighbours where a gap would give 0 and an overlap 2.
    for (const int level : {1, 10, 11, 40, 41, 1000}) {
        const auto maps = TDMapConfigTable::dataList();
        EXPECT_EQ(
            std::count_if(maps.begin(), maps.end(),
                          [&](auto& map) { return map->levelStart <= level && level <= map->levelEnd; }),
            1)
            << level;
    }
    EXPECT_GE(TDScenarioTable::count(), 16);
    EXPECT_EQ(TDStrategyTable::GetCurStrategy(CountryCodeISO::DE)->key, "1000");
    // A placement whose interface no ad unit carries would have nothing to show.
    for (const auto& placement : TDAdPlacementTable::dataList())
        EXPECT_FALSE(TDAdConfigTable::GetAdDataByInterface(placement->adInterface0).empty()) << placement->id;
    // Guides and steps are joined by the guide's id alone, so a guide without a step can't be seen
    // in either sheet by itself.
    for (const auto& guide : TDGuideTable::dataList())
        EXPECT_TRUE(TDGuideStepTable::GetGuideFirstStep(guide->id)) << guide->id;
    // InitArrays isn't called here: loading has to have tied the constants to their rows.
    EXPECT_NE(TDConstTable::QueryString(ConstType::MUSIC_BG, ""), "");
    EXPECT_NE(TDConstTable::QueryString(ConstType::SOUND_BUTTONCLICK, ""), "");
    EXPECT_EQ(TDLanguageTable::GetFormat("UnlockLevelMask", 12), "Level 12");
    // The sheet needs a row for the game's own identifier, with a name equal to the product's.
    // Whoever renames the one has to change the other.
    const auto* const app = TDAppConfigTable::GetConfigHandler(Engine::Application::Identifier());
    ASSERT_TRUE(app);
    EXPECT_EQ(app->name(), Engine::Application::ProductName());
}

} // namespace
