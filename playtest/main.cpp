// Plays levels by itself and tells how hard they are, and whether one can stick.

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <map>
#include <stdexcept>
#include <string>
#include <vector>

#include "playtest/level_runs.h"

namespace {

constexpr const char* kHelp =
    "Usage: playtest [--levels 1-40] [--times 10] [--seed 1] [--jobs 1] [--moves N]\n"
    "                [--tries 1]\n"
    "Plays each of the levels so many times, half of them at 12 frames a second. Fails when one can neither "
    "be\n"
    "won nor lost any more, and when the game refuses a move that it would have shown as a hint.\n"
    "Needed: after how many moves 2, 5 and 8 of 10 are won. With --moves 99 that tells how many to give.\n"
    "Tries: which of a player's tries these are, as levels may help those who fail again and again.\n";

struct Wish {
    int first = 1, last = 1, times = 10, jobs = 1, moves = 0, tries = 1;
    unsigned long long seed = 1;
};

Wish Read(const std::vector<std::string>& arguments) {
    Wish wish;
    for (size_t i = 0; i + 1 < arguments.size(); i += 2) {
        const std::string &name = arguments[i], &value = arguments[i + 1];
        if (name == "--levels") {
            const size_t dash = value.find('-');
            wish.first = std::stoi(value);
            wish.last = dash == std::string::npos ? wish.first : std::stoi(value.substr(dash + 1));
        } else if (name == "--times") wish.times = std::stoi(value);
        else if (name == "--seed") wish.seed = std::stoull(value);
        else if (name == "--jobs") wish.jobs = std::stoi(value);
        else if (name == "--moves") wish.moves = std::stoi(value);
        else if (name == "--tries") wish.tries = std::stoi(value);
        else throw std::invalid_argument(name);
    }
    if (arguments.size() % 2 != 0 || wish.jobs < 1 || wish.times < 1 || wish.last < wish.first)
        throw std::invalid_argument("arguments");
    return wish;
}

// After how many moves that share of the runs is won; nothing when it never is.
std::string MovesFor(const LevelResult& result, double share) {
    int won = 0;
    for (size_t moves = 0; moves < result.wonAfter.size(); ++moves) {
        won += result.wonAfter[moves];
        if (won >= share * result.runs) return std::to_string(moves);
    }
    return "-";
}

void Print(const LevelResult& result) {
    std::printf("%5d %5.0f%% %11.1f %4s %3s %3s %11.2f %9.2f ms%s%s%s\n", result.level,
                100.0 * result.won / result.runs, result.won > 0 ? result.movesLeft / result.won : 0.0,
                MovesFor(result, 0.2).c_str(), MovesFor(result, 0.5).c_str(), MovesFor(result, 0.8).c_str(),
                1.0 * result.reshuffles / result.runs, result.frameMs, result.stuck > 0 ? "  sticks" : "",
                result.refused > 0 ? "  refuses moves" : "", result.faults > 0 ? "  has faults" : "");
    std::fflush(stdout);
}

// A process for each level: a game has most of its things only once.
int Start(int level, const Wish& wish) {
    int ends[2];
    if (pipe(ends) != 0) throw std::runtime_error("No pipe");
    const pid_t child = fork();
    if (child < 0) throw std::runtime_error("No process");
    if (child > 0) {
        close(ends[1]);
        return ends[0];
    }
    bool isWritten = false;
    try {
        const LevelResult result = PlayLevel(level, wish.times, wish.seed, wish.moves, wish.tries);
        isWritten = write(ends[1], &result, sizeof result) == sizeof result;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
    }
    std::fflush(nullptr);
    _exit(isWritten ? 0 : 1);
}

// Whether nothing went wrong. Results come in the levels' order.
bool PlayAll(const Wish& wish) {
    std::printf("Level    Won  Moves left    Needed   Reshuffles  Slow frame\n");
    std::fflush(stdout);
    std::map<int, int> running; // by level, where its result comes from
    bool isFine = true;
    int next = wish.first;
    while (next <= wish.last || !running.empty()) {
        while (next <= wish.last && static_cast<int>(running.size()) < wish.jobs) {
            running[next] = Start(next, wish);
            ++next;
        }
        const auto [level, end] = *running.begin();
        running.erase(level);
        LevelResult result;
        if (read(end, &result, sizeof result) == sizeof result) {
            Print(result);
            isFine = isFine && result.stuck == 0 && result.refused == 0 && result.faults == 0;
        } else {
            std::printf("%5d  broke off\n", level);
            isFine = false;
        }
        close(end);
        wait(nullptr);
    }
    return isFine;
}

} // namespace

int main(int argc, char** argv) {
    try {
        return PlayAll(Read({argv + 1, argv + argc})) ? 0 : 1;
    } catch (const std::exception&) {
        std::fputs(kHelp, stderr);
        return 2;
    }
}
