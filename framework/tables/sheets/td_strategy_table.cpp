/*
 * Picks the cash-out strategy for a country and decides where its sheet comes from. The start-up
 * list asks for the metadata and reads that sheet in the usual way. Where cloud cash-out is on,
 * the same call also requests a copy from the cloud, whose arrival is announced by an event.
 */
#include "framework/tables/sheets/td_strategy_table.h"

#include "engine/base/application.h"
#include "framework/core/config/app_config.h"
#include "framework/core/events/event_system.h"
#include "framework/core/text/helper_text.h"
#include "framework/tables/cloud_mgr.h"

namespace Tovin {

TDTableMetaData TDStrategyTable::GetStrategyMetaData() {
    if (AppConfig::S && AppConfig::S->isCloudCashout()) {
        // For version 1.4.0 this is "1.4.0/strategy.txt", so each app version has a sheet of its
        // own.
        const std::string file = Engine::Application::Version() + "/" + metaData().tableName + ".txt";
        CloudMgr::S->ReplaceSheet(
            {.files = {file, file}, // a second try
             .isWanted = [] { return true; },
             .parse = ParseCloudText,
             .onReplaced = [] { EventSystem::S->Send(SDKEventID::OnStrategyTableSwitchFinish); },
             .onMissing = [] { Engine::Console::Error("Download TDStrategyTable Failed!!!"); }});
    }
    return metaData();
}

TDStrategyTable::RowPtr TDStrategyTable::GetCurStrategy(CountryCodeISO country) {
    // Both sides are lowered, so a row "unknown" or "Unknown" matches UNKNOWN.
    const auto isOf = [](CountryCodeISO wanted) {
        return [name = Helper::LowerCase(Engine::EnumName(wanted))](const TDStrategy& row) {
            return Helper::LowerCase(row.id) == name;
        };
    };
    if (const RowPtr row = FindIf(isOf(country))) return row;
    // Among several UNKNOWN rows the last one counts, whereas for a country the first does.
    const auto fallbacks = FindAll(isOf(CountryCodeISO::UNKNOWN));
    return fallbacks.empty() ? std::make_shared<const TDStrategy>() : fallbacks.back();
}

} // namespace Tovin
