#include "cash/rich_ox_mgr.h"

#include <algorithm>

#include "cash/private_texts.h"
#include "cash/rich_ox_save_data.h"
#include "engine/base/clock.h"
#include "framework/core/config/sdk_config.h"
#include "framework/core/platform/consent.h"
#include "framework/core/platform/device_info.h"
#include "framework/core/platform/services_above.h"
#include "framework/ui/float_message.h"
#include "framework/ui/ui_mgr.h"
#include "outside/event_log.h"

// The start, the account and what the service tells by itself.
namespace Tovin {

using Outside::CashService;

namespace {

const RichOXConfig& Config() { return SDKConfig::S->richOXConfig; }
IDataAnalysis& Analysis() { return ServicesAbove::Analysis(); }

float Now() { return static_cast<float>(Engine::Clock::RealTime()); }
std::string WholeSeconds(float seconds) { return std::to_string(static_cast<int>(seconds)); }

// Trouble with the disk has a notice of its own.
void TellOfNetworkFailure(int code) {
    if (code == CashService::kOutOfOrder) return;
    FloatMessage::S->ShowMsg("Please check your network!");
    UIMgr::S->OpenTopPanel(SDKUI::DisconnectPanel);
}

void ReportStartFailure(const std::string& type, const std::string& message, int code) {
    Analysis().CustomEventDic(
        "c_ox_start_fail",
        {{"Type", type + " " + std::to_string(code)}, {"Code", std::to_string(code)}, {"Msg", message}});
}

} // namespace

RichOXMgr::RichOXMgr() = default;
RichOXMgr::~RichOXMgr() { RichOXSaveDataHandler::Forget(); }

bool RichOXMgr::IsEnabled() { return SDKConfig::S && Config().isEnable; }

// --- the start ---

void RichOXMgr::Init() {
    if (!IsEnabled() || inited) return;
    if (Config().debug) CashService::SetTestMode(true);
    starInitTime = Now();
    m_DataHandler = std::make_unique<RichOXSaveDataHandler>();
    CashService::Subscribe([this](const auto& name, const auto& value, const auto* texts) {
        OnServiceEvent(name, value, texts);
    });

    const std::string deviceId = Config().customDeviceID ? DeviceID::Get() : CashService::DefaultDeviceId();
    if (deviceId.empty()) Log::e("ox_deviceId is null");
    else Log::i("ox_deviceId: " + kMasked);
    Outside::EventLog::Hide(deviceId);
    CashService::SetDeviceId(deviceId);
    CashService::Start(SDKConfig::S->adsConfig.taurusXAdAdsConfig.appIDAndroid,
                       RichOXCallback<bool>::Make("", {Bind<&RichOXMgr::OnStarted>(this)}));
}

void RichOXMgr::OnStarted(const RichOXCallback<bool>::Respond& answer) {
    if (!answer.success) {
        Log::e("The cash-reward service didn't start");
        return TellOfNetworkFailure(answer.code);
    }
    inited = true;
    if (m_AreSheetsRead) BeginAccount();
}

void RichOXMgr::OnSheetsRead() {
    if (!std::exchange(m_AreSheetsRead, true) && inited) BeginAccount();
}

// Seconds since the last step ended.
std::string RichOXMgr::EndStep() { return WholeSeconds(Now() - std::exchange(stepStartTime, Now())); }

void RichOXMgr::BeginAccount() {
    const std::string seconds = EndStep();
    if (m_DataHandler->data()->userId.empty()) {
        Analysis().CustomEventDicLifeCircleSingle("c_ox_time_first_init", {{"item_ID", seconds}});
        Log::i("QXN:埋点: first_init，耗时{0}", seconds);
        Log::i("QXN:走了RegisterVisitorWithNoFission");
        RegisterVisitorWithNoFission();
    } else {
        Log::i("QXN:走了GetUserInfoWithoutFission");
        Analysis().CustomEventDic("c_ox_time_init", {{"item_ID", seconds}});
        Log::i("QXN:埋点: init，耗时{0}", seconds);
        GetUserInfoWithoutFission(Bind<&RichOXMgr::OnUserInfoFetchedWithoutFission>(this));
    }
}

void RichOXMgr::RegisterVisitorWithNoFission(OXAction<OXUserInfo>) {
    Log::i("RegisterVisitorWithNoFission");
    CashService::RegisterVisitor(
        RichOXCallback<OXUserInfo>::Make("RegisterVisitor", {Bind<&RichOXMgr::OnVisitorRegistered>(this)}));
}

void RichOXMgr::OnVisitorRegistered(const RichOXCallback<OXUserInfo>::Respond& answer) {
    if (!answer.success) {
        ReportStartFailure("RegisterVisitor", "RegisterVisitor" + answer.msg, answer.code);
        return TellOfNetworkFailure(answer.code);
    }
    const std::string seconds = EndStep();
    Analysis().CustomEventDicLifeCircleSingle("c_ox_time_register", {{"item_ID", seconds}});
    Log::i("QXN:埋点: register，耗时{0}", seconds);
    RefreshUserInfo(answer.result);
    InitModule();
    Analysis().PendraEvt_UserLogin(answer.result.id, "visitor");
}

void RichOXMgr::OnUserInfoFetchedWithoutFission(const RichOXCallback<OXUserInfo>::Respond& answer) {
    if (!answer.success) {
        Log::e("QXN:获取用户信息失败");
        ReportStartFailure("UserInfoFetch", "UserInfoFetch:" + answer.msg, answer.code);
        return TellOfNetworkFailure(answer.code);
    }
    const std::string seconds = EndStep();
    Analysis().CustomEventDic("c_ox_time_getuserinfo", {{"item_ID", seconds}});
    Log::i("QXN:埋点: getuserinfo，耗时{0}", seconds);
    RefreshUserInfo(answer.result);
    Log::i("QXN:OnUserInfoFetchedWithoutFission==>InitModule");
    InitModule();
}

// CountryMgr hears of it and sets the strategy that is fetched next.
void RichOXMgr::RefreshUserInfo(const OXUserInfo& user) {
    m_UserBean = user;
    Outside::EventLog::Hide(user.id);
    if (inited) m_DataHandler->data()->SetUserId(user.id);
    if (Config().debug) Log::i("ox_userInfo:" + kMasked);
    EventSystem::S->Send(OXEventID::OnUserInfoRefresh);
}

void RichOXMgr::InitModule() {
    Log::i("QXN:InitModule");
    FetchAppNormalStrategy(Config().strategyId, Bind<&RichOXMgr::OnNormalStrategyFetched>(this));
    InitROXH5();
}

void RichOXMgr::FetchAppNormalStrategy(int strategyId, OXAction<OXStrategyConfig> action) {
    m_RoxNormalStrategy = CashService::Strategy(strategyId);
    m_RoxNormalStrategy->Fetch(RichOXCallback<OXStrategyConfig>::Make("FetchAppNormalStrategy", {action}));
}

void RichOXMgr::OnNormalStrategyFetched(const RichOXCallback<OXStrategyConfig>::Respond& answer) {
    Log::e("ox_strategy_fetch: {0}", answer.success);
    if (!answer.success) {
        Log::e("QXN:NormalStrategyFetched失败");
        return TellOfNetworkFailure(answer.code);
    }
    m_NormalStrategy = answer.result;
    EventSystem::S->Send(OXEventID::OnNormalStrategyFetched);
    const std::string seconds = EndStep();
    Analysis().CustomEventDic("c_ox_time_normalstrategy", {{"item_ID", seconds}});
    Log::i("QXN:埋点: normalstrategy，耗时{0}", seconds);
    RefreshBalances();
    RefreshPiggyBanks();
}

void RichOXMgr::QueryAssetInfo(OXAction<OXAssetsInfo> action) {
    if (m_RoxNormalStrategy)
        m_RoxNormalStrategy->QueryAssetInfo(RichOXCallback<OXAssetsInfo>::Make("QueryAssetInfo", {action}));
}

void RichOXMgr::RefreshBalances() { QueryAssetInfo(Bind<&RichOXMgr::OnNormalAssetInfoFetched>(this)); }

void RichOXMgr::OnNormalAssetInfoFetched(const RichOXCallback<OXAssetsInfo>::Respond& answer) {
    Log::e("ox_assetInfo_fetch: {0}", answer.success);
    if (!answer.success) return;
    m_NormalAssetsInfo = answer.result;
    if (!std::exchange(ready, true)) {
        EventSystem::S->Send(OXEventID::OnRichOXReady);
        Analysis().CustomEvent("c_ox_start_sucess", "");
        const std::string total = WholeSeconds(Now() - starInitTime);
        Analysis().CustomEventDic("c_ox_start_time", {{"item_ID", total}});
        Log::i("QXN:埋点: start_time，耗时{0}", total);
        const std::string seconds = EndStep();
        Analysis().CustomEventDic("c_ox_time_normalasset", {{"item_ID", seconds}});
        Log::i("QXN:埋点: normalasset，耗时{0}", seconds);
        Log::i("QXN: UID is：" + kMasked);
    }
    EventSystem::S->Send(OXEventID::OnUserAssetInfoUpdate);
}

void RichOXMgr::CheckRoxState() {
    if (!inited || !m_AreSheetsRead || m_DataHandler->data()->userId.empty()) return;
    if (!m_UserBean) GetUserInfoWithoutFission(Bind<&RichOXMgr::OnUserInfoFetchedWithoutFission>(this));
    else if (!m_NormalStrategy)
        FetchAppNormalStrategy(Config().strategyId, Bind<&RichOXMgr::OnNormalStrategyFetched>(this));
}

void RichOXMgr::OnServiceEvent(const std::string& name, const std::string& value,
                               const std::map<std::string, std::string>* texts) {
    const auto isId = [this](const std::string& key, const std::string& text) {
        return IsPrivate(key) || (m_UserBean && text == m_UserBean->id);
    };
    // Before anything is sent, as the name may hold an id too.
    if (texts)
        for (const auto& [key, text] : *texts)
            if (isId(key, text)) Outside::EventLog::Hide(text);
    Log::i("onEvent name: " + name);
    Analysis().CustomEventWithAppsflyer(name, "");
    Log::i("服务器回传事件OnEvent埋点: " + name);
    Log::i("onEvent value: " + MaskedValue(name, value));
    if (!texts) return;
    std::map<std::string, Arg> copied;
    for (const auto& [key, text] : *texts) {
        const std::string& shown = isId(key, text) ? kMasked : text;
        Log::i("onEvent mapValue: " + key + ": " + shown);
        copied[key] = isId(key, text) ? Consent::IdToTell(text) : text;
        Log::i("server rep OnEvent Map event: " + key + ":" + shown);
        if (key == "uid_fission") EventSystem::S->Send(SDKEventID::OnGetRichoxUid, text);
    }
    Analysis().CustomEventDic("ox_sdk_event", copied);
}

// --- the account ---

OXUserInfo RichOXMgr::userBeanInfo() {
    if (m_UserBean) return *m_UserBean;
    CheckRoxState();
    return {};
}

void RichOXMgr::SetUserId(const std::string& userId) {
    if (userId.empty()) return;
    CashService::SetUserId(userId);
    if (m_DataHandler && m_DataHandler->data()->userId.empty())
        GetUserInfoWithoutFission(Bind<&RichOXMgr::OnUserInfoFetchedWithoutFission>(this));
}

void RichOXMgr::GetUserInfoWithoutFission(OXAction<OXUserInfo> action) {
    Log::i("GetUserInfoWithoutFission");
    CashService::GetUserInfo(RichOXCallback<OXUserInfo>::Make("GetUserInfo", {action}));
}

void RichOXMgr::StartBindAccountWithoutFission(const std::string& type, const std::string& appid,
                                               const std::string& token, OXAction<OXUserInfo> action) {
    const auto own = [this](const auto& answer) {
        if (!answer.success) return;
        RefreshUserInfo(answer.result);
        Analysis().PendraEvt_UserLogin(answer.result.id, "wehcat");
    };
    CashService::BindAccount(type, appid, token,
                             RichOXCallback<OXUserInfo>::Make("StartBindAccount", {own, action}));
}

void RichOXMgr::RegisterWithWechatWithoutFission(const std::string& wxAppId, const std::string& wxCode,
                                                 const std::string&, OXAction<OXUserInfo> action) {
    const auto own = [this](const auto& answer) {
        if (!answer.success) return;
        RefreshUserInfo(answer.result);
        InitModule();
        Analysis().PendraEvt_UserLogin(answer.result.id, "wechat");
    };
    CashService::BindAccount("wechat", wxAppId, wxCode,
                             RichOXCallback<OXUserInfo>::Make("RegisterWithWechat", {own, action}));
}

void RichOXMgr::GetUserRanking(int count, int accountType, int rankingType,
                               OXAction<std::vector<OXUserInfo>> action) {
    CashService::GetRanking(count, accountType, rankingType,
                            RichOXCallback<std::vector<OXUserInfo>>::Make("GetUserRanking", {action}));
}
void RichOXMgr::GetSpecificUsersInfo(const std::vector<std::string>& userIds,
                                     OXAction<std::vector<OXUserInfo>> action) {
    CashService::GetUsers(userIds,
                          RichOXCallback<std::vector<OXUserInfo>>::Make("GetSpecificUsersInfo", {action}));
}
void RichOXMgr::GetUserToken(OXAction<std::string> action) {
    CashService::GetUserToken(RichOXCallback<std::string>::Make("GetUserToken", {action}));
}
void RichOXMgr::LogoutWithoutFission(OXAction<bool> action) {
    CashService::Logout(RichOXCallback<bool>::Make("Logout", {action}));
}
void RichOXMgr::ReportAppEvent(const std::string& name, const std::string& value) {
    CashService::ReportAppEvent(name, value);
}

} // namespace Tovin
