// What the busiest moment of a board costs: two parasols take all of its 81 pieces.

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

void DrawAll(const SceneObject& object, FrameDrawList& list) {
    if (!object.IsActive()) return;
    for (Component* component : object.Components()) {
        IDrawable* const drawable = component->IsEnabled() ? component->AsDrawable() : nullptr;
        if (drawable) drawable->Draw(list, {});
    }
    for (const SceneObject* child : object.Children()) DrawAll(*child, list);
}

void ShowAll(const char* const* colors) {
    auto& effects = *Match3EffectMgr::S;
    effects.SpawnTwoUmbrellaSwitchingEffectWithAngle({0, 0, 0}, {kCell, 0, 0});
    effects.SpawnAEffect("ExplosionEffectClearAll", {0, 0, 0}, 3);
    for (int i = 0; i < 81; ++i) {
        const Vec3 place(static_cast<float>(i % 9 - 4) * kCell, static_cast<float>(i / 9 - 4) * kCell, 0);
        effects.SpawnAEffect(colors[i % 5], place, 0.8f);
    }
}

} // namespace

static void BusiestEffects(benchmark::State& state) {
    static constexpr const char* kColors[] = {"ElementItem_Red", "ElementItem_Yellow", "ElementItem_Green",
                                              "ElementItem_Purple", "ElementItem_Blue"};
    Game game;
    SceneObject::Create("EffectRoot");
    Match3EffectMgr::S->LoadObjects();
    const auto root = FindObject("EffectRoot");
    FrameDrawList list;
    size_t calls = 0;
    int frame = 0;
    const auto step = [&] {
        if (frame++ % 60 == 0) ShowAll(kColors);
        game.Step();
        list.Clear();
        DrawAll(*root, list);
        calls = std::max(calls, list.Build().size());
    };
    for (int i = 0; i < 300; ++i) step(); // until every pool has its size
    {
        const Allocations allocations(state);
        for (auto _ : state) step();
    }
    state.counters["draw calls"] = static_cast<double>(calls);
    FrameLoop::ShutDown();
    Tovin::Singletons::Reset();
}
BENCHMARK(BusiestEffects)->Unit(benchmark::kMicrosecond);

// Templates and pools of all effects, behind the loading bar.
static void LoadEffects(benchmark::State& state) {
    for (auto _ : state) {
        Game game;
        Match3EffectMgr::S->LoadObjects();
        state.PauseTiming();
        FrameLoop::ShutDown();
        Tovin::Singletons::Reset();
        state.ResumeTiming();
    }
}
BENCHMARK(LoadEffects)->Unit(benchmark::kMillisecond);
