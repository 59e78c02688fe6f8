#pragma once

#include <memory>
#include <set>
#include <vector>

#include "framework/core/actors/mono_singleton.h"
#include "framework/core/config/sdk_config.h"
#include "framework/ui/panel_types.h"
#include "sdk/analytics/data_analysis_adapter.h"
#include "sdk/analytics/pendra_evt_define.h"

namespace Tovin {

struct TDPurchase;

// The way of every analytics event: from here it goes to each outside service in turn, on the caller's
// thread. Events sent before InitSupplement reach nobody, and count as sent where they are sent only once.
class DataAnalysisMgr final : public TMonoSingleton<DataAnalysisMgr>, public IPanelEventLogger {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[SDK]/DataAnalysisMgr"};
    // The day of the first start.
    static constexpr const char* KEY_APP_INSTALL_TIME = "key_install1027";

    // Before the player has answered what the services may read.
    void Init();
    // Once that is answered: starts the services.
    void InitSupplement();
    bool isAdapterInited() const { return m_IsAdapterInited; }

    // --- events ---

    // Not to the attribution service.
    void CustomEvent(const std::string& eventID, const Arg& label = {});
    void CustomEventDicWithoutAppsflyer(const std::string& eventID, const EventTexts& dic);
    // To all, which may know only some events.
    void CustomEventWithAppsflyer(const std::string& eventID, const Arg& label = {});
    void CustomEventDic(const std::string& eventID, const EventTexts& dic);
    void CustomEventDic(const std::string& eventID, const EventParams& dic);
    // Services may write into the map.
    void CustomValueEvent(const std::string& eventID, float value, const std::string& label, EventTexts& dic);
    void CustomValueEvent(const std::string& eventID, float value, const std::string& label,
                          EventParams& dic);

    // Once in this run, for each label.
    void CustomEventSingleton(const std::string& eventID, const std::string& label);
    // Once in the life of the install, whatever the label.
    void CustomEventLifeCircleSingle(const std::string& eventID, const std::string& label = "");
    void CustomEventDicLifeCircleSingle(const std::string& eventID, const EventTexts& dic);
    // The days since the install follow the label; with `max` no more than 30.
    void CustomEventWithDate(const std::string& eventID, const std::string& label, bool max);
    // The same, once on each of these days for each label.
    void CustomEventDailySingle(const std::string& eventID, const std::string& label, bool max);
    void CustomEventDailySingleDic(const std::string& eventID, const EventTexts& dic);

    // 1 to 11 but for 3, which only the server reports.
    void CustomEvent_KeyBehavior(int keyIndex, const Arg& label);

    void Pay(double cash, double coin);
    void Pay(const TDPurchase& purchase);
    void LevelBegin(const std::string& levelID);
    void LevelComplate(const std::string& levelID);
    void LevelFailed(const std::string& levelID, const std::string& reason);
    void CustomEventDuration(const std::string& eventID, int64_t duration);
    void CustomEventMapValue(const std::string& key, const std::string& value);
    void CustomEventMapSend(const std::string& eventID);
    void SetUserLevel(int level);

    // --- events of a fixed form ---

    void PendraEvt_Guide(int guideId, const std::string& type);
    void PendraEvt_CheckIn(int day, const std::string& scene);
    void PendraEvt_SignUp(const std::string& type, PendraEvtDefine::CommonResultType result,
                          const std::string& description);
    void PendraEvt_CoinAquired(const std::string& type, double value, const std::string& source);
    void PendraEvt_CoinUsed(const std::string& type, double value);
    void PendraEvt_LevelUp(int value, const std::string& source);
    void PendraEvt_ToolAcquire(const std::string& type, const std::string& value, const std::string& source);
    void PendraEvt_ToolUpdate(const std::string& type, const std::string& value);
    void PendraEvt_ToolUse(const std::string& type, const std::string& value);
    void PendraEvt_ToolSold(const std::string& type, const std::string& value);
    void PendraEvt_FinishGameMatch();
    void PendraEvt_StartPlay(const std::string& stageId);
    void PendraEvt_EndPlay(const std::string& stageId, PendraEvtDefine::GameResultType result, int time);
    void PendraEvt_Task(int taskId, PendraEvtDefine::GameResultType result, const std::string& des);
    void PendraEvt_ADRewardSceneShow(const std::string& scene);
    void PendraEvt_ADRewardRequest(const std::string& clickDesc);
    void PendraEvt_PageView(const std::string& pageId);
    void PendraEvt_PageItemClick(const std::string& pageId, const std::string& description,
                                 PendraEvtDefine::PageClickType clickType, const std::string& target,
                                 const std::string& source);
    // The services know the player by that id from now on, for as long as the player agrees to that.
    void PendraEvt_UserLogin(const std::string& userId, const std::string& type,
                             PendraEvtDefine::CommonResultType result, const std::string& des);
    void PendraEvt_UserLogout(const std::string& userId);
    void PendraEvt_OpenShare();
    void PendraEvt_StartShare();
    void PendraEvt_WithdrawSuccess(const std::string& withdrawId, double value);
    void PendraEvt_WithdrawFail(const std::string& withdrawId, const std::string& type, double cash,
                                const std::string& msg);
    void PendraEvt_PurchaseRequest(const std::string& itemId, const std::string& orderId,
                                   const std::string& usdPrice);
    void PendraEvt_PurchaseSuccess(const std::string& itemId, const std::string& orderId,
                                   const std::string& usdPrice);
    void PendraEvt_PurchaseCancel(const std::string& itemId, const std::string& orderId,
                                  const std::string& usdPrice);
    void PendraEvt_PurchaseFailed(const std::string& itemId, const std::string& orderId,
                                  const std::string& usdPrice, const std::string& desc);
    void PendraEvt_FirstGetCoin();

    // --- for others' start-up ---

    // Reports players who come back on the day after their first. Again whenever the game regains focus.
    void CheckRetention(bool isPauseCheck);
    void CheckRemoteConfig();
    void AddIgnoreEvent(const std::string& adapterClassName, const std::vector<std::string>& eventIDs);
    void AddWhiteListEvent(const std::string& adapterClassName, const std::vector<std::string>& eventIDs);

    void LogPanelOpen(const std::string& panelName, PanelEventLogType type) override;
    void LogPanelClose(const std::string& panelName, PanelEventLogType type) override;

protected:
    void OnGone() override;

private:
    void ReadInstallDay();
    void SendStartEvents(int);
    void OnAnalysisTimer(int halfMinutes);
    void OnRetentionTimer(int) { CheckRetention(false); }
    void OnApplicationFocusChange(int key, Args args);

    void OnConsentChange();
    void ShareUserId();
    void RegisterAdapters();
    void RegisterAdapter(const SDKConfig& config, const SDKAdapterConfig& adapterConfig);
    template <class Call> void TellAll(Call call) {
        for (const auto& adapter : m_Adapters) call(*adapter);
    }

    bool IsFirstInLife(const std::string& eventID);
    bool IsFirstToday(const std::string& key);
    void LogPanel(const std::string& label, PanelEventLogType type);
    void SendPendraEvt(const char* eventID, std::initializer_list<EventParams::value_type> params);

    std::vector<std::unique_ptr<IDataAnalysisAdapter>> m_Adapters; // in the order in which they are told
    std::string m_UserId;                                          // empty before the player has an account
    std::set<std::string> m_SingleEventMap;
    EventParams m_EvtParamDict; // of the event of a fixed form that is being sent
    int m_InstallDays = 0;      // as they were when this run began
    std::string m_InstallDaysString, m_InstallDaysStringMax;
    bool m_IsAdapterInited = false;
};

} // namespace Tovin
