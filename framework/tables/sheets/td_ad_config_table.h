#pragma once

#include "framework/core/time/date_time.h"
#include "framework/tables/td_table.h"

namespace Tovin {

// The ad units, grouped into the ad interfaces that they serve.
struct TDAdConfig {
    std::string id;
    int adType = 0; // an AdType
    std::string adInterface;
    std::string adPlatform; // in lower case
    int ecpm = 0;           // expected revenue; the highest is tried first
    std::string keyword;
    int gender = 0;
    std::string birthday; // "2010_5_31"
    bool forFamilies = false, forChild = false;
    std::string unitIDAndroid, unitIDIos;

    std::optional<DateTime> BirthDayTime; // nothing for what is no date

    void Reset();
    const std::string& unitID() const { return unitIDAndroid; }
    bool isBirthDayConfiged() const { return BirthDayTime.has_value(); }
};

// An ad unit that comes from elsewhere than the sheet.
struct AdsUnitConfig {
    std::string Id;
    int AdType = 0;
    std::string AdInterface, AdPlatform;
    int Ecpm = 0;
    std::string UnitIDAndroid, UnitIDIos;
};

class TDAdConfigTable : public TDTable<TDAdConfig, "ad_config"> {
public:
    // All in file order. Platforms are compared without regard to case and white space around them.
    static std::vector<RowPtr> GetAdDataByInterface(std::string_view interfaceName);
    static std::vector<RowPtr> GetAdDataByPlatform(std::string_view platform);
    static std::vector<RowPtr> GetAdDataByPlatformAndType(std::string_view platform, int adType);

    // Replaces all rows by these units.
    static void RefreshDataList(const std::vector<AdsUnitConfig>& units);
};

} // namespace Tovin
