/*
 * Hands store, sharing, board and notification calls to one adapter, which Init creates; until
 * then those calls do nothing. It also measures played time: Settings holds the seconds of
 * finished stretches, m_StartRunningSecond the start of the running one, and OnFocusChange adds
 * the second to the first. NeedShowRatePanel compares this total with the mark that
 * RecordOpenRatePanel or RecordShowRatePanel left in Settings.
 */
#include "sdk/social/social_mgr.h"

#include "engine/base/clock.h"
#include "engine/storage/settings.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/maths/random_helper.h"
#include "framework/core/platform/data_analysis_define.h"
#include "framework/core/text/helper_text.h"
#include "framework/core/text/i18_mgr.h"
#include "framework/core/time/timer.h"
#include "framework/tables/sheets/td_social_adapter_table.h"
#include "sdk/analytics/data_analysis_mgr.h"

namespace Tovin {

using Define = DataAnalysisDefine;
using Engine::Settings;

void SocialMgr::Init() {
    static const SDKAdapterConfig none;
    m_Adapter = std::make_unique<AndroidSocialAdapter>();
    if (SDKConfig::S) m_Adapter->InitWithConfig(*SDKConfig::S, none);
    // The first stretch begins without a focus event; should one follow, OnFocusChange ignores it,
    // as a stretch is already running.
    m_StartRunningSecond = Engine::Clock::RealTime();
    EventSystem::S->Register(EngineEventID::OnApplicationFocusChange, Bind<&SocialMgr::OnFocusChange>(this));
    Log::i("Init[SocialMgr]");
}

// --- the store ---

void SocialMgr::OpenMarketRatePage() {
    if (!m_Adapter) return;
    m_Adapter->OpenMarketRatePage();
    RecordShowRatePanel();
}

void SocialMgr::OpenMarketDownloadPage(const std::string& appIdentifier) {
    if (m_Adapter && m_Adapter->OpenMarketDownloadPage(appIdentifier))
        DataAnalysisMgr::S->CustomEventWithAppsflyer(Define::CROSS_EXT, appIdentifier);
}

void SocialMgr::RecommandApp(const std::string& appIdentifier) {
    if (m_Adapter) m_Adapter->RecommandApp(appIdentifier);
}

// --- sharing ---

void SocialMgr::ShareTextWithURL(const std::string& title, const std::string& message,
                                 const std::string& url) {
    if (!m_Adapter) return;
    m_Adapter->ShareTextWithURL(title, message, url);
    OnShared();
}
void SocialMgr::ShareTextWithURLByPackage(const std::string& title, const std::string& message,
                                          const std::string& url, const std::string& package) {
    if (!m_Adapter) return;
    m_Adapter->ShareTextWithURLByPackage(title, message, url, package);
    OnShared();
}
// The common end of both text shares. ShareImage doesn't come here, so GetShareTime leaves images
// out. The count is raised first: at the fifth share a listener of OnShare2Social already reads 5.
void SocialMgr::OnShared() {
    Settings::SetInt(SHARE_TIME_RECORD_KEY, GetShareTime() + 1);
    EventSystem::S->Send(EngineEventID::OnShare2Social);
    DataAnalysisMgr::S->CustomEventWithAppsflyer(Define::SHARE_POSTCARD);
}

void SocialMgr::ShareImage(const std::string& title, const std::string& path) {
    if (!m_Adapter) return;
    m_Adapter->ShareImage(title, path);
    // Sent by the clock, whatever became of the sharing.
    Timer::S->Post2Really([](int) { EventSystem::S->Send(SDKEventID::OnShareImageFinish); }, 5);
    DataAnalysisMgr::S->CustomEventWithAppsflyer(Define::SHARE_POSTCARD);
}

int SocialMgr::GetShareTime() const { return Settings::GetInt(SHARE_TIME_RECORD_KEY); }

// For the prefix "Tip" and a language prefix "X" it looks for "TipX_Count", then "Tip_Count". If
// the first is there and 2 is drawn, the text is param1 of "TipX_2". The count row alone settles
// the language: a missing text row gives nothing, not the plain prefix's text.
std::optional<std::string> SocialMgr::GetRandomLanguageConfig(const std::string& prefix) const {
    std::string base = prefix + I18Mgr::S->langugePrefix();
    auto count = TDSocialAdapterTable::GetData(base + "_Count");
    if (!count) {
        base = prefix;
        count = TDSocialAdapterTable::GetData(base + "_Count");
    }
    if (!count) {
        Log::e("Not Find RandomLanguageConfig:{0}", prefix);
        return {};
    }
    const int index = RandomHelper::Range(0, Helper::String2Int(count->param1));
    const auto text = TDSocialAdapterTable::GetData(Format("{0}_{1}", base, index));
    if (text) return text->param1;
    Log::e("Invalid Count Config For RandomLanguageConfig:{0}", prefix);
    return {};
}

// --- what only some platforms have ---

void SocialMgr::ShowLeaderboardUI() {
    if (m_Adapter) m_Adapter->ShowLeaderboardUI();
}
void SocialMgr::ReportScore(const std::string& leaderboard, int64_t score) {
    if (m_Adapter) m_Adapter->ReportScore(leaderboard, score);
}
void SocialMgr::ShowAchievmentsUI() {
    if (m_Adapter) m_Adapter->ShowAchievmentsUI();
}
void SocialMgr::ReportAchievementsUI(const std::string& achievement, double progress) {
    if (m_Adapter) m_Adapter->ReportAchievementsUI(achievement, progress);
}
void SocialMgr::NotificationMessage(const std::string& title, const std::string& message, DateTime time) {
    if (m_Adapter) m_Adapter->NotificationMessage(title, message, time);
}
void SocialMgr::CleanNotification() {
    if (m_Adapter) m_Adapter->CleanNotification();
}

// --- when to ask for a rating ---

// Either may come twice in a row, as when the game is closed while another program is in front.
void SocialMgr::OnFocusChange(int, Args args) {
    const bool hasFocus = args.Get<bool>(0);
    // A stretch runs exactly while the focus is held, so equal means no change. A repeated gain
    // would otherwise restart the stretch and lose its seconds.
    if (hasFocus == m_StartRunningSecond.has_value()) return;
    // Must come before the start is cleared, or the running stretch would count as 0. With 500
    // stored, a start at 40 and 100 now, 560 is stored.
    if (!hasFocus) Settings::SetFloat(APP_RUNTIME_RECORD_KEY, GetGameTotalPlayingTime());
    m_StartRunningSecond = hasFocus ? std::optional(Engine::Clock::RealTime()) : std::nullopt;
    // Android may end a program in the background without further notice.
    if (!hasFocus) Settings::Save();
}

float SocialMgr::GetGameTotalPlayingTime() const {
    const double now = Engine::Clock::RealTime();
    return Settings::GetFloat(APP_RUNTIME_RECORD_KEY) +
           static_cast<float>(now - m_StartRunningSecond.value_or(now));
}

bool SocialMgr::NeedShowRatePanel() const {
    constexpr float kBetweenQuestions = 1200;
    // Without a record 1 stands in, so the first question is due past 1201 s of play; after one at
    // 1300 s the next is due past 2500 s. A stored -1 fails the test for last >= 0.
    const float last = Settings::GetFloat(RATE_RECORD_KEY, 1);
    return last >= 0 && GetGameTotalPlayingTime() - last > kBetweenQuestions;
}

void SocialMgr::RecordOpenRatePanel() {
    Settings::SetFloat(RATE_RECORD_KEY, GetGameTotalPlayingTime());
    Settings::Save();
}
// Shares its key with RecordOpenRatePanel, so the later call wins: that one after this would put a
// time over the -1, and questions would resume.
void SocialMgr::RecordShowRatePanel() {
    Settings::SetFloat(RATE_RECORD_KEY, -1);
    Settings::Save();
    DataAnalysisMgr::S->CustomEvent(Define::OPEN_MARKET);
}

} // namespace Tovin
