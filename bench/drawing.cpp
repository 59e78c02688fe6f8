#include <array>

#include "bench/bench.h"
#include "engine/render/draw_list.h"
#include "engine/render/text_layout.h"
#include "engine/render/texture.h"

using namespace Engine;

// 2,000 quads on five canvases that were added in mixed order.
static void SortedDrawList(benchmark::State& state) {
    const Texture texture(1, 1, std::array<uint8_t, 4>{255, 255, 255, 255});
    const std::array<Vertex, 4> quad{{{{0, 0, 0}, {0, 0}, ~0u},
                                      {{0, 1, 0}, {0, 1}, ~0u},
                                      {{1, 1, 0}, {1, 1}, ~0u},
                                      {{1, 0, 0}, {1, 0}, ~0u}}};
    FrameDrawList list;
    const auto fill = [&] {
        list.Clear();
        DrawState place;
        for (int i = 0; i < 2000; ++i) {
            place.order.sortingOrder = i * 7 % 5;
            list.AddQuads(place, quad, &texture);
        }
        return list.Build().size();
    };
    fill();
    const Allocations allocations(state);
    for (auto _ : state) benchmark::DoNotOptimize(fill());
}
BENCHMARK(SortedDrawList)->Unit(benchmark::kMicrosecond);

// A paragraph that is set anew, as when its number counts up.
static void SetText(benchmark::State& state) {
    TextLayout layout;
    int number = 0;
    for (auto _ : state) {
        layout.Set("Collect " + std::to_string(number++ % 1000) + " apples before the sun goes down.", {},
                   {300, 200});
        benchmark::DoNotOptimize(layout.Glyphs().size());
    }
}
BENCHMARK(SetText)->Unit(benchmark::kMicrosecond);
