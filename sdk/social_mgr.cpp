/*
 * Opens store pages through the adapter that Init creates. A visit to the rating page leaves a -1
 * in Settings and an analytics event, one to another application's page only an event, and only if
 * the adapter accepted the identifier.
 */
#include "sdk/social_mgr.h"

#include "engine/storage/settings.h"
#include "framework/core/log/log.h"
#include "sdk/data_analysis_define.h"
#include "sdk/data_analysis_mgr.h"

namespace Tovin {

using Define = DataAnalysisDefine;

void SocialMgr::Init() {
    static const SDKAdapterConfig none;
    m_Adapter = std::make_unique<AndroidSocialAdapter>();
    if (SDKConfig::S) m_Adapter->InitWithConfig(*SDKConfig::S, none);
    Log::i("Init[SocialMgr]");
}

void SocialMgr::OpenMarketRatePage() {
    if (!m_Adapter) return;
    m_Adapter->OpenMarketRatePage();
    RecordShowRatePanel();
}

void SocialMgr::OpenMarketDownloadPage(const std::string& appIdentifier) {
    if (m_Adapter && m_Adapter->OpenMarketDownloadPage(appIdentifier))
        DataAnalysisMgr::S->CustomEventWithAppsflyer(Define::CROSS_EXT, appIdentifier);
}

void SocialMgr::RecordShowRatePanel() {
    Engine::Settings::SetFloat(RATE_RECORD_KEY, -1);
    // Saved at once, since the store now comes to the front and Android may end the game behind
    // it.
    Engine::Settings::Save();
    DataAnalysisMgr::S->CustomEvent(Define::OPEN_MARKET);
}

} // namespace Tovin
