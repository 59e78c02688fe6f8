/*
 * Checks how squares given to a FrameDrawList are sorted, cut, coloured and gathered into batches.
 * AddQuads takes a state, the corners and perhaps a texture and a material. Build then gives the
 * batches, while Indices and Vertices tell what is drawn and in which order. Build may be called
 * again after more squares were added and covers the earlier ones too.
 */
#include "engine/render/draw_list.h"

#include <gtest/gtest.h>

#include "engine/render/material.h"
#include "engine/render/shader.h"

namespace {

using namespace Engine;

// A square of 1 by 1 with its bottom left corner at x, 0. Its uv equal the place inside it.
std::array<Vertex, 4> SquareAt(float x, Color color = Color::White()) {
    const uint32_t packed = Pack(color);
    return {Vertex{{x, 0, 0}, {0, 0}, packed}, Vertex{{x, 1, 0}, {0, 1}, packed},
            Vertex{{x + 1, 1, 0}, {1, 1}, packed}, Vertex{{x + 1, 0, 0}, {1, 0}, packed}};
}

// The x of each drawn triangle's first corner, in drawing order, every other triangle left out.
std::vector<int> DrawnSquares(FrameDrawList& list) {
    std::vector<int> drawn;
    list.Build();
    for (size_t i = 0; i < list.Indices().size(); i += 6) {
        drawn.push_back(static_cast<int>(list.Vertices()[list.Indices()[i]].position.x));
    }
    return drawn;
}

Clip Between(float left, float right) {
    // Maps left to 0 and right to 1: for 0.25 and 5 the scale is 1 / 4.75 and the shift -0.25 /
    // 4.75.
    Clip clip;
    clip.toShape[0][0] = 1 / (right - left);
    clip.toShape[3][0] = -left / (right - left);
    return clip;
}

TEST(DrawList, SortsByLayerOrderAndDepthAndKeepsTheHierarchysOrderOtherwise) {
    // An entry holds layer, order and depth, compared in that order, with the greater depth first.
    // Squares 1, 4 and 6 tie and keep the order in which they were added, before 3, which is
    // nearer.
    const std::array<DrawOrder, 7> orders{
        {{0, 5, 0}, {0, 1, 10}, {1, -3, 0}, {0, 1, 9.8f}, {0, 1, 10}, {0, -2, 0}, {0, 1, 10}}};
    FrameDrawList list;
    for (size_t i = 0; i < orders.size(); ++i) {
        DrawState state;
        state.order = orders[i];
        list.AddQuads(state, SquareAt(static_cast<float>(i)), nullptr);
    }
    EXPECT_EQ(DrawnSquares(list), (std::vector{5, 1, 4, 6, 3, 0, 2}));
}

TEST(DrawList, DrawsManyTexturesAtOnceAndSplitsOnlyWhereItMust) {
    std::vector<std::unique_ptr<Texture>> textures;
    for (int i = 0; i < 9; ++i) textures.push_back(std::make_unique<Texture>(1, 1, std::array<uint8_t, 4>{}));
    Shader shader("vec4 Paint() { return vec4(Place(), 1.0, 1.0); }");
    const Material own(&shader);
    FrameDrawList list;
    const auto add = [&](const Texture* texture, const Material* material = nullptr) {
        list.AddQuads({}, SquareAt(0), texture, material);
    };
    // Eight textures fit into one batch however they alternate, and neither a square without a
    // texture nor the additive material needs another.
    for (int round = 0; round < 3; ++round)
        for (int i = 0; i < 8; ++i) add(textures[static_cast<size_t>(i)].get());
    add(nullptr);
    add(textures[0].get(), Material::Additive());
    EXPECT_EQ(list.Build().size(), 1u);
    add(textures[8].get());
    EXPECT_EQ(list.Build().size(), 2u) << "a ninth texture";
    add(nullptr, &own);
    add(textures[0].get(), &own);
    add(textures[0].get());
    ASSERT_EQ(list.Build().size(), 4u) << "a material of its own";
    EXPECT_EQ(list.Build()[2].material, &own);
}

TEST(DrawList, PaintsSimpleMaterialsTogetherWithEverythingElse) {
    Shader shader("uniform float _Light; // from 0 to 1\nvec4 Paint() { return Picture(uv) * _Light; }\n");
    Material light(&shader);
    const Texture texture(1, 1, std::array<uint8_t, 4>{});
    FrameDrawList list;
    std::vector<std::unique_ptr<Material>> copies;
    // The even rounds, 41 of 81, make their own copy and the odd ones use light itself. Values are
    // read when Build runs, so the copies set to 1 to 41 afterwards give 42 sets together with
    // light's, and the 30 negative ones bring them to 72.
    for (int i = 0; i < 81; ++i) {
        list.AddQuads({}, SquareAt(0), &texture);
        list.AddQuads({}, SquareAt(0), &texture, i % 2 ? &light : copies.emplace_back(light.Copy()).get());
    }
    EXPECT_EQ(list.Build().size(), 1u);
    EXPECT_EQ(list.Values().size(), 1u) << "copies with the same values";

    for (size_t i = 0; i < copies.size(); ++i) copies[i]->SetFloat("_Light", static_cast<float>(i + 1));
    EXPECT_EQ(list.Build().size(), 1u);
    EXPECT_EQ(list.Values().size(), 42u);
    for (int i = 0; i < 30; ++i) {
        list.AddQuads({}, SquareAt(0), &texture, copies.emplace_back(light.Copy()).get());
        copies.back()->SetFloat("_Light", static_cast<float>(-i - 1));
    }
    const auto batches = list.Build();
    ASSERT_EQ(batches.size(), 2u) << "more values than one call takes";
    EXPECT_EQ(batches[0].valueCount + batches[1].valueCount, 72u);
}

TEST(DrawList, CutsToNestedRectanglesWithoutSplittingBatches) {
    FrameDrawList list;
    DrawState outer, inner;
    // The outer clip has to be added first, because the inner one refers to it by what AddClip
    // returned. Together they leave 0.25 to 0.75.
    outer.clip = list.AddClip(Between(0.25f, 5));
    Clip nested = Between(-3, 0.75f);
    nested.outer = outer.clip;
    inner.clip = list.AddClip(nested);
    list.AddQuads({}, SquareAt(0), nullptr);
    list.AddQuads(inner, SquareAt(0), nullptr);
    list.AddQuads(inner, SquareAt(4), nullptr); // outside the inner one
    ASSERT_EQ(list.Build().size(), 1u);

    float left = 9, right = -9;
    // The first 4 vertices belong to the square that isn't cut. The uv must be cut along with the
    // corners, or the picture would be squeezed into the remaining strip.
    for (const GpuVertex& vertex : list.Vertices().subspan(4)) {
        left = std::min(left, vertex.position.x);
        right = std::max(right, vertex.position.x);
        EXPECT_NEAR(vertex.uv.x, vertex.position.x, 1e-5f);
    }
    EXPECT_NEAR(left, 0.25f, 1e-5f);
    EXPECT_NEAR(right, 0.75f, 1e-5f);
}

TEST(DrawList, MultipliesOpacityIntoColoursAndDropsWhatCannotBeSeen) {
    FrameDrawList list;
    DrawState state;
    state.opacity = 0.5f;
    list.AddQuads(state, SquareAt(0, {1, 0.5f, 0, 0.5f}), nullptr);
    // The alpha is 0.5 * 0.5 = 0.25, and the colours are multiplied by it too, so 1 and 0.5 become
    // 0.25 and 0.125.
    EXPECT_EQ(list.Vertices()[0].color, Pack({0.25f, 0.125f, 0, 0.25f}));
    state.opacity = 0;
    list.AddQuads(state, SquareAt(1), nullptr);
    state.opacity = 1;
    state.isHidden = true;
    list.AddQuads(state, SquareAt(2), nullptr);
    EXPECT_EQ(DrawnSquares(list), std::vector{0});
}

} // namespace
