#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cmath>
#include <random>
#include <sstream>

#include "engine/assets/assets.h"
#include "outside/cash/cash_ledger.h"
#include "tests/cash/cash_test.h"

// The process is killed for real, at any moment, again and again.

namespace {

constexpr double kReward = 0.12, kPrice = 0.1;

// What the killed game had told: every call before it was made, and every answer.
struct Diary {
    double balance = 0; // by the answers that came
    int levels = 0;     // reported since the last reward
    int cashOuts = 0;
    std::string open;  // the call without an answer
    double amount = 0; // of that call

    void Read(const std::string& text) {
        std::istringstream lines(text.substr(0, text.rfind('\n') + 1));
        for (std::string word; lines >> word;) {
            double number = 0;
            lines >> number;
            if (word == "done") {
                balance += open == "cashout" ? -kPrice : number;
                cashOuts += open == "cashout";
                if (open == "reward") levels = 0;
                open.clear();
            } else {
                open = word;
                amount = number;
                levels += word == "level";
            }
        }
    }
};

class Killed : public CashTest {
protected:
    Killed() {
        auto rates = std::make_unique<Outside::CashRates>();
        rates->levels = {{1, kReward}};
        rates->strategies = {{0, 1, 1, {{"forever", kPrice, "cash", kPrice, -1}}}};
        Engine::Assets::Put("Config/CashRates", std::move(rates));
    }

    // Plays until it is killed, at the latest after so many frames.
    [[noreturn]] static void PlayOn(int diary, int frames) {
        const auto tell = [diary](const std::string& word, double number) {
            const std::string line = word + " " + std::to_string(number) + "\n";
            if (write(diary, line.data(), line.size()) < 0) _exit(1);
        };
        // Without sheets, which the country's strategy would come from.
        Tovin::SDKConfig::S->richOXConfig.isEnable = true;
        RichOXMgr::S->Init();
        RichOXMgr::S->OnSheetsRead();
        // Frames as on a machine that is never too slow for its own threads. Most of the time goes into
        // writing.
        const auto step = [] {
            Engine::BackgroundWork::WaitForAll();
            Step();
        };
        while (!RichOXMgr::S->isReady()) step();
        bool isAnswered = false;
        const auto onAnswer = [&](const auto& answer) {
            if (!answer.success) _exit(2);
            double paid = 0;
            if constexpr (requires { answer.result.prizeDelta; }) paid = answer.result.prizeDelta;
            tell("done", paid);
            isAnswered = true;
        };
        const auto wait = [&] {
            for (; !isAnswered; step())
                if (--frames == 0) raise(SIGKILL);
            isAnswered = false;
        };
        RichOXMgr& ox = *RichOXMgr::S;
        while (true) {
            const int level = ox.GetStarCount() + 1; // the service gives one for each level
            tell("level", 0);
            ox.DoVariableMission("10004", level, onAnswer);
            wait();
            tell("reward", 0);
            double reward = 0;
            ox.DoCustomRulesMission("10001", [&](const auto& answer) {
                reward = answer.result.prizeDelta;
                onAnswer(answer);
            });
            wait();
            tell("double", reward);
            ox.DoVariableMission("10002", reward, onAnswer);
            wait();
            tell("cashout", 0);
            ox.GlobalWithdraw("forever", "me", "PS_W", "0", onAnswer);
            wait();
        }
    }

    // Half the time between two frames, half the time in whatever the game is doing then. Returns what it had
    // told.
    static std::string PlayAndKill(std::mt19937& random) {
        const bool isBetweenFrames = random() % 2 == 0;
        const int frames = isBetweenFrames ? static_cast<int>(random() % 150) + 1 : 0;
        int pipes[2];
        EXPECT_EQ(pipe(pipes), 0);
        const pid_t game = fork();
        if (game == 0) {
            close(pipes[0]);
            PlayOn(pipes[1], frames);
        }
        close(pipes[1]);
        std::string told;
        char chunk[256];
        const size_t enough = isBetweenFrames ? std::string::npos : random() % 400;
        for (ssize_t size; told.size() < enough && (size = read(pipes[0], chunk, sizeof chunk)) > 0;)
            told.append(chunk, static_cast<size_t>(size));
        kill(game, SIGKILL);
        for (ssize_t size; (size = read(pipes[0], chunk, sizeof chunk)) > 0;)
            told.append(chunk, static_cast<size_t>(size));
        close(pipes[0]);
        int status = 0;
        EXPECT_EQ(waitpid(game, &status, 0), game);
        EXPECT_TRUE(WIFSIGNALED(status)) << "it ended by itself";
        return told;
    }
};

} // namespace

TEST_F(Killed, LeavesBalancesThatAddUp) {
    std::mt19937 random(5);
    Diary diary;
    int unheard = 0;
    for (int round = 0; round < 200 && !HasFailure(); ++round) {
        diary.Read(PlayAndKill(random));
        SCOPED_TRACE("round " + std::to_string(round) + ", in the middle of: " + diary.open);

        const Outside::CashLedger books;
        double balance = 0;
        for (const auto& stock : books.Balances())
            if (stock.assetName == "cash") balance = stock.assetAmount;
        const int cashOuts = static_cast<int>(books.Assets().records.size());
        const double more = balance - diary.balance;
        const bool isUnheard = std::abs(more) > 1e-6;
        unheard += isUnheard;

        // The call that was under way was done whole, or not at all.
        EXPECT_EQ(cashOuts - diary.cashOuts, isUnheard && diary.open == "cashout");
        if (isUnheard) {
            const double levels = std::round(more / kReward);
            if (diary.open == "cashout") EXPECT_NEAR(more, -kPrice, 1e-6);
            else if (diary.open == "double") EXPECT_NEAR(more, diary.amount, 1e-6);
            else if (diary.open == "reward") EXPECT_NEAR(more, levels * kReward, 1e-6);
            else ADD_FAILURE() << more << " came from nowhere";
            if (diary.open == "reward") {
                EXPECT_TRUE(levels >= 1 && levels <= diary.levels) << levels;
                diary.levels = 0;
            }
        }
        diary.balance = balance;
        diary.cashOuts = cashOuts;
        diary.open.clear();
    }
    EXPECT_GT(diary.cashOuts, 100);
    EXPECT_GT(unheard, 0) << "no kill ever came between a call and its answer";
}
