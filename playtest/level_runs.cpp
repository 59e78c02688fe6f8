#include "playtest/level_runs.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <memory>
#include <vector>

#include "app/data_folder.h"
#include "engine/base/application.h"
#include "engine/base/clock.h"
#include "engine/base/console.h"
#include "engine/base/random.h"
#include "engine/frame_loop.h"
#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/scenes.h"
#include "engine/storage/settings.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/maths/random_helper.h"
#include "match3/board/global_state_mgr.h"
#include "match3/board/match3_define.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/game_shell.h"
#include "match3/play/match3_input_mgr.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/match3_move_tip_mgr.h"
#include "match3/play/tutorial/match3_tutorial_panel.h"
#include "playtest/player.h"

using namespace Match3Engine;
using Tovin::EventSystem;

namespace {

constexpr const char* kScene = "Match3Engine";
// So long nothing may happen that brings the level on.
constexpr double kPatience = 30;
constexpr int kMostFaultsTold = 20;

// A game without its home and its screens, only with the board. One lasts for all runs, as one process does
// for a player.
class Game final : public Engine::Object {
public:
    Game() : m_Data("") {
        Engine::Clock::DriveByHand(Engine::Clock::kUnixEpochTicks);
        Engine::Application::SetDataFolder(m_Data.Path());
        Engine::Application::BeginRun();
        Engine::Console::SetPrinting(false);
        Tovin::Log::SetLevel(Tovin::LogLevel::Exception);
        m_Subscription =
            Engine::Console::Subscribe([this](Engine::Console::Kind kind, const std::string& text) {
                if (kind == Engine::Console::Kind::Exception && m_Faults++ < kMostFaultsTold)
                    std::fprintf(stderr, "%s\n", text.c_str());
            });
        const auto camera = Engine::SceneObject::Create("Main Camera");
        camera->KeepAcrossScenes();
        camera->SetTag("MainCamera");
        camera->Add<Engine::Camera>();
        Match3EngineMgr::LoadConfig();
        // Being dealt anew brings a level on only if it helps.
        for (const auto event : {Match3EventID::OnElementDestroyed, Match3EventID::OnMoveCountChanged,
                                 Match3EventID::OnSetItemNextType, Match3EventID::OnLevelPrewin}) {
            EventSystem::S->Register(event, Engine::Bind<&Game::OnProgress>(this));
        }
        EventSystem::S->Register(Match3EventID::OnRegenStateFinished,
                                 Engine::Bind<&Game::OnReshuffled>(this));
        EventSystem::S->Register(Match3EventID::OnShowTargetFinishedPanel,
                                 Engine::Bind<&Game::OnAllDone>(this));
    }
    ~Game() override {
        Engine::FrameLoop::ShutDown();
        Engine::Console::Unsubscribe(m_Subscription);
    }

    void Run(LevelResult& result, uint64_t seed, int moves, int framesPerSecond) {
        m_FramesPerSecond = framesPerSecond;
        Engine::Random::SetSeed(seed);
        Tovin::RandomHelper::seed = static_cast<int32_t>(seed);
        Engine::Settings::SetInt(Match3Define::CURRENT_LEVEL_KEY, result.level);
        Engine::Settings::SetInt(Match3TutorialPanel::GetGuideKeyByLevel(result.level), 1);
        Engine::Scenes::Load(kScene);
        Step(3);
        EventSystem::S->Send(Match3EventID::OnGameStartShowPanelHiddle);
        Match3EngineMgr::S->Match3MoveTipMgr()->StartTip();
        const auto input = Match3EngineMgr::S->Match3InputMgr();
        if (moves > 0) input->AddExtraMoveCount(moves - input->GetMaxMoveCount());

        m_Reshuffles = m_MovesLeft = m_MovesMade = 0;
        m_LastProgress = Engine::Clock::Time();
        Player player;
        while (!IsOver() && !IsStuck()) {
            player.Play();
            const auto before = std::chrono::steady_clock::now();
            Step();
            const std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - before;
            m_FrameTimes.push_back(static_cast<float>(took.count()));
        }
        result.refused += player.RefusedMoves();
        Note(result, seed);
        Engine::Input::Clear();
        Engine::Scenes::Unload(kScene);
        Step(2);
    }

    int Faults() const { return m_Faults; }
    double SlowFrame() {
        if (m_FrameTimes.empty()) return 0;
        const auto slow = m_FrameTimes.begin() + static_cast<std::ptrdiff_t>(m_FrameTimes.size() * 99 / 100);
        std::nth_element(m_FrameTimes.begin(), slow, m_FrameTimes.end());
        return *slow;
    }

private:
    static Match3LevelMgr& Level() { return *Match3EngineMgr::S->Match3LevelMgr(); }
    static bool IsOver() {
        return Level().GetCurState() == LevelStateID::Win || Level().GetCurState() == LevelStateID::Failed;
    }
    bool IsStuck() const { return Engine::Clock::Time() - m_LastProgress > kPatience; }

    void Note(LevelResult& result, uint64_t seed) const {
        ++result.runs;
        result.reshuffles += m_Reshuffles;
        const auto state = Level().GetCurState();
        if (state == LevelStateID::Win) {
            ++result.won;
            result.movesLeft += m_MovesLeft;
            ++result.wonAfter[std::min(static_cast<size_t>(m_MovesMade), result.wonAfter.size() - 1)];
        } else if (state != LevelStateID::Failed) {
            ++result.stuck;
            const auto global = Match3EngineMgr::S->GlobalStateMgr();
            std::fprintf(stderr,
                         "Level %d, seed %llu, sticks in state %s after %d moves: pieces %s%s%s, falling %s, "
                         "input %s\n",
                         result.level, static_cast<unsigned long long>(seed), Engine::EnumName(state).c_str(),
                         Match3EngineMgr::S->Match3InputMgr()->CurMoveCount(),
                         Level().HaveAnyItemLocked() ? "locked " : "",
                         Level().HaveAnyItemFalling() ? "falling " : "",
                         Level().HaveAnyItemLocked() || Level().HaveAnyItemFalling() ? "" : "at rest",
                         global->IsFallBlocked() ? "held up" : "free",
                         global->IsGlobalInputEnabled() ? "open" : "locked");
        }
    }

    void OnProgress(int, Tovin::Args) { m_LastProgress = Engine::Clock::Time(); }
    void OnReshuffled(int, Tovin::Args) { ++m_Reshuffles; }
    // As the game around the board answers.
    void OnAllDone(int, Tovin::Args) {
        m_MovesLeft = Match3EngineMgr::S->Match3InputMgr()->LeftMoveCount();
        m_MovesMade = Match3EngineMgr::S->Match3InputMgr()->CurMoveCount();
        Level().SetGameState(LevelStateID::Prewin);
    }

    void Step(int frames = 1) const {
        for (int i = 0; i < frames; ++i) {
            Engine::Clock::Advance(1.0 / m_FramesPerSecond);
            Engine::FrameLoop::Step();
        }
    }

    const DataFolder m_Data;
    int m_Subscription;
    int m_FramesPerSecond = 60;
    int m_Faults = 0;
    double m_LastProgress = 0;
    int m_Reshuffles = 0;
    int m_MovesLeft = 0;
    int m_MovesMade = 0;
    std::vector<float> m_FrameTimes;
};

} // namespace

LevelResult PlayLevel(int level, int times, uint64_t seed, int moves, int tries) {
    struct Shell final : IGameShell {
        explicit Shell(int count) : tries(count) {}
        int GetPassLevelCount(int) const override { return tries; }
        int tries;
    };
    GameShell::Install(std::make_shared<Shell>(tries));
    LevelResult result{.level = level};
    Game game;
    for (int run = 0; run < times; ++run)
        game.Run(result, seed + static_cast<uint64_t>(run), moves, run % 2 == 0 ? 60 : 12);
    result.faults = game.Faults();
    result.frameMs = game.SlowFrame();
    return result;
}
