#pragma once

#include <map>
#include <string>

#include "framework/core/actors/singleton.h"
#include "framework/tables/sheets/td_ad_config_table.h"

namespace Tovin {

// Reports the ads of one interface that were seen.
class AdEventLogger {
public:
    AdEventLogger() = default;
    AdEventLogger(int adType, std::string interfaceName, bool enabled);

    // Once a day, that this kind of ad is there.
    void LogIPUInit() const;
    // An ad was seen; the unit is known for most.
    void LogIPU(const TDAdConfigTable::RowPtr& config) const;

    bool isEnable = false;
    std::string adPlacement, adTag, adInterface;

private:
    // Empty for types that aren't reported.
    const char* m_IPUEventKey = "";
    const char* m_ImpressionKey = "";
};

// Counts the ads seen of each interface, over all starts of the game.
class AdAnalysisMgr final : public TSingleton<AdAnalysisMgr> {
public:
    void RecordAdReward(const std::string& interfaceName);

private:
    std::map<std::string, int> m_RecordMap;
};

} // namespace Tovin
