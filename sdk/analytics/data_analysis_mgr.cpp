/*
 * Hands every event to the services' adapters, one after the other, and keeps count of those that
 * may go out once in a run, a day or a lifetime. Init reads the install day and sets timers and
 * listeners; InitSupplement later creates the adapters from the configuration, and until then
 * TellAll loops over an empty list. The filters for single events sit in front of the plain
 * sending methods and keep their memory in the settings, or in a set for the current run. Panel
 * logging and the retention check are built on the same methods.
 */
#include "sdk/analytics/data_analysis_mgr.h"

#include <algorithm>

#include "engine/storage/settings.h"
#include "framework/core/config/sdk_adapter.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/platform/consent.h"
#include "framework/core/platform/data_analysis_define.h"
#include "framework/core/text/custom_extensions.h"
#include "framework/core/time/timer.h"
#include "framework/tables/sheets/td_purchase_table.h"
#include "framework/ui/ui_mgr.h"
#include "sdk/analytics/login_events.h"
#include "sdk/first_day.h"

namespace Tovin {

using Define = DataAnalysisDefine;
using Engine::Settings;

// Must equal what AppsflyerDataAdapter::Platform returns; otherwise the events meant to pass it by
// would reach it.
static const std::string kAppsflyer = "appsflyer";

// --- start-up ---

void DataAnalysisMgr::Init() {
    UIMgr::S->SetPanelEventLogger(Ref<DataAnalysisMgr>(this));
    ReadInstallDay();
    // The start events wait 15 seconds, which gives InitSupplement time to run; if it comes later
    // still, they reach nobody.
    Timer::S->Post2Really(Bind<&DataAnalysisMgr::SendStartEvents>(this), 15);
    EventSystem::S->Register(EngineEventID::OnApplicationFocusChange,
                             Bind<&DataAnalysisMgr::OnApplicationFocusChange>(this));
    Consent::Changed().Add(Bind<&DataAnalysisMgr::OnConsentChange>(this));
    Log::i("Init[DataAnalysisMgr]");
}

// The consent event isn't owned by this object and would otherwise go on calling it after its end.
void DataAnalysisMgr::OnGone() { Consent::Changed().Remove(Bind<&DataAnalysisMgr::OnConsentChange>(this)); }

void DataAnalysisMgr::ReadInstallDay() {
    // Asked before DaysSinceFirst gets the same key, since afterwards a first start could no
    // longer be told from others.
    const bool isFirstStart = Settings::GetText(KEY_APP_INSTALL_TIME).empty();
    m_InstallDays = DaysSinceFirst(KEY_APP_INSTALL_TIME);
    if (isFirstStart) Settings::SetText(Define::FIRST_INSTALL_TIME, DateTime::Now().Text());
    Settings::Save();
    m_InstallDaysString = std::to_string(m_InstallDays);
    // After 45 days the plain text is "45" and this one "30", which keeps the number of different
    // labels small.
    m_InstallDaysStringMax = std::to_string(std::min(m_InstallDays, 30));
}

// On day 45, "Retain" carries the label "45" and "RetainDaily" the label "Retain_30_30": the
// capped day is in the label already and CustomEventWithDate appends it again. Both go out at most
// once a day, the "AppStart" event at each start.
void DataAnalysisMgr::SendStartEvents(int) {
    CustomEventWithAppsflyer("AppStart", "coldLa");
    CustomEventDailySingle("Retain", "", false);
    CustomEventDailySingle("RetainDaily", "Retain_" + m_InstallDaysStringMax, true);
    LoginEvents(*this, m_InstallDays).Send();
}

void DataAnalysisMgr::OnApplicationFocusChange(int, Args args) {
    // Losing the focus is of no interest here; just its return counts as a warm start.
    if (!args.Get<bool>(0)) return;
    CustomEventWithAppsflyer("AppStart", "hotLa");
    TellAll([](auto& adapter) { adapter.OnApplicationFocus(); });
}

// The adapters adjust what they collect first; then they get the id again, as a change of consent
// can change which id they may be told.
void DataAnalysisMgr::OnConsentChange() {
    TellAll([](auto& adapter) { adapter.OnConsentChange(); });
    ShareUserId();
}

void DataAnalysisMgr::ShareUserId() {
    TellAll([id = Consent::IdToTell(m_UserId)](auto& adapter) { adapter.SetUserId(id); });
}

// The adapters must exist before the id is shared, and a login may have come before them, so the
// id is handed over now if there is one. The flag is set even when no adapter could be registered:
// it says that this step is done, not that a service runs.
void DataAnalysisMgr::InitSupplement() {
    RegisterAdapters();
    if (!m_UserId.empty()) ShareUserId();
    m_IsAdapterInited = true;
    // Repeats every 30 seconds without end, while the retention check below runs once, after 5
    // seconds.
    Timer::S->Post2Really(Bind<&DataAnalysisMgr::OnAnalysisTimer>(this), 30, -1);
    Timer::S->Post2Really(Bind<&DataAnalysisMgr::OnRetentionTimer>(this), 5);
}

void DataAnalysisMgr::OnAnalysisTimer(int halfMinutes) {
    // Every second tick makes a minute: four ticks in a row count two.
    if (halfMinutes % 2 == 0) LoginEvents(*this, m_InstallDays).CountMinute();
}

void DataAnalysisMgr::RegisterAdapters() {
    // A second call starts from an empty list, so no service is told twice.
    m_Adapters.clear();
    if (!SDKConfig::S || !SDKConfig::S->dataAnalysisConfig.isEnable)
        return Log::w("DataAnalysis System Is Not Enable.");
    const DataAnalysisConfig& records = SDKConfig::S->dataAnalysisConfig;
    // This is also the order in which services are told. The attribution service comes first, so
    // what it adds to the map of a value event is seen by those after it.
    const std::initializer_list<const SDKAdapterConfig*> order{
        &records.appsflyerConfig, &records.facebookConfig, &records.talkingDataConfig,
        &records.rangersConfig,   &records.embedsdkConfig, &records.firebaseConfig};
    for (const SDKAdapterConfig* record : order)
        if (record->isEnable) RegisterAdapter(*SDKConfig::S, *record);
}

// Until the end, the new object belongs to `made`, so each early return destroys it. One service
// that fails is logged and skipped, and the others still start.
void DataAnalysisMgr::RegisterAdapter(const SDKConfig& config, const SDKAdapterConfig& adapterConfig) {
    const std::string className = adapterConfig.adapterClassName();
    std::unique_ptr<ISDKAdapter> made = Engine::ClassRegistry<ISDKAdapter>::Create(className);
    if (!made) return Log::w("Not Support DataAnalysis:" + className);
    // The two interfaces are separate bases of one object, so the cast has to be checked at run
    // time; it gives null if the class isn't an analytics adapter.
    auto* const adapter = dynamic_cast<IDataAnalysisAdapter*>(made.get());
    if (!adapter) return Log::e("DataAnalysis Adapter Create Failed:" + className);
    if (!made->InitWithConfig(config, adapterConfig))
        return Log::w("Failed Register DataAnalysisAdapter:" + className);
    // Ownership moves from one base pointer to the other. Without the release both would delete
    // the object; deleting through the new one works because that interface has a virtual
    // destructor.
    made.release();
    m_Adapters.emplace_back(adapter);
    Log::i("Success Register DataAnalysisAdapter:" + className);
}

// The first call just stores the time; a later one reports if the date is exactly one day on.
// Dates count, not hours: a first start at 23:50 and a return at 00:10 are one day apart. Who
// comes back two days later is not reported.
void DataAnalysisMgr::CheckRetention(bool) {
    if (Settings::GetInt(Define::HAS_RETENTION) != 0) return;
    const std::string stamp = Settings::GetText(Define::FIRST_INSTALL_TIMESTAMP);
    const auto installed = stamp.empty() ? std::nullopt : CustomExtensions::GetTimeFromTimestamp(stamp);
    // A missing or unreadable stamp is replaced by the present time, and the count starts from
    // there.
    if (!installed)
        return Settings::SetText(Define::FIRST_INSTALL_TIMESTAMP, CustomExtensions::GetTimeStampUni());
    if (DateTime::UtcNow().Date() - installed->Date() != std::chrono::days(1)) return;
    CustomEventSingleton(Define::W_RETENTION, "7");
    CustomEventSingleton("Day1 Retention", "7");
    CustomEventWithAppsflyer(Define::DAY1_RETENTION, "7");
    // Set after sending, so that later runs stop at the first line of this method.
    Settings::SetInt(Define::HAS_RETENTION, 1);
}

// --- to all services ---

void DataAnalysisMgr::CustomEvent(const std::string& eventID, const Arg& label) {
    TellAll([&](auto& adapter) {
        if (adapter.Platform() != kAppsflyer) adapter.CustomEvent(eventID, label);
    });
}
void DataAnalysisMgr::CustomEventDicWithoutAppsflyer(const std::string& eventID, const EventTexts& dic) {
    TellAll([&](auto& adapter) {
        if (adapter.Platform() != kAppsflyer) adapter.CustomEventDic(eventID, dic);
    });
}
void DataAnalysisMgr::CustomEventWithAppsflyer(const std::string& eventID, const Arg& label) {
    TellAll([&](auto& adapter) { adapter.CustomEvent(eventID, label); });
}
void DataAnalysisMgr::CustomEventDic(const std::string& eventID, const EventTexts& dic) {
    TellAll([&](auto& adapter) { adapter.CustomEventDic(eventID, dic); });
}
void DataAnalysisMgr::CustomEventDic(const std::string& eventID, const EventParams& dic) {
    TellAll([&](auto& adapter) { adapter.CustomEventDic(eventID, dic); });
}
void DataAnalysisMgr::CustomValueEvent(const std::string& eventID, float value, const std::string& label,
                                       EventTexts& dic) {
    // All adapters get the same map, so each sees what those before it wrote, and the caller finds
    // it all there afterwards.
    TellAll([&](auto& adapter) { adapter.CustomValueEvent(eventID, value, label, dic); });
}
void DataAnalysisMgr::CustomValueEvent(const std::string& eventID, float value, const std::string& label,
                                       EventParams& dic) {
    TellAll([&](auto& adapter) { adapter.CustomValueEvent(eventID, value, label, dic); });
}

void DataAnalysisMgr::Pay(double cash, double coin) {
    TellAll([&](auto& adapter) { adapter.Pay(cash, coin); });
}
// The price goes out as cash and the number of items as coin.
void DataAnalysisMgr::Pay(const TDPurchase& purchase) { Pay(purchase.price, purchase.itemNum); }
void DataAnalysisMgr::LevelBegin(const std::string& levelID) {
    TellAll([&](auto& adapter) { adapter.LevelBegin(levelID); });
}
void DataAnalysisMgr::LevelComplate(const std::string& levelID) {
    TellAll([&](auto& adapter) { adapter.LevelComplate(levelID); });
}
void DataAnalysisMgr::LevelFailed(const std::string& levelID, const std::string& reason) {
    TellAll([&](auto& adapter) { adapter.LevelFailed(levelID, reason); });
}
void DataAnalysisMgr::CustomEventDuration(const std::string& eventID, int64_t duration) {
    TellAll([&](auto& adapter) { adapter.CustomEventDuration(eventID, duration); });
}
void DataAnalysisMgr::CustomEventMapValue(const std::string& key, const std::string& value) {
    TellAll([&](auto& adapter) { adapter.CustomEventMapValue(key, value); });
}
void DataAnalysisMgr::CustomEventMapSend(const std::string& eventID) {
    TellAll([&](auto& adapter) { adapter.CustomEventMapSend(eventID); });
}
void DataAnalysisMgr::SetUserLevel(int level) {
    TellAll([&](auto& adapter) { adapter.SetUserLevel(level); });
}
void DataAnalysisMgr::CheckRemoteConfig() {
    TellAll([](auto& adapter) { adapter.CheckRemoteConfig(); });
}
void DataAnalysisMgr::AddIgnoreEvent(const std::string& adapterClassName,
                                     const std::vector<std::string>& eventIDs) {
    TellAll([&](auto& adapter) { adapter.AddIgnoreEvent(adapterClassName, eventIDs); });
}
void DataAnalysisMgr::AddWhiteListEvent(const std::string& adapterClassName,
                                        const std::vector<std::string>& eventIDs) {
    TellAll([&](auto& adapter) { adapter.AddWhiteListEvent(adapterClassName, eventIDs); });
}

// --- only once ---

// These two also count what is sent while nobody listens yet.
bool DataAnalysisMgr::IsFirstInLife(const std::string& eventID) {
    // The event's name itself is the settings key, so the label plays no part and the name must
    // not be used for any other setting. An empty name is refused.
    if (eventID.empty() || Settings::GetInt(eventID) > 0) return false;
    Settings::SetInt(eventID, 1);
    return true;
}
bool DataAnalysisMgr::IsFirstToday(const std::string& key) {
    // The key holds the day on which it was last sent. The default of -1 differs from day 0, so
    // the event also goes out on the day of the install. A run that passes midnight stays on the
    // day it began with.
    if (Settings::GetInt(key, -1) == m_InstallDays) return false;
    Settings::SetInt(key, m_InstallDays);
    // Saved at once, so that a run that ends abruptly doesn't send the same event again that day.
    Settings::Save();
    return true;
}

void DataAnalysisMgr::CustomEventSingleton(const std::string& eventID, const std::string& label) {
    // insert reports whether the pair is new. The set lives in memory, so the next run sends
    // again.
    if (m_SingleEventMap.insert(eventID + label).second) CustomEventWithAppsflyer(eventID, LabelOf(label));
}
void DataAnalysisMgr::CustomEventLifeCircleSingle(const std::string& eventID, const std::string& label) {
    if (IsFirstInLife(eventID)) CustomEventWithAppsflyer(eventID, LabelOf(label));
}
void DataAnalysisMgr::CustomEventDicLifeCircleSingle(const std::string& eventID, const EventTexts& dic) {
    if (IsFirstInLife(eventID)) CustomEventDic(eventID, dic);
}
// On day 45 the label "shop" becomes "shop_45", or "shop_30" with `max`; an empty label becomes
// just the number.
void DataAnalysisMgr::CustomEventWithDate(const std::string& eventID, const std::string& label, bool max) {
    const std::string& days = max ? m_InstallDaysStringMax : m_InstallDaysString;
    CustomEventWithAppsflyer(eventID, label.empty() ? days : label + "_" + days);
}
void DataAnalysisMgr::CustomEventDailySingle(const std::string& eventID, const std::string& label, bool max) {
    // The key is made without the day, as IsFirstToday stores that as the value; two labels of one
    // event are counted apart.
    if (IsFirstToday(eventID + label)) CustomEventWithDate(eventID, label, max);
}
void DataAnalysisMgr::CustomEventDailySingleDic(const std::string& eventID, const EventTexts& dic) {
    if (IsFirstToday(eventID)) CustomEventDic(eventID, dic);
}

void DataAnalysisMgr::CustomEvent_KeyBehavior(int keyIndex, const Arg& label) {
    // A wrong index is logged and nothing is sent. Valid ones go through CustomEvent and so pass
    // the attribution service by.
    if (keyIndex == 3) return Log::e("关键事件3不允许上报，已被后台占用");
    if (keyIndex < 1 || keyIndex > 11) return Log::e("index错误，找不到对应的关键事件");
    CustomEvent(Define::W_KEY_BEHAVIOR + std::to_string(keyIndex), label);
}

// --- panels ---

void DataAnalysisMgr::LogPanelOpen(const std::string& panelName, PanelEventLogType type) {
    // The page view is sent at every opening, whatever the type says about the panel event.
    PendraEvt_PageView(panelName);
    LogPanel(panelName + "_open", type);
}
void DataAnalysisMgr::LogPanelClose(const std::string& panelName, PanelEventLogType type) {
    LogPanel(panelName + "_close", type);
}
// With Mix, three openings of one panel in a run send the single event once and the repeated one
// three times. A type that none of the conditions names sends nothing.
void DataAnalysisMgr::LogPanel(const std::string& label, PanelEventLogType type) {
    using enum PanelEventLogType;
    if (type == Single || type == Mix) CustomEventSingleton(Define::SINGLE_PANEL_EVENT, label);
    // Here the label, such as "Shop_open", is itself the name of the event, and so also the key
    // under which it is remembered for good.
    if (type == LifeCircleSingle) CustomEventLifeCircleSingle(label);
    if (type == Repeat || type == Mix) CustomEvent(Define::PANEL_EVENT, label);
}

} // namespace Tovin
