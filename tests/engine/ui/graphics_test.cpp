/*
 * Records the vertices and clips that graphics hand to a draw list and compares them with places
 * worked out by hand. Draw runs the drawable components of one object into a Recorder and turns
 * the positions into pixels from the middle of the screen, the same units in which the tests lay
 * out their objects. A quad arrives as four vertices that start at the bottom left and go round
 * clockwise, and the indices in the checks depend on that order. The mask test skips Draw and
 * calls Enter itself, as it needs the clip and no vertices.
 */
#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/mask.h"
#include "engine/ui/raw_image.h"
#include "tests/support/ui_test.h"

using namespace Engine;

namespace {

// Keeps what is drawn. Places are read back in pixels from the middle of the screen.
class Recorder : public DrawList {
public:
    // The vertices are copied because the span only points into memory of the caller.
    void AddQuads(const DrawState&, std::span<const Vertex> added, const Texture*, const Material*) override {
        vertices.insert(vertices.end(), added.begin(), added.end());
    }
    // Triangles join the same list as quads, so a test must know from its setup whether to count
    // in threes or in fours.
    void AddTriangles(const DrawState& state, std::span<const Vertex> added, const Texture* texture,
                      const Material* material) override {
        AddQuads(state, added, texture, material);
    }
    const Clip* AddClip(const Clip& clip) override {
        clips.push_back(clip);
        return &clips.back();
    }
    std::vector<Vertex> vertices;
    std::vector<Clip> clips;
};

class GraphicsTest : public UiTest {
protected:
    Recorder Draw(const Ref<SceneObject>& node) {
        Recorder list;
        for (Component* component : node->Components()) {
            // Components that don't draw answer null and are passed over. Children aren't visited.
            if (IDrawable* drawable = component->AsDrawable()) drawable->Draw(list, {});
        }
        for (Vertex& vertex : list.vertices) {
            // With the middle of the screen taken off, an image at {10, 0} that is 100 wide spans
            // -40 to 60.
            vertex.position = Vec3(ToScreen(vertex.position, camera) - OnScreen({0, 0}), 0);
        }
        return list;
    }
    // The area covered by quads, with the textures' coordinates counted alike.
    static float AreaOf(const std::vector<Vertex>& vertices) {
        float twice = 0;
        for (size_t i = 0; i < vertices.size(); i += 4) {
            for (size_t k = 0; k < 4; ++k) {
                const Vec3 a = vertices[i + k].position, b = vertices[i + (k + 1) % 4].position;
                // Each edge adds twice the area it spans with the origin, with the sign chosen so
                // that clockwise quads count as positive. Corners (0,0), (0,1), (2,1), (2,0) add 0
                // + 2 + 2 + 0 = 4, and half of that is the area, 2.
                twice += a.y * b.x - a.x * b.y;
            }
        }
        return twice / 2;
    }
    static void ExpectCorner(const Vertex& vertex, Vec2 place, Vec2 uv) {
        EXPECT_NEAR(place.x, vertex.position.x, 0.01f);
        EXPECT_NEAR(place.y, vertex.position.y, 0.01f);
        EXPECT_NEAR(uv.x, vertex.uv.x, 0.001f);
        EXPECT_NEAR(uv.y, vertex.uv.y, 0.001f);
    }

    // Four bytes for each pixel. ShowPartOfATexture derives its preferred size from these 60 by 40
    // pixels.
    Texture texture{60, 40, std::vector<uint8_t>(60 * 40 * 4, 255)};
};

TEST_F(GraphicsTest, FillAnImageByAmountAndDirection) {
    const auto node = MakeImage("Bar", {10, 0}, {100, 40});
    const auto image = node->Get<Image>();
    // The bar spans -40 to 60 across and -20 to 20 in height, so a quarter of it is 25 wide or 10
    // high. Reversed, the filling starts at the right or at the top.
    const struct {
        Image::Fill fill;
        bool isReversed;
        Vec2 bottomLeft, topRight;
    } cases[]{
        {Image::Fill::Horizontal, false, {-40, -20}, {-15, 20}},
        {Image::Fill::Horizontal, true, {35, -20}, {60, 20}},
        {Image::Fill::Vertical, false, {-40, -20}, {60, -10}},
        {Image::Fill::Vertical, true, {-40, 10}, {60, 20}},
    };
    image->SetFillAmount(0.25f);
    for (const auto& c : cases) {
        image->SetFill(c.fill, c.isReversed);
        const auto drawn = Draw(node).vertices;
        ASSERT_EQ(4u, drawn.size());
        // Texture coordinates are measured on the whole bar, so a partly filled image is cut off
        // and not squeezed: the edge at -15 must have (-15 + 40) / 100 = 0.25.
        const auto uvAt = [&](Vec2 place) { return (place - Vec2(-40, -20)) / Vec2(100, 40); };
        ExpectCorner(drawn[0], c.bottomLeft, uvAt(c.bottomLeft));
        ExpectCorner(drawn[2], c.topRight, uvAt(c.topRight));
    }

    image->SetFill(Image::Fill::Radial);
    for (float amount : {0.1f, 0.25f, 0.5f, 0.8f, 1.0f}) {
        image->SetFillAmount(amount);
        // The full bar covers 100 * 40 = 4000.
        const float share = AreaOf(Draw(node).vertices) / 4000;
        EXPECT_NEAR(amount, share, 0.04f);
    }
    image->SetFillAmount(0.25f);
    for (const Vertex& vertex : Draw(node).vertices) {
        EXPECT_GE(vertex.position.x, 9.99f) << "a quarter from the top clockwise is the upper right one";
        EXPECT_GE(vertex.position.y, -0.01f);
    }

    // NaN fails every comparison, so it is tested apart from an ordinary value out of range such
    // as the 7 below, which is held at 1.
    image->SetFillAmount(std::nanf(""));
    EXPECT_TRUE(Draw(node).vertices.empty()) << "a share of nothing is nothing";
    image->SetFillAmount(7);
    EXPECT_EQ(1, image->FillAmount());
}

TEST_F(GraphicsTest, KeepTheCornersOfASlicedImage) {
    // The four border numbers are left 10, top 15, right 20 and bottom 5, which is how the corners
    // below are worked out.
    const auto sprite =
        Sprite::FromFile("Panel", R"(<svg xmlns="http://www.w3.org/2000/svg" width="60" height="40"
        data-border="10 15 20 5"><rect width="60" height="40"/></svg>)");
    const auto node = MakeImage("Panel", {0, 0}, {200, 100});
    const auto image = node->Get<Image>();
    image->SetSprite(sprite.get());
    image->SetType(Image::Type::Sliced);
    const auto draw = [&] {
        auto vertices = Draw(node).vertices;
        const Vec4 area = sprite->Area();
        for (Vertex& vertex : vertices) {
            // Takes the coordinates from the sprite's area in its texture to 0 to 1 across the
            // sprite, so the checks don't depend on where in the texture it lies.
            vertex.uv = (vertex.uv - Vec2(area.x, area.y)) / Vec2(area.z, area.w);
        }
        return vertices;
    };
    auto drawn = draw();
    // Three rows of three quads, with the bottom left corner first. The top right corner is the
    // last quad and starts at vertex 8 * 4 = 32.
    ASSERT_EQ(9u * 4, drawn.size());
    ExpectCorner(drawn[0], {-100, -50}, {0, 0});
    ExpectCorner(drawn[2], {-90, -45}, {10 / 60.0f, 5 / 40.0f});
    ExpectCorner(drawn[32], {80, 35}, {40 / 60.0f, 25 / 40.0f});
    ExpectCorner(drawn[34], {100, 50}, {1, 1});

    // Too narrow for its corners: they shrink and leave no middle.
    node->Rect()->SetSize({15, 100});
    drawn = draw();
    ASSERT_EQ(6u * 4, drawn.size());
    // The side borders need 10 + 20 = 30 but have 15, so both are halved: the left one ends at
    // -7.5 + 5 = -2.5. Its texture coordinates still cover all 10 pixels, so the corner is
    // squeezed and not cut.
    ExpectCorner(drawn[2], {-2.5f, -45}, {10 / 60.0f, 5 / 40.0f});

    image->SetType(Image::Type::Simple);
    // In a square of 120 the picture of 60 by 40 keeps its shape, which makes it 120 by 80 around
    // the middle.
    image->SetPreserveAspect(true);
    node->Rect()->SetSize({120, 120});
    drawn = draw();
    ExpectCorner(drawn[0], {-60, -40}, {0, 0});
    ExpectCorner(drawn[2], {60, 40}, {1, 1});

    image->SetNativeSize();
    EXPECT_EQ(Vec2(60, 40), node->Rect()->Size());
}

TEST_F(GraphicsTest, ShowPartOfATexture) {
    const auto node = MakeNode("Picture", {0, 0}, {100, 100});
    const auto image = node->Add<RawImage>();
    image->SetTexture(&texture);
    // The place comes first and then the size: the right half of the texture and the lowest
    // quarter of its height. That part has 60 * 0.5 = 30 by 40 * 0.25 = 10 pixels, the preferred
    // size below.
    image->SetUvRect({0.5f, 0, 0.5f, 0.25f});
    const auto drawn = Draw(node).vertices;
    ExpectCorner(drawn[1], {-50, 50}, {0.5f, 0.25f});
    EXPECT_EQ(Vec2(30, 10), image->PreferredSize());
}

class Corners : public MeshEffect {
public:
    std::vector<Vertex> seen;
    // Keeps the triangles as they came and then cuts them down to one, so the test can check both
    // what an effect is given and that its result is what gets drawn.
    void ModifyMesh(std::vector<Vertex>& triangles) override {
        seen = triangles;
        triangles.resize(3);
    }
};

TEST_F(GraphicsTest, HandTheirTrianglesToMeshEffects) {
    const auto node = MakeImage("Image", {300, 300}, {20, 10});
    const auto effect = node->Add<Corners>();
    EXPECT_EQ(3u, Draw(node).vertices.size());
    ASSERT_EQ(6u, effect->seen.size());
    // These places count from the image's own middle although it stands at {300, 300}: an effect
    // works in the space of its object.
    const Vec2 corners[]{{-10, -5}, {-10, 5}, {10, 5}, {10, -5}};
    const size_t places[]{0, 1, 2, 4};
    for (size_t i = 0; i < 4; ++i) EXPECT_EQ(corners[i], Vec2(effect->seen[places[i]].position));
    effect->SetEnabled(false);
    // Without an active effect the image goes out as a plain quad again.
    EXPECT_EQ(4u, Draw(node).vertices.size());
}

TEST_F(GraphicsTest, ClipToTheMasksRectangleEvenWhenItIsFlatOrTurned) {
    const auto node = MakeNode("Window", {50, 0}, {200, 100});
    // A z scale of 0 leaves the object's matrix without an inverse, so the clip can't come from
    // simply inverting it.
    node->SetLocalScale({1, 2, 0});
    node->SetLocalEuler({0, 0, 90});
    const auto mask = node->Add<Mask>();
    Recorder list;
    DrawState state;
    mask->Enter(list, state);
    ASSERT_EQ(1u, list.clips.size());
    // Takes a place on the object into the space of the clip, where the rectangle runs from 0 to 1
    // both ways. It reads the newest clip at each call and so serves the second Enter too.
    const auto shapeAt = [&](Vec3 local) {
        return Vec2(list.clips.back().toShape * Vec4(node->ToWorld(local), 1));
    };
    // Fractions of the window's 200 by 100: {0, 25} lies at (0 + 100) / 200 = 0.5 and (25 + 50) /
    // 100 = 0.75.
    const struct {
        Vec3 local;
        Vec2 fraction;
    } cases[]{{{-100, -50, 0}, {0, 0}}, {{100, 50, 0}, {1, 1}}, {{0, 25, 0}, {0.5f, 0.75f}}};
    for (const auto& c : cases) {
        EXPECT_NEAR(c.fraction.x, shapeAt(c.local).x, 0.001f);
        EXPECT_NEAR(c.fraction.y, shapeAt(c.local).y, 0.001f);
    }
    // Scaled to nothing it lets nothing through.
    node->SetLocalScale({0, 1, 1});
    mask->Enter(list, state);
    // A negative fraction is outside the rectangle, so even the window's own middle is cut away.
    EXPECT_LT(shapeAt({0, 0, 0}).x, 0);
}

} // namespace
