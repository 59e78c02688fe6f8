/*
 * Tests the ledger of rewards directly, without the service that answers for it. The tests report
 * missions with Do, read balances with Has, and turn refusals into codes with CodeOf. Mission
 * 10004 reports a won level, 10001 pays what the levels earned and 10002 doubles it, so they have
 * to come in that order; 10009 simply adds diamonds. Reopen stands for a new start of the game:
 * what is still there afterwards came from the disk.
 */
#include "outside/cash/cash_ledger.h"

#include <cmath>

#include "engine/base/clock.h"
#include "engine/storage/files.h"
#include "engine/storage/kept_file.h"
#include "outside/cash/cash_service.h"
#include "tests/support/engine_test.h"
#include "tests/support/out_of_reach.h"

using namespace Outside;

namespace {

class Ledger : public EngineTest {
protected:
    static constexpr int kWorld = 1000, kBrazil = 1002;

    // The false marks an ordinary request; true asks again for an answer that got lost.
    double Do(const std::string& mission, double amount = 0) {
        return ledger->Complete(kWorld, mission, amount, false);
    }
    // The result of IsKept is dropped, but the question has to come first: a change doesn't show
    // in the balances before it is kept. An asset that isn't listed counts as 0.
    double Has(const std::string& asset) {
        ledger->IsKept(ledger->LastChange());
        for (const OXAssetStock& stock : ledger->Balances())
            if (stock.assetName == asset) return stock.assetAmount;
        return 0;
    }
    // The code of the refusal, 0 when it is done.
    template <class Call> static int CodeOf(Call call) {
        // Only refusals become codes; another exception leaves here and fails the test.
        try {
            call();
            return 0;
        } catch (const CashRefusal& refusal) {
            return refusal.code;
        }
    }
    int CashOut(const std::string& task) {
        return CodeOf([&] { ledger->CashOut(kWorld, task); });
    }
    int EmptyPiggyBank() {
        return CodeOf([&] { ledger->EmptyPiggyBank(kWorld, 1); });
    }
    // emplace destroys the old ledger before it builds the new one, so two never share the file.
    void Reopen() { ledger.emplace(); }

    std::optional<CashLedger> ledger{std::in_place};
};

} // namespace

TEST_F(Ledger, PaysEachWonLevelOnceHoweverOftenItIsAsked) {
    Do("10004", 1);
    EXPECT_EQ(Do("10001"), 0.12);
    // Nothing is due any more, so an ordinary request is refused, while the repeated one below
    // gets the old answer and pays nothing.
    EXPECT_EQ(CodeOf([&] { Do("10001"); }), CashService::kUnknown);
    EXPECT_EQ(ledger->Complete(kWorld, "10001", 0, true), 0.12) << "the first answer was lost";
    EXPECT_EQ(Has("cash"), 0.12);

    // As a double, 0.12f is a little less than 0.12, yet exactly 0.12 has to come back. The second
    // round gets the same answer without a payment: 0.12 + 0.12 = 0.24.
    for (int i = 0; i < 2; ++i) EXPECT_EQ(Do("10002", 0.12f), 0.12);
    EXPECT_EQ(Has("cash"), 0.24) << "doubled once";

    // Two levels whose rewards nobody saw, as the game ended before.
    for (const int level : {2, 2, 3}) Do("10004", level);
    Reopen();
    Do("10004", 4);
    // Levels 2, 3 and 4 are paid in one sum, 3 * 0.12, though level 2 was reported twice and the
    // ledger was reopened in between.
    EXPECT_EQ(Do("10001"), 0.36);
    EXPECT_EQ(Do("10002", 100), 0.36) << "no more than the reward";
    // 0.24 from before, 0.36 earned and 0.36 for doubling it.
    EXPECT_EQ(Has("cash"), 0.96);
}

// Reports may be lost: the game was killed, or the books couldn't be opened yet.
TEST_F(Ledger, PaysAllThatALevelEarnsThoughOnlyALaterOneIsReported) {
    const struct {
        int level;
        double cash;
        int levels; // so far
    } cases[]{{3, 0.36, 3}, {4, 0.12, 4}, {7, 1.12, 7}};
    for (const auto& [level, cash, levels] : cases) {
        SCOPED_TRACE(level);
        // The older level in the middle must neither be paid again nor set the ledger back. In the
        // last case 5, 6 and 7 are new and earn 0.12 + 0.5 + 0.5 = 1.12.
        for (const int reported : {level, level - 1, level}) Do("10004", reported);
        EXPECT_EQ(Do("10001"), cash);
        EXPECT_EQ(Has("starcash"), levels);
        EXPECT_EQ(ledger->PiggyBanks(kWorld)[0].prizeAmount, 20 * levels);
        Reopen();
    }
}

TEST_F(Ledger, PaysByCountryAndLevel) {
    const struct {
        int strategy, level;
        double pays;
    } cases[]{{kWorld, 5, 0.12}, {kWorld, 6, 0.5}, {kBrazil, 7, 1},
              {1001, 8, 5000},   {kWorld, 40, 20}, {kWorld, 41, 20}};
    for (const auto& [strategy, level, pays] : cases) {
        // Brings the ledger to the level before and collects what is due, so that the payment
        // checked below is for this one level. Often nothing is due, hence CodeOf, which swallows
        // the refusal.
        Do("10004", level - 1);
        CodeOf([&] { Do("10001"); }); // what may be due for the levels before
        Do("10004", level);
        EXPECT_EQ(ledger->Complete(strategy, "10001", 0, false), pays) << level;
    }
    EXPECT_EQ(CodeOf([&] { ledger->Complete(7, "10001", 0, false); }), CashService::kUnknown);
}

TEST_F(Ledger, PaysOutWhatIsThereAsOftenAsATaskAllows) {
    Do("10004", 1);
    EXPECT_EQ(CashOut("world_cash_1"), CashService::kNotEnough);
    for (int level = 2; level <= 5; ++level) Do("10004", level);
    // Five levels at 0.12 make 0.6; the task takes 0.5 and leaves the 0.1 checked below.
    Do("10001");
    EXPECT_EQ(CashOut("world_cash_1"), 0);
    // With 0.1 left the money wouldn't do either, so this also fixes which refusal comes first.
    EXPECT_EQ(CashOut("world_cash_1"), CashService::kUsedUp);
    // The task is refused as unknown under a strategy that it doesn't belong to.
    EXPECT_EQ(CashOut("br_cash_1"), CashService::kUnknown);
    EXPECT_EQ(Has("cash"), 0.1);

    Do("10009", 8000);
    // Three payments take 2000 each. The fourth is refused although the 2000 left would cover it.
    for (const int code : {0, 0, 0, CashService::kUsedUp}) EXPECT_EQ(CashOut("world_diamond_2"), code);
    EXPECT_EQ(Has("diamond"), 2000);
    Reopen();
    EXPECT_EQ(Has("diamond"), 2000);
    // One payment of cash and three of diamonds; the refused ones leave no record.
    EXPECT_EQ(ledger->Assets().records.size(), 4u);
}

TEST_F(Ledger, SignsInAndEmptiesThePiggyBankOnceADayInUtc) {
    const auto pass = [](double hours) { Engine::Clock::Advance(hours * 3600); };
    const auto signIn = [&] { return CodeOf([&] { Do("10005"); }); };
    EXPECT_EQ(ledger->PiggyBanks(kWorld)[0].updateTimeMS, 0);
    EXPECT_EQ(EmptyPiggyBank(), CashService::kDoneToday);
    // Goes into the piggy bank and not to the balance, at 2.5 for each unit: 8.2 * 2.5 = 20.5.
    Do("10007", 8.2);
    EXPECT_EQ(Has("diamond"), 0);
    EXPECT_EQ(ledger->PiggyBanks(kWorld)[0].prizeAmount, 20.5);
    EXPECT_EQ(signIn(), 0);
    // 11.9 hours after noon it is 23:54, still the same day; the 0.2 hours below lead to 00:06.
    pass(11.9); // it was noon
    EXPECT_EQ(signIn(), CashService::kDoneToday);
    EXPECT_EQ(EmptyPiggyBank(), CashService::kDoneToday);
    pass(0.2);
    EXPECT_EQ(signIn(), 0);
    EXPECT_EQ(EmptyPiggyBank(), 0);
    EXPECT_EQ(Has("diamond"), 20.5);
    EXPECT_EQ(Has("sign"), 2);
    // Filling the bank again doesn't reopen it on a day on which it was emptied.
    Do("10007", 8);
    EXPECT_EQ(EmptyPiggyBank(), CashService::kDoneToday);
    pass(24);
    EXPECT_EQ(EmptyPiggyBank(), 0);
    EXPECT_EQ(EmptyPiggyBank(), CashService::kDoneToday);
}

TEST_F(Ledger, SignsInAfterTheClockWasAhead) {
    // The first sign-in is dated 30 days ahead. Once the clock is right again, that later day must
    // not block today's sign-in, but a second one today is still refused.
    Engine::Clock::DriveByHand(kStart + 30 * Engine::Clock::kTicksPerDay);
    Do("10005");
    Engine::Clock::DriveByHand(kStart);
    Do("10005");
    EXPECT_EQ(CodeOf([&] { Do("10005"); }), CashService::kDoneToday);
    EXPECT_EQ(Has("sign"), 2);
}

TEST_F(Ledger, DoesNothingThatItCantWriteDown) {
    Do("10009", 5);
    const auto wallets = [&] { return ledger->Account("", "").walletList.size(); };
    EXPECT_EQ(wallets(), 0u);
    EXPECT_TRUE(ledger->IsKept(ledger->LastChange()));
    Engine::Files::CreateFolder(CashLedger::File() + ".new"); // in the way of the next write
    Do("10004", 1);
    const auto first = ledger->LastChange();
    Do("10009", 5);
    const auto second = ledger->LastChange();
    // Made while writing still fails, so it must not show up in the account, and it has to be
    // repeated once the way is free.
    ledger->LinkWallet("ps");
    EXPECT_EQ(wallets(), 0u) << "nobody hears of it before it is kept";
    EXPECT_FALSE(ledger->IsKept(first));
    EXPECT_FALSE(ledger->IsKept(second)) << "it may have built on the first";
    EXPECT_EQ(Has("diamond"), 5);
    Engine::Files::DeleteFolder(CashLedger::File() + ".new");
    ledger->LinkWallet("ps");
    EXPECT_TRUE(ledger->IsKept(ledger->LastChange()));
    EXPECT_EQ(wallets(), 1u);
    EXPECT_EQ(CodeOf([&] { Do("10001"); }), CashService::kUnknown) << "the level isn't known";
    for (const double nonsense : {-1.0, 1e300, std::nan("")})
        EXPECT_EQ(CodeOf([&] { Do("10009", nonsense); }), CashService::kUnknown) << nonsense;
    {
        // Holds the file out of reach until the end of the block. A ledger opened meanwhile must
        // refuse to work instead of starting an empty book over the old one.
        const OutOfReach file(CashLedger::File());
        Reopen();
        EXPECT_FALSE(ledger->IsInOrder());
        EXPECT_EQ(CodeOf([&] { Do("10009", 5); }), CashService::kOutOfOrder);
    }
    Reopen();
    EXPECT_EQ(Has("diamond"), 5) << "the file was left alone";
}

// A byte is lost, anywhere in the file.
TEST_F(Ledger, IsDamagedWithoutLosingMoney) {
    Do("10009", 5000);
    Do("10004", 1);
    Do("10009", 10);
    Reopen();
    // Both files are read before the damage, so that each round can start from the same pair.
    const std::string whole = Engine::Files::ReadWhole(CashLedger::File()).value();
    const std::string older = Engine::Files::ReadWhole(Engine::Files::OlderOf(CashLedger::File())).value();
    for (size_t lost = 0; lost < whole.size(); ++lost) {
        SCOPED_TRACE(whole.substr(0, lost) + "|" + whole.substr(lost));
        // Otherwise a restoration from the round before could be taken for one in this round.
        Engine::SaveTroubles::Clear();
        std::string damaged = whole;
        damaged.erase(lost, 1);
        Engine::Files::WriteWhole(CashLedger::File(), damaged);
        Engine::Files::WriteWhole(Engine::Files::OlderOf(CashLedger::File()), older);
        Reopen();
        // Either the older file steps in, which lacks the last 10 diamonds, or the damage did no
        // harm and the full sum is there. A digit lost from a number leaves readable text, so a
        // wrong sum has to be noticed too.
        const bool isRestored = Engine::SaveTroubles::Take() == Engine::SaveTrouble::Restored;
        EXPECT_EQ(Has("diamond"), isRestored ? 5000 : 5010);
        EXPECT_EQ(Has("starcash"), 1);
        EXPECT_TRUE(ledger->IsInOrder());
    }
    // Both at once.
    Engine::Files::WriteWhole(CashLedger::File(), "{\"assets\": 5");
    Engine::Files::Delete(Engine::Files::OlderOf(CashLedger::File()));
    Engine::SaveTroubles::Clear();
    Reopen();
    // With no older file to fall back on, the ledger says so, starts from nothing and has to keep
    // new changes again.
    EXPECT_EQ(Engine::SaveTroubles::Take(), Engine::SaveTrouble::Damaged);
    EXPECT_EQ(Has("diamond"), 0);
    Do("10009", 5);
    Reopen();
    EXPECT_EQ(Has("diamond"), 5);
}
