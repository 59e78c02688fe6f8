/*
 * Drives RichOXMgr from its start to cash-outs and the piggy bank, against a service whose calls
 * and answers can be refused, lost or held back by script. Calls are answered in later frames,
 * which Settle, Step or Play let pass; then the tests compare event keys, balances and log lines.
 * Kill with BeginRun, or StartAgain, begins a new run on the files of the last one, so the game's
 * save and the service's books can be made to disagree. Keys and Events empty their lists as they
 * return them, so a check sees only what came since the one before.
 */
#include "cash/rich_ox_mgr.h"

#include "cash/rich_ox_save_data.h"
#include "engine/storage/files.h"
#include "engine/storage/kept_file.h"
#include "framework/core/platform/consent.h"
#include "framework/core/platform/device_info.h"
#include "outside/cash/cash_ledger.h"
#include "tests/cash/cash_test.h"
#include "tests/support/out_of_reach.h"

using namespace Tovin;
using enum Outside::CashService::Fate;

namespace {

class RichOX : public CashTest {
protected:
    // HeardEvents fills the events member. It is installed before a test calls Start, so the
    // events of the start itself are caught as well.
    RichOX() { ServicesAbove::Install(std::make_unique<HeardEvents>(events)); }

    // The keys of all events of the facade, and the country's, as they come.
    void Listen() {
        // These listeners do not outlive the run. A test that starts the game again has to call
        // Listen again, or it hears nothing of the new run.
        for (int key = 60001; key <= 60012; ++key)
            EventSystem::S->Register(key, [this](int heard, Args) { keys.push_back(heard); });
        EventSystem::S->Register(SDKEventID::OnWithDrawTaskSuccess,
                                 [this](int heard, Args) { keys.push_back(heard); });
        EventSystem::S->Register(SDKEventID::OnWithDrawTaskfail,
                                 [this](int heard, Args) { keys.push_back(heard); });
    }
    std::vector<int> Keys() { return std::exchange(keys, {}); }
    Texts Events() { return std::exchange(events, {}); }

    Texts events;
    std::vector<int> keys;
};

} // namespace

// --- one call ---

TEST_F(RichOX, AnswersOnTheMainThreadInOrderAndSurvivesWhatListenersThrow) {
    using Callback = RichOXCallback<int>;
    // Successes add their number and failures their message, so the order of the answers can be
    // read from one string.
    std::string heard;
    const auto note = [&](const Callback::Respond& answer) {
        heard += answer.success ? std::to_string(answer.result) : answer.msg;
    };
    const auto fail = [](const Callback::Respond&) { throw std::runtime_error("oops"); };
    Callback::Make("a", {note, note})->OnSuccess(1);
    Callback::Make("b", {fail, note})->OnSuccess(2);
    Callback::Make("c", {note})->OnFailed(7, "x");
    Callback::Make("QueryAssetInfo", {})->OnFailed(5405, "late");
    Callback::Make("d", {})->OnSuccess(4);
    EXPECT_EQ(heard, "");
    EXPECT_TRUE(Logged("ox_respond_failed:QueryAssetInfo/code:5405/msg:late")) << "at once";
    Step(2);
    // The two 1s are both listeners of a, the x is c. What the first listener of b throws costs
    // the second one its answer, or there would be a 2 in between, but c is still served.
    EXPECT_EQ(heard, "11x");
    EXPECT_EQ(CountLogged("ox_callback_error:b/oops"), 1);
    EXPECT_EQ(CountLogged("ox success "), 2);
}

// --- the start ---

TEST_F(RichOX, StartsStepByStep) {
    // Must come before Start, since the keys compared below are sent while the game is starting.
    Listen();
    Start("BR");
    EXPECT_EQ(Keys(), (std::vector{60003, 60004, 60001, 60005, 60009, 60005, 60012}));
    const Texts first = Events();
    EXPECT_EQ(std::ranges::count(first, "login visitor"), 1);
    EXPECT_EQ(std::ranges::count_if(first, [](auto& e) { return e.starts_with("c_ox_time_register once"); }),
              1);
    EXPECT_EQ(SDKConfig::S->richOXConfig.strategyId, 1002);
    EXPECT_EQ(RichOXMgr::S->GetWithdrawTasks()[0].id, "br_cash_1");
    const std::string account = RichOXMgr::S->userBeanInfo().id;

    // Puts the account into the save. The second run then takes the same id from there and must
    // not log in as a new visitor.
    RichOXSaveDataHandler::Save();
    StartAgain(3600, "BR");
    EXPECT_EQ(RichOXMgr::S->userBeanInfo().id, account);
    EXPECT_EQ(std::ranges::count(Events(), "login visitor"), 0);
    EXPECT_FALSE(Logged(account));
    const std::string device = DeviceID::Get();
    EXPECT_FALSE(Logged(device));
}

TEST_F(RichOX, StaysAwayWhenItIsSwitchedOff) {
    Listen();
    Start("US", false);
    // A won level is normally reported and paid for. Here it must lead to no account, no event and
    // no ledger file.
    PassLevels(1);
    EXPECT_TRUE(RichOXMgr::S->userBeanInfo().id.empty());
    EXPECT_EQ(Keys(), std::vector<int>());
    EXPECT_FALSE(Engine::Files::Exists(Outside::CashLedger::File()));
    const auto& pay = *SmallPaymentMgr::S;
    EXPECT_FALSE(pay.isSmallPaymentActive || pay.isDiamondPaymentActive || pay.isPiggyBankActive);
}

TEST_F(RichOX, TellsOnceWhenItDoesntStartAndGoesOnLater) {
    // There are no panels here, but it shows that the one about the network was asked for.
    const std::string kBox =
        "Not Find UIData for UIID:" + std::to_string(static_cast<int>(SDKUI::DisconnectPanel));
    // The field times is how often the start asks for the network panel: once when Start,
    // RegisterVisitor or Fetch is refused, but not for a lost answer or a refused QueryAssetInfo.
    const struct {
        const char* call;
        Outside::CashService::Fate fate;
        int times;
        bool recovers; // at the next question
    } cases[]{{"Start", Refused, 1, false},
              {"Start", LostAnswer, 0, false},
              {"RegisterVisitor", Refused, 1, false},
              {"Fetch", Refused, 1, true},
              {"QueryAssetInfo", Refused, 0, false}};
    for (const auto& [call, fate, times, recovers] : cases) {
        SCOPED_TRACE(call);
        CashService::Decide(call, fate);
        // Earlier cases may have logged the same line, so only the difference counts.
        const int before = CountLogged(kBox);
        Start();
        EXPECT_EQ(CountLogged(kBox) - before, times);
        EXPECT_FALSE(RichOXMgr::S->isReady());
        CashService::ForgetScript();
        // This is the next question. It makes the manager repeat a refused Fetch, whereas the
        // other cases stay unready even though the service would answer again.
        RichOXMgr::S->GetWithdrawTasks();
        Settle();
        EXPECT_EQ(RichOXMgr::S->isReady(), recovers);
        Kill();
        // Without this the next case would find what this one left in the cache, and might not go
        // through the same steps of the start.
        Engine::Files::DeleteFolder(dataFolder.Path() + "/cache");
        Engine::Application::BeginRun();
    }
}

TEST_F(RichOX, TellsOfTheDiskAndNotOfTheNetworkWhenItsBooksAreOutOfReach) {
    const std::string books = Outside::CashLedger::File();
    Engine::Files::CreateFolder(books + ".new"); // in the way of the first write
    Start();
    EXPECT_EQ(Engine::SaveTroubles::Take(), Engine::SaveTrouble::NotWritten);
    Kill();
    // With the folder gone the books can be written, so the next start succeeds and leaves a real
    // file for the second half of the test.
    Engine::Files::DeleteFolder(books + ".new");
    StartAgain();
    EXPECT_TRUE(RichOXMgr::S->isReady());
    Kill();
    {
        // Keeps the existing file from being read until the end of the block. The run is killed
        // inside the block, so it never sees the file come back.
        const OutOfReach file(books);
        Engine::Application::BeginRun();
        Start();
        EXPECT_EQ(Engine::SaveTroubles::Take(), Engine::SaveTrouble::Unreadable);
        Kill();
    }
    // Counted over the whole test: none of its three starts may have blamed the network.
    EXPECT_EQ(CountLogged("Not Find UIData for UIID:" + std::to_string(int(SDKUI::DisconnectPanel))), 0);
}

TEST_F(RichOX, AsksAgainForAnAccountThatItCouldNotRead) {
    Start();
    RichOXSaveDataHandler::Save();
    CashService::Decide("GetUserInfo", Refused);
    StartAgain();
    // Reading an empty account is itself a question to the service. Its fate is settled when it is
    // asked, so forgetting the script on the next line comes too late for it.
    EXPECT_EQ(RichOXMgr::S->userBeanInfo().id, "");
    CashService::ForgetScript();
    Settle(); // the question just now was still refused
    // This reading asks once more, now without the script, and the Settle after it brings the
    // account.
    EXPECT_EQ(RichOXMgr::S->userBeanInfo().id, "");
    Settle();
    EXPECT_TRUE(RichOXMgr::S->isReady());
}

// The country's strategy stands in a sheet.
TEST_F(RichOX, AsksForNothingBeforeTheSheetsAreRead) {
    Start("BR");
    RichOXSaveDataHandler::Save();
    Kill();
    Engine::Application::BeginRun();
    // The run is put together by hand here: the manager gets its Init, but nothing tells it that
    // the sheets are read.
    StartGame();
    CountryMgr::S->Init();
    RichOXMgr::S->Init();
    Play(1);
    ASSERT_TRUE(RichOXMgr::S->roxInited());
    // Both of these getters can set off a request when something is missing, as other tests show.
    // Before the sheets are read they must not.
    RichOXMgr::S->userBeanInfo();
    RichOXMgr::S->GetWithdrawTasks();
    Play(1);
    EXPECT_FALSE(RichOXMgr::S->CanBeAsked());
}

TEST_F(RichOX, PassesOnWhatTheServiceTellsByItself) {
    Start();
    Events();
    std::string heard;
    EventSystem::S->Register(SDKEventID::OnGetRichoxUid,
                             [&](int, Args args) { heard += args.Get<std::string>(0); });
    const std::map<std::string, std::string> texts{{"uid_fission", "fission-77"}, {"withdraw_fail", "5"}};
    CashService::Tell("paid", "3");
    CashService::Tell("invited", "", &texts);
    // The game's own listener gets the uid without any consent; only the event that is passed on
    // leaves it out. The "paid" message adds nothing here.
    EXPECT_EQ(heard, "fission-77");
    // The two blanks matter: the place of the uid is there but empty.
    EXPECT_EQ(std::ranges::count(Events(), "ox_sdk_event  5"), 1)
        << "nobody agreed to tell who the player is";
    Consent::Set(true);
    CashService::Tell("invited", "", &texts);
    EXPECT_EQ(std::ranges::count(Events(), "ox_sdk_event fission-77 5"), 1);
    Consent::Set(false);
    EXPECT_TRUE(Logged("server rep OnEvent Map event: withdraw_fail:5"));
    // Consent opens the way for the event only. The log leaves the uid out before and after it was
    // given.
    EXPECT_FALSE(Logged("fission-77"));
}

// --- missions and cash-outs ---

TEST_F(RichOX, UpdatesBalancesBeforeOrAfterTheCaller) {
    Start();
    Listen();
    // Puts the balance that the caller sees into the same list as the event keys, so the list
    // shows which of them came first.
    const auto tell = [this](const auto&) { keys.push_back(RichOXMgr::S->GetDiamondCount()); };
    const std::vector<int> none;
    RichOXMgr::S->DoVariableMission("10009", 12.9, tell);
    EXPECT_EQ(Keys(), none) << "never inside the call";
    Settle();
    // For this call the balance is updated first, so the caller already sees 12, the whole part of
    // 12.9. The exact amount is still there in GetAssetCount.
    EXPECT_EQ(Keys(), (std::vector{60005, 60012, 12}));
    EXPECT_EQ(RichOXMgr::S->GetAssetCount("diamond"), 12.9);
    RichOXMgr::S->DoMission("10006", tell);
    Settle();
    // DoMission does it the other way round: the caller is answered first and the balance events
    // follow.
    EXPECT_EQ(Keys(), (std::vector{12, 60005, 60012}));
    RichOXMgr::S->DoCustomRulesMission("10003", "extra", tell);
    Settle();
    EXPECT_EQ(Keys(), (std::vector{12, 60005, 60011, 60012}));
    RichOXMgr::S->DoCustomRulesMission("10003", tell);
    Settle();
    EXPECT_EQ(Keys(), (std::vector{12, 60005}));
    RichOXMgr::S->DoMission("nothing", tell);
    Settle();
    // The caller still gets an answer for this mission, but no balance event comes after it.
    EXPECT_EQ(Keys(), std::vector{12});
}

TEST_F(RichOX, TellsTrueBalancesInWhateverOrderAnswersCome) {
    Start();
    CashService::Hold(true);
    for (const int diamonds : {10, 20}) RichOXMgr::S->DoVariableMission("10009", diamonds);
    EXPECT_EQ(CashService::Held(), (Texts{"DoVariableMission", "DoVariableMission"}));
    // Index 1 is the later call, the one for 20. Its answer arrives first, then that for 10, and
    // the sum must still be 30.
    CashService::LetGo(1);
    Step(2);
    CashService::LetGo(0);
    Step(2);
    EXPECT_EQ(Diamonds(), 30);
}

TEST_F(RichOX, CashesOutOneAtATime) {
    Start();
    PassLevels(5);
    Listen();
    Events();
    int answers = 0;
    // A success counts 1 and a failure 100. So 1 after three tries means that the other two got no
    // answer at all, and 101 later means one success and one failure.
    const auto count = [&](const auto& answer) { answers += answer.success ? 1 : 100; };
    const auto cashOut = [&] {
        RichOXMgr::S->OverseaWithdraw("world_cash_1", "PAYPAL", "someone@example.com", "someone@example.com",
                                      count);
    };
    for (int i = 0; i < 3; ++i) cashOut();
    EXPECT_TRUE(RichOXMgr::S->IsWithdrawing("world_cash_1"));
    Settle();
    EXPECT_EQ(answers, 1);
    EXPECT_EQ(Keys(), (std::vector{60006, 60005}));
    EXPECT_EQ(Events(), Texts{"withdraw world_cash_1_1"});
    // Five levels at 0.12 make 0.60. One cash-out takes 0.50 and leaves 0.10, so the tries made
    // while the first was under way cost nothing.
    EXPECT_DOUBLE_EQ(Cash(), 0.1);
    cashOut(); // the service remembers
    Settle();
    EXPECT_EQ(answers, 101);
    EXPECT_EQ(Events(), Texts{"withdraw failed world_cash_1 阶梯"});

    PassLevels(10);
    // Drops the keys that the ten levels caused, so that the next check sees the cash-out alone.
    Keys();
    RichOXMgr::S->GlobalWithdraw("world_cash_2", "me", "PS_W", "0");
    Settle();
    // Unlike OverseaWithdraw above, GlobalWithdraw also sends the country's own events: success
    // between the two others here, and failure as the only key when the same task is tried again.
    EXPECT_EQ(Keys(), (std::vector{60006, int(SDKEventID::OnWithDrawTaskSuccess), 60005}));
    RichOXMgr::S->GlobalWithdraw("world_cash_2", "me", "PS_W", "0");
    Settle();
    EXPECT_EQ(Keys(), std::vector{int(SDKEventID::OnWithDrawTaskfail)});

    const std::string books = Engine::Files::ReadWhole(Outside::CashLedger::File()).value_or("");
    // The payee's address was given to OverseaWithdraw above. It may stand neither in the log nor
    // in the service's books.
    EXPECT_FALSE(Logged("someone@"));
    EXPECT_EQ(books.find("someone@"), books.npos);
}

TEST_F(RichOX, TellsThePlayerWhoWaitsInVainAndLooksWhatBecameOfIt) {
    const Toasts screen;
    const std::string kNoAnswer = "No answer yet. If it still comes, your balance will show it.";
    // The toast has to come after 7.5 but before 8.5. The last Play gives it time to go, as the
    // next wait begins by checking that the screen is empty.
    const auto wait = [&] {
        Play(7.5);
        EXPECT_EQ(Toasts::Shown(), "");
        Play(1);
        EXPECT_EQ(Toasts::Shown(), kNoAnswer);
        Play(5);
    };
    Start("BR");
    PassLevels(5);
    Play(5);
    const double before = Cash();
    CashService::Decide("GlobalWithdraw", LostAnswer);
    RichOXMgr::S->GlobalWithdraw("br_cash_1", "me", "PS_W", "0");
    wait();
    // Only the answer was lost, the cash-out was done. The game has to find that out by itself:
    // the balance is 1 lower and the task is used up, though the caller never heard of it.
    EXPECT_DOUBLE_EQ(Cash(), before - 1);
    EXPECT_TRUE(SmallPaymentMgr::IsUsedUp(PaymentKind::SmallPayment, 1));

    // A day later, because the piggy bank is not offered on the day it was first filled.
    StartAgain(24 * 3600, "BR");
    const Toasts newScreen;
    // The order matters. A lost call leaves the bank full, so it can be drawn again in the second
    // pass; there the service pays and only the answer is missing, so diamonds appear and the bank
    // is done for the day.
    for (const auto fate : {LostCall, LostAnswer}) {
        CashService::Decide("PiggyBankWithdraw", fate);
        EXPECT_TRUE(RichOXMgr::S->CheckPiggyBankCanDraw(1));
        RichOXMgr::S->PiggyBankWithdraw(1);
        EXPECT_FALSE(RichOXMgr::S->CheckPiggyBankCanDraw(1)) << "it is being emptied";
        wait();
        EXPECT_EQ(Diamonds() > 0, fate == LostAnswer);
    }
    EXPECT_FALSE(RichOXMgr::S->CheckPiggyBankCanDraw(1));
}

// --- won levels ---

// Whichever of the two files the disk had when the game was killed.
TEST_F(RichOX, PaysOnceForEachLevelThatTheSaveKnows) {
    // PassLevel reports the level to the service and Save writes the game's file. Doing just one
    // of the two, or losing the report, gives the states a kill can leave behind.
    const auto win = [] {
        GameDataMgr::S->GetLevelInfoData().PassLevel();
        GameDataMgr::S->Save();
    };
    // The next reward pays for all that were won and not paid yet.
    const auto expect = [&](int unpaid, int levels) {
        // The save, the stars and the piggy bank must agree on the number of levels, at one star
        // and 20 in the bank for each. A level reported twice would show in the last two.
        EXPECT_EQ(GameDataMgr::S->GetLevelInfoData().currentLevel - 1, levels);
        EXPECT_EQ(RichOXMgr::S->GetStarCount(), levels);
        EXPECT_EQ(RichOXMgr::S->GetPiggyBankById(1)->prizeAmount, 20 * levels);
        double paid = 0;
        RichOXMgr::S->DoCustomRulesMission("10001",
                                           [&](const auto& answer) { paid = answer.result.prizeDelta; });
        Settle();
        EXPECT_NEAR(paid, 0.12 * unpaid, 1e-9);
        EXPECT_NEAR(Cash(), 0.12 * levels, 1e-9);
    };
    CashService::Decide("Start", LostCall); // there is no account yet
    StartAgain();
    for (int i = 0; i < 3; ++i) win();
    CashService::ForgetScript();
    StartAgain();
    // Three levels were won without an account. The new run reports them from the save, and one
    // reward pays 3 x 0.12 = 0.36.
    expect(3, 3);

    CashService::Decide("DoVariableMission", LostCall); // only the save knows of it
    win();
    CashService::ForgetScript();
    StartAgain();
    expect(1, 4);

    // The service now knows five levels and the save four. After the restart the fifth is won
    // again and reported under the same number, so it counts once: 0.12 more, 0.60 in all.
    GameDataMgr::S->GetLevelInfoData().PassLevel(); // only the service knows of it
    StartAgain();
    win();
    Settle();
    expect(1, 5);
}

// --- the piggy bank ---

TEST_F(RichOX, ComparesThePlayersDayWithThatOfTheService) {
    constexpr int64_t kHour = 3600, kDay = 24 * kHour;
    const struct {
        int zone;        // hours ahead of UTC
        int64_t updated; // seconds before now, which is 2026-12-25 17:10 UTC
        bool isAnother;
    } cases[]{
        {7, 40 * 60, false}, // late on the 25th there; now it is the 26th, but not in UTC
        {0, kDay, true},
        {0, kHour, false},
        {0, 30 * kDay, true}, // on the 25th, but of November
    };
    for (const auto& [zone, updated, isAnother] : cases) {
        // The clock stands at 17:10 UTC. In zone 7 that is 00:10 on the 26th and the update was at
        // 23:30 on the 25th, but in UTC both fall on the 25th, and that is what decides.
        Engine::Clock::DriveByHand(kStart + (5 * kHour + 10 * 60) * Engine::Clock::kTicksPerSecond,
                                   zone * static_cast<int>(kHour));
        // IsAnotherDay takes Unix time in milliseconds, and 10'000 ticks make one of them.
        const int64_t now = (Engine::Clock::UtcTicks() - Engine::Clock::kUnixEpochTicks) / 10'000;
        EXPECT_EQ(OXPiggyBank::IsAnotherDay(now - updated * 1000), isAnother) << zone << " " << updated;
    }
}

TEST_F(RichOX, ShowsInThePiggyBankWhatTheGameFillsItWith) {
    Start();
    PassLevels(1);
    EXPECT_EQ(RichOXMgr::S->GetPiggyBankById(1)->prizeAmount, 20) << "a won level";
    // Goes through the interface that the game uses, not through RichOXMgr. The test never asks
    // for the list itself, so the shown amount has to follow on its own.
    Corvanta::Game::GameServices::CashRewards().DoVariableMission("10007", 8, [](const auto&) {});
    Settle();
    EXPECT_EQ(RichOXMgr::S->GetPiggyBankById(1)->prizeAmount, 40) << "an ad";
}

TEST_F(RichOX, EmptiesThePiggyBankTheNextDay) {
    Start();
    Listen();
    RichOXMgr::S->DoVariableMission("10007", 8);
    RichOXMgr::S->QueryPiggyBankList();
    Settle();
    EXPECT_EQ(RichOXMgr::S->GetPiggyBankById(1)->prizeAmount, 20);
    EXPECT_FALSE(SmallPaymentMgr::S->piggyBankCanGet);
    EXPECT_FALSE(RichOXMgr::S->CheckPiggyBankCanDraw(9));
    StartAgain(24 * 3600);
    Listen();
    Keys();
    EXPECT_TRUE(SmallPaymentMgr::S->piggyBankCanGet);
    RichOXMgr::S->PiggyBankWithdraw(1);
    Settle();
    EXPECT_EQ(Keys(), (std::vector{60010, 60009, 60005}));
    EXPECT_EQ(Diamonds(), 20);
    EXPECT_FALSE(SmallPaymentMgr::S->piggyBankCanGet);
}

TEST_F(RichOX, PaysWhateverDayTheClockOnceShowed) {
    const auto fill = [] {
        RichOXMgr::S->DoVariableMission("10007", 8);
        RichOXMgr::S->QueryPiggyBankList();
        Settle();
    };
    const auto empty = [] {
        const bool isOffered = RichOXMgr::S->CheckPiggyBankCanDraw(1);
        bool isPaid = false;
        RichOXMgr::S->PiggyBankWithdraw(1, [&](const auto& answer) { isPaid = answer.success; });
        Settle();
        // What the game offers and what the service pays must agree, whichever way the clock was
        // moved.
        EXPECT_EQ(isPaid, isOffered);
        return isPaid;
    };
    Start();
    fill();
    EXPECT_FALSE(empty());
    Engine::Clock::DriveByHand(kStart + 30 * Engine::Clock::kTicksPerDay);
    EXPECT_TRUE(empty());
    fill();
    EXPECT_FALSE(empty());
    // The last payment now lies 30 days in the future. The bank opens all the same, since the day
    // only has to be another one, not a later one.
    Engine::Clock::DriveByHand(kStart);
    EXPECT_TRUE(empty());
    fill();
    EXPECT_FALSE(empty()) << "once on this day, too";
}

TEST_F(RichOX, OffersThePiggyBankOnTheDayTheServiceOpensItWhereverThePlayerIs) {
    for (const int zone : {-12, -11, 0, 12, 13, 14}) {
        Engine::Clock::DriveByHand(kStart, zone * 3600);
        Start();
        // The steps add up: 12:00, 23:00 and then 01:00 UTC on the next day. Only the last is
        // another day for the service, though in zone 14 it is already the 26th at the first.
        for (const int bySeconds : {0, 11 * 3600, 2 * 3600}) { // from noon in UTC to beyond midnight
            Engine::Clock::Advance(bySeconds);
            // The bank is filled at every step. The filling after midnight must not put the offer
            // off by another day.
            RichOXMgr::S->DoVariableMission("10007", 8);
            RichOXMgr::S->QueryPiggyBankList();
            Settle();
            EXPECT_EQ(RichOXMgr::S->CheckPiggyBankCanDraw(1), bySeconds == 2 * 3600) << zone;
        }
        Kill();
        // Both the books and their older copy have to go, so that the next zone starts with a bank
        // of its own.
        Engine::Files::Delete(Outside::CashLedger::File());
        Engine::Files::Delete(Engine::Files::OlderOf(Outside::CashLedger::File()));
        Engine::Application::BeginRun();
    }
}
