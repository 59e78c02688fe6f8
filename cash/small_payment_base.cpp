/*
 * Counts how often each tier was used, works out which comes next and what it still asks for, and
 * leads a claimed tier to its payout, for cash and diamonds alike. Init subscribes to the events
 * that drive this: sheet switches and fresh service data end in Recompute, control and country
 * news in the flags for what is on, OnGotoWithdraw in the payout for the country. Uses are kept in
 * Settings and come from a success event or from the service's records; m_CountedEarly keeps one
 * cash-out from being counted by both.
 */
#include "cash/small_payment_base.h"

#include <algorithm>

#include "cash/brazilpayment_ctl.h"
#include "cash/country_mgr.h"
#include "engine/storage/settings.h"
#include "framework/core/config/sdk_config.h"
#include "framework/core/maths/math_helper.h"
#include "framework/core/platform/services_above.h"
#include "framework/core/text/custom_extensions.h"
#include "framework/core/text/helper_text.h"
#include "framework/core/time/timer.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/ui/float_message.h"
#include "framework/ui/ui_mgr.h"
#include "game/game_services.h"

namespace Tovin {

using Corvanta::Game::GameServices;
using Engine::Settings;
using enum PaymentKind;

namespace {

// Under which a tier's uses are stored: "true" once it is used up, before that how often it was.
std::string KeyOf(PaymentKind kind, int id) {
    // Cash tier 3 is stored under "star3", diamond tier 3 under "diamondcashout3", so equal ids in
    // the two sheets don't clash. The uses already saved hang on these words: under other ones,
    // used tiers would be offered again.
    return (kind == SmallPayment ? "star" : "diamondcashout") + std::to_string(id);
}
constexpr const char* kUsedUp = "true";

std::string StrategyText() { return std::to_string(SDKConfig::S->richOXConfig.strategyId); }

void ShowMessage(const char* key) { FloatMessage::S->ShowMsg(TDLanguageTable::Get(key)); }

} // namespace

void SmallPaymentBase::Init() {
    // A second call could register every listener again, and one success event might then count as
    // two uses.
    if (std::exchange(isInit, true)) return;
    using Self = SmallPaymentBase;
    const auto listen = [](auto key, OnEvent listener) {
        EventSystem::S->Register(key, std::move(listener));
    };
    // Bound by member pointer, so for the virtual handlers a subclass's override is what runs.
    listen(OXEventID::OnUserAssetInfoUpdate, Bind<&Self::OnUserAssetInfoUpdate>(this));
    listen(SDKEventID::OnWithDrawTaskSuccess, Bind<&Self::OnWithDrawTaskSuccess>(this));
    listen(SDKEventID::OnIsControlChanged, Bind<&Self::OnIsControlChanged>(this));
    listen(SDKEventID::OnCashoutTableSwitchFinish, Bind<&Self::OnCashoutTableSwitchFinish>(this));
    listen(OXEventID::OnRichOXReady, Bind<&Self::OnRichOXReady>(this));
    listen(SDKEventID::OnGotoWithdraw, Bind<&Self::OnGotoWithdraw>(this));
    listen(SDKEventID::OnDiamondCashoutTableSwitchFinish,
           Bind<&Self::OnDiamondCashoutTableSwitchFinish>(this));
    listen(SDKEventID::OnStrategyTableSwitchFinish, Bind<&Self::OnStrategyTableSwitchFinish>(this));
    listen(SDKEventID::OnCountryCodeGet, Bind<&Self::OnCountryCodeGet>(this));
    listen(SDKEventID::OnAdECPM, Bind<&Self::OnAdECPM>(this));
    listen(OXEventID::OnPiggyBankRefresh, Bind<&Self::OnPiggyBankRefresh>(this));
    listen(SDKEventID::OnRefreshRichoxData, Bind<&Self::OnRefreshRichoxData>(this));
    BrazilpaymentCtl::S->Init();
}

// --- the tiers ---

std::vector<int> SmallPaymentBase::AllTierIds(PaymentKind kind) {
    return kind == SmallPayment ? TDCashoutTable::GetAllRowIdList()
                                : TDDiamondcashoutTable::GetAllRowIdList();
}

SmallPaymentBase::TierPtr SmallPaymentBase::GetTier(PaymentKind kind, int id) {
    if (kind == SmallPayment) return TDCashoutTable::GetCashItemInfoById(id);
    return TDDiamondcashoutTable::GetCashItemInfoById(id);
}

bool SmallPaymentBase::IsUsedUp(PaymentKind kind, int id) {
    return Settings::GetText(KeyOf(kind, id)) == kUsedUp;
}
int SmallPaymentBase::TimesUsed(PaymentKind kind, int id) {
    return Helper::String2Int(Settings::GetText(KeyOf(kind, id)));
}

std::string SmallPaymentBase::AmountText(const CashoutTier& tier) {
    return CustomExtensions::GetScienceValueString(tier.GetCashNum(), 100);
}

float SmallPaymentBase::GetTaskCurNumByKind(SmallCashoutTaskKind kind) const {
    // Progress is a subclass's business. With 0, a condition whose goal is above 0 stays unmet, so
    // its tier can't be cashed out.
    Log::e("QXN: Nobody knows how far the player is with {0}", Engine::EnumName(kind));
    return 0;
}

SmallCashoutTaskKind SmallPaymentBase::GetTaskFirstUnCompleteKindById(int id, PaymentKind kind) const {
    const TierPtr tier = GetTier(kind, id);
    if (!tier || IsAllUsed(kind)) return SmallCashoutTaskKind::none;
    // A goal is met once it is reached exactly: of 7 days, 6 are too few and 7 are enough. The
    // dictionary's order decides which missing condition is named first.
    for (const auto& [condition, goal] : tier->smallCashoutTaskAndValueDict)
        if (GetTaskCurNumByKind(condition) < goal) return condition;
    return SmallCashoutTaskKind::none;
}

int SmallPaymentBase::GetTaskCompleteNumById(int id, PaymentKind kind) const {
    const TierPtr tier = GetTier(kind, id);
    if (!tier) return 0;
    // This mirrors the comparison in GetTaskFirstUnCompleteKindById. If only one of them changed,
    // a tier could show all its conditions as met and still be refused.
    return static_cast<int>(std::ranges::count_if(
        tier->smallCashoutTaskAndValueDict,
        [&](const auto& condition) { return GetTaskCurNumByKind(condition.first) >= condition.second; }));
}

// --- the tier that comes next ---

int& SmallPaymentBase::ShowItemId(PaymentKind kind) {
    return kind == SmallPayment ? curSmallPaymentShowItemId : curDiamondPaymentShowItemId;
}
SmallPaymentTaskEntity& SmallPaymentBase::TaskInfo(PaymentKind kind) {
    return kind == SmallPayment ? curSmallPaymentItemTaskInfo : curDiamondPaymentItemTaskInfo;
}
bool SmallPaymentBase::IsAllUsed(PaymentKind kind) const {
    return kind == SmallPayment ? SmallpaymentHaveNoTask() : DiamondpaymentHaveNoTask();
}

void SmallPaymentBase::UpdateNextShowItemId(PaymentKind kind) {
    const auto ids = AllTierIds(kind);
    // With tier 1 used up out of 1, 2 and 3, this finds 2. A sheet without tiers gives kAllUsed
    // too.
    const auto next = std::ranges::find_if(ids, [&](int id) { return !IsUsedUp(kind, id); });
    ShowItemId(kind) = next == ids.end() ? kAllUsed : *next;
    Log::i("QXN: The next tier of {0} is {1}", Engine::EnumName(kind), ShowItemId(kind));
}

void SmallPaymentBase::UpdateCurItemTaskInfo(PaymentKind kind) {
    // This replaces the whole entity, so goalKind falls back to sign and goalNum to 0. Without a
    // tier, as with kAllUsed, the old entity stays.
    if (const TierPtr tier = GetTier(kind, ShowItemId(kind)))
        TaskInfo(kind) = {static_cast<int>(tier->smallCashoutTaskKindList.size())};
}

void SmallPaymentBase::SetCurShowTask(PaymentKind kind) {
    const int id = ShowItemId(kind);
    const TierPtr tier = GetTier(kind, id);
    if (!tier) return;
    SmallPaymentTaskEntity& info = TaskInfo(kind);
    info.goalKind = GetTaskFirstUnCompleteKindById(id, kind);
    // When all conditions are met, goalNum isn't touched; in Recompute it is then the 0 that
    // UpdateCurItemTaskInfo has just left.
    if (info.goalKind != SmallCashoutTaskKind::none) info.goalNum = tier->GoalOf(info.goalKind).value_or(0);
}

// The order matters. The records may use up a tier, which changes the one that comes next; its id
// says whose conditions are counted; and that count resets the entity, so the goal has to be set
// last.
void SmallPaymentBase::Recompute(PaymentKind kind) {
    CatchUpWithRecords(kind);
    UpdateNextShowItemId(kind);
    UpdateCurItemTaskInfo(kind);
    SetCurShowTask(kind);
}

void SmallPaymentBase::OnCashoutTableSwitchFinish(int, Args) { Recompute(SmallPayment); }
void SmallPaymentBase::OnDiamondCashoutTableSwitchFinish(int, Args) { Recompute(DiamondPayment); }
void SmallPaymentBase::OnRefreshRichoxData(int, Args) {
    Recompute(SmallPayment);
    Recompute(DiamondPayment);
    UpdatePiggyBankStrategyID();
}

// --- what there is ---

void SmallPaymentBase::OnIsControlChanged(int, Args) {
    isSmallPaymentActive = RichOXMgr::IsEnabled() && !GameServices::IsOrganicInstall();
    Log::i("QXN: Cash-out is on: {0}", isSmallPaymentActive);
    RejudgeDiamondActive();
}

// This runs again once the country code is in, since the strategy comes from CountryMgr. The piggy
// bank is judged afterwards because it depends on the flag set here.
void SmallPaymentBase::RejudgeDiamondActive() {
    isDiamondPaymentActive =
        RichOXMgr::IsEnabled() && !GameServices::IsOrganicInstall() && CountryMgr::S->Strategy()->IsOpen();
    Log::i("QXN: Cash-out for diamonds is on: {0}", isDiamondPaymentActive);
    UpdatePiggyBankStrategyID();
}

void SmallPaymentBase::UpdatePiggyBankStrategyID() {
    curPiggyBankId = CountryMgr::S->Strategy()->piggyBankId;
    // Id 0 stands for no bank. isDiamondPaymentActive has to be up to date before this is called.
    isPiggyBankActive = curPiggyBankId != 0 && isDiamondPaymentActive;
    Log::i("QXN: The piggy bank is {0}, on: {1}", curPiggyBankId, isPiggyBankActive);
    // The right to draw is only withdrawn here; granting it is left to OnPiggyBankRefresh.
    if (!isPiggyBankActive) piggyBankCanGet = false;
    EventSystem::S->Send(SDKEventID::OnDiamondActiveStateChange);
}

void SmallPaymentBase::OnCountryCodeGet(int, Args) { RejudgeDiamondActive(); }
void SmallPaymentBase::OnStrategyTableSwitchFinish(int, Args) { UpdatePiggyBankStrategyID(); }

void SmallPaymentBase::OnPiggyBankRefresh(int, Args) {
    // This comes first so that the id and the flag below belong to the current strategy. It sends
    // OnDiamondActiveStateChange before piggyBankCanGet is renewed, so whoever needs that value
    // should wait for OnUpdatePiggyBankShow.
    UpdatePiggyBankStrategyID();
    piggyBankCanGet = isPiggyBankActive && RichOXMgr::S->CheckPiggyBankCanDraw(curPiggyBankId);
    EventSystem::S->Send(SDKEventID::OnUpdatePiggyBankShow);
}

void SmallPaymentBase::OnUserAssetInfoUpdate(int, Args) {
    // Recompute follows only when the records brought new uses. Its own CatchUpWithRecords then
    // finds nothing more, as the counts are stored by now.
    for (const PaymentKind kind : {SmallPayment, DiamondPayment})
        if (CatchUpWithRecords(kind)) Recompute(kind);
}

// --- a tier was cashed out ---

void SmallPaymentBase::StoreTimesUsed(PaymentKind kind, const CashoutTier& tier, int times) {
    // A cash tier serves once. For diamonds the sheet decides: with times at 3, the stored texts
    // are "1", "2" and then "true". With negative times the tier is never used up and the count
    // just grows.
    const int allowed = kind == SmallPayment ? 1 : tier.times;
    const bool isUsedUp = allowed >= 0 && times >= allowed;
    Settings::SetText(KeyOf(kind, tier.id), isUsedUp ? kUsedUp : std::to_string(times));
    Settings::Save(); // it may be offered once too often otherwise
}

// A cash-out whose answer never came, as the game was closed meanwhile, isn't stored here, but the service
// knows of it. Whether there was any.
bool SmallPaymentBase::CatchUpWithRecords(PaymentKind kind) {
    const auto records = RichOXMgr::S->GetWithdrawRecords();
    bool isNews = false;
    for (const int id : AllTierIds(kind)) {
        const TierPtr tier = GetTier(kind, id);
        const auto times = static_cast<int>(
            std::ranges::count(records, tier->withDrawId, &OXWithdrawRecord::withdrawTaskId));
        // The stored count is only raised: with "1" stored, two records make it 2, while one or
        // none leave it alone. A used-up tier has to be skipped by itself, since its "true" reads
        // as 0 uses.
        if (IsUsedUp(kind, id) || times <= TimesUsed(kind, id)) continue;
        StoreTimesUsed(kind, *tier, times);
        // The success event of this cash-out may still come and would add the same use again. If
        // two records have just raised 1 to 2, it would make 3; the mark tells
        // OnWithDrawTaskSuccess to leave it at 2.
        if (IsCashingOut(kind, id)) m_CountedEarly.insert(tier->withDrawId);
        isNews = true;
    }
    return isNews;
}

void SmallPaymentBase::OnWithDrawTaskSuccess(int, Args args) {
    m_IsAccountAsked = false;
    const auto withdrawId = args.Get<std::string>(0);
    PaymentKind kind = SmallPayment;
    // Cash tiers are searched first, so a withdraw id that stood in both sheets would count for
    // cash.
    int id = TDCashoutTable::GetCashItemIdByWithDrawId(withdrawId);
    if (id == -1) {
        kind = DiamondPayment;
        id = TDDiamondcashoutTable::GetCashItemIdByWithDrawId(withdrawId);
    }
    if (id == -1) return;
    // The erase stands first so that the mark goes with this event in either case, and the tier's
    // next cash-out counts again. A used-up tier must be left alone: it reads as 0 uses, and where
    // several are allowed, 0 + 1 would replace "true" by "1".
    if (m_CountedEarly.erase(withdrawId) == 0 && !IsUsedUp(kind, id))
        StoreTimesUsed(kind, *GetTier(kind, id), TimesUsed(kind, id) + 1);

    const auto report = [](const auto& answer) {
        Log::i("QXN: A used tier was kept with the account: {0}", answer.success);
    };
    Outside::CashService::SavePrivateData(KeyOf(kind, id), kUsedUp,
                                          RichOXCallback<bool>::Make("SavePrivateData", {report}));
    // This runs 0.3 seconds later, so until then the tier shown as next may still be the one just
    // cashed out.
    const auto goOn = [this, kind](int) {
        Recompute(kind);
        EventSystem::S->Send(SDKEventID::UpdateCashoutBtnShow);
    };
    Timer::S->Post2Really(goOn, 0.3f);
    ServicesAbove::Analysis().CustomEventDic("c_withdraw_sucess",
                                             {{"Item", StrategyText()}, {"Task", withdrawId}});
}

// --- cashing out ---

bool SmallPaymentBase::IsCashingOut(PaymentKind kind, int id) const {
    const TierPtr tier = GetTier(kind, id);
    return tier && RichOXMgr::S->IsWithdrawing(tier->withDrawId);
}

bool SmallPaymentBase::IsClaimUnderWay() const {
    const auto isCashingOut = [this](PaymentKind kind) {
        return std::ranges::any_of(AllTierIds(kind), [=, this](int id) { return IsCashingOut(kind, id); });
    };
    const auto isOpen = [](SDKUI panel) { return bool(UIMgr::S->FindPanel(panel)); };
    // m_IsAccountAsked isn't enough by itself: a success clears it, but closing the panel without
    // an account doesn't. Only with one of the panels open does it mean that the player is still
    // being asked.
    return m_Claimed || isCashingOut(SmallPayment) || isCashingOut(DiamondPayment) ||
           (m_IsAccountAsked && (isOpen(SDKUI::CashoutPanelDanaOvo) || isOpen(SDKUI::CashoutPanelPaypal)));
}

bool SmallPaymentBase::CanCashOut(PaymentKind kind, int id) const {
    return GetTier(kind, id) && !IsUsedUp(kind, id) && !IsCashingOut(kind, id) &&
           GetTaskFirstUnCompleteKindById(id, kind) == SmallCashoutTaskKind::none;
}

void SmallPaymentBase::OnGotoWithdraw(int, Args) {
    // The claim is taken before the checks, so each way out below spends it, and after a message
    // the player has to claim anew. Without a claim the event does nothing.
    const auto claimed = std::exchange(m_Claimed, std::nullopt);
    if (!claimed) return;
    const auto [kind, id] = *claimed;
    if (IsCashingOut(kind, id)) return;
    // Checked again because the tier may have changed while panels were open since the claim. A
    // cash-out already running was sorted out above, or it would be reported as "not reached".
    if (!CanCashOut(kind, id)) return ShowMessage("Message_notreached");
    if (!RichOXMgr::S->isReady()) return ShowMessage("Message_NoNet");
    const TierPtr tier = GetTier(kind, id);
    DoDifferentCashOutByCountry(tier->withDrawId, AmountText(*tier));
}

void SmallPaymentBase::DoDifferentCashOutByCountry(const std::string& withdrawId,
                                                   const std::string& amountText) {
    if (CountryMgr::S->countryCodeISO() != CountryCodeISO::BR) return DoNormalCashOut(withdrawId, amountText);
    // Without a linked wallet only the registration page opens and nothing is withdrawn. The claim
    // is spent by then, so the next OnGotoWithdraw needs a new one.
    if (BrazilpaymentCtl::S->IsBindWallet()) DoBrazilCashOut(withdrawId);
    else BrazilpaymentCtl::S->OpenBrWalletUrl(BrazilWalletPageType::RegisterPage);
}

void SmallPaymentBase::ReportClick(const std::string& withdrawId) const {
    ServicesAbove::Analysis().CustomEventDic("c_withdrawbutton_click",
                                             {{"Item", StrategyText()}, {"Task", withdrawId}});
}

void SmallPaymentBase::DoBrazilCashOut(const std::string& withdrawId) {
    ReportClick(withdrawId);
    RichOXMgr::S->GlobalWithdraw(withdrawId, RichOXMgr::S->userBeanInfo().id, "PS_W", "0",
                                 Bind<&SmallPaymentBase::BrazilCashOutCallBack>(this));
}

// This only tells the player how it went. The use is counted in OnWithDrawTaskSuccess; counting
// here as well would double it.
void SmallPaymentBase::BrazilCashOutCallBack(
    const RichOXCallback<std::vector<OXAssetStock>>::Respond& answer) {
    if (answer.success) return UIMgr::S->OpenTopPanel(SDKUI::CashOutAccoutSuccessPanel);
    const std::string code = std::to_string(answer.code);
    ServicesAbove::Analysis().CustomEventDic("c_withdraw_fail",
                                             {{"code", code}, {"msg", answer.msg}, {"Type", code}});
    ShowMessage(answer.code == Outside::CashService::kNotEnough ||
                        answer.code == Outside::CashService::kUsedUp
                    ? "EN_Enter_account_error2"
                    : "EN_Enter_account_error1");
}

void SmallPaymentBase::DoNormalCashOut(const std::string& withdrawId, const std::string& amountText) {
    ReportClick(withdrawId);
    // IsClaimUnderWay heeds this flag only while one of the two panels below is open, so a further
    // panel would have to be added there too.
    m_IsAccountAsked = true;
    if (CountryMgr::S->countryCodeISO() == CountryCodeISO::ID)
        UIMgr::S->OpenTopPanel(SDKUI::CashoutPanelDanaOvo, {},
                               {withdrawId, CountryMgr::S->Strategy()->symbol + amountText});
    else UIMgr::S->OpenTopPanel(SDKUI::CashoutPanelPaypal, {}, {withdrawId});
}

// --- missions ---

void SmallPaymentBase::OnRichOXReady(int, Args) { DoSignMission(); }

void SmallPaymentBase::DoSignMission() {
    const std::string signId = SDKConfig::S->withdrawConfig.signId;
    if (signId.empty()) return Log::w("QXN: There is no mission for signing in");
    RichOXMgr::S->DoMission(signId, [this](const auto& answer) {
        if (answer.success) return Log::i("QXN: Signed in for today");
        Log::e("QXN: Signing in failed: {0} {1}", answer.code, answer.msg);
        constexpr float kSecondsToNextTry = 10;
        // kDoneToday arrives as a failure but means that the sign-in is already there, so it ends
        // the tries. The timer holds a bare this, so the object has to outlive it.
        if (answer.code != Outside::CashService::kDoneToday)
            Timer::S->Post2Really([this](int) { DoSignMission(); }, kSecondsToNextTry);
    });
}

void SmallPaymentBase::OnAdECPM(int, Args args) {
    if (!isDiamondPaymentActive || !RichOXMgr::S->isReady()) return;
    // The flight doesn't wait for the service, whose payment is only two answers away.
    CallFlyDiamond(true);
    DoDiamondMission(args.Get<float>(0));
}

void SmallPaymentBase::DoDiamondMission(float ecpm) {
    const WithdrawConfig& config = SDKConfig::S->withdrawConfig;
    const auto onPaid = [](const auto& answer) {
        if (!answer.success) return Log::e("QXN: No diamonds: {0} {1}", answer.code, answer.msg);
        Log::i("QXN: The diamonds are in");
        RichOXMgr::S->QueryPiggyBankList();
    };
    // The answer may come after this method has returned, so the lambda holds copies of ecpm,
    // onPaid and the id. A failure at either step ends the chain with a line in the log.
    RichOXMgr::S->DoCustomRulesMission(config.diamondRateId, [=, id = config.diamondId](const auto& answer) {
        if (!answer.success) return Log::e("QXN: No rate for diamonds: {0} {1}", answer.code, answer.msg);
        const auto rate = static_cast<float>(answer.result.prizeDelta);
        // A rate of 100 and an eCPM of 0.126 give 12.6, which becomes 12 diamonds.
        const int amount = static_cast<int>(MathHelper::CutOff(double{ecpm} * rate));
        Log::i("QXN: Rate {0}, eCPM {1}, diamonds {2}", rate, ecpm, amount);
        RichOXMgr::S->DoVariableMission(id, amount, onPaid);
    });
}

} // namespace Tovin
