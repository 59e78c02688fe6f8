#include "ads/ad_event_logger.h"

#include "ads/ad_types.h"
#include "engine/storage/settings.h"
#include "framework/core/platform/services_above.h"
#include "framework/core/text/formatting.h"

namespace Tovin {

AdEventLogger::AdEventLogger(int adType, std::string interfaceName, bool enabled)
    : isEnable(enabled), adInterface(std::move(interfaceName)) {
    switch (adType) {
        case AdType::Interstitial:
            m_IPUEventKey = "IPU_Interstitial";
            m_ImpressionKey = "Impression_Inter";
            break;
        case AdType::RewardedVideo:
            m_IPUEventKey = "IPU_RewardVideo";
            m_ImpressionKey = "Impression_Video";
            break;
        case AdType::MixView:
        case AdType::MixFullScreen:
            m_IPUEventKey = "IPU_MixView";
            m_ImpressionKey = "Impression_MixView";
            break;
        default:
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
    if (config) ServicesAbove::Analysis().CustomEventWithAppsflyer(m_ImpressionKey, config->adPlatform);
}

void AdAnalysisMgr::RecordAdReward(const std::string& interfaceName) {
    const auto record = m_RecordMap.try_emplace(interfaceName, Engine::Settings::GetInt(interfaceName)).first;
    const int count = ++record->second;
    Engine::Settings::SetInt(interfaceName, count);
    if (count % 10 == 0)
        ServicesAbove::Analysis().CustomEvent("RewardCount", Format("{0}-{1}", interfaceName, count));
}

} // namespace Tovin
