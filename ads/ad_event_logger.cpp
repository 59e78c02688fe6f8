/*
 * Turns ads that were seen into reports. The constructor picks the report keys for the type of ad,
 * and LogIPU sends them and passes the interface's name to AdAnalysisMgr, which keeps a lasting
 * count for each interface.
 */
#include "ads/ad_event_logger.h"

#include "ads/ad_types.h"
#include "engine/storage/settings.h"
#include "framework/core/platform/data_analysis_define.h"
#include "framework/core/platform/services_above.h"
#include "framework/core/text/formatting.h"

namespace Tovin {

AdEventLogger::AdEventLogger(int adType, std::string interfaceName, bool enabled)
    : isEnable(enabled), adInterface(std::move(interfaceName)) {
    switch (adType) {
        case AdType::Interstitial:
            m_IPUEventKey = DataAnalysisDefine::INTERSTITIAL_IPU;
            m_ImpressionKey = DataAnalysisDefine::IMPRESSION_INTERSTITIAL;
            break;
        case AdType::RewardedVideo:
            m_IPUEventKey = DataAnalysisDefine::REWARD_VIDEO_IPU;
            m_ImpressionKey = DataAnalysisDefine::IMPRESSION_VIDEO;
            break;
        case AdType::MixView:
        case AdType::MixFullScreen:
            m_IPUEventKey = DataAnalysisDefine::MIXVIEW_VIDEO_IPU;
            m_ImpressionKey = DataAnalysisDefine::IMPRESSION_MIXVIEW;
            break;
        default:
            // Overrides what the caller asked for, as there are no keys to report this type under.
            isEnable = false;
    }
}

void AdEventLogger::LogIPUInit() const {
    if (isEnable) ServicesAbove::Analysis().CustomEventDailySingle(m_IPUEventKey, "INIT", true);
}

void AdEventLogger::LogIPU(const TDAdConfigTable::RowPtr& config) const {
    if (!isEnable) return;
    ServicesAbove::Analysis().CustomEventWithDate(m_IPUEventKey, "IPU", true);
    AdAnalysisMgr::S->RecordAdReward(adInterface);
    // Without a config only this report by service is left out; the ad has been counted above.
    if (config) ServicesAbove::Analysis().CustomEventWithAppsflyer(m_ImpressionKey, config->adPlatform);
}

void AdAnalysisMgr::RecordAdReward(const std::string& interfaceName) {
    // The stored count is taken over at the first ad of a run; after that the map leads, and each
    // change is written back under the interface's name. From a stored 19 the next ad makes 20,
    // which is reported as a multiple of ten.
    const auto record = m_RecordMap.try_emplace(interfaceName, Engine::Settings::GetInt(interfaceName)).first;
    const int count = ++record->second;
    Engine::Settings::SetInt(interfaceName, count);
    if (count % 10 == 0)
        ServicesAbove::Analysis().CustomEvent("RewardCount", Format("{0}-{1}", interfaceName, count));
}

} // namespace Tovin
