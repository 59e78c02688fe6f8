// What the busiest moment of a board costs: two parasols take all of its 81 pieces.

#include <array>
#include <chrono>

#include "bench/bench.h"
#include "engine/assets/assets.h"
#include "engine/render/draw_list.h"
#include "engine/scene/scene_object.h"
#include "framework/core/actors/singleton.h"
#include "match3/destruction/effects/match3_effect_mgr.h"

using namespace Engine;
using Match3Engine::Match3EffectMgr;

namespace {

constexpr float kCell = 0.9f;

// Walks the tree below an object and lets enabled drawables add themselves to the list. An
// inactive object ends the walk for its whole branch.
void DrawAll(const SceneObject& object, FrameDrawList& list) {
    if (!object.IsActive()) return;
    for (Component* component : object.Components()) {
        IDrawable* const drawable = component->IsEnabled() ? component->AsDrawable() : nullptr;
        if (drawable) drawable->Draw(list, {});
    }
    for (const SceneObject* child : object.Children()) DrawAll(*child, list);
}

// Starts everything at once: the switch of two umbrellas, the big explosion and 81 bursts, whose
// colours take turns through the five names. The array must hold at least five.
void ShowAll(const char* const* colors) {
    auto& effects = *Match3EffectMgr::S;
    effects.SpawnTwoUmbrellaSwitchingEffectWithAngle({0, 0, 0}, {kCell, 0, 0});
    effects.SpawnAEffect("ExplosionEffectClearAll", {0, 0, 0}, 3);
    for (int i = 0; i < 81; ++i) {
        // Centres the 9 x 9 grid on the origin: piece 0 lies at (-3.6, -3.6), piece 40 at (0, 0)
        // and piece 80 at (3.6, 3.6).
        const Vec3 place(static_cast<float>(i % 9 - 4) * kCell, static_cast<float>(i / 9 - 4) * kCell, 0);
        effects.SpawnAEffect(colors[i % 5], place, 0.8f);
    }
}

} // namespace

static void BusiestEffects(benchmark::State& state) {
    static constexpr const char* kColors[] = {"ElementItem_Red", "ElementItem_Yellow", "ElementItem_Green",
                                              "ElementItem_Purple", "ElementItem_Blue"};
    // In frames, thus one second of game time between two bursts.
    constexpr int kCycle = 60;
    // Sums the time of all frames at the same place in the cycle, for a mean per place.
    struct Moment {
        std::chrono::duration<double, std::micro> time{0};
        int count = 0;
    };
    std::array<Moment, kCycle> moments{};
    Game game;
    SceneObject::Create("EffectRoot");
    Match3EffectMgr::S->LoadObjects();
    // Drawing starts at this root, so objects outside it don't enter the figures.
    const auto root = FindObject("EffectRoot");
    FrameDrawList list;
    size_t calls = 0, quads = 0;
    int frame = 0;
    const auto step = [&] {
        // The test sees the count before it goes up, so bursts start in frames 0, 60, 120 and so
        // on.
        if (frame++ % kCycle == 0) ShowAll(kColors);
        game.Step();
        list.Clear();
        DrawAll(*root, list);
        calls = std::max(calls, list.Build().size());
        // A quad is two triangles, which take six indices.
        quads = std::max(quads, list.Indices().size() / 6);
    };
    // Five full cycles, so the first timed frame is again one with a burst.
    for (int i = 0; i < 300; ++i) step(); // until every pool has its size
    {
        const Allocations allocations(state);
        for (auto _ : state) {
            const auto start = std::chrono::steady_clock::now();
            step();
            // The count has already gone up in step, so the frame that starts a burst is kept at
            // index 1, and the last of a cycle at index 0. The shift doesn't matter, since just
            // the largest mean is reported.
            Moment& moment = moments[static_cast<size_t>(frame % kCycle)];
            moment.time += std::chrono::steady_clock::now() - start;
            ++moment.count;
        }
    }
    // The mean over all frames says little of the one in which everything bursts.
    double busiest = 0;
    for (const Moment& moment : moments)
        if (moment.count) busiest = std::max(busiest, moment.time.count() / moment.count);
    state.counters["busiest frame (us)"] = busiest;
    state.counters["quads"] = static_cast<double>(quads);
    state.counters["draw calls"] = static_cast<double>(calls);
    // Effects go with the frame loop before the singletons that manage them are reset.
    FrameLoop::ShutDown();
    Tovin::Singletons::Reset();
}
BENCHMARK(BusiestEffects)->Unit(benchmark::kMicrosecond);

// Pools of all effects. Their templates are read only once, so the first run is what a start-up costs.
static void LoadEffects(benchmark::State& state) {
    for (auto _ : state) {
        // Constructed inside the timed part, so the start of the game's run is included in the
        // figure.
        Game game;
        Match3EffectMgr::S->LoadObjects();
        // Taking everything down isn't part of a start-up. The reset discards the effect manager,
        // so that a further iteration would have to build its pools again.
        state.PauseTiming();
        FrameLoop::ShutDown();
        Tovin::Singletons::Reset();
        state.ResumeTiming();
    }
}
BENCHMARK(LoadEffects)->Unit(benchmark::kMillisecond)->Iterations(1);
