/*
 * Plays a range of levels many times over, each run in its own process, and sums the runs up per
 * level. LevelRun plays one level and fills a Run, which the child leaves in SharedRuns for the
 * parent to read. PlayLevels numbers the runs, adds each one to its level's result as it ends, and
 * tells the results in the order of the levels.
 */
#include "playtest/level_runs.h"

#include <sys/mman.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <map>
#include <stdexcept>
#include <vector>

#include "app/data_folder.h"
#include "engine/base/clock.h"
#include "engine/base/enum_name.h"
#include "engine/base/object.h"
#include "framework/core/events/event_system.h"
#include "match3/board/global_state_mgr.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/match3_input_mgr.h"
#include "match3/play/match3_level_mgr.h"
#include "playtest/in_process.h"
#include "playtest/new_player.h"
#include "playtest/whole_game.h"

using namespace Match3Engine;
using Tovin::EventSystem;

namespace {

// So long nothing may happen that brings the level on.
constexpr double kPatience = 60;

// Plain numbers, as they travel from process to process.
struct Run {
    // Holds no pointers or strings: an address from a child's own memory would mean nothing to the
    // parent.
    bool isWon, isStuck;
    int refused, faults, reshuffles;
    int movesMade, movesLeft; // at the last target
    double frameMs;
};

// One attempt at one level. The data folder is declared before the game, which needs its path
// while being built.
class LevelRun final : public Engine::Object {
public:
    LevelRun(int level, uint64_t seed, const LevelWish& wish, int framesPerSecond)
        : m_Data(""),
          m_Game(m_Data.Path(), seed, framesPerSecond),
          m_Player(wish.care),
          m_Level(level),
          m_Seed(seed),
          m_Moves(wish.moves) {
        m_Game.ComeTo(level, wish.tries);
        // Being dealt anew brings a level on only if it helps.
        for (const auto event : {Match3EventID::OnElementDestroyed, Match3EventID::OnMoveCountChanged,
                                 Match3EventID::OnSetItemNextType, Match3EventID::OnLevelPrewin}) {
            EventSystem::S->Register(event, Engine::Bind<&LevelRun::OnProgress>(this));
        }
        // Registered once ComeTo has returned and before Play makes the first step, so a start
        // during Play is heard and can set the moves.
        EventSystem::S->Register(Match3EventID::OnLevelStart, Engine::Bind<&LevelRun::OnStart>(this));
        EventSystem::S->Register(Match3EventID::OnRegenStateFinished,
                                 Engine::Bind<&LevelRun::OnReshuffled>(this));
        EventSystem::S->Register(Match3EventID::OnAllTargetFinished,
                                 Engine::Bind<&LevelRun::OnAllDone>(this));
    }

    Run Play() {
        std::vector<double> frames;
        m_LastProgress = Engine::Clock::Time();
        // Before there is a board neither state applies, so a level that never starts ends here as
        // stuck.
        while (!IsIn(LevelStateID::Win) && !IsIn(LevelStateID::Failed) && !m_Run.isStuck) {
            m_Player.Play();
            const auto before = std::chrono::steady_clock::now();
            m_Game.Step();
            const std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - before;
            // Only frames that end in the playing state count, which leaves loading and the
            // closing scenes out of the timing.
            if (IsIn(LevelStateID::Playing)) frames.push_back(took.count());
            m_Run.isStuck = Engine::Clock::Time() - m_LastProgress > kPatience;
        }
        m_Run.isWon = IsIn(LevelStateID::Win);
        m_Run.refused = m_Player.RefusedMoves();
        m_Run.faults = m_Game.Faults();
        if (m_Run.isStuck) TellWhere();
        if (m_Run.refused + m_Run.faults > 0)
            std::fprintf(stderr, "That was level %d, seed %llu, at %d frames a second\n", m_Level,
                         static_cast<unsigned long long>(m_Seed), m_Game.FramesPerSecond());
        if (frames.empty()) return m_Run;
        // The 99th percentile, so that a rare hiccup doesn't decide: of 200 frames it is place 198
        // in rising order, the second slowest. A single frame gives place 0.
        const auto slow = frames.begin() + static_cast<std::ptrdiff_t>(frames.size() * 99 / 100);
        std::nth_element(frames.begin(), slow, frames.end());
        m_Run.frameMs = *slow;
        return m_Run;
    }

private:
    static Engine::Ref<Match3LevelMgr> Board() {
        return Match3EngineMgr::S ? Match3EngineMgr::S->Match3LevelMgr() : nullptr;
    }
    static bool IsIn(LevelStateID state) { return Board() && Board()->GetCurState() == state; }

    void TellWhere() const {
        const auto seed = static_cast<unsigned long long>(m_Seed);
        const auto board = Board();
        if (!board) {
            std::fprintf(stderr, "Level %d, seed %llu, never starts\n", m_Level, seed);
            return;
        }
        const auto global = Match3EngineMgr::S->GlobalStateMgr();
        const bool isLocked = board->HaveAnyItemLocked(), isFalling = board->HaveAnyItemFalling();
        std::fprintf(stderr,
                     "Level %d, seed %llu, sticks in state %s after %d moves: pieces %s%s%s, falling %s, "
                     "input %s\n",
                     m_Level, seed, Engine::EnumName(board->GetCurState()).c_str(),
                     Match3EngineMgr::S->Match3InputMgr()->CurMoveCount(), isLocked ? "locked " : "",
                     isFalling ? "falling " : "", isLocked || isFalling ? "" : "at rest",
                     global->IsFallBlocked() ? "held up" : "free",
                     global->IsGlobalInputEnabled() ? "open" : "locked");
    }

    void OnStart(int, Tovin::Args) {
        m_LastProgress = Engine::Clock::Time();
        const auto input = Match3EngineMgr::S->Match3InputMgr();
        // Only the difference is added: a wish for 30 moves in a level of 25 adds 5. With 0 the
        // level keeps its own count.
        if (m_Moves > 0) input->AddExtraMoveCount(m_Moves - input->GetMaxMoveCount());
    }
    void OnProgress(int, Tovin::Args) { m_LastProgress = Engine::Clock::Time(); }
    // Counted without touching the last progress, so a board that is only dealt anew again and
    // again still ends as stuck.
    void OnReshuffled(int, Tovin::Args) { ++m_Run.reshuffles; }
    void OnAllDone(int, Tovin::Args) {
        m_Run.movesLeft = Match3EngineMgr::S->Match3InputMgr()->LeftMoveCount();
        m_Run.movesMade = Match3EngineMgr::S->Match3InputMgr()->CurMoveCount();
    }

    const DataFolder m_Data;
    WholeGame m_Game;
    NewPlayer m_Player;
    const int m_Level;
    const uint64_t m_Seed;
    const int m_Moves;
    Run m_Run{};
    double m_LastProgress = 0;
};

// Troubles and frame time count for lost runs too; moves count only for wins.
void Add(const Run& run, LevelResult& result) {
    result.stuck += run.isStuck;
    result.refused += run.refused;
    result.faults += run.faults;
    result.reshuffles += run.reshuffles;
    result.frameMs = std::max(result.frameMs, run.frameMs);
    if (!run.isWon) return;
    ++result.won;
    result.movesLeft += run.movesLeft;
    // The last entry gathers all longer games: with 40 entries, a win after 55 moves counts in
    // entry 39.
    ++result.wonAfter[std::min(static_cast<size_t>(run.movesMade), result.wonAfter.size() - 1)];
}

// Memory that processes started from here write into.
class SharedRuns {
public:
    // Must exist before the children are forked, since only then do they share its pages. These
    // start zeroed. A count of 0 throws as well, because mmap refuses an empty size.
    explicit SharedRuns(int count) : m_Size(static_cast<size_t>(count) * sizeof(Run)) {
        m_Start = mmap(nullptr, m_Size, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
        if (m_Start == MAP_FAILED) throw std::runtime_error("No memory for the results");
    }
    // A copy would unmap the same memory a second time.
    SharedRuns(const SharedRuns&) = delete;
    ~SharedRuns() { munmap(m_Start, m_Size); }
    Run& operator[](int run) { return static_cast<Run*>(m_Start)[run]; }

private:
    size_t m_Size;
    void* m_Start;
};

} // namespace

void PlayLevels(const LevelWish& wish, const std::function<void(const LevelResult&)>& tell) {
    const int count = (wish.last - wish.first + 1) * wish.times;
    SharedRuns runs(count);
    std::map<int, LevelResult> results;
    int next = wish.first;
    InProcesses(
        count, wish.jobs,
        [&](int run) {
            const int time = run % wish.times;
            // Run 6 with first level 10 and 4 times is level 11, time 2. The seed depends on the
            // time alone, so every level meets the same seeds; even times run at 60 frames a
            // second, odd ones at 12.
            LevelRun level(wish.first + run / wish.times, wish.seed + static_cast<uint64_t>(time), wish,
                           time % 2 == 0 ? 60 : 12);
            runs[run] = level.Play();
            return 0;
        },
        [&](int run, int code) {
            const int level = wish.first + run / wish.times;
            LevelResult& result = results[level];
            result.level = level;
            ++result.runs;
            // Code 0 is returned only after the Run has been stored. With any other code the entry
            // may be unwritten, so it isn't read.
            if (code == 0) Add(runs[run], result);
            else ++result.brokenOff;
            // Runs end in any order, so a finished level waits here until all those before it are
            // complete. Broken-off runs count as well, or the levels after them would never be
            // told.
            for (; next <= wish.last && results[next].runs == wish.times; ++next) tell(results[next]);
        });
}
