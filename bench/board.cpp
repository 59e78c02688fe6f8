// What a level costs: a frame of its board with all that is seen of it, and making and unmaking it.

#include <algorithm>
#include <ctime>

#include "bench/bench.h"
#include "engine/assets/assets.h"
#include "engine/base/console.h"
#include "engine/render/camera.h"
#include "engine/render/draw_list.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/scenes.h"
#include "engine/storage/settings.h"
#include "engine/templates/authored_json.h"
#include "framework/core/actors/singleton.h"
#include "framework/core/events/event_system.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/levels/level_reader.h"
#include "match3/board/match3_define.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/destruction/element_destroy_pipeline_mgr.h"
#include "match3/play/match3_level_mgr.h"

using namespace Engine;
using namespace Match3Engine;

namespace {

// A level of 9 x 9 cells.
class Level {
public:
    // Builds what the scene expects before Load: a tagged camera, the effect root, the
    // configuration and a level stored under the number that the settings name as current. The
    // member game is constructed before this body, so the clock is already driven by hand when the
    // first object is made.
    Level() {
        Console::SetPrinting(false);
        const auto camera = SceneObject::Create("Main Camera");
        camera->SetTag("MainCamera");
        camera->Add<Camera>();
        SceneObject::Create("EffectRoot");
        Match3EngineMgr::LoadConfig();

        const std::string row = R"(".........")";
        std::string rows = row;
        // Eight more rows after the first, joined by commas, give nine strings of nine dots for
        // the JSON array.
        for (int i = 1; i < 9; ++i) rows += "," + row;
        const JsonDocument document = ParseAuthoredJson(
            R"({"moves": 99, "targets": {"fish": 99}, "colors": [1, 2, 3, 4, 5], "board": [)" + rows + "]}");
        FieldReader reader(document.Root());
        Assets::Put(std::string(Match3Define::LEVEL_DATA) + "9000", ReadLevel(reader));
        Settings::SetInt(Match3Define::CURRENT_LEVEL_KEY, 9000);
    }
    // The frame loop shuts down while the singletons still exist. The member game is destroyed
    // after this body and calls the shutdown once more.
    ~Level() {
        FrameLoop::ShutDown();
        Tovin::Singletons::Reset();
    }

    void Load() {
        Scenes::Load("Match3Engine");
        // These frames belong to the cost of loading: LoadAndUnloadLevel times them along with the
        // call, as it does the two after an unload.
        game.Step(3);
    }
    void Unload() {
        Scenes::Unload("Match3Engine");
        game.Step(2);
    }
    // Answers how many draw calls it took.
    size_t Frame() {
        // Steps the game by a sixtieth of a second, then gathers the drawables of all scenes and
        // builds the list, so the time covers both the logic and the preparation of drawing.
        game.Step();
        m_Seen.Clear();
        for (const Scene* scene : Scenes::All()) {
            for (SceneObject* root : scene->Roots()) Collect(*root);
        }
        return m_Seen.Build().size();
    }

    Game game;

private:
    // Goes depth first, an object before its children. An inactive object hides everything below
    // it, while a disabled component hides only itself.
    void Collect(const SceneObject& object) {
        if (!object.IsActive()) return;
        for (Component* component : object.Components()) {
            IDrawable* const drawable = component->AsDrawable();
            if (drawable && component->IsEnabled()) drawable->Draw(m_Seen, {});
        }
        for (SceneObject* child : object.Children()) Collect(*child);
    }

    FrameDrawList m_Seen;
};

// How often all pieces are cleared away at once.
constexpr int kNever = 0, kEverySecond = 60;

// Warms up for 20,000 frames and then measures, one frame per iteration. The level is built and
// loaded outside the timed loop.
void Play(benchmark::State& state, int clearInterval) {
    Level level;
    level.Load();
    Tovin::EventSystem::S->Send(Match3EventID::OnGameStartShowPanelHiddle);
    int frames = 0;
    const auto frame = [&] {
        // With an interval of 0 the test stops before the modulo, which would divide by zero. The
        // count runs on from the warm-up: 20,000 % 60 is 20, so the first timed clearing comes in
        // iteration 40.
        if (clearInterval && ++frames % clearInterval == 0) {
            const auto& engine = *Match3EngineMgr::S;
            engine.ElementDestroyPipelineMgr()->HandleDestroy(
                engine.Match3LevelMgr()->CurFieldBoard()->SquareArray(), DestroyReason::DoubleUmbrellaClear);
        }
        level.Frame();
    };
    // Long enough for every pool to have its size.
    for (int i = 0; i < 20000; ++i) frame();
    // Made after the warm-up, so that growing pools don't count as allocations of a frame.
    const Allocations allocations(state);
    for (auto _ : state) frame();
}

void IdleBoard(benchmark::State& state) { Play(state, kNever); }
BENCHMARK(IdleBoard)->Unit(benchmark::kMicrosecond);

void Cascade(benchmark::State& state) { Play(state, kEverySecond); }
BENCHMARK(Cascade)->Unit(benchmark::kMicrosecond);

// The busiest moment there is: two umbrellas clear a full board. One iteration is all that follows, until new
// pieces have filled it.
void TwoUmbrellas(benchmark::State& state) {
    Level level;
    level.Load();
    Tovin::EventSystem::S->Send(Match3EventID::OnGameStartShowPanelHiddle);
    // Looked up anew at each use, because the pieces on the squares change with every clearing.
    // Row 4, counted from 0, is the middle one.
    const auto item = [](int column) {
        return Match3EngineMgr::S->Match3LevelMgr()->GetSquare(column, 4)->ItemController();
    };
    // Waits until the board is full and calm. A frame with fewer than 81 pieces or a busy one sets
    // the count back, and the loop's increment makes it 1, so 29 calm frames must follow; a board
    // calm from the start takes 30.
    const auto rest = [&] {
        for (int still = 0; still < 30; ++still) {
            level.Frame();
            const auto items = Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard()->GetItemList();
            if (items.size() < 81 || !std::ranges::all_of(items, [](const auto& i) { return i->IsIdle(); }))
                still = 0;
        }
    };
    const auto prepare = [&] {
        rest();
        // Turns two neighbours in the middle into umbrellas. The board rests before, so that they
        // are settled pieces, and after, so that the change is done when they are switched.
        for (const int column : {4, 5}) item(column)->SetNextType(ElementSubType::Item_Umbrella);
        rest();
        item(4)->OnSwitched(item(4), item(5));
    };
    // Six seconds of game time at 60 frames a second.
    constexpr int kFrames = 360;
    // Five rounds without measuring let pools and buffers reach their size.
    for (int i = 0; i < 5; ++i) {
        prepare();
        for (int frame = 0; frame < kFrames; ++frame) level.Frame();
    }
    size_t drawCalls = 0;
    double slowestFrame = 1; // seconds of work, in the turn in which the machine disturbed least
    for (auto _ : state) {
        // Refilling and calming the board takes a varying number of frames, so it stays out of the
        // time.
        state.PauseTiming();
        prepare();
        state.ResumeTiming();
        double slowest = 0;
        for (int frame = 0; frame < kFrames; ++frame) {
            // std::clock counts the processor time of this process, so a frame isn't charged for
            // time in which other programs ran.
            const std::clock_t start = std::clock();
            drawCalls = std::max(drawCalls, level.Frame());
            slowest = std::max(slowest, static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC);
        }
        // The largest within a turn, then the smallest over the turns: worst frames of 9, 7 and 8
        // ms give 7 ms. The start value caps the figure at one second.
        slowestFrame = std::min(slowestFrame, slowest);
    }
    state.counters["draw calls"] = static_cast<double>(drawCalls);
    state.counters["slowest frame"] = slowestFrame;
}
BENCHMARK(TwoUmbrellas)->Unit(benchmark::kMillisecond);

void LoadAndUnloadLevel(benchmark::State& state) {
    // Made once, outside the loop: reading the configuration and parsing the level's JSON aren't
    // timed, just the scene's coming and going.
    Level level;
    for (auto _ : state) {
        level.Load();
        level.Unload();
    }
}
BENCHMARK(LoadAndUnloadLevel)->Unit(benchmark::kMillisecond);

} // namespace
