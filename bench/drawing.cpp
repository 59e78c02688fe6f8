/*
 * Measures the work of the processor in preparing a picture: sorting quads into a draw list,
 * drawing masked sprites with two materials, and laying out text. The two draw list benchmarks
 * fill and build the same list again in each iteration, after one untimed round that lets its
 * storage grow. They report allocations for the timed rounds alone.
 */
#include <array>
#include <cmath>

#include "bench/bench.h"
#include "engine/render/draw_list.h"
#include "engine/render/material.h"
#include "engine/render/shader.h"
#include "engine/render/sprite_mask.h"
#include "engine/render/sprite_renderer.h"
#include "engine/render/text_layout.h"
#include "engine/scene/scene_object.h"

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
            // Gives the orders 0, 2, 4, 1, 3 and then again from 0, so that neighbours in the list
            // never share a canvas and each canvas gets 400 quads.
            place.order.sortingOrder = i * 7 % 5;
            list.AddQuads(place, quad, &texture);
        }
        return list.Build().size();
    };
    fill();
    const Allocations allocations(state);
    // DoNotOptimize keeps the compiler from dropping work whose result nobody reads.
    for (auto _ : state) benchmark::DoNotOptimize(fill());
}
BENCHMARK(SortedDrawList)->Unit(benchmark::kMicrosecond);

// A board on which every other piece lights up, each cell with a window of its own.
static void LitPiecesInCells(benchmark::State& state) {
    Game game;
    const auto pieces = static_cast<int>(state.range(0));
    // Rounded down plus one, so the square grid has room for all: 81 pieces get 10 columns, 1,000
    // get 32.
    const auto side = static_cast<int>(std::sqrt(pieces)) + 1;
    const Texture texture(1, 1, std::array<uint8_t, 4>{255, 255, 255, 255});
    const auto sprite = Sprite::Of(Ref(const_cast<Texture*>(&texture)));
    Material light(Shader::Find("LightSprite"));
    std::vector<Ref<SpriteRenderer>> renderers;
    for (int i = 0; i < pieces; ++i) {
        const auto cell = SceneObject::Create("cell");
        // Whole-number division gives the row: with 10 columns, piece 25 stands at (5, 2).
        cell->SetLocalPosition({i % side, i / side, 0});
        cell->Add<SpriteMask>();
        const auto piece = SceneObject::Create("piece", cell);
        piece->SetLocalScale(110); // a little over the edge
        renderers.push_back(piece->Add<SpriteRenderer>());
        renderers.back()->SetSprite(sprite.get());
        renderers.back()->SetSortingLayer("Item mask");
        // Odd pieces take the other material, 40 of 81, so that neighbours in the order of drawing
        // differ.
        if (i % 2) renderers.back()->SetMaterial(&light);
    }
    FrameDrawList list;
    size_t calls = 0;
    const auto frame = [&] {
        list.Clear();
        for (const auto& renderer : renderers) renderer->Draw(list, {});
        calls = list.Build().size();
    };
    frame();
    {
        // The inner block ends the count before the draw calls are stored below, as adding a
        // counter may allocate too.
        const Allocations allocations(state);
        for (auto _ : state) frame();
    }
    state.counters["draw calls"] = static_cast<double>(calls);
}
BENCHMARK(LitPiecesInCells)->ArgName("pieces")->Arg(81)->Arg(1000)->Unit(benchmark::kMicrosecond);

// A paragraph that is set anew, as when its number counts up.
static void SetText(benchmark::State& state) {
    TextLayout layout;
    int number = 0;
    for (auto _ : state) {
        // The number changes with each iteration, so the text is never the same as the one before
        // and a layout can't be reused. It starts again at 0 after 999, which keeps the length
        // within three digits.
        layout.Set("Collect " + std::to_string(number++ % 1000) + " apples before the sun goes down.", {},
                   {300, 200});
        benchmark::DoNotOptimize(layout.Glyphs().size());
    }
}
BENCHMARK(SetText)->Unit(benchmark::kMicrosecond);
