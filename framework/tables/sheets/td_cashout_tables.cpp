/*
 * Turns the text columns of cash-out tiers into kinds with goals, and picks the sheet for the
 * player's country. GetCashoutMetaData names the local variant and may also ask for a cloud copy;
 * ReLoadTable reads what it names and then sends the table's event. The country is asked for anew
 * at each step, as it can change in between.
 */
#include "framework/tables/sheets/td_cashout_tables.h"

#include <array>

#include "engine/base/application.h"
#include "engine/base/console.h"
#include "engine/base/enum_name.h"
#include "framework/core/config/app_config.h"
#include "framework/core/events/event_system.h"
#include "framework/core/platform/services_above.h"
#include "framework/core/text/helper_text.h"
#include "framework/resources/res_mgr.h"
#include "framework/tables/cloud_mgr.h"
#include "framework/tables/table_mgr.h"

namespace Tovin {
namespace {

std::string CountryPostfix() {
    const std::string postfix = ServicesAbove::CountryCodePostfix();
    return postfix.empty() ? "unknown" : postfix;
}

std::optional<SmallCashoutTaskKind> KindOf(const std::string& text) {
    // Relies on the values running from 0 with none as the last; a kind added behind none would
    // not be found. Both "star" and "1" give star.
    for (int i = 0; i <= static_cast<int>(SmallCashoutTaskKind::none); ++i) {
        const auto kind = static_cast<SmallCashoutTaskKind>(i);
        if (text == Engine::EnumName(kind) || text == std::to_string(i)) return kind;
    }
    return {};
}

} // namespace

// "sign|level" with "3|10" gives the goals sign 3 and level 10; with "3" alone, level gets the
// goal 0.
void CashoutTier::Reset() {
    constexpr const char* kSeparator = "|";
    ConditionList = Helper::String2ListString(condition, kSeparator);
    ValueNumList = Helper::String2ListFloat(valueNum, kSeparator);
    for (size_t i = 0; i < ConditionList.size(); ++i) {
        const auto kind = KindOf(ConditionList[i]);
        if (!kind) {
            Engine::Console::Error("QXN:转换提现条件为枚举时错误");
            // The index still moves on, so the conditions behind an unknown one keep their own
            // goals.
            continue;
        }
        smallCashoutTaskKindList.push_back(*kind);
        // A kind that is named twice keeps its first goal, though the list of kinds holds it
        // twice.
        if (!GoalOf(*kind))
            smallCashoutTaskAndValueDict.emplace_back(*kind, i < ValueNumList.size() ? ValueNumList[i] : 0);
    }
}

bool CashoutTier::IsRefused() const {
    // GoalOf tells whether a kind is asked for at all, so a goal of 0 refuses the tier too.
    const bool isRefused = GoalOf(SmallCashoutTaskKind::star) || GoalOf(SmallCashoutTaskKind::chest);
    if (isRefused)
        Engine::Console::Error("Cash-out tier " + std::to_string(id) + " can't be reached: " + condition);
    return isRefused;
}

template <class Row, SheetKey kSheet, SDKEventID kReloaded>
TDTableMetaData CashoutTable<Row, kSheet, kReloaded>::GetCashoutMetaData() {
    const std::string country = CountryPostfix(), sheet = Base::metaData().tableName;
    if (AppConfig::S && AppConfig::S->isCloudCashout()) {
        const std::string folder = Engine::Application::Version() + "/";
        // The country's file is named before the general one. The country is captured at the time
        // of the request, so isWanted turns false once the player's country is another.
        CloudMgr::S->ReplaceSheet({.files = {folder + TableHelper::FormatTableName(sheet, country) + ".txt",
                                             folder + sheet + ".txt"},
                                   .isWanted = [country] { return country == CountryPostfix(); },
                                   .parse = Base::ParseCloudText});
    }
    return TableHelper::VariantOf(Base::metaData(), country);
}

template <class Row, SheetKey kSheet, SDKEventID kReloaded>
void CashoutTable<Row, kSheet, kReloaded>::ReLoadTable() {
    // The sheet is chosen right at the call; the event is sent from the callback that is handed to
    // ReadAll.
    ResMgr::S->PostIEnumerator(TableMgr::S->ReadAll({GetCashoutMetaData()}, [] {
        if constexpr (kReloaded == SDKEventID::OnCashoutTableSwitchFinish)
            Engine::Console::Info("QXN: CashoutTable switch finish is: cashout_" + CountryPostfix());
        EventSystem::S->Send(kReloaded);
    }));
}

// The two functions above are defined in this source file, so a further cash-out sheet needs its
// own instantiation here, matching the extern declaration in the header.
template class CashoutTable<TDCashout, "cashout", SDKEventID::OnCashoutTableSwitchFinish>;
template class CashoutTable<TDDiamondcashout, "diamondcashout",
                            SDKEventID::OnDiamondCashoutTableSwitchFinish>;

} // namespace Tovin
