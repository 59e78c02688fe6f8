/*
 * Selects ad units by interface, platform and type, and can replace the whole table by units that
 * don't come from the sheet. The selections go through FindAll, so each call looks at the rows as
 * they are then.
 */
#include "framework/tables/sheets/td_ad_config_table.h"

#include "framework/core/text/helper_text.h"

namespace Tovin {
namespace {

std::string Plain(std::string_view platform) { return Helper::LowerCase(Helper::Trim(platform)); }

} // namespace

void TDAdConfig::Reset() {
    // "2010_5_31" gives {2010, 5, 31}. With fewer than three numbers BirthDayTime stays empty; a
    // fourth is ignored.
    const std::vector<int> date = Helper::String2IntArray(birthday, "_");
    if (date.size() >= 3) BirthDayTime = DateTime::OfValid(date[0], date[1], date[2]);
    adPlatform = Helper::LowerCase(adPlatform);
}

std::vector<TDAdConfigTable::RowPtr> TDAdConfigTable::GetAdDataByInterface(std::string_view interfaceName) {
    return FindAll([&](const TDAdConfig& row) { return row.adInterface == interfaceName; });
}
std::vector<TDAdConfigTable::RowPtr> TDAdConfigTable::GetAdDataByPlatform(std::string_view platform) {
    // The wanted name is made plain once, not for each row. The row's own still needs it, as Reset
    // changes the case but doesn't trim.
    return FindAll(
        [&, wanted = Plain(platform)](const TDAdConfig& row) { return Plain(row.adPlatform) == wanted; });
}
std::vector<TDAdConfigTable::RowPtr> TDAdConfigTable::GetAdDataByPlatformAndType(std::string_view platform,
                                                                                 int adType) {
    std::vector<RowPtr> found = GetAdDataByPlatform(platform);
    // Erasing keeps the others in file order.
    std::erase_if(found, [&](const RowPtr& row) { return row->adType != adType; });
    return found;
}

void TDAdConfigTable::RefreshDataList(const std::vector<AdsUnitConfig>& units) {
    std::vector<TDAdConfig> rows;
    for (const AdsUnitConfig& unit : units) {
        TDAdConfig& row = rows.emplace_back();
        row.id = unit.Id;
        row.adType = unit.AdType;
        row.adInterface = unit.AdInterface;
        row.adPlatform = unit.AdPlatform;
        row.ecpm = unit.Ecpm;
        row.unitIDAndroid = row.unitIDIos = unit.UnitIDAndroid;
    }
    SetRows(std::move(rows));
}

} // namespace Tovin
