#pragma once

#include <map>
#include <memory>
#include <optional>

#include "cash/ox_event_id.h"
#include "cash/rich_ox_callback.h"
#include "cash/rich_ox_scenes.h"
#include "cash/rich_ox_social.h"
#include "framework/core/actors/singleton.h"
#include "outside/cash/cash_service.h"

namespace Tovin {

class RichOXSaveDataHandler;

using Outside::OXAssetsInfo;
using Outside::OXAssetStock;
using Outside::OXMissionProgress;
using Outside::OXMissionResult;
using Outside::OXMissionTask;
using Outside::OXPiggyBank;
using Outside::OXStrategyConfig;
using Outside::OXTransformResult;
using Outside::OXUserInfo;
using Outside::OXWithdrawRecord;
using Outside::OXWithdrawTask;

// What hears the answer to a call, successful or not.
template <class T> using OXAction = typename RichOXCallback<T>::Action;

// The game's only door to the cash-reward service, which holds the player's balances. The game never changes
// them itself: it reports what the player did, and the service answers with what it granted.
//
//     RichOXMgr::S->DoCustomRulesMission("10001", [](const auto& answer) {
//         if (answer.success) ShowAmount(answer.result.prizeDelta);
//     });
//
// Reading never waits: it gives what the service told last, or nothing. A call is answered once, later, and
// perhaps never: nothing may be locked until then that the player needs. Before the service is ready, calls
// do nothing and aren't answered.
//
// For the main thread.
class RichOXMgr final : public Object,
                        public TSingleton<RichOXMgr>,
                        public RichOXScenes,
                        public RichOXSocial {
public:
    RichOXMgr();
    ~RichOXMgr() override;

    // --- the start: account, strategy, balances, piggy banks ---

    // Does nothing while the service is switched off.
    void Init();
    // Which strategy serves the player stands in a sheet, so the start waits for this.
    void OnSheetsRead();
    // What the configuration says.
    static bool IsEnabled();
    // Whether missions and cash-outs reach the service.
    bool CanBeAsked() const { return m_RoxNormalStrategy != nullptr; }
    // The balances are known.
    bool isReady() const { return ready; }
    // Asks again for what a failure left missing. Getters do it by themselves.
    void CheckRoxState();

    // --- the account ---

    OXUserInfo userBeanInfo();
    std::string GetUID() const { return m_NormalAssetsInfo ? m_NormalAssetsInfo->uid : ""; }
    void SetUserId(const std::string& userId);
    void GetUserInfoWithoutFission(OXAction<OXUserInfo> action = {});
    void RegisterVisitorWithNoFission(OXAction<OXUserInfo> action = {}); // never calls the action
    void RefreshUserInfo(const OXUserInfo& user);
    void FetchAppNormalStrategy(int strategyId, OXAction<OXStrategyConfig> action = {});
    void QueryAssetInfo(OXAction<OXAssetsInfo> action = {});

    void StartBindAccountWithoutFission(const std::string& type, const std::string& appid,
                                        const std::string& token, OXAction<OXUserInfo> action = {});
    void RegisterWithWechatWithoutFission(const std::string& wxAppId, const std::string& wxCode,
                                          const std::string& source, OXAction<OXUserInfo> action = {});
    void GetUserRanking(int count, int accountType, int rankingType,
                        OXAction<std::vector<OXUserInfo>> action = {});
    void GetSpecificUsersInfo(const std::vector<std::string>& userIds,
                              OXAction<std::vector<OXUserInfo>> action = {});
    void GetUserToken(OXAction<std::string> action = {});
    void LogoutWithoutFission(OXAction<bool> action = {});
    void ReportAppEvent(const std::string& name, const std::string& value = "");

    // --- balances; 0 for what isn't there ---

    double GetAssetCount(std::string_view assetType) const;
    double GetCashCount() const { return GetAssetCount("cash"); }
    int GetSignCount() const { return static_cast<int>(GetAssetCount("sign")); } // days signed in
    int GetStarCount() const { return static_cast<int>(GetAssetCount("starcash")); }
    int GetDiamondCount() const { return static_cast<int>(GetAssetCount("diamond")); }
    double GetCoinCount() const { return GetAssetCount("金币"); }
    double GetMoney() { return GetCoinCount() / GetExchageRate("金币"); }
    double GetExchageRate(std::string_view assetType); // 1 for what isn't there

    // --- missions ---

    std::vector<OXMissionTask> GetRewardMissionTasks();
    std::optional<OXMissionTask> GetMissionTask(std::string_view missionId);
    // The caller's action sees the old balances...
    void DoMission(const std::string& taskId, OXAction<OXMissionResult> action = {});
    void DoCustomRulesMission(const std::string& taskId, OXAction<OXMissionResult> action = {});
    void DoCustomRulesMission(const std::string& taskId, const std::string& tid,
                              OXAction<OXMissionResult> action = {});
    // ...and here the new ones.
    void DoVariableMission(const std::string& taskId, double amount, OXAction<OXMissionResult> action = {});
    void VariableTransform(const std::string& exchangeId, double amounts,
                           OXAction<OXTransformResult> action = {}) {
        Exchange(exchangeId, amounts, std::move(action));
    }
    void Transform(const std::string& exchangeId, OXAction<OXTransformResult> action = {}) {
        Exchange(exchangeId, {}, std::move(action));
    }
    void QueryMissionRecord(const std::string& missionId, OXAction<OXMissionProgress> action = {});
    void QueryAllMissionRecord(OXAction<OXMissionProgress> action = {});

    // --- cashing out; the action sees the new balances only after the next OnUserAssetInfoUpdate ---

    std::vector<OXWithdrawTask> GetWithdrawTasks();
    std::optional<OXWithdrawTask> GetWithdrawTask(std::string_view taskId);
    std::vector<OXWithdrawRecord> GetWithdrawRecords() const;
    // One at a time for each task: until the answer is in, another does nothing and isn't answered. The
    // player is told when that takes long.
    bool IsWithdrawing(const std::string& taskId) const { return m_Awaited.contains(taskId); }
    // Tells everyone of its success by OnWithDrawTaskSuccess; after the others that is up to the caller.
    void GlobalWithdraw(const std::string& taskId, const std::string& payeeAccount,
                        const std::string& walletChannel, const std::string& payeeName,
                        OXAction<std::vector<OXAssetStock>> action = {});
    void OverseaWithdraw(const std::string& taskId, const std::string& channel, const std::string& userName,
                         const std::string& cardId, OXAction<std::vector<OXAssetStock>> action = {},
                         const std::string& remark = "");
    void Withdraw(const std::string& taskId, const std::string& realName, const std::string& cardId,
                  const std::string& phoneNumber, OXAction<bool> action = {});
    void ExtremeWithdraw(const std::string& taskId, OXAction<bool> action = {});

    // --- piggy banks ---

    std::optional<OXPiggyBank> GetPiggyBankById(int id) const;
    // Once a day, and not while it is being emptied.
    bool CheckPiggyBankCanDraw(int id) const;
    void QueryPiggyBankList(OXAction<std::vector<OXPiggyBank>> action = {});
    void PiggyBankWithdraw(int piggyId, OXAction<bool> action = {});

    // Real time when Init ran.
    float StarInitTime() const { return starInitTime; }
    bool roxInited() const { return inited; }

private:
    // The start, step by step.
    void OnStarted(const RichOXCallback<bool>::Respond& answer);
    void BeginAccount();
    void OnVisitorRegistered(const RichOXCallback<OXUserInfo>::Respond& answer);
    void OnUserInfoFetchedWithoutFission(const RichOXCallback<OXUserInfo>::Respond& answer);
    void InitModule();
    void OnNormalStrategyFetched(const RichOXCallback<OXStrategyConfig>::Respond& answer);
    void OnNormalAssetInfoFetched(const RichOXCallback<OXAssetsInfo>::Respond& answer);
    void OnServiceEvent(const std::string& name, const std::string& value,
                        const std::map<std::string, std::string>* texts);
    std::string EndStep();

    void RefreshAssetStockInfo(const std::vector<OXAssetStock>& assets);
    void RefreshBalances();
    void RefreshPiggyBanks();
    bool BeginWithdrawal(const std::string& taskId, bool needsBalances);
    bool BeginWaiting(const std::string& what, bool mayAskAgain);
    void EndWaiting(const std::string& what);
    void ReportWithdrawal(const std::string& taskId, const char* failureKind, bool success,
                          const std::string& msg);
    void Exchange(const std::string& exchangeId, std::optional<double> amount,
                  OXAction<OXTransformResult> action);

    bool inited = false; // the service runs
    bool m_AreSheetsRead = false;
    bool ready = false;
    float starInitTime = 0;
    float stepStartTime = 0;
    std::unique_ptr<RichOXSaveDataHandler> m_DataHandler;
    std::optional<OXUserInfo> m_UserBean;
    std::shared_ptr<Outside::CashStrategy> m_RoxNormalStrategy;
    std::optional<OXStrategyConfig> m_NormalStrategy;
    std::optional<OXAssetsInfo> m_NormalAssetsInfo;
    std::vector<OXPiggyBank> m_PiggyBanks;
    // The cash-outs and piggy banks that the player waits for, and the timers that tell when it takes long.
    std::map<std::string, int> m_Awaited;
};

} // namespace Tovin
