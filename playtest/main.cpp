// Plays levels by itself and tells how hard they are, and whether one can stick.

#include <cstdio>
#include <stdexcept>
#include <string>
#include <vector>

#include "playtest/cash_journey.h"
#include "playtest/guide_pictures.h"
#include "playtest/in_process.h"
#include "playtest/level_runs.h"
#include "playtest/new_player_runs.h"
#include "playtest/recording.h"

namespace {

constexpr const char* kHelp =
    "Usage: playtest [--levels 1-40] [--times 10] [--seed 1] [--jobs 1] [--moves N]\n"
    "                [--tries 1] [--player careful]\n"
    "Plays each of the levels so many times, half of them at 12 frames a second, each in a new game and "
    "with\n"
    "what guides give for free. Fails when one can neither be won nor lost any more, and when the game\n"
    "refuses a move that it would have shown as a hint.\n"
    "Player: \"careful\" takes the best move, \"casual\" makes every second one without a look at the "
    "goals.\n"
    "Needed: after how many moves 2, 5 and 8 of 10 are won. With --moves 99 that tells how many to give.\n"
    "Tries: which of a player's tries these are. After the first, guides are over and their gifts spent, "
    "and\n"
    "levels may help those who fail again and again.\n"
    "\n"
    "       playtest --cash-out US [--pictures DIR] [--size 750,1334]\n"
    "Wins levels in that country until a first sum of play money can be cashed out, and does it. Makes a\n"
    "picture of every screen on the way.\n"
    "\n"
    "       playtest --new-player 9 [--times 10] [--seed 1] [--jobs 1]\n"
    "Plays the whole game as somebody who follows hands and lessons and plans nothing, until they have won\n"
    "that level. Fails when a level takes them more than 15 tries.\n"
    "\n"
    "       playtest --guides DIR [--levels 9-9] [--size 750,1334]\n"
    "Makes a picture of everything that guides and lessons show a new player in these levels.\n"
    "\n"
    "       playtest --broken-off 500 [--seed 1] [--jobs 1]\n"
    "Kills, closes, leaves or covers the game so many times in the middle of a guide, and plays on.\n"
    "\n"
    "       playtest --record FILE.wav [--levels 1] [--seconds 600] [--seed 1]\n"
    "Plays on from that level and records what is heard.\n";

// What the command line asked for. A newPlayer or brokenOff of 0 and an empty guidePictures or
// recording mean that the mode wasn't chosen; cashing out has the flag wantsCash instead. The
// modes share fields: levels.seed also seeds the recording, and journey.size is also the size of
// the guide pictures.
struct Wish {
    CashJourney journey;
    bool wantsCash = false;
    LevelWish levels;
    int newPlayer = 0, brokenOff = 0;
    std::string guidePictures, recording;
    double seconds = 600;
};

// Takes the arguments as pairs of name and value. Numbers that can't be read make std::stoi and
// its kin throw, and a --player other than the two known ones falls through the whole chain to the
// throw at its end, so main answers all of these with the help text.
Wish Read(const std::vector<std::string>& arguments) {
    Wish wish;
    LevelWish& levels = wish.levels;
    for (size_t i = 0; i + 1 < arguments.size(); i += 2) {
        const std::string &name = arguments[i], &value = arguments[i + 1];
        if (name == "--levels") {
            // For "12-20" stoi stops at the dash and gives 12, and the rest after it gives 20. A
            // plain "7" has no dash and means level 7 alone.
            const size_t dash = value.find('-');
            levels.first = std::stoi(value);
            levels.last = dash == std::string::npos ? levels.first : std::stoi(value.substr(dash + 1));
        } else if (name == "--times") levels.times = std::stoi(value);
        else if (name == "--seed") levels.seed = std::stoull(value);
        else if (name == "--jobs") levels.jobs = std::stoi(value);
        else if (name == "--moves") levels.moves = std::stoi(value);
        else if (name == "--tries") levels.tries = std::stoi(value);
        else if (name == "--player" && value == "careful") levels.care = Care::Full;
        else if (name == "--player" && value == "casual") levels.care = Care::EverySecondMove;
        else if (name == "--pictures") wish.journey.pictures = value;
        else if (name == "--cash-out") {
            wish.journey.country = value;
            wish.wantsCash = true;
        } else if (name == "--size") {
            // "750,1334" gives 750 and 1334, as stoi stops at the comma. Without a comma, npos + 1
            // wraps round to 0, so the whole value is read twice and "750" means a square.
            const size_t comma = value.find(',');
            wish.journey.size = {std::stoi(value), std::stoi(value.substr(comma + 1))};
        } else if (name == "--new-player") wish.newPlayer = std::stoi(value);
        else if (name == "--record") wish.recording = value;
        else if (name == "--seconds") wish.seconds = std::stod(value);
        else if (name == "--guides") wish.guidePictures = value;
        else if (name == "--broken-off") wish.brokenOff = std::stoi(value);
        else throw std::invalid_argument(name);
    }
    // The loop never looks at a last name that has no value, so an odd count has to be caught
    // here; a lone "--help" ends up here too. No arguments at all are fine and play level 1 ten
    // times.
    if (arguments.size() % 2 != 0 || levels.jobs < 1 || levels.times < 1 || levels.last < levels.first)
        throw std::invalid_argument("arguments");
    return wish;
}

// After how many moves that share of the runs is won; nothing when it never is.
std::string MovesFor(const LevelResult& result, double share) {
    // Adds up the wins from the fewest moves on until they reach the share. With 10 runs, 3 won
    // after 12 moves and 2 more after 14, a share of 0.2 gives "12", 0.5 gives "14" and 0.8 gives
    // "-". Runs that were lost count in result.runs, so they push the number up.
    int won = 0;
    for (size_t moves = 0; moves < result.wonAfter.size(); ++moves) {
        won += result.wonAfter[moves];
        if (won >= share * result.runs) return std::to_string(moves);
    }
    return "-";
}

// One row of the table whose heading PlayAll prints; the widths here have to fit that heading.
// movesLeft is a sum over the runs that were won, so it is divided by won and not by runs, and
// shown as 0 when none was. The words at the end appear only for what went wrong.
void Print(const LevelResult& result) {
    std::printf("%5d %5.0f%% %11.1f %4s %3s %3s %11.2f %9.2f ms%s%s%s%s\n", result.level,
                100.0 * result.won / result.runs, result.won > 0 ? result.movesLeft / result.won : 0.0,
                MovesFor(result, 0.2).c_str(), MovesFor(result, 0.5).c_str(), MovesFor(result, 0.8).c_str(),
                1.0 * result.reshuffles / result.runs, result.frameMs, result.stuck > 0 ? "  sticks" : "",
                result.refused > 0 ? "  refuses moves" : "", result.faults > 0 ? "  has faults" : "",
                result.brokenOff > 0 ? "  broke off" : "");
    // Standard output is buffered in full when it goes to a file or a pipe; without this, rows
    // would only turn up there long after their level was played.
    std::fflush(stdout);
}

// A process for each level, one after the other.
bool LookAtGuides(const Wish& wish) {
    // A level that fails doesn't stop the ones after it; their pictures are still made, and only
    // the answer at the end is false.
    bool isFine = true;
    for (int level = wish.levels.first; level <= wish.levels.last; ++level) {
        const int result = InProcess([&] {
            TakeGuidePictures(level, wish.guidePictures, wish.journey.size);
            return 0;
        });
        isFine = isFine && result == 0;
    }
    return isFine;
}

// Starts at the first of the levels and takes no notice of the last one.
bool Record(const Wish& wish) {
    return InProcess([&] {
               RecordPlay(wish.levels.first, wish.seconds, wish.levels.seed, wish.recording);
               return 0;
           }) == 0;
}

// Whether nothing went wrong.
bool PlayAll(const Wish& wish) {
    // The order decides when several modes are asked for: new players come before breaking off,
    // then guide pictures, then the recording. Only when none of them is wanted are the levels
    // played for the table.
    const LevelWish& levels = wish.levels;
    if (wish.newPlayer > 0) return PlayNewPlayers(wish.newPlayer, levels.times, levels.seed, levels.jobs);
    if (wish.brokenOff > 0) return BreakGuidesOff(wish.brokenOff, levels.seed, levels.jobs);
    if (!wish.guidePictures.empty()) return LookAtGuides(wish);
    if (!wish.recording.empty()) return Record(wish);
    std::printf("Level    Won  Moves left    Needed   Reshuffles  Slow frame\n");
    bool isFine = true;
    // Called with each level's result. The row is printed before the verdict is updated, so a bad
    // level is listed like the others, and one bad level is enough to make the whole run fail.
    PlayLevels(levels, [&](const LevelResult& result) {
        Print(result);
        isFine = isFine && result.IsFine();
    });
    return isFine;
}

// Catches here what goes wrong on the journey, so that it is told with its country and ends in
// exit code 1. Left to main, it would bring up the help text and code 2, as if the arguments had
// been wrong.
bool GetPaid(const CashJourney& journey) {
    try {
        Play(journey);
        return true;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", journey.country.c_str(), error.what());
        return false;
    }
}

} // namespace

int main(int argc, char** argv) {
    try {
        // Skips the program's own name. The exit code is 0 when all went well, 1 when playing
        // found something wrong, and 2 when the arguments were no good or an exception got out of
        // a mode other than cashing out.
        const Wish wish = Read({argv + 1, argv + argc});
        return (wish.wantsCash ? GetPaid(wish.journey) : PlayAll(wish)) ? 0 : 1;
    } catch (const std::exception&) {
        std::fputs(kHelp, stderr);
        return 2;
    }
}
