// What it costs to stop the tweens of one object while many others move.

#include "bench/bench.h"
#include "engine/flow/tweens.h"
#include "engine/scene/scene_object.h"

using namespace Engine;

namespace {

void StopTweensOfEach(benchmark::State& state) {
    Game game;
    std::vector<Ref<SceneObject>> pieces;
    for (int64_t i = 0; i < state.range(0); ++i) pieces.push_back(SceneObject::Create("piece"));
    const auto round = [&] {
        for (const auto& piece : pieces) {
            // Each piece gets a move and a sequence of two scales, so 1000 pieces make 3000 tweens
            // besides the sequences.
            Tweens::LocalMove(piece, {0, 1, 0}, 1);
            Tweens::Sequence().Append(Tweens::Scale(piece, 2, 1)).Append(Tweens::Scale(piece, 1, 1));
        }
        // All tweens have been made before the first stop, so each KillAll has to find a piece's
        // own among those of the others.
        for (const auto& piece : pieces) Tweens::KillAll(piece);
        Tweens::Update();
    };
    round();
    const Allocations allocations(state);
    for (auto _ : state) round();
    state.SetItemsProcessed(state.iterations() * state.range(0));
}
BENCHMARK(StopTweensOfEach)->ArgName("pieces")->Arg(81)->Arg(1000)->Unit(benchmark::kMicrosecond);

} // namespace
