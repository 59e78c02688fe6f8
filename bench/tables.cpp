// What the start-up waits for: all sheets of the game, read on their own thread and put into force. The
// frames between last no time here, as a frame would hide the rest.

#include "bench/bench.h"
#include "engine/scene/scene_object.h"
#include "framework/core/actors/abstract_actor.h"
#include "framework/tables/table_module.h"

namespace {

void ReadAllSheets(benchmark::State& state) {
    Game game;
    for (auto _ : state) {
        const auto object = Engine::SceneObject::Create("Tables");
        const auto module = object->Add<Tovin::AbstractModuleMgr>()->AddCom<Tovin::TableModule>();
        while (!module->isTableLoadFinish()) Engine::FrameLoop::Step();
        Destroy(object);
    }
}
BENCHMARK(ReadAllSheets)->Unit(benchmark::kMillisecond)->UseRealTime();

} // namespace
