/*
 * Tests the service in front of the ledger: when its answers come, what happens when they are
 * refused or lost, and that success isn't told before it is on the disk. The tests pass me as the
 * receiver to calls of every kind used here; each answer lands as a code in one list, which Codes
 * hands out and empties. StepSeconds lets time pass. Decide, SetDelay and Hold write a script for
 * the service that stays in force until it is changed or forgotten.
 */
#include "outside/cash/cash_service.h"

#include <functional>

#include "engine/base/background.h"
#include "engine/storage/files.h"
#include "outside/cash/cash_ledger.h"
#include "tests/support/engine_test.h"

using namespace Outside;
using enum CashService::Fate;

namespace {

class Service : public EngineTest {
protected:
    // The script belongs to the service and not to this object, so it is dropped before and after
    // each test.
    Service() { CashService::ForgetScript(); }
    ~Service() override { CashService::ForgetScript(); }

    // Frames as on a machine that is never too slow for its own threads.
    static void StepSeconds(double seconds) {
        // 60 frames a second. The 0.5 rounds to the nearest frame: 2.9 seconds are 174 frames even
        // if the product comes out a hair below.
        for (int i = 0; i < static_cast<int>(seconds * 60 + 0.5); ++i) {
            Engine::BackgroundWork::WaitForAll();
            Step();
        }
    }
    // Takes any answer and writes it down: 0, or the code of the failure.
    struct Anybody {
        // Refers to the list of the fixture, so a late answer still lands there, and the fixture
        // has to outlive the receivers.
        std::vector<int>& codes;

        template <class T> struct Receiving final : IResultReceiver<T> {
            explicit Receiving(std::vector<int>& heard) : codes(heard) {}
            void OnSuccess(T) override { codes.push_back(0); }
            void OnFailed(int code, std::string) override { codes.push_back(code); }
            std::vector<int>& codes;
        };
        // The compiler finds T from the parameter that me is passed to. Each call gets a receiver
        // of its own, but they share one list.
        template <class T> operator Receiver<T>() const { return std::make_shared<Receiving<T>>(codes); }
    };
    // Empties the list as well, so the next check sees only what came after this one.
    std::vector<int> Codes() { return std::exchange(codes, {}); }
    static double Diamonds() {
        CashService::Ledger().IsKept(CashService::Ledger().LastChange());
        for (const OXAssetStock& stock : CashService::Ledger().Balances())
            if (stock.assetName == "diamond") return stock.assetAmount;
        return 0;
    }

    std::vector<int> codes;
    const Anybody me{codes};
};

} // namespace

TEST_F(Service, AnswersEachCallOnceAndLaterWhateverItsFate) {
    CashStrategy& strategy = *CashService::Strategy(1000);
    const std::vector<std::function<void()>> calls{
        [&] { CashService::Start("app", me); },
        [&] { CashService::RegisterVisitor(me); },
        [&] { CashService::GetUserInfo(me); },
        [&] { CashService::BindAccount("", "", "", me); },
        [&] { CashService::GetUsers({"x"}, me); },
        [&] { CashService::GetRanking(1, 1, 1, me); },
        [&] { CashService::GetUserToken(me); },
        [&] { CashService::Logout(me); },
        [&] { CashService::QueryPiggyBanks(me); },
        [&] { CashService::PiggyBankWithdraw(1, me); },
        [&] { CashService::SavePrivateData("key", "value", me); },
        [&] { strategy.Fetch(me); },
        [&] { strategy.QueryAssetInfo(me); },
        [&] { strategy.DoMission("10006", me); },
        [&] { strategy.DoVariableMission("10009", 1, me); },
        [&] { strategy.DoCustomRulesMission("10003", "", me); },
        [&] { strategy.QueryMissions({}, me); },
        [&] { strategy.Transform("x", 1, me); },
        [&] { strategy.Withdraw("world_cash_1", "", "", "", me); },
        [&] { strategy.ExtremeWithdraw("world_cash_1", me); },
        [&] { strategy.GlobalWithdraw("world_cash_1", {}, me); },
    };
    const std::vector<int> none;
    for (size_t i = 0; i < calls.size(); ++i) {
        SCOPED_TRACE(i);
        calls[i]();
        EXPECT_EQ(Codes(), none) << "inside the call";
        StepSeconds(5);
        // Only the number is checked, since some of these calls fail by themselves, such as a
        // withdrawal without money.
        EXPECT_EQ(Codes().size(), 1u);

        CashService::Decide("", Refused, 17);
        calls[i]();
        EXPECT_EQ(Codes(), none) << "inside the call";
        StepSeconds(5);
        EXPECT_EQ(Codes(), std::vector{17});

        // For the caller the two look the same; the next test shows how they differ in the ledger.
        for (const auto fate : {LostAnswer, LostCall}) {
            CashService::Decide("", fate);
            calls[i]();
            StepSeconds(5);
            EXPECT_EQ(Codes(), none);
        }
        // The next call in the list begins with its ordinary answer again.
        CashService::ForgetScript();
    }
}

TEST_F(Service, DoesWhatItAnswersAndNothingThatItRefuses) {
    CashStrategy& strategy = *CashService::Strategy(1000);
    const struct {
        CashService::Fate fate;
        double paid;
    } cases[]{{Answered, 1}, {Refused, 0}, {LostAnswer, 1}, {LostCall, 0}};
    for (const auto& [fate, paid] : cases) {
        const double before = Diamonds();
        CashService::Decide("DoVariableMission", fate);
        strategy.DoVariableMission("10009", 1, me);
        // Compared without a single frame in between: the ledger changes during the call, and only
        // the answer waits. A lost answer has therefore paid, a lost call hasn't.
        EXPECT_EQ(Diamonds() - before, paid) << static_cast<int>(fate);
    }
}

TEST_F(Service, TellsOfAChangeOnlyOnceItIsOnTheDisk) {
    CashStrategy& strategy = *CashService::Strategy(1000);
    const auto pay = [&] {
        strategy.DoVariableMission("10009", 1, me);
        while (codes.empty()) Step();
        // What a process finds that is started at this moment.
        const std::string file = Engine::Files::ReadWhole(CashLedger::File()).value_or("");
        // One diamond is stored as 10000. The text has to be there exactly when success is told,
        // and after the failed first payment it must be 10000 and not 20000.
        EXPECT_EQ(file.find("\"diamond\":10000") != std::string::npos, codes[0] == 0) << file;
        return Codes();
    };
    Engine::Files::CreateFolder(CashLedger::File() + ".new"); // in the way of the write
    EXPECT_EQ(pay(), std::vector{CashService::kOutOfOrder});
    Engine::Files::DeleteFolder(CashLedger::File() + ".new");
    EXPECT_EQ(pay(), std::vector{0});

    // A reward that the disk refused isn't told as one whose answer was lost.
    const auto win = [&](int level) {
        // Asks for the reward without waiting for the answer about the level, so the second change
        // builds on one that may yet fail.
        strategy.DoVariableMission("10004", level, me);
        strategy.DoMission("10001", me);
        StepSeconds(1);
        return Codes();
    };
    EXPECT_EQ(win(1), (std::vector{0, 0}));
    Engine::Files::CreateFolder(CashLedger::File() + ".new");
    // The reward fails along with the level on which it rests.
    EXPECT_EQ(win(2), (std::vector{CashService::kOutOfOrder, CashService::kOutOfOrder}));
    Engine::Files::DeleteFolder(CashLedger::File() + ".new");
    strategy.DoMission("10001", me);
    StepSeconds(1);
    // Neither the level nor its reward was kept, so nothing is due and there is no earlier answer
    // to repeat. Level 3 then shows that the ledger goes on working.
    EXPECT_EQ(Codes(), std::vector{CashService::kUnknown});
    EXPECT_EQ(win(3), (std::vector{0, 0}));
}

TEST_F(Service, AnswersSlowlyOrInAnotherOrderWhenToldTo) {
    CashStrategy& strategy = *CashService::Strategy(1000);
    CashService::SetDelay(3);
    strategy.QueryAssetInfo(me);
    // 0.1 seconds short of the delay; the next 0.2 go past it.
    StepSeconds(2.9);
    EXPECT_EQ(Codes().size(), 0u);
    StepSeconds(0.2);
    EXPECT_EQ(Codes().size(), 1u);

    CashService::Hold(true);
    strategy.QueryAssetInfo(me);
    strategy.ExtremeWithdraw("world_cash_1", me);
    StepSeconds(60);
    // Counts from 0, so the withdrawal is answered before the query that was made first. As it is
    // the only code in the list, the 60 seconds brought no answer.
    CashService::LetGo(1);
    EXPECT_EQ(Codes(), std::vector{CashService::kNotEnough});
    CashService::Hold(false);
    // What is still held needs one more frame after the hold ends.
    Step();
    EXPECT_EQ(Codes(), std::vector{0});
}
