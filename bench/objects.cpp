// What making, pooling and destroying many objects costs.

#include "bench/bench.h"
#include "engine/physics/collider.h"
#include "engine/render/sprite_mask.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "framework/core/pools/game_object_pool.h"

using namespace Engine;

namespace {

// Moves, waits, can be touched and shows something.
class Piece final : public Component {
protected:
    // Writes the same place every frame, so there is the work of a move while the piece stays
    // where it is.
    void OnFrame() override { Node().SetLocalPosition({0, 0, 0}); }
    void OnEnabled() override { StartRoutine(Live()); }

private:
    // Never ends by itself, so a piece still has a waiting routine when it is destroyed or given
    // back.
    static Routine Live() {
        for (;;) co_await Seconds(100);
    }
};

Ref<SceneObject> MakeTemplate() {
    const auto piece = MakePrototype("piece");
    piece->Add<Piece>();
    piece->Add<BoxCollider>();
    const auto body = SceneObject::Create("body", piece);
    body->Add<SpriteRenderer>();
    body->Add<SpriteMask>();
    return piece;
}

// One by one, all in the same frame, though they stand below one object.
void DestroyObjects(benchmark::State& state) {
    Game game;
    const auto piece = MakeTemplate();
    const auto board = SceneObject::Create("board");
    std::vector<Ref<SceneObject>> pieces;
    for (auto _ : state) {
        // Making the pieces and their first frame stay out of the time.
        state.PauseTiming();
        pieces.clear();
        for (int64_t i = 0; i < state.range(0); ++i) pieces.push_back(Instantiate(piece, board));
        game.Step();
        state.ResumeTiming();
        for (const auto& one : pieces) Destroy(one);
        // Timed as well, so that work which Destroy leaves to the frame is counted.
        game.Step();
    }
    state.SetItemsProcessed(state.iterations() * state.range(0));
}
BENCHMARK(DestroyObjects)->ArgName("objects")->Arg(81)->Arg(1000)->Unit(benchmark::kMicrosecond);

// As the board does with each piece that falls in and is cleared.
void TakeFromPoolAndGiveBack(benchmark::State& state) {
    Game game;
    const auto board = SceneObject::Create("board");
    Tovin::GameObjectPool pool;
    const auto count = static_cast<int>(state.range(0));
    pool.InitPool("piece", SceneObject::Create("pools"), MakeTemplate(), count, count);
    std::vector<Ref<SceneObject>> pieces(static_cast<size_t>(count));
    // Takes all pieces before it gives one back, so the pool has to hand out `count` of them at
    // once. One frame passes with the pieces on the board and one after they are back.
    const auto round = [&] {
        for (auto& piece : pieces) {
            piece = pool.Allocate();
            piece->SetParent(board, false);
        }
        game.Step();
        for (auto& piece : pieces) pool.Recycle(piece);
        game.Step();
    };
    // Ten rounds go by unmeasured, so that what only the first rounds need doesn't show up among
    // the allocations.
    for (int i = 0; i < 10; ++i) round();
    {
        const Allocations allocations(state);
        for (auto _ : state) round();
    }
    state.SetItemsProcessed(state.iterations() * state.range(0));
}
BENCHMARK(TakeFromPoolAndGiveBack)->ArgName("objects")->Arg(81)->Arg(1000)->Unit(benchmark::kMicrosecond);

} // namespace
