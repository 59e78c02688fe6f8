/*
 * Lists the sheets that this game reads at start-up and finishes what depends on their rows. The
 * list goes to TableConfig, from where TableMgr takes it for PreReadAll and again for ReloadAll.
 * No sheet is parsed while it is built: an entry holds a file name and a function that makes the
 * reading. The work after loading needs the rows of the constants to be in force, so it can't move
 * into the building of the list.
 */
#include "framework/tables/table_module.h"

#include "framework/core/log/log.h"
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

namespace Tovin {

// A sheet that is missing here stays empty unless something else fills it, so a new table needs
// its entry as well as its include. The assignment replaces the former list, so a second call
// leaves no duplicates.
void TableModule::InitPreLoadTableMetaData() {
    // TDScenarioTable, for example, gives the name "Scenario" and is read from
    // "config/Scenario.txt". The strategy entry does more than name a sheet: where cloud cash-out
    // is on, building it also requests the cloud copy. AppConfig has to be in place by then, or no
    // request goes out.
    TableConfig::preLoadTableArray = {
        TDConstTable::metaData(),
        TDLanguageTable::GetLanguageMetaData(),
        TDGuideTable::metaData(),
        TDGuideStepTable::metaData(),
        TDSocialAdapterTable::metaData(),
        TDAdConfigTable::metaData(),
        TDAdPlacementTable::metaData(),
        TDAppConfigTable::metaData(),
        TDStrategyTable::GetStrategyMetaData(),
        TDCashoutTable::GetCashoutMetaData(),
        TDDiamondcashoutTable::GetCashoutMetaData(),
        TDOxSceneTable::metaData(),
        TDRemoteConfigTable::metaData(),
        TDPurchaseTable::metaData(),
        TDClothesConfigTable::metaData(),
        TDBlueprintTable::metaData(),
        TDItemTable::metaData(),
        TDBoostItemsTable::metaData(),
        TDShopDiamondTabConfigTable::metaData(),
        TDShopPackageTabConfigTable::metaData(),
        TDDailySignTable::metaData(),
        TDMainTaskTable::metaData(),
        TDStoryTable::metaData(),
        TDLevelsTable::metaData(),
        TDDrawTable::metaData(),
        TDShopConfigTable::metaData(),
        TDMapConfigTable::metaData(),
        TDClothesShopTable::metaData(),
        TDScenarioTable::metaData(),
    };
}

void TableModule::OnTableLoadFinish() {
    TDConstTable::InitArrays<ConstType>();
    Log::i("Load table finished");
}

} // namespace Tovin
