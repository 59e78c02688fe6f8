// What a frame of a board costs, and making and unmaking one.

#include "bench/bench.h"
#include "engine/flow/tweens.h"
#include "engine/physics/collider.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphic.h"
#include "engine/ui/rect_transform.h"

using namespace Engine;

namespace {

// A piece's own logic: looks at its state every frame and sometimes moves.
class Piece final : public Component {
public:
    bool isBusy = false;

protected:
    void OnFrame() override {
        ++m_Frames;
        if (!isBusy || (m_Frames + InstanceId()) % 30 != 0) return;
        const Ref<SceneObject> node(&Node());
        Tweens::LocalMove(node, node->LocalPosition() + Vec3(0, 0.1f, 0), 0.3f).OnComplete([node] {
            if (node) node->SetLocalScale(1);
        });
        StartRoutine(Settle(node));
    }

private:
    static Routine Settle(Ref<SceneObject> node) {
        co_await Seconds(0.2);
        co_await Until([node] { return !node || node->LocalScale().x == 1; });
        if (node) node->SetLocalScale(1.01f);
    }

    int m_Frames = 0;
};

Ref<SceneObject> MakePiece() {
    const auto piece = MakePrototype("piece");
    piece->Add<Piece>();
    piece->Add<BoxCollider>();
    SceneObject::Create("body", piece);
    return piece;
}

Ref<SceneObject> MakeBoard(const Ref<SceneObject>& piece, bool isBusy) {
    const auto board = SceneObject::Create("board");
    for (int i = 0; i < 81; ++i) {
        const auto copy = Instantiate(piece, board);
        copy->SetLocalPosition(Vec3(i % 9, i / 9, 0));
        copy->Get<Piece>()->isBusy = isBusy;
    }
    return board;
}

void Frame(benchmark::State& state) {
    Game game;
    const auto piece = MakePiece();
    const auto board = MakeBoard(piece, state.range(0) != 0);
    // Long enough for every pool to have its size.
    game.Step(300);
    const Allocations allocations(state);
    for (auto _ : state) {
        game.Step();
        // The renderer asks for every placement.
        for (SceneObject* child : board->Children()) benchmark::DoNotOptimize(child->Child(0)->WorldMatrix());
    }
}
BENCHMARK(Frame)->ArgName("busy")->Arg(0)->Arg(1);

void BuildAndDestroy(benchmark::State& state) {
    Game game;
    const auto piece = MakePiece();
    const Allocations allocations(state);
    for (auto _ : state) {
        Destroy(MakeBoard(piece, false));
        game.Step();
    }
}
BENCHMARK(BuildAndDestroy)->Unit(benchmark::kMicrosecond);

// A panel of 200 nodes with rectangles and references to one another, as a template gives it.
Ref<SceneObject> MakePanel() {
    const auto panel = MakePrototype("panel");
    panel->Add<RectTransform>();
    for (int i = 0; i < 20; ++i) {
        const auto row = SceneObject::Create("row", panel);
        row->Add<RectTransform>();
        for (int j = 0; j < 9; ++j) {
            const auto cell = SceneObject::Create("cell", row);
            cell->Add<RectTransform>()->SetAnchoredPosition({j * 60, i * 60});
            cell->Add<Graphic>();
        }
    }
    return panel;
}

void InstantiatePanel(benchmark::State& state) {
    Game game;
    const auto panel = MakePanel();
    const Allocations allocations(state);
    for (auto _ : state) {
        Destroy(Instantiate(panel));
        state.PauseTiming();
        game.Step();
        state.ResumeTiming();
    }
}
BENCHMARK(InstantiatePanel)->Unit(benchmark::kMicrosecond);

} // namespace
