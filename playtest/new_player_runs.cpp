/*
 * Plays whole games with a NewPlayer at the controls, many runs at a time and each apart from the
 * others, and counts those that fail. One kind of run starts at the first level and goes on until
 * a given one is won, watching tries, time, guides and the hammer. The other breaks off in the
 * middle of a guide and then checks, both in the same game where it lives on and in a newly
 * started one, that moves can still be made. In either, the player acts first and the game steps
 * after it. All chance in a run comes from its seed, which is printed with a failure so that the
 * run can be started again alone.
 */
#include "playtest/new_player_runs.h"

#include <unistd.h>

#include <cstdio>
#include <functional>
#include <map>
#include <random>
#include <set>
#include <vector>

#include "app/data_folder.h"
#include "engine/base/clock.h"
#include "framework/core/events/event_system.h"
#include "framework/guide/guide_mgr.h"
#include "framework/ui/ui_mgr.h"
#include "game/data/game_data_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/match3_input_mgr.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/skills/booster_debut.h"
#include "playtest/in_process.h"
#include "playtest/new_player.h"
#include "playtest/whole_game.h"
#include "tests/support/known_guides.h"

using namespace Corvanta::Game;
using Match3Engine::Match3EngineMgr;
using Match3Engine::Match3EventID;
using Tovin::EngineUI;
using Tovin::EventSystem;
using Tovin::UIID;
using Tovin::UIMgr;

namespace {

// For one level.
constexpr int kMostTries = 15;
constexpr double kPatience = 1800; // seconds of the game, all tries included

// Levels with guides, before or in them.
const std::vector<int> kGuideLevels = [] {
    // The set keeps levels sorted and without duplicates, and level 1 is in it from the start. So
    // the list is never empty, which BreakOff needs for its remainder, and its last entry is the
    // highest, which FollowHands relies on.
    std::set<int> levels{1};
    for (const auto& debut : Match3Engine::kBoosterDebuts) levels.insert(debut.level);
    return std::vector(levels.begin(), levels.end());
}();

// So many runs, several at a time. False when any came back with another code than 0.
bool RunAll(int times, int jobs, const std::function<int(int run)>& work) {
    // Any code but 0 counts as one failure, whatever its size: with codes 0, 2 and 1 from three
    // runs, 1 of 3 went well.
    int failed = 0;
    InProcesses(times, jobs, work, [&](int, int result) { failed += result != 0; });
    std::printf("%d of %d went well\n", times - failed, times);
    return failed == 0;
}

int LevelToCome() { return GameDataMgr::S->GetLevelInfoData().currentLevel; }

// --- from the first level on ---

int FollowHands(int untilLevel, uint64_t seed) {
    // Declared before the game so that it is destroyed after it.
    const DataFolder folder("");
    WholeGame game(folder.Path(), seed);
    NewPlayer player(Care::EverySecondMove);
    std::map<int, int> skills; // by booster, how often it was used
    EventSystem::S->Register(Match3EventID::OnSkillUsed,
                             [&skills](int, Tovin::Args args) { ++skills[args.Get<int>(0)]; });
    // Tries at the current level; set back to 0 when the level changes.
    int tries = 0;
    EventSystem::S->Register(Match3EventID::OnMatch3TutorialManagerFinished,
                             [&tries](int, Tovin::Args) { ++tries; });

    int level = 1;
    std::string story;
    double begun = Engine::Clock::RealTime();
    while (level <= untilLevel) {
        player.Play();
        game.Step();
        const double seconds = Engine::Clock::RealTime() - begun;
        // Both limits are for one level, not for the whole run. A 15th try is still allowed, the
        // 16th ends the run.
        if (seconds > kPatience || tries > kMostTries) {
            std::fprintf(stderr, "Seed %llu: stuck in level %d, at try %d\n",
                         static_cast<unsigned long long>(seed), level, tries);
            return 1;
        }
        // In the first five seconds at a level the stored level isn't even asked for. After that,
        // a change of it is the sign that the level was won.
        if (seconds < 5 || LevelToCome() == level) continue;
        // A level won at the second try adds " 3 (2 tries)" to the story, one won at once just "
        // 3".
        story += " " + std::to_string(level) + (tries > 1 ? " (" + std::to_string(tries) + " tries)" : "");
        level = LevelToCome();
        tries = 0;
        begun = Engine::Clock::RealTime();
    }
    for (int guide = 1; guide <= kGuides; ++guide) {
        // Guides can be expected to be finished only when the run went as far as the last level
        // that has one; shorter runs skip this check.
        if (untilLevel < kGuideLevels.back() || Tovin::GuideMgr::S->IsGuideFinish(guide)) continue;
        std::fprintf(stderr, "Seed %llu: never saw guide %d\n", static_cast<unsigned long long>(seed), guide);
        return 1;
    }
    using enum Match3Engine::BoostType;
    // A booster that was never used has no entry yet, and the map then gives 0. That is a failure
    // only if the hammer is unlocked by the last level, because somebody who follows the hands
    // should have been led to use it.
    const int hammers = skills[static_cast<int>(ExplodeArea)];
    const bool hasHammer = GameDataMgr::S->GetPropsDbData().CheckPropsIsUnlock(ExplodeArea, untilLevel);
    std::printf("Seed %llu: won%s; used the hammer %d times\n", static_cast<unsigned long long>(seed),
                story.c_str(), hammers);
    return game.Faults() > 0 || (hasHammer && hammers == 0);
}

// --- broken off ---

enum class End { Kill, Close, GoHome, OpenWindow, CoverScreen };

// Before the guide manager exists, no guide counts as active, so this may be asked from the first
// frame on.
bool IsAnyGuideActive() {
    for (int guide = 1; guide <= kGuides; ++guide)
        if (Tovin::GuideMgr::S && Tovin::GuideMgr::S->IsGuiding(guide)) return true;
    return false;
}

void PlayFor(WholeGame& game, NewPlayer& player, double seconds) {
    for (const double end = Engine::Clock::RealTime() + seconds; Engine::Clock::RealTime() < end;) {
        player.Play();
        game.Step();
    }
}

// Whether two moves get made before the player loses patience.
bool IsPlayable(WholeGame& game, NewPlayer& player) {
    // Sixty seconds on the engine's clock, including the way through menus and guides to the
    // board. Moves count only while a level is being played, and the manager is fetched anew each
    // frame because the board may come and go meanwhile.
    const double start = Engine::Clock::RealTime();
    while (Engine::Clock::RealTime() - start < 60) {
        player.Play();
        game.Step();
        const auto level = Match3EngineMgr::S ? Match3EngineMgr::S->Match3LevelMgr() : nullptr;
        if (level && level->IsLevelPlaying() && Match3EngineMgr::S->Match3InputMgr()->CurMoveCount() >= 2)
            return true;
    }
    return false;
}

int BreakOff(uint64_t seed) {
    // Everything random is drawn here in a fixed order before any game starts. Another order, or a
    // draw in between, would make a known seed play something else.
    std::mt19937_64 random(seed);
    const int level = kGuideLevels[random() % kGuideLevels.size()];
    // The 5 is the number of values in End. A new one needs this number raised and a word in kEnds
    // at the same position.
    const auto end = static_cast<End>(random() % 5);
    const double moment = std::uniform_real_distribution(0.0, 4.0)(random);
    const double absence = std::uniform_real_distribution(0.1, 10.0)(random);
    // Belongs to neither game: both use the same path one after the other, and the folder has to
    // outlast them.
    const DataFolder folder("");
    const std::string path = folder.Path();

    // Gives 0 when all is well, 1 when no guide came up within 60 seconds, and 2 when the game
    // couldn't be played on or had faults.
    const int first = InProcess([&] {
        WholeGame game(path, seed);
        NewPlayer player;
        game.ComeTo(level);
        const double start = Engine::Clock::RealTime();
        while (!IsAnyGuideActive() && Engine::Clock::RealTime() - start < 60) {
            player.Play();
            game.Step();
        }
        if (!IsAnyGuideActive()) return 1;
        PlayFor(game, player, moment);
        // _exit ends the process on the spot without running destructors, so nothing gets tidied
        // up or saved on the way out. Close returns instead, which takes the game down in the
        // regular way.
        if (end == End::Kill) _exit(0);
        if (end == End::Close) return 0;
        if (end == End::GoHome) {
            LevelMgrExtend::S->GoToHome();
            PlayFor(game, player, 1);
        } else {
            const Tovin::AnyUIID panel =
                end == End::OpenWindow ? Tovin::AnyUIID(UIID::SettingPanel) : EngineUI::MaskPanel;
            UIMgr::S->OpenTopPanel(panel);
            // Only the game steps here, nobody touches it. An absence of 2 seconds makes about 120
            // steps.
            for (double left = absence; left > 0; left -= 1.0 / 60) game.Step();
            UIMgr::S->ClosePanelAsUIID(panel);
        }
        return IsPlayable(game, player) && game.Faults() == 0 ? 0 : 2;
    });
    // Starts on the data that the first game left behind. It runs even when the first one failed,
    // so that the message can give both codes.
    const int second = InProcess([&] {
        WholeGame game(path, seed + 1);
        NewPlayer player;
        return IsPlayable(game, player) && game.Faults() == 0 ? 0 : 1;
    });
    if (first == 0 && second == 0) return 0;
    constexpr std::array kEnds{"killed", "closed", "left for home", "under a window", "covered"};
    std::fprintf(stderr, "Seed %llu: level %d, %s %.1f s into its guide: %d, %d\n",
                 static_cast<unsigned long long>(seed), level, kEnds[static_cast<size_t>(end)], moment, first,
                 second);
    return 1;
}

} // namespace

bool PlayNewPlayers(int untilLevel, int times, uint64_t seed, int jobs) {
    return RunAll(times, jobs,
                  [=](int run) { return FollowHands(untilLevel, seed + static_cast<uint64_t>(run)); });
}

bool BreakGuidesOff(int times, uint64_t seed, int jobs) {
    // Each run uses up two seeds, its own and the next one for the second game. With a seed of 1,
    // the runs take 1 and 2, then 3 and 4, so no two games share one.
    return RunAll(times, jobs, [=](int run) { return BreakOff(seed + 2 * static_cast<uint64_t>(run)); });
}
