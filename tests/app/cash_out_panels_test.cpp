/*
 * Walks through the windows in which play money is cashed out: the tiers, the question for stars,
 * the account forms, Brazil's wallet, the piggy bank and the buttons that lead there. A test
 * begins with a player from one country who has won some levels, opens the tiers and claims one,
 * then checks balance, windows and toasts. CashService answers the calls and can be told to hold
 * or refuse them, which lets a test look at the time between a claim and its answer. Managers,
 * settings and sheets are shared state, so the order of changes within a test matters.
 */
#include <algorithm>

#include "cash/brazilpayment_ctl.h"
#include "cash/ui/cashout/smallpayment_panel.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "engine/ui/toggle.h"
#include "framework/tables/sheets/td_cashout_tables.h"
#include "game/play/gameplay_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "match3/board/match3_event_id.h"
#include "outside/cash/wallet_pages.h"
#include "tests/app/cash_panels.h"
#include "tests/support/toasts.h"

using namespace Corvanta::Game;
using Tovin::SDKEventID;

namespace {

constexpr UIID kCashOut = UIID::SmallPaymentPanel;
// Which form a claim leads to depends on the country: the first for the US, the second for
// Indonesia.
constexpr SDKUI kPaypal = SDKUI::CashoutPanelPaypal, kDanaOvo = SDKUI::CashoutPanelDanaOvo;
constexpr const char* kSilence = "No answer yet. If it still comes, your balance will show it.";
constexpr const char* kNotReached = "Not quite there yet. Keep playing to reach this goal!";

class CashOutPanels : public CashPanels {
protected:
    // Who has reached the first tier and has given stars before.
    static void Begin(const char* country = "US", bool hasRated = true) {
        KnowTheWay();
        // Without this mark a claim opens ReviewPanel first, and the form or the wallet comes only
        // after it.
        Engine::Settings::SetInt("HasRate", hasRated);
        GoHome(country);
        WinLevels(5);
    }
    static void BeginWithAFullPiggyBank() {
        KnowTheWay();
        GoHome();
        WinLevels(2);
        // A whole day has to pass before the bank can be emptied, and the list is asked for again
        // so that the game learns of it.
        Engine::Clock::Advance(24 * 3600);
        Tovin::RichOXMgr::S->QueryPiggyBankList();
        Play(1);
    }
    static void OpenTiers(PaymentKind kind = PaymentKind::SmallPayment) {
        SmallpaymentPanel::Open(kind);
        Play(1);
    }
    static void FillIn(Tovin::AnyUIID form, const char* field, const std::string& text) {
        Part(form, field).Get<Engine::InputField>()->SetText(text);
    }
    static void FillInAddress() {
        // The same address goes into both fields, since the form asks for it twice.
        for (const char* field : {"Window/Address", "Window/AddressAgain"})
            FillIn(kPaypal, field, "monkey@example.com");
    }
    // Counts the calls of this name that still wait for an answer, so it tells something only
    // while CashService is holding. A claim sent twice shows as 2.
    static auto CountHeld(const std::string& call) {
        const auto held = CashService::Held();
        return std::count(held.begin(), held.end(), call);
    }
    static bool CanPress(Tovin::AnyUIID panel, const char* path) {
        return Part(panel, path).Get<Engine::Button>()->IsInteractable();
    }
    struct Window {
        Tovin::AnyUIID id;
        // The default lets a list name a window by its id alone.
        std::vector<Tovin::Arg> args = {};
    };
    // Opens each window above the tiers, wins the level by sending the event and expects the top
    // panel to be the one from before. That holds only if both the window and the tiers have
    // closed and neither has opened another. Each round so starts from the same state as the
    // first.
    static void WinUnder(const char* country, const std::vector<Window>& windows) {
        Begin(country, false);
        LevelMgrExtend::S->StartLevel();
        Play(5);
        for (const auto& [id, args] : windows) {
            const int home = UIMgr::S->FindTopPanel();
            OpenTiers();
            UIMgr::S->OpenTopPanel(id, {}, args);
            Play(1);
            ASSERT_TRUE(IsOpen(id)) << int(id);
            EventSystem::S->Send(Match3Engine::Match3EventID::OnAllTargetFinished);
            Play(0.1);
            EXPECT_EQ(UIMgr::S->FindTopPanel(), home) << "after " << int(id);
        }
        EXPECT_TRUE(IsOpen(UIID::PlayingPanel));
    }
    static std::string NewestToast() {
        // A toast needs a moment to appear after the press that caused it.
        Play(0.1);
        return Toasts::Shown();
    }
};

} // namespace

// --- one at a time ---

TEST_F(CashOutPanels, SendsOneCashOutOfATierAtATime) {
    Begin();
    const double before = Cash();
    OpenTiers();
    Press(kCashOut, "Window/Claim");
    Play(1);
    FillInAddress();
    // From here on answers are held back, so a second cash-out would be counted beside the first
    // instead of being over before anyone looks.
    CashService::Hold(true);
    Press(kPaypal, "Window/Send", 5);
    Play(0.1);
    EXPECT_FALSE(CanPress(kPaypal, "Window/Send"));
    EXPECT_EQ(CountHeld("GlobalWithdraw"), 1);

    // Nor does another way lead there, until the answer is in.
    Press(kPaypal, "Window/Close", 1);
    Play(1);
    EXPECT_FALSE(CanPress(kCashOut, "Window/Claim"));
    Press(kCashOut, "Window/Close");
    Play(1);
    OpenTiers();
    EXPECT_FALSE(CanPress(kCashOut, "Window/Claim"));
    EXPECT_EQ(CountHeld("GlobalWithdraw"), 1);
    // Counted while the answer is still out: the claimed tier stays in the list until then, and
    // only the answer takes it away.
    const auto tiers = Part(kCashOut, "Window/Scroll/Content/Cash/Sums").ChildCount();
    CashService::Hold(false);
    Play(1);
    EXPECT_DOUBLE_EQ(Cash(), before - 0.5);
    EXPECT_EQ(Part(kCashOut, "Window/Scroll/Content/Cash/Sums").ChildCount(), tiers - 1);
    EXPECT_TRUE(SmallPaymentMgr::IsUsedUp(PaymentKind::SmallPayment, 1));
}

TEST_F(CashOutPanels, SendsOneCashOutToBrazilsWalletAndTellsWhenItKeepsSilent) {
    Begin("BR");
    // With a wallet linked, a claim is sent straight from the tiers, without a form in between.
    Outside::WalletPages::Link();
    Play(1);
    const double before = Cash();
    OpenTiers();
    CashService::Hold(true);
    Press(kCashOut, "Window/Claim", 5);
    Play(0.1);
    EXPECT_EQ(CountHeld("GlobalWithdraw"), 1);
    EXPECT_FALSE(CanPress(kCashOut, "Window/Claim"));
    // By 8.6 seconds after the claim the player is told that no answer has come. The claim itself
    // isn't given up: the late answer below still takes the money and opens the success panel.
    Play(8.5);
    EXPECT_EQ(Toasts::Shown(), kSilence);
    Play(5);

    CashService::Hold(false);
    Play(1);
    EXPECT_LT(Cash(), before);
    EXPECT_TRUE(IsOpen(SDKUI::CashOutAccoutSuccessPanel));
}

// --- what was claimed ---

TEST_F(CashOutPanels, CashOutWhatWasClaimedWhateverIsSelectedBehindTheStars) {
    Begin("US", false);
    // Gives the player 500 diamonds, so that a diamond tier could be paid by mistake. They must
    // all be there at the end.
    Tovin::RichOXMgr::S->DoVariableMission("10009", 500);
    Play(1);
    const double before = Cash();
    const auto claim = [] {
        OpenTiers();
        Press(kCashOut, "Window/Claim");
        Play(1);
        ASSERT_TRUE(IsOpen(UIID::ReviewPanel));
        // The selection is changed while ReviewPanel is open. The form that follows must still pay
        // out the cash tier that was claimed, which costs 0.5.
        SmallPaymentMgr::S->curPaymentKind = PaymentKind::DiamondPayment;
        SmallPaymentMgr::S->SetCurSelectItemId(1);
    };
    claim();
    Press(UIID::ReviewPanel, "Window/Close", 2);
    Play(1);
    FillInAddress();
    Press(kPaypal, "Window/Send");
    Play(1);
    EXPECT_DOUBLE_EQ(Cash(), before - 0.5);
    EXPECT_EQ(GameDataMgr::S->GetPlayerInfoData().sumDiamondNum, 500);
}

TEST_F(CashOutPanels, TurnToTheDiamondsOnlyForNewOnesAndWhenThePlayerIsntBusy) {
    Begin("BR");
    Outside::WalletPages::Link();
    const auto earn = [] { Tovin::RichOXMgr::S->DoVariableMission("10009", 500); };
    earn();
    Play(1);
    // Read after the first diamonds but before the mission below, whose pay is part of the sum
    // checked later.
    const double before = Cash();
    OpenTiers();
    const auto selected = [] { return SmallPaymentMgr::S->curPaymentKind; };
    Tovin::RichOXMgr::S->DoMission("10006"); // pays no diamonds
    Play(1);
    EXPECT_EQ(selected(), PaymentKind::SmallPayment);

    // The diamonds come while a finger rests on the button.
    const Tovin::SceneObject& claim = Part(kCashOut, "Window/Claim");
    const Engine::Vec2 place =
        ToScreen(*claim.Rect(), claim.Rect()->LocalRect().Center(), UIMgr::S->uiRoot()->uiCamera());
    // The touch has begun but not ended. If the selection turned to the diamonds now, lifting the
    // finger would claim something other than what the player pressed.
    Engine::Input::Feed(Engine::Touch::Phase::Began, place, 0);
    earn();
    Play(1);
    EXPECT_EQ(selected(), PaymentKind::SmallPayment);
    // Set before the finger is lifted, so that the claim it makes stays unanswered while more
    // diamonds come.
    CashService::Hold(true);
    Engine::Input::Feed(Engine::Touch::Phase::Ended, place, 0);
    Play(0.1);
    ASSERT_EQ(CountHeld("GlobalWithdraw"), 1);
    earn();
    CashService::LetGo(1);
    Play(0.1);
    EXPECT_EQ(selected(), PaymentKind::SmallPayment) << "a claim is under way";

    CashService::Hold(false);
    Play(1);
    // 0.02 has come in since `before` was read, and the claimed tier takes 1. The sums are
    // floating point, hence the tolerance.
    EXPECT_NEAR(Cash(), before + 0.02 - 1, 1e-6) << "what was claimed";
    earn();
    Play(1);
    EXPECT_EQ(selected(), PaymentKind::DiamondPayment);
    // All four calls of earn() count, 4 times 500, including those that did not turn the
    // selection.
    EXPECT_EQ(GameDataMgr::S->GetPlayerInfoData().sumDiamondNum, 2000);
}

TEST_F(CashOutPanels, LookAgainWhetherWhatWasClaimedCanBeHad) {
    Begin("US", false);
    const auto spend = [] { GameDataMgr::S->GetPlayerInfoData().sumPlayerCash = 0; };
    const auto dropTier = [] {
        // The sheet has a title row, a row of types and a row of names before its data. Its only
        // tier is 7, so the one that was claimed is no longer found.
        Tovin::TDCashoutTable::Parse(
            "Tier\t\t\t\t\nint\tfloat\tstring\tstring\tstring\n"
            "Id\tCash\tCondition\tValueNum\tWithDrawId\n7\t1\tlevel\t1\tnew\n");
    };
    // The wrapping gives both lambdas one type, as the list needs. Dropping the tier comes last
    // because the cash is given back after each round and the sheet is not.
    for (const std::function<void()>& change :
         {std::function<void()>(spend), std::function<void()>(dropTier)}) {
        // The round before has answered the question for stars, so it has to be made open again.
        Engine::Settings::SetInt("HasRate", 0);
        const double cash = Cash();
        OpenTiers();
        Press(kCashOut, "Window/Claim");
        Play(1);
        ASSERT_TRUE(IsOpen(UIID::ReviewPanel));
        change();
        Press(UIID::ReviewPanel, "Window/Close");
        EXPECT_EQ(NewestToast(), kNotReached);
        EXPECT_FALSE(IsOpen(kPaypal));
        GameDataMgr::S->GetPlayerInfoData().sumPlayerCash = cash;
        Press(kCashOut, "Window/Close");
        Play(5);
    }
}

TEST_F(CashOutPanels, RefuseATierThatIsNotInTheSheet) {
    Begin();
    OpenTiers();
    for (const int id : {-2, -1, 99}) {
        SmallPaymentMgr::S->SetCurSelectItemId(id);
        Press(kCashOut, "Window/Claim", 1);
        EXPECT_EQ(NewestToast(), kNotReached) << id;
        EXPECT_FALSE(IsOpen(kPaypal));
        // Each round expects the same text, so the old toast must be gone before the next press,
        // or it would pass for the new one.
        Play(5);
    }
}

// --- the ways ---

TEST_F(CashOutPanels, AskForStarsOnce) {
    // Static so that the lambda can reach it without a capture. It is set to zero separately
    // because a static keeps its value when the test is repeated in one process.
    static int storePages;
    storePages = 0;
    // The former function is kept and put back at the end, as the other tests share it.
    const auto former = std::exchange(Tovin::ServicesAbove::OpenMarketRatePage, [] { ++storePages; });
    Begin("US", false);
    for (const int stars : {2, 4}) {
        Engine::Settings::SetInt("HasRate", 0);
        OpenTiers();
        Press(kCashOut, "Window/Claim");
        Play(1);
        const std::string last = "Window/Stars/Star" + std::to_string(stars);
        Part(UIID::ReviewPanel, "Window/Stars/Star5").Get<Engine::Toggle>()->SetIsOn(true);
        // Switched off and on again so that this star is the last one to change, after the fifth.
        Part(UIID::ReviewPanel, last.c_str()).Get<Engine::Toggle>()->SetIsOn(false);
        Part(UIID::ReviewPanel, last.c_str()).Get<Engine::Toggle>()->SetIsOn(true);
        Press(UIID::ReviewPanel, "Window/Sure");
        Play(1);
        // The comparison gives 0 or 1. Two stars open no store page, and four open one, which
        // makes the running count 1.
        EXPECT_EQ(storePages, stars >= 3) << stars;
        for (int round = 0; round < 2; ++round) { // the second time it leads there at once
            EXPECT_TRUE(IsOpen(kPaypal));
            EXPECT_FALSE(IsOpen(UIID::ReviewPanel));
            Press(kPaypal, "Window/Close", 1);
            Play(1);
            // Only the first round claims again. The second checks that this claim went to the
            // form without asking for stars, then leaves just the tiers open.
            if (round == 0) Press(kCashOut, "Window/Claim");
            Play(1);
        }
        Press(kCashOut, "Window/Close");
        Play(1);
    }
    Tovin::ServicesAbove::OpenMarketRatePage = former;
}

TEST_F(CashOutPanels, LeadBrazilsPlayersThroughTheirWallet) {
    Begin("BR", false);
    const double before = Cash();
    OpenTiers();
    Press(kCashOut, "Window/Claim");
    Play(1);
    Press(UIID::ReviewPanel, "Window/Close");
    Play(1);
    Press(UIID::GuideStoreLinkPanel, "Window/Sure");
    Play(1);
    // The guide stays open beneath the wallet page, so closing that page brings the player back to
    // it.
    EXPECT_TRUE(IsOpen(UIID::GuideStoreLinkPanel));
    Press(SDKUI::WalletPagePanel, "Window/Close");
    Play(1);
    // Closing the guide leads on to the wallet page as well, where the next step confirms.
    Press(UIID::GuideStoreLinkPanel, "Window/Close");
    Play(1);
    EXPECT_DOUBLE_EQ(Cash(), before) << "there is no wallet yet";
    Press(SDKUI::WalletPagePanel, "Window/Sure");
    Play(1);
    EXPECT_DOUBLE_EQ(Cash(), before) << "the player confirms again";
    Press(kCashOut, "Window/Claim");
    Play(1);
    // The stars are given and the wallet is linked by now, so this claim pays at once. Brazil's
    // first tier is 1, not 0.5 as in the US.
    EXPECT_DOUBLE_EQ(Cash(), before - 1);
    EXPECT_TRUE(IsOpen(SDKUI::CashOutAccoutSuccessPanel));
}

// Each country has forms of its own, so the windows are spread over three tests.
TEST_F(CashOutPanels, CloseWhenTheLevelIsWonUnderThem) {
    WinUnder("US", {{UIID::ReviewPanel}, // leads on to the next window as it closes
                    {UIID::RewardDiamondPanel},
                    {UIID::PiggyBankPanel},
                    {kPaypal, {std::string("task")}}});
}

TEST_F(CashOutPanels, CloseWhenTheLevelIsWonUnderThemInIndonesia) {
    WinUnder("ID", {{UIID::ReviewPanel}, {kDanaOvo, {std::string("task"), std::string("Rp1")}}});
}

TEST_F(CashOutPanels, CloseWhenTheLevelIsWonUnderThemInBrazil) {
    WinUnder("BR", {{UIID::ReviewPanel},
                    {UIID::GuideStoreLinkPanel},
                    {SDKUI::WalletPagePanel, {Tovin::BrazilWalletPageType::RegisterPage}},
                    {SDKUI::CashOutAccoutSuccessPanel}});
}

// --- the tiers ---

TEST_F(CashOutPanels, TellWhatIsMissingForATier) {
    KnowTheWay();
    GoHome();
    const std::string head =
        "Tier\t\t\t\t\t\nint\tfloat\tstring\tstring\tstring\tint\n"
        "Id\tCash\tCondition\tValueNum\tWithDrawId\tTimes\n";
    // Conditions and values are lists split by the same sign and belong together by position: 1000
    // of cash and 7 days of signing in.
    Tovin::TDCashoutTable::Parse(head + "1\t5000\tcash|sign\t1000|7\ta\t1\n");
    // The last column is how often a tier can be had, and -1 stands for no limit.
    Tovin::TDDiamondcashoutTable::Parse(head + "1\t1\tdiamond\t0\tthrice\t3\n2\t1\tdiamond\t9\tever\t-1\n");
    GameDataMgr::S->GetPlayerInfoData().sumPlayerCash = 12.345;
    OpenTiers();
    const auto items = [](const std::string& side) {
        std::string texts;
        for (const auto& text : Part(kCashOut, ("Window/Scroll/Content/" + side + "/Sums").c_str())
                                    .GetAllInChildren<Engine::Text>())
            texts += text->GetText() + " ";
        return texts;
    };
    EXPECT_EQ(items("Cash"), "$5k 7 sign-in days ");
    EXPECT_EQ(items("Diamonds"), "$1 Cash out 3 times $1 Cash out ∞ times ");
    EXPECT_EQ(TextOf(kCashOut, "Window/Missing/What"), "Collect 1k of play money");
    // The first unmet condition is the one shown. Of 12.345 the text has two decimals, while the
    // bar is filled by the exact share, 12.345 / 1000 = 0.012345.
    EXPECT_EQ(TextOf(kCashOut, "Window/Missing/Bar/Text"), "12.34/1k");
    EXPECT_FLOAT_EQ(Part(kCashOut, "Window/Missing/Bar/Fill").Get<Engine::Image>()->FillAmount(), 0.012345f);
    for (const Tovin::SceneObject* icon : Part(kCashOut, "Window/Missing/Signs").Children())
        EXPECT_EQ(icon->IsActive(), icon->Name() == "cash") << icon->Name();

    // The event names a tier by its WithDrawId. "thrice" goes from 3 to 2 and changes its wording,
    // and "ever" stays as it is.
    for (const char* task : {"thrice", "ever"})
        EventSystem::S->Send(SDKEventID::OnWithDrawTaskSuccess, std::string(task));
    EXPECT_EQ(items("Diamonds"), "$1 Cash-outs left: 2 $1 Cash out ∞ times ");
    // Two more use up the last of the three, and the tier leaves the list.
    for (int i = 0; i < 2; ++i)
        EventSystem::S->Send(SDKEventID::OnWithDrawTaskSuccess, std::string("thrice"));
    Play(0.1);
    EXPECT_EQ(items("Diamonds"), "$1 Cash out ∞ times ");
}

// --- the forms ---

TEST_F(CashOutPanels, TellWhatIsWrongWithAnAccount) {
    Begin("ID");
    OpenTiers();
    Press(kCashOut, "Window/Claim");
    Play(1);
    // The order of the cases shows which complaint comes first: the name, which only Ovo asks for,
    // then the number, its repetition, its form and last whether both agree. "12" is too short as
    // well, but the empty second field is told first.
    const struct {
        bool isOvo;
        const char *name, *account, *again, *told;
    } cases[]{{true, "", "", "", "Please enter a name"},
              {true, "Kiki", "", "", "Please enter a number"},
              {false, "", "12", "", "Please repeat the number"},
              {false, "", "12345678", "12345678", "Please use 9 to 14 digits or hyphens"},
              {false, "", "0812-345-678", "0812-345-679", "The two entries do not match"}};
    for (const auto& [isOvo, name, account, again, told] : cases) {
        Part(kDanaOvo, isOvo ? "Window/Channels/Ovo" : "Window/Channels/Dana")
            .Get<Engine::Toggle>()
            ->SetIsOn(true);
        FillIn(kDanaOvo, "Window/Name/Input", name);
        FillIn(kDanaOvo, "Window/Phone", account);
        FillIn(kDanaOvo, "Window/PhoneAgain", again);
        Press(kDanaOvo, "Window/Send", 1);
        EXPECT_EQ(NewestToast(), told);
        Play(5);
    }
}

TEST_F(CashOutPanels, KeepTheFormWhenACashOutIsRefused) {
    Begin();
    OpenTiers();
    Press(kCashOut, "Window/Claim");
    Play(1);
    FillInAddress();
    const double before = Cash();
    const struct {
        int code;
        const char* told;
    } cases[]{{5411, "This reward is not available right now. Please try again later."},
              {5500, "This reward is not available right now. Please try again later."},
              {17, "The simulation could not finish. Please try again."}};
    // The form is filled in once, before the loop. Every later press relies on the address still
    // being there after a refusal.
    for (const auto& [code, told] : cases) {
        CashService::Decide("GlobalWithdraw", Fate::Refused, code);
        Press(kPaypal, "Window/Send");
        Play(0.5);
        EXPECT_EQ(Toasts::Shown(), told) << code;
        Play(5);
    }
    CashService::ForgetScript();
    Press(kPaypal, "Window/Send");
    Play(1);
    EXPECT_DOUBLE_EQ(Cash(), before - 0.5);
    EXPECT_TRUE(Part(kPaypal, "Success").IsActive());
    // Only a cash-out that went through empties the field.
    EXPECT_EQ(Part(kPaypal, "Window/Address").Get<Engine::InputField>()->GetText(), "");
}

// --- the piggy bank ---

TEST_F(CashOutPanels, EmptyThePiggyBankOnce) {
    BeginWithAFullPiggyBank();
    const auto open = [] {
        UIMgr::S->OpenTopPanel(UIID::PiggyBankPanel);
        Play(1);
    };
    open();
    ASSERT_TRUE(CanPress(UIID::PiggyBankPanel, "Window/Claim"));
    CashService::Hold(true);
    // Presses at short intervals while the answer is out. They must neither send a second call nor
    // bring up a toast.
    for (int i = 0; i < 5; ++i) {
        Press(UIID::PiggyBankPanel, "Window/Claim", 2);
        Play(0.02);
    }
    EXPECT_EQ(CountHeld("PiggyBankWithdraw"), 1);
    EXPECT_EQ(Toasts::Shown(), "");
    Play(1);
    open();
    Press(UIID::PiggyBankPanel, "Window/Claim");
    EXPECT_EQ(CountHeld("PiggyBankWithdraw"), 1) << "opened again before the answer";
    // Together with the waits above this makes 8.6 seconds since the first press, as long as for
    // the wallet in Brazil.
    Play(6.5);
    EXPECT_EQ(Toasts::Shown(), kSilence);
    Play(5);
    CashService::Hold(false);
    Play(0.2);
    EXPECT_FALSE(CanPress(UIID::PiggyBankPanel, "Window/Claim"));
    Play(1);
    EXPECT_GT(GameDataMgr::S->GetPlayerInfoData().sumDiamondNum, 0);
    // The late answer pays the diamonds and leaves no complaint on the screen.
    EXPECT_EQ(Toasts::Shown(), "");
}

TEST_F(CashOutPanels, TellWhyThePiggyBankStaysShut) {
    BeginWithAFullPiggyBank();
    UIMgr::S->OpenTopPanel(UIID::PiggyBankPanel);
    Play(1);
    // This refusal has a text of its own, unlike the codes tried on the form above.
    CashService::Decide("PiggyBankWithdraw", Fate::Refused, CashService::kDoneToday);
    Press(UIID::PiggyBankPanel, "Window/Claim");
    Play(0.5);
    EXPECT_EQ(Toasts::Shown(), "Your piggy bank is still saving. Come back tomorrow!");
}

// --- the buttons on the home screen ---

TEST_F(CashOutPanels, ShowNothingBeforeTheFirstTierIsKnown) {
    KnowTheWay();
    GoHome();
    // Puts the manager back to the state before any tier is known. The event makes the button draw
    // itself anew, and it must come out empty rather than keep its former text.
    SmallPaymentMgr::S->curSmallPaymentShowItemId = SmallPaymentMgr::kNotKnown;
    SmallPaymentMgr::S->curSmallPaymentItemTaskInfo = {};
    EventSystem::S->Send(SDKEventID::UpdateCashoutBtnShow);
    EXPECT_EQ(TextOf(UIID::MainGamePanel, "CashoutBtn/Card/Bar/Text"), "");
    EXPECT_EQ(Part(UIID::MainGamePanel, "CashoutBtn/Card/Bar/Fill").Get<Engine::Image>()->FillAmount(), 0);
}

TEST_F(CashOutPanels, OfferNoCashOutOnceAllSumsAreGone) {
    KnowTheWay();
    GoHome();
    EXPECT_TRUE(Part(UIID::MainGamePanel, "CashoutBtn").IsActive());
    for (const auto& [kind, key] :
         {std::pair(PaymentKind::SmallPayment, "star"), {PaymentKind::DiamondPayment, "diamondcashout"}})
        for (const int id : Tovin::SmallPaymentBase::AllTierIds(kind))
            Engine::Settings::SetText(key + std::to_string(id), "true");
    EventSystem::S->Send(SDKEventID::OnCashoutTableSwitchFinish);
    EventSystem::S->Send(SDKEventID::UpdateCashoutBtnShow);
    EXPECT_FALSE(Part(UIID::MainGamePanel, "CashoutBtn").IsActive());
    EXPECT_NE(TextOf(UIID::MainGamePanel, "BtnDiamond/Card/Bar/Text"), "Ready!");

    GameplayMgr::S->StartLevel();
    Play(10);
    // Looks three times, three seconds apart, as a single look could fall into the diamonds' turn
    // by chance.
    for (int turn = 0; turn < 3; ++turn) {
        EXPECT_TRUE(Part(UIID::PlayingPanel, "Diamonds/BtnDiamond").IsActive())
            << "nothing takes turns with it";
        Play(3);
    }
}

TEST_F(CashOutPanels, ExplainDiamondsFourTimesHoweverFastTheFinger) {
    KnowTheWay();
    GoHome();
    for (int visit = 1; visit <= 5; ++visit) {
        // Three quick taps make one visit. If each tap counted, the four explanations would be
        // spent during the second visit, after 6 taps, and not after the fourth.
        for (int i = 0; i < 3; ++i) Tap(Part(UIID::MainGamePanel, "BtnDiamond/Card"));
        Play(1);
        const UIID expected = visit <= 4 ? UIID::RewardDiamondPanel : kCashOut;
        EXPECT_EQ(IsOpen(UIID::RewardDiamondPanel), visit <= 4) << visit;
        EXPECT_EQ(IsOpen(kCashOut), visit > 4) << visit;
        Press(expected, "Window/Close");
        Play(1);
    }
}
