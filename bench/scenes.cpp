// What a frame of a board costs, and making and unmaking one.

#include "bench/bench.h"
#include "engine/flow/tweens.h"
#include "engine/physics/collider.h"
#include "engine/render/draw_list.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/scene_object.h"

using namespace Engine;

namespace {

// A piece's own logic: looks at its state every frame and sometimes moves.
class Piece final : public Component {
public:
    bool isBusy = false;

protected:
    void OnFrame() override {
        ++m_Frames;
        // The id shifts each piece's turn, so that they don't all move in the same frame: with id
        // 7 it is frames 23, 53 and 83, with id 8 frames 22, 52 and 82.
        if (!isBusy || (m_Frames + InstanceId()) % 30 != 0) return;
        const Ref<SceneObject> node(&Node());
        Tweens::LocalMove(node, node->LocalPosition() + Vec3(0, 0.1f, 0), 0.3f).OnComplete([node] {
            if (node) node->SetLocalScale(1);
        });
        StartRoutine(Settle(node));
    }

private:
    // Takes the Ref by value, as a coroutine keeps its own copy of such a parameter while it
    // waits; a reference could outlive what it refers to.
    static Routine Settle(Ref<SceneObject> node) {
        co_await Seconds(0.2);
        // Goes on when the scale is 1, which the end of the move sets, or when the node is gone.
        // Testing the node first keeps the scale from being read through an empty Ref.
        co_await Until([node] { return !node || node->LocalScale().x == 1; });
        if (node) node->SetLocalScale(1.01f);
    }

    int m_Frames = 0;
};

// An object with a body that shows a sprite, and what moves and catches it.
class PieceTemplate {
public:
    PieceTemplate() {
        node->Add<Piece>();
        node->Add<BoxCollider>();
        SceneObject::Create("body", node)->Add<SpriteRenderer>()->SetSprite(m_Sprite.get());
    }
    const Ref<SceneObject> node = MakePrototype("piece");

private:
    // Has to stand before m_Sprite, which is made from its address: members are made in this order
    // and destroyed in reverse.
    Texture m_Texture{1, 1, std::array<uint8_t, 4>{255, 255, 255, 255}};
    std::unique_ptr<Sprite> m_Sprite = Sprite::Of(&m_Texture);
};

Ref<SceneObject> MakeBoard(const Ref<SceneObject>& piece, bool isBusy) {
    const auto board = SceneObject::Create("board");
    for (int i = 0; i < 81; ++i) {
        const auto copy = Instantiate(piece, board);
        // Nine to a row: piece 40 gets x = 4 and y = 4, the middle of the board.
        copy->SetLocalPosition(Vec3(i % 9, i / 9, 0));
        copy->Get<Piece>()->isBusy = isBusy;
    }
    return board;
}

void Frame(benchmark::State& state) {
    Game game;
    const PieceTemplate piece;
    const auto board = MakeBoard(piece.node, state.range(0) != 0);
    FrameDrawList list;
    const auto frame = [&] {
        game.Step();
        list.Clear();
        // Child 0 is the "body" that PieceTemplate makes, the only node of a piece with a sprite.
        for (SceneObject* child : board->Children()) child->Child(0)->Get<SpriteRenderer>()->Draw(list, {});
        benchmark::DoNotOptimize(list.Build().size());
    };
    // Long enough for every pool to have its size.
    for (int i = 0; i < 300; ++i) frame();
    const Allocations allocations(state);
    for (auto _ : state) frame();
}
BENCHMARK(Frame)->ArgName("busy")->Arg(0)->Arg(1);

void BuildAndDestroy(benchmark::State& state) {
    Game game;
    const PieceTemplate piece;
    const Allocations allocations(state);
    for (auto _ : state) {
        Destroy(MakeBoard(piece.node, false));
        game.Step();
    }
}
BENCHMARK(BuildAndDestroy)->Unit(benchmark::kMicrosecond);

} // namespace
