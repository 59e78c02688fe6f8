#include <algorithm>

#include "cash/private_texts.h"
#include "cash/rich_ox_mgr.h"
#include "framework/core/events/event_system.h"
#include "framework/core/platform/services_above.h"
#include "framework/core/time/timer.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/ui/float_message.h"

// Missions, cash-outs and piggy banks.
namespace Tovin {

using Outside::CashService;

// --- balances ---

double RichOXMgr::GetAssetCount(std::string_view assetType) const {
    if (!m_NormalAssetsInfo) return 0;
    const auto& stocks = m_NormalAssetsInfo->assetStockList;
    const auto found = std::ranges::find(stocks, assetType, &OXAssetStock::assetName);
    return found == stocks.end() ? 0 : found->assetAmount;
}

double RichOXMgr::GetExchageRate(std::string_view assetType) {
    if (!m_NormalStrategy) {
        CheckRoxState();
        return 1;
    }
    const auto& assets = m_NormalStrategy->strategyAssetList;
    const auto found = std::ranges::find(assets, assetType, &Outside::OXStrategyAsset::assetName);
    return found == assets.end() ? 1 : found->exchangeRate;
}

void RichOXMgr::RefreshAssetStockInfo(const std::vector<OXAssetStock>& assets) {
    if (!m_NormalAssetsInfo) return;
    m_NormalAssetsInfo->assetStockList = assets;
    EventSystem::S->Send(OXEventID::OnUserAssetInfoUpdate);
}

// --- missions ---

std::vector<OXMissionTask> RichOXMgr::GetRewardMissionTasks() {
    if (m_NormalStrategy) return m_NormalStrategy->missionTaskList;
    CheckRoxState();
    return {};
}

std::optional<OXMissionTask> RichOXMgr::GetMissionTask(std::string_view missionId) {
    for (const OXMissionTask& task : GetRewardMissionTasks())
        if (task.id == missionId) return task;
    return {};
}

void RichOXMgr::DoMission(const std::string& taskId, OXAction<OXMissionResult> action) {
    if (!CanBeAsked()) return;
    const auto own = [this](const auto& answer) {
        if (!answer.success) return;
        RefreshAssetStockInfo(answer.result.assetList);
        EventSystem::S->Send(OXEventID::OnMissionComplete, answer);
    };
    m_RoxNormalStrategy->DoMission(taskId, RichOXCallback<OXMissionResult>::Make("DoMission", {action, own}));
}

void RichOXMgr::DoVariableMission(const std::string& taskId, double amount,
                                  OXAction<OXMissionResult> action) {
    if (!CanBeAsked()) return;
    const auto own = [this](const auto& answer) {
        if (!answer.success) return;
        RefreshAssetStockInfo(answer.result.assetList);
        EventSystem::S->Send(OXEventID::OnMissionComplete, answer);
    };
    m_RoxNormalStrategy->DoVariableMission(
        taskId, amount, RichOXCallback<OXMissionResult>::Make("DoVariableMission", {own, action}));
}

void RichOXMgr::DoCustomRulesMission(const std::string& taskId, const std::string& tid,
                                     OXAction<OXMissionResult> action) {
    if (!CanBeAsked()) return;
    const auto own = [this](const auto& answer) {
        if (!answer.success) return;
        RefreshAssetStockInfo(answer.result.assetList);
        EventSystem::S->Send(OXEventID::OnCustomRuleMissionComplete, answer.result.prizeDelta);
        EventSystem::S->Send(OXEventID::OnMissionComplete, answer);
    };
    m_RoxNormalStrategy->DoCustomRulesMission(
        taskId, tid, RichOXCallback<OXMissionResult>::Make("DoCustomRulesMissionEcpm", {action, own}));
}

void RichOXMgr::DoCustomRulesMission(const std::string& taskId, OXAction<OXMissionResult> action) {
    if (!CanBeAsked()) return;
    const auto own = [this](const auto& answer) {
        if (answer.success) RefreshAssetStockInfo(answer.result.assetList);
    };
    m_RoxNormalStrategy->DoCustomRulesMission(
        taskId, "", RichOXCallback<OXMissionResult>::Make("DoCustomRulesMission", {action, own}));
}

void RichOXMgr::QueryMissionRecord(const std::string& missionId, OXAction<OXMissionProgress> action) {
    if (CanBeAsked())
        m_RoxNormalStrategy->QueryMissions(
            {missionId}, RichOXCallback<OXMissionProgress>::Make("QueryMissionRecord", {action}));
}
void RichOXMgr::QueryAllMissionRecord(OXAction<OXMissionProgress> action) {
    if (CanBeAsked())
        m_RoxNormalStrategy->QueryMissions(
            {}, RichOXCallback<OXMissionProgress>::Make("QueryAllMissionRecord", {action}));
}

// --- exchanges ---

void RichOXMgr::Exchange(const std::string& exchangeId, std::optional<double> amount,
                         OXAction<OXTransformResult> action) {
    if (!CanBeAsked() || !m_NormalAssetsInfo) return;
    const auto own = [this](const auto& answer) {
        if (answer.success) RefreshAssetStockInfo(answer.result.assetList);
    };
    m_RoxNormalStrategy->Transform(exchangeId, amount,
                                   RichOXCallback<OXTransformResult>::Make("Transform", {own, action}));
}

// --- cashing out ---

std::vector<OXWithdrawTask> RichOXMgr::GetWithdrawTasks() {
    if (m_NormalStrategy) return m_NormalStrategy->withdrawTaskList;
    CheckRoxState();
    return {};
}

std::optional<OXWithdrawTask> RichOXMgr::GetWithdrawTask(std::string_view taskId) {
    for (const OXWithdrawTask& task : GetWithdrawTasks())
        if (task.id == taskId) return task;
    return {};
}

std::vector<OXWithdrawRecord> RichOXMgr::GetWithdrawRecords() const {
    return m_NormalAssetsInfo ? m_NormalAssetsInfo->records : std::vector<OXWithdrawRecord>();
}

bool RichOXMgr::BeginWithdrawal(const std::string& taskId, bool needsBalances) {
    if (!CanBeAsked() || (needsBalances && !m_NormalAssetsInfo)) return false;
    return BeginWaiting(taskId, false);
}

bool RichOXMgr::BeginWaiting(const std::string& what, bool mayAskAgain) {
    if (m_Awaited.contains(what)) {
        Log::w("There is no answer yet for {0}", what);
        return false;
    }
    constexpr float kPatience = 8;
    const auto onSilence = [=, this](int) {
        FloatMessage::S->ShowMsg(TDLanguageTable::Get("Cash_no_answer"));
        if (mayAskAgain) EndWaiting(what);
        // Only the answer may be lost.
        RefreshBalances();
        RefreshPiggyBanks();
    };
    m_Awaited[what] = Timer::S->Post2Really(onSilence, kPatience);
    return true;
}

void RichOXMgr::EndWaiting(const std::string& what) {
    const auto awaited = m_Awaited.extract(what);
    if (awaited) Timer::S->Cancel(awaited.mapped());
}

void RichOXMgr::ReportWithdrawal(const std::string& taskId, const char* failureKind, bool success,
                                 const std::string& msg) {
    const auto task = GetWithdrawTask(taskId);
    if (!task) return;
    const auto records = GetWithdrawRecords();
    const auto earlier = std::ranges::count(records, taskId, &OXWithdrawRecord::withdrawTaskId);
    IDataAnalysis& analysis = ServicesAbove::Analysis();
    if (success)
        analysis.PendraEvt_WithdrawSuccess(taskId + "_" + std::to_string(earlier + 1), task->rewardAmount);
    else analysis.PendraEvt_WithdrawFail(taskId, failureKind, task->rewardAmount, msg);
}

void RichOXMgr::Withdraw(const std::string& taskId, const std::string& realName, const std::string& cardId,
                         const std::string& phoneNumber, OXAction<bool> action) {
    if (!BeginWithdrawal(taskId, true)) return;
    const auto own = [this, taskId](const auto& answer) {
        EndWaiting(taskId);
        ReportWithdrawal(taskId, "大额", answer.success, answer.msg);
        if (!answer.success) return;
        EventSystem::S->Send(OXEventID::OnWithdrawSuccess, taskId);
        RefreshBalances();
    };
    m_RoxNormalStrategy->Withdraw(taskId, realName, cardId, phoneNumber,
                                  RichOXCallback<bool>::Make("Withdraw", {own, action}));
}

void RichOXMgr::ExtremeWithdraw(const std::string& taskId, OXAction<bool> action) {
    if (!BeginWithdrawal(taskId, true)) return;
    const auto own = [this, taskId](const auto& answer) {
        EndWaiting(taskId);
        ReportWithdrawal(taskId, "小额", answer.success, answer.msg);
        if (!answer.success) return;
        RefreshBalances();
        EventSystem::S->Send(OXEventID::OnWithdrawSuccess, taskId);
    };
    m_RoxNormalStrategy->ExtremeWithdraw(taskId,
                                         RichOXCallback<bool>::Make("ExtremeWithdraw", {own, action}));
}

void RichOXMgr::GlobalWithdraw(const std::string& taskId, const std::string& payeeAccount,
                               const std::string& walletChannel, const std::string& payeeName,
                               OXAction<std::vector<OXAssetStock>> action) {
    if (!BeginWithdrawal(taskId, true)) return;
    const auto own = [this, taskId](const auto& answer) {
        EndWaiting(taskId);
        if (!answer.success) {
            EventSystem::S->Send(SDKEventID::OnWithDrawTaskfail, taskId);
            return Log::e("QXN: 巴西提现：回调失败");
        }
        EventSystem::S->Send(OXEventID::OnWithdrawSuccess, taskId);
        EventSystem::S->Send(SDKEventID::OnWithDrawTaskSuccess, taskId);
        RefreshBalances();
        Log::i("QXN: 巴西提现：回调成功");
    };
    Log::i("QXN:巴西提现：WalletChannel：{0}；PayeeAccount：{1}；PayeeName：{2}", walletChannel, kMasked,
           kMasked);
    m_RoxNormalStrategy->GlobalWithdraw(
        taskId, {payeeAccount, walletChannel, payeeName, ""},
        RichOXCallback<std::vector<OXAssetStock>>::Make("GlobalWithdraw", {own, action}));
}

void RichOXMgr::OverseaWithdraw(const std::string& taskId, const std::string& channel,
                                const std::string& userName, const std::string& cardId,
                                OXAction<std::vector<OXAssetStock>> action, const std::string& remark) {
    if (!BeginWithdrawal(taskId, false)) return;
    const auto own = [this, taskId](const auto& answer) {
        EndWaiting(taskId);
        ReportWithdrawal(taskId, "阶梯", answer.success, answer.msg);
        if (!answer.success) return;
        EventSystem::S->Send(OXEventID::OnWithdrawSuccess, taskId);
        RefreshBalances();
    };
    m_RoxNormalStrategy->GlobalWithdraw(
        taskId, {cardId, channel, userName, remark},
        RichOXCallback<std::vector<OXAssetStock>>::Make("OverseaWithdraw", {own, action}));
}

// --- piggy banks ---

static std::string WaitingFor(int piggyBank) { return "piggy bank " + std::to_string(piggyBank); }

std::optional<OXPiggyBank> RichOXMgr::GetPiggyBankById(int id) const {
    const auto found = std::ranges::find(m_PiggyBanks, id, &OXPiggyBank::piggyBankId);
    return found == m_PiggyBanks.end() ? std::nullopt : std::optional(*found);
}

bool RichOXMgr::CheckPiggyBankCanDraw(int id) const {
    const auto bank = GetPiggyBankById(id);
    if (m_Awaited.contains(WaitingFor(id))) return false;
    if (bank) return bank->CanBeEmptied();
    Log::e("QXN:piggy info is null");
    return false;
}

void RichOXMgr::QueryPiggyBankList(OXAction<std::vector<OXPiggyBank>> action) {
    if (!IsEnabled()) return;
    const auto own = [this](const auto& answer) {
        if (!answer.success) return;
        m_PiggyBanks = answer.result;
        EventSystem::S->Send(OXEventID::OnPiggyBankRefresh);
    };
    CashService::QueryPiggyBanks(
        RichOXCallback<std::vector<OXPiggyBank>>::Make("QueryPiggyBankList", {action, own}));
}

void RichOXMgr::RefreshPiggyBanks() {
    QueryPiggyBankList([](const auto& answer) {
        if (answer.success) Log::i("QXN:QueryPiggyBankList success");
        else Log::e("QXN:QueryPiggyBankList failed! code: {0} msg: {1}", answer.code, answer.msg);
    });
}

void RichOXMgr::PiggyBankWithdraw(int piggyId, OXAction<bool> action) {
    if (!IsEnabled() || !BeginWaiting(WaitingFor(piggyId), true)) return;
    const auto own = [this, piggyId](const auto& answer) {
        EndWaiting(WaitingFor(piggyId));
        if (answer.code == CashService::kDoneToday) RefreshPiggyBanks(); // what is known of it isn't true
        if (!answer.success) return;
        const auto bank = std::ranges::find(m_PiggyBanks, piggyId, &OXPiggyBank::piggyBankId);
        if (bank != m_PiggyBanks.end()) bank->prizeAmount = 0; // until the new list is in
        RefreshPiggyBanks();
        RefreshBalances();
        EventSystem::S->Send(OXEventID::OnPiggyBankDraw);
    };
    CashService::PiggyBankWithdraw(piggyId, RichOXCallback<bool>::Make("PiggyBankWithdraw", {action, own}));
}

} // namespace Tovin
