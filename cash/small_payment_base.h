#pragma once

#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "cash/rich_ox_mgr.h"
#include "framework/core/args.h"
#include "framework/tables/sheets/td_cashout_tables.h"

namespace Tovin {

enum class PaymentKind { SmallPayment, DiamondPayment }; // for cash, for diamonds

// How far the player is with the tier that comes next.
struct SmallPaymentTaskEntity {
    int allNum = 1;                                             // conditions
    SmallCashoutTaskKind goalKind = SmallCashoutTaskKind::sign; // the first that isn't met; `none`: all are
    float goalNum = 0;
};

// Which sums the player can cash out: whether that is possible at all, which tier comes next and what is
// missing for it, which ones are used up, and which way the money takes in the player's country.
//
// A cash-out goes from hand to hand: the player claims a tier, panels on the way may come first, and the last
// of them sends OnGotoWithdraw. What counts then is the tier that was claimed, whatever is selected by now:
//
//     if (!pay.CanCashOut(pay.curPaymentKind, pay.curSelectItemId())) return ShowWhatIsMissing();
//     pay.RememberClaim();
//     EventSystem::S->Send(SDKEventID::OnGotoWithdraw);
class SmallPaymentBase : public Object {
public:
    static constexpr int kNotKnown = -1; // ids of tiers before the sheet is read
    static constexpr int kAllUsed = -2;

    void Init();

    // --- what there is; all false until the attribution is known ---

    bool isSmallPaymentActive = false;
    bool isDiamondPaymentActive = false;
    bool isPiggyBankActive = false;
    int curPiggyBankId = 0;
    bool piggyBankCanGet = false;

    // --- the tiers of either kind, in the sheet's order ---

    using TierPtr = std::shared_ptr<const CashoutTier>;
    static std::vector<int> AllTierIds(PaymentKind kind);
    // Nothing for an id that isn't in the country's sheet.
    static TierPtr GetTier(PaymentKind kind, int id);
    static bool IsUsedUp(PaymentKind kind, int id);
    static int TimesUsed(PaymentKind kind, int id); // 0 for one that is used up
    // "5k": without the currency.
    static std::string AmountText(const CashoutTier& tier);

    // How far the player is.
    virtual float GetTaskCurNumByKind(SmallCashoutTaskKind kind) const;
    // `none` when all are met, but also for what is no tier: CanCashOut tells.
    SmallCashoutTaskKind GetTaskFirstUnCompleteKindById(int id, PaymentKind kind) const;
    int GetTaskCompleteNumById(int id, PaymentKind kind) const;

    // --- the tier that comes next ---

    int curSmallPaymentShowItemId = kNotKnown;
    SmallPaymentTaskEntity curSmallPaymentItemTaskInfo;
    int curDiamondPaymentShowItemId = kNotKnown;
    SmallPaymentTaskEntity curDiamondPaymentItemTaskInfo;
    bool SmallpaymentHaveNoTask() const { return curSmallPaymentShowItemId == kAllUsed; }
    bool DiamondpaymentHaveNoTask() const { return curDiamondPaymentShowItemId == kAllUsed; }

    void UpdateNextSmallpaymentShowItemId() { UpdateNextShowItemId(PaymentKind::SmallPayment); }
    void UpdateSmallpaymentCurItemTaskInfo() { UpdateCurItemTaskInfo(PaymentKind::SmallPayment); }
    void SetSmallpaymentCurShowTask() { SetCurShowTask(PaymentKind::SmallPayment); }
    void UpdateNextDiamondpaymentShowItemId() { UpdateNextShowItemId(PaymentKind::DiamondPayment); }
    void UpdateDiamondpaymentCurItemTaskInfo() { UpdateCurItemTaskInfo(PaymentKind::DiamondPayment); }
    void SetDiamondpaymentCurShowTask() { SetCurShowTask(PaymentKind::DiamondPayment); }

    // --- cashing out ---

    // What the cash-out panel has selected.
    PaymentKind curPaymentKind = PaymentKind::SmallPayment;
    int curSelectItemId() const { return m_CurSelectItemId; }
    void SetCurSelectItemId(int id) { m_CurSelectItemId = id; }

    // The tier is in the sheet, not used up, its conditions are met and no cash-out of it is under way.
    bool CanCashOut(PaymentKind kind, int id) const;
    bool IsCashingOut(PaymentKind kind, int id) const;
    // From the claim until the service has answered or the player has given up.
    bool IsClaimUnderWay() const;
    // The next OnGotoWithdraw is for what is selected now. Each claim serves once.
    void RememberClaim() { m_Claimed = {curPaymentKind, m_CurSelectItemId}; }

    // Brazil pays into the linked wallet at once, other countries ask for an account first.
    void DoDifferentCashOutByCountry(const std::string& withdrawId, const std::string& amountText);
    void DoBrazilCashOut(const std::string& withdrawId);
    void DoNormalCashOut(const std::string& withdrawId, const std::string& amountText);

    // --- missions ---

    // The daily sign-in, again and again until the service has it.
    void DoSignMission();
    // Diamonds for what an ad has earned.
    void DoDiamondMission(float ecpm);

    // Diamonds fly to their counter, some of them to the piggy bank if so wanted.
    virtual void CallFlyDiamond(bool) {}
    virtual void EditorFakeAddDiamond(int) {}

protected:
    virtual void OnUserAssetInfoUpdate(int key, Args args);
    virtual void OnRichOXReady(int key, Args args);

private:
    struct Claimed {
        PaymentKind kind;
        int id;
    };

    bool IsAllUsed(PaymentKind kind) const;
    int& ShowItemId(PaymentKind kind);
    SmallPaymentTaskEntity& TaskInfo(PaymentKind kind);
    void UpdateNextShowItemId(PaymentKind kind);
    void UpdateCurItemTaskInfo(PaymentKind kind);
    void SetCurShowTask(PaymentKind kind);
    void Recompute(PaymentKind kind);
    static void StoreTimesUsed(PaymentKind kind, const CashoutTier& tier, int times);
    bool CatchUpWithRecords(PaymentKind kind);
    void ReportClick(const std::string& withdrawId) const;

    void OnIsControlChanged(int key, Args args);
    void RejudgeDiamondActive();
    void UpdatePiggyBankStrategyID();
    void OnWithDrawTaskSuccess(int key, Args args);
    void OnCashoutTableSwitchFinish(int key, Args args);
    void OnDiamondCashoutTableSwitchFinish(int key, Args args);
    void OnStrategyTableSwitchFinish(int key, Args args);
    void OnCountryCodeGet(int key, Args args);
    void OnPiggyBankRefresh(int key, Args args);
    void OnRefreshRichoxData(int key, Args args);
    void OnGotoWithdraw(int key, Args args);
    void OnAdECPM(int key, Args args);
    void BrazilCashOutCallBack(const RichOXCallback<std::vector<OXAssetStock>>::Respond& answer);

    bool isInit = false;
    int m_CurSelectItemId = kNotKnown;
    std::optional<Claimed> m_Claimed;
    bool m_IsAccountAsked = false; // a panel asks the player where the money goes
    // Cash-outs that the service's records told of before their answer was in.
    std::set<std::string> m_CountedEarly;
};

} // namespace Tovin
