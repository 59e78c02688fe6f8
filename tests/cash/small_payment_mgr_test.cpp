/*
 * Plays the game against a scripted cash service and checks what the payment manager offers, pays
 * out and remembers. Typically a test starts the game, fulfils a tier's conditions by passing
 * levels, letting days go by or earning diamonds, and then either sends the success event itself
 * or withdraws through RichOXMgr. The outcome is read from the manager's fields, the balances, the
 * stored settings and the log. Much of it arrives in later frames, so Settle or Step has to run
 * before it is checked.
 */
#include "cash/small_payment_mgr.h"

#include "cash/brazilpayment_ctl.h"
#include "engine/storage/files.h"
#include "framework/ui/panel_ids.h"
#include "outside/cash/wallet_pages.h"
#include "tests/cash/cash_test.h"

using namespace Tovin;
using enum PaymentKind;
using enum Outside::CashService::Fate;
using Kind = SmallCashoutTaskKind;

namespace {

class CashOut : public CashTest {
protected:
    static SmallPaymentMgr& Pay() { return *SmallPaymentMgr::S; }
    static void Select(PaymentKind kind, int id) {
        Pay().curPaymentKind = kind;
        Pay().SetCurSelectItemId(id);
    }
    // RememberClaim takes no arguments and works from the current selection, so the selection has
    // to be made first.
    static void Claim(PaymentKind kind, int id) {
        Select(kind, id);
        Pay().RememberClaim();
    }
    static void Go() { EventSystem::S->Send(SDKEventID::OnGotoWithdraw); }
    static void TellOfSuccess(const std::string& task) {
        EventSystem::S->Send(SDKEventID::OnWithDrawTaskSuccess, task);
    }
    static std::string Stored(const std::string& key) { return Engine::Settings::GetText(key); }
    static void SignIn(int days) {
        for (int i = 1; i < days; ++i) StartAgain(24 * 3600);
    }
    // There are no panels here, but it shows which one was asked for.
    int CountAsked(SDKUI panel) {
        return CountLogged("Not Find UIData for UIID:" + std::to_string(static_cast<int>(panel)));
    }
};

} // namespace

// --- tiers ---

TEST_F(CashOut, TellsWhatIsMissingForTheNextTier) {
    EXPECT_EQ(Pay().curSmallPaymentShowItemId, -1);
    Start();
    EXPECT_EQ(Pay().curSmallPaymentShowItemId, 1);
    const auto& info = Pay().curSmallPaymentItemTaskInfo;
    EXPECT_EQ(info.allNum, 2);
    EXPECT_EQ(info.goalKind, Kind::level);
    EXPECT_EQ(info.goalNum, 5);
    EXPECT_FALSE(Pay().CanCashOut(SmallPayment, 1));
    PassLevels(5);
    Pay().SetSmallpaymentCurShowTask();
    EXPECT_EQ(info.goalKind, Kind::none);
    EXPECT_TRUE(Pay().CanCashOut(SmallPayment, 1));
    EXPECT_EQ(Pay().GetTaskFirstUnCompleteKindById(2, SmallPayment), Kind::sign);
    EXPECT_EQ(Pay().GetTaskCompleteNumById(2, SmallPayment), 0);
    for (const int id : {-2, -1, 0, 99}) EXPECT_FALSE(Pay().CanCashOut(SmallPayment, id)) << id;

    // The event carries the withdrawal id, not the tier id; tier 1 is recorded under star1, and
    // the next tier is chosen some frames later.
    TellOfSuccess("world_cash_1");
    EXPECT_EQ(Stored("star1"), "true");
    EXPECT_EQ(Pay().curSmallPaymentShowItemId, 1) << "until it is recomputed";
    Settle();
    EXPECT_EQ(Pay().curSmallPaymentShowItemId, 2);
    EXPECT_FALSE(Pay().CanCashOut(SmallPayment, 1));
    for (int id = 2; id <= 5; ++id) TellOfSuccess("world_cash_" + std::to_string(id));
    Settle();
    EXPECT_TRUE(Pay().SmallpaymentHaveNoTask());
    EXPECT_EQ(Pay().GetTaskFirstUnCompleteKindById(3, SmallPayment), Kind::none);
    TellOfSuccess("unheard of");
}

TEST_F(CashOut, LetsSomeDiamondTiersBeUsedAgain) {
    Start();
    // Replaces the diamond table after Start with three tiers that differ in Times: 0, 3 and -1.
    // The first three lines are headings, the rows follow.
    TDDiamondcashoutTable::Parse(
        "ID\t\t\t\t\t\n\t\t\t\t\t\nId\tCash\tCondition\tValueNum\tWithDrawId\tTimes\n"
        "1\t1\tdiamond\t1\tonce\t0\n2\t1\tdiamond\t1\tthrice\t3\n"
        "3\t1\tdiamond\t1\tever\t-1\n");
    // What is stored after each success in turn. Times 0 allows a single use, so the first success
    // stores true; Times 3 counts 1 and 2 and turns to true at the third; Times -1 goes on
    // counting. A success beyond the limit leaves true as it is.
    const struct {
        const char *task, *key;
        Texts stored;
    } cases[]{{"once", "diamondcashout1", {"true", "true"}},
              {"thrice", "diamondcashout2", {"1", "2", "true", "true"}},
              {"ever", "diamondcashout3", {"1", "2", "3", "4"}}};
    for (const auto& [task, key, stored] : cases)
        for (const std::string& expected : stored) {
            TellOfSuccess(task);
            EXPECT_EQ(Stored(key), expected) << task;
        }
    Settle();
    EXPECT_EQ(Pay().curDiamondPaymentShowItemId, 3);
}

TEST_F(CashOut, LearnsFromTheServiceWhatItMissed) {
    Start();
    PassLevels(5);
    // The service carries out the withdrawal but its answer gets lost, so the tier stays in
    // between: under way, not offered again, and not yet recorded as used.
    CashService::Decide("GlobalWithdraw", LostAnswer);
    RichOXMgr::S->OverseaWithdraw("world_cash_1", "PAYPAL", "a", "a");
    Settle();
    EXPECT_TRUE(Pay().IsCashingOut(SmallPayment, 1));
    EXPECT_FALSE(Pay().CanCashOut(SmallPayment, 1));
    EXPECT_EQ(Stored("star1"), "");
    CashService::ForgetScript();
    StartAgain();
    EXPECT_EQ(Stored("star1"), "true");
    EXPECT_EQ(Pay().curSmallPaymentShowItemId, 2);
    EXPECT_DOUBLE_EQ(Cash(), 0.1);
}

// The new balances, which come for another cash-out, may overtake the answer.
TEST_F(CashOut, CountsEachUseOnceWhoeverTellsFirst) {
    Start();
    PassLevels(10);
    RichOXMgr::S->DoVariableMission("10009", 6000);
    Settle();
    const auto cashOut = [](const std::string& task) {
        // The answer raises the success event, so the manager can hear of the same use from here
        // and from the balances; it must count it once.
        RichOXMgr::S->OverseaWithdraw(task, "PAYPAL", "a", "a", [task](const auto& answer) {
            if (answer.success) TellOfSuccess(task);
        });
    };
    const std::pair<const char*, const char*> rounds[]{{"1", "world_cash_1"}, {"2", "world_diamond_1"}};
    for (const auto& [uses, another] : rounds) {
        CashService::Hold(true);
        cashOut("world_diamond_2");
        cashOut(another);
        // Lets go of whatever is second in the queue until the first alone is left, so everything
        // later overtakes it. The two steps give the game time to react, which may add further
        // entries to the queue.
        while (CashService::Held().size() > 1) {
            CashService::LetGo(1);
            Step(2);
        }
        CashService::Hold(false);
        Settle();
        EXPECT_EQ(Stored("diamondcashout2"), uses);
    }
}

// What the game ships can all be had by playing it.
TEST_F(CashOut, EveryShippedTierCanBeReached) {
    for (const std::string country : {"US", "BR", "ID"}) {
        Start(country);
        PassLevels(40);
        GameDataMgr::S->Save();
        for (int day = 1; day < 30; ++day) StartAgain(24 * 3600, country);
        for (const PaymentKind kind : {SmallPayment, DiamondPayment}) {
            const auto ids = SmallPaymentMgr::AllTierIds(kind);
            EXPECT_FALSE(ids.empty());
            for (const int id : ids) {
                SCOPED_TRACE(country + std::to_string(id));
                const auto tier = SmallPaymentMgr::GetTier(kind, id);
                // Times 0 still means one use, so at least one round is played; a tier with Times
                // 3 gets three.
                const int times = std::max(tier->times, 1);
                const auto offer = RichOXMgr::S->GetWithdrawTask(tier->withDrawId);
                ASSERT_TRUE(offer);
                EXPECT_FLOAT_EQ(static_cast<float>(offer->rewardAmount), tier->cash);
                for (int i = 0; i < times; ++i) {
                    // Earns exactly the goal before each use. Since the withdrawal spends it, the
                    // next use needs it anew, and the balance checked at the end is 0.
                    if (kind == DiamondPayment) // from videos
                        RichOXMgr::S->DoVariableMission("10009", *tier->GoalOf(Kind::diamond));
                    Settle();
                    EXPECT_TRUE(Pay().CanCashOut(kind, id));
                    // The callback refers to locals of this loop, so Settle has to bring the
                    // answer before the round ends.
                    RichOXMgr::S->OverseaWithdraw(tier->withDrawId, "PAYPAL", "a", "a",
                                                  [&](const auto& answer) {
                                                      if (answer.success) TellOfSuccess(tier->withDrawId);
                                                  });
                    Settle();
                }
                EXPECT_TRUE(SmallPaymentMgr::IsUsedUp(kind, id));
            }
        }
        EXPECT_EQ(Diamonds(), 0);
        // The next country must begin with a new player: the game is killed first, then its
        // settings, files and cache are deleted, and a new run begins.
        Kill();
        Engine::Settings::DeleteAll();
        for (const std::string& file : Engine::Files::FilesIn(dataFolder))
            Engine::Files::Delete(dataFolder.Path() + "/" + file);
        Engine::Files::DeleteFolder(dataFolder.Path() + "/cache");
        Engine::Application::BeginRun();
    }
}

// --- the way of the money ---

TEST_F(CashOut, GoesOnWithWhatWasClaimed) {
    Start("BR");
    BrazilpaymentCtl::S->OpenBrWalletUrl(BrazilWalletPageType::RegisterPage);
    Settle();
    PassLevels(5);
    const double before = Cash();

    Go(); // nobody claimed anything
    Claim(SmallPayment, 1);
    Select(DiamondPayment, 1); // a new balance moves the selection
    for (int i = 0; i < 3; ++i) Go();
    Settle();
    EXPECT_DOUBLE_EQ(Cash(), before - 1);
    EXPECT_EQ(Stored("star1"), "true");
    EXPECT_EQ(CountAsked(SDKUI::CashOutAccoutSuccessPanel), 1);

    Claim(SmallPayment, 1); // used up
    Go();
    Claim(SmallPayment, 2); // out of reach
    Go();
    Settle();
    EXPECT_DOUBLE_EQ(Cash(), before - 1);
}

TEST_F(CashOut, AsksForAnAccountOutsideBrazil) {
    const struct {
        const char* country;
        SDKUI panel;
    } cases[]{{"ID", SDKUI::CashoutPanelDanaOvo}, {"DE", SDKUI::CashoutPanelPaypal}};
    for (const auto& [country, panel] : cases) {
        Start(country);
        PassLevels(5);
        Claim(SmallPayment, 1);
        Go();
        EXPECT_EQ(CountAsked(panel), 1) << country;
        Kill();
        Engine::Application::BeginRun();
    }
}

TEST_F(CashOut, LinksAWalletInBrazilFirst) {
    std::vector<int> pages;
    // The listener refers to the local pages, so it is taken off at the end of the test before
    // they go.
    Outside::WalletPages::OnOpen([&](int page) { pages.push_back(page); });
    Start("BR");
    PassLevels(5);
    Claim(SmallPayment, 1);
    Go();
    EXPECT_EQ(pages, std::vector{0});
    Outside::WalletPages::Refuse();
    Settle();
    EXPECT_FALSE(BrazilpaymentCtl::S->IsBindWallet());
    Outside::WalletPages::Link();
    Settle();
    EXPECT_TRUE(BrazilpaymentCtl::S->IsBrazilianWalletBound());
    // A restart forgets the link noted during the run, while IsBindWallet finds it again in the
    // account.
    StartAgain(0, "BR");
    EXPECT_FALSE(BrazilpaymentCtl::S->IsBrazilianWalletBound());
    EXPECT_TRUE(BrazilpaymentCtl::S->IsBindWallet()) << "the account says so";
    Outside::WalletPages::OnOpen(nullptr);
}

TEST_F(CashOut, TellsWhenBrazilsWalletRefuses) {
    const Toasts screen;
    Start("BR");
    BrazilpaymentCtl::S->OpenBrWalletUrl(BrazilWalletPageType::RegisterPage);
    PassLevels(5);
    CashService::Decide("GlobalWithdraw", Refused, 17);
    Claim(SmallPayment, 1);
    Go();
    Step(20);
    EXPECT_NE(Toasts::Shown(), "");
    // A refusal gives a definite answer, so unlike a lost one it leaves the tier open.
    EXPECT_TRUE(Pay().CanCashOut(SmallPayment, 1)) << "it can be tried again";
}

// --- missions ---

TEST_F(CashOut, SignsInEachDay) {
    CashService::Decide("DoMission", Refused, 17);
    Start();
    EXPECT_EQ(RichOXMgr::S->GetSignCount(), 0);
    CashService::ForgetScript();
    // The first sign-in was refused; eleven seconds of play are enough for it to be tried again.
    Play(11);
    EXPECT_EQ(RichOXMgr::S->GetSignCount(), 1);
    StartAgain(60);
    Play(30);
    // The day is signed already, so the service turns the second one down. Thirty seconds would
    // have room for another try, yet the log holds one failure.
    EXPECT_EQ(CountLogged("Signing in failed: 5405"), 1) << "it isn't tried again";
    StartAgain(24 * 3600);
    EXPECT_EQ(RichOXMgr::S->GetSignCount(), 2);
}

TEST_F(CashOut, PaysDiamondsForWhatAdsEarn) {
    Start();
    for (const float ecpm : {12.5f, 0.1f}) {
        EventSystem::S->Send(SDKEventID::OnAdECPM, ecpm);
        Settle();
    }
    EXPECT_EQ(Diamonds(), 62);
    Pay().isDiamondPaymentActive = false;
    EventSystem::S->Send(SDKEventID::OnAdECPM, 12.5f);
    Settle();
    EXPECT_EQ(Diamonds(), 62);
}
