// What a frame costs while a list of 10,000 rows rushes past, and filling it.

#include "bench/bench.h"
#include "engine/render/camera.h"
#include "engine/render/draw_list.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "framework/ui/widgets/lists/u_simple_list_view.h"

using namespace Tovin;
using Engine::Vec2;

namespace {

constexpr int kRows = 10'000;

// A row is a card with an icon and two texts.
class RankList final : public USimpleListView {
public:
    void Fill() {
        layout = Layout::Vertical;
        itemPrefab = Engine::MakePrototype("row");
        Place(itemPrefab, {700, 100})->Node().Add<Engine::Image>();
        itemPrefab->Add<UListItemView>();
        // The order of making counts: the cell renderer takes the texts as children 0 and 1, so
        // the icon has to come after both.
        for (const char* name : {"name", "score"})
            Place(SceneObject::Create(name, itemPrefab), {200, 50})->Node().Add<Engine::Text>();
        Place(SceneObject::Create("icon", itemPrefab), {80, 80})->Node().Add<Engine::Image>();
        SetCellRenderer([this](const Ref<SceneObject>& row, int index) {
            ++bound;
            row->Child(0)->Get<Engine::Text>()->SetText("Player " + std::to_string(index));
            // Scores fall as the index rises: row 0 shows 10000 and row 9999 shows 1.
            row->Child(1)->Get<Engine::Text>()->SetText(std::to_string(kRows - index));
        });
        SetDataCount(kRows);
    }
    static Ref<Engine::RectTransform> Place(const Ref<SceneObject>& node, Vec2 size) {
        // A node that has a rect keeps it and only gets a new size. Returning the rect lets
        // callers go on with its node in the same expression.
        const auto rect = node->Rect() ? Ref(node->Rect()) : node->Add<Engine::RectTransform>();
        rect->SetSizeDelta(size);
        return rect;
    }
    void ScrollTo(float y) { content->SetAnchoredPosition({0, y}); }
    // Texts are laid out when they are first drawn.
    void Draw(Engine::DrawList& list) const {
        for (const auto& graphic : content->Node().GetAllInChildren<Engine::Graphic>())
            graphic->Draw(list, {});
    }
    int bound = 0;
};

Ref<RankList> MakeList() {
    const auto canvas = SceneObject::Create("canvas");
    RankList::Place(canvas, {750, 1334});
    canvas->Add<Engine::Canvas>()->SetCamera(SceneObject::Create("camera")->Add<Engine::Camera>());
    const auto node = SceneObject::Create("list", canvas);
    RankList::Place(node, {700, 1000});
    node->Add<Engine::ScrollView>();
    const auto list = node->Add<RankList>();
    list->Fill();
    return list;
}

void ScrollingFrame(benchmark::State& state) {
    Game game;
    const auto list = MakeList();
    const auto speed = static_cast<float>(state.range(0));
    float y = 0;
    Engine::FrameDrawList drawn;
    const auto frame = [&] {
        // The jump back to the top keeps y within the rows, which are 100 high and so take up at
        // least 1,000,000 units. At 400 a frame, y reaches 900,000 after 2250 frames and the next
        // one starts at 0. At 0 it never moves, which gives the cost of a list at rest.
        y = y < 900'000 ? y + speed : 0;
        list->ScrollTo(y);
        game.Step();
        drawn.Clear();
        list->Draw(drawn);
        benchmark::DoNotOptimize(drawn.Build().size());
    };
    for (int i = 0; i < 300; ++i) frame();
    // Rows bound by Fill and by the warm-up aren't to count. Divided by the iterations, the
    // counter then tells how many rows a single frame fills.
    list->bound = 0;
    const Allocations allocations(state);
    for (auto _ : state) frame();
    state.counters["rows filled"] = benchmark::Counter(list->bound, benchmark::Counter::kAvgIterations);
}
BENCHMARK(ScrollingFrame)->ArgName("units")->Arg(0)->Arg(40)->Arg(400)->Unit(benchmark::kMicrosecond);

void FillList(benchmark::State& state) {
    Game game;
    const auto list = MakeList();
    // MakeList has filled the list already, so what is timed is setting the same count again, not
    // the first filling.
    for (auto _ : state) list->SetDataCount(kRows);
}
BENCHMARK(FillList)->Unit(benchmark::kMicrosecond);

} // namespace
