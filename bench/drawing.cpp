// What it costs to collect, sort and batch a frame's picture, without the graphics card.

#include "bench/bench.h"
#include "engine/render/draw_list.h"
#include "engine/render/texture.h"

using namespace Engine;

namespace {

void SortedQuads(benchmark::State& state) {
    constexpr int kQuads = 2000;
    const std::array<uint8_t, 4> pixel{255, 255, 255, 255};
    const Texture atlas(1, 1, pixel), letters(1, 1, pixel);
    FrameDrawList list;
    const auto fill = [&] {
        list.Clear();
        for (int i = 0; i < kQuads; ++i) {
            const float x = static_cast<float>(i % 50), y = static_cast<float>(i / 50);
            const uint32_t color = i % 8 ? 0xFFFFFFFF : 0x80FFFFFF;
            const std::array<Vertex, 4> quad{{{{x, y, 0}, {0, 0}, color},
                                              {{x, y + 1, 0}, {0, 1}, color},
                                              {{x + 1, y + 1, 0}, {1, 1}, color},
                                              {{x + 1, y, 0}, {1, 0}, color}}};
            DrawState place;
            place.order.sortingOrder = i * 37 % 100;
            list.AddQuads(place, quad, i % 3 ? &atlas : &letters);
        }
        benchmark::DoNotOptimize(list.Build().size());
    };
    fill();
    const Allocations allocations(state);
    for (auto _ : state) fill();
}
BENCHMARK(SortedQuads)->Unit(benchmark::kMicrosecond);

} // namespace
