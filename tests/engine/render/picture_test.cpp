/*
 * Draws small scenes into an offscreen window and compares pixels of the result with the expected
 * colours. The fixture gives its camera a blue background, so in most tests blue means that
 * nothing was drawn there. Draw makes a sprite from SVG text, Show puts it into the scene, and At
 * reads one pixel back. A change to the scene shows in the next At without a frame in between,
 * while saving a screenshot needs a Step.
 */
#include "engine/assets/assets.h"
#include "engine/backend/pictures.h"
#include "engine/backend/window.h"
#include "engine/render/camera.h"
#include "engine/render/material.h"
#include "engine/render/render_texture.h"
#include "engine/render/renderer.h"
#include "engine/render/shader.h"
#include "engine/render/sprite_mask.h"
#include "engine/render/sprite_renderer.h"
#include "engine/render/text_layout.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/files.h"
#include "tests/support/engine_test.h"
#include "tests/support/temporary_folder.h"
#include "tests/support/test_package.h"

namespace {

using namespace Engine;

// A white text in a box of 300 by 60.
class Label final : public Component, public IDrawable {
public:
    IDrawable* AsDrawable() override { return this; }
    void Draw(DrawList& list, const DrawState& state) override {
        m_Layout.Set("HHHHHHHH", {.font = "DejaVuSans-Bold", .size = 40}, {300, 60});
        for (const TextLayout::Glyph& glyph : m_Layout.Glyphs()) {
            const Vec2 min = glyph.place.min, max = glyph.place.Max();
            const Vec4 uv = glyph.area;
            const uint32_t white = Pack(Color::White());
            const Vertex quad[]{{Node().ToWorld({min, 0}), {uv.x, uv.y}, white},
                                {Node().ToWorld({min.x, max.y, 0}), {uv.x, uv.y + uv.w}, white},
                                {Node().ToWorld({max, 0}), {uv.x + uv.z, uv.y + uv.w}, white},
                                {Node().ToWorld({max.x, min.y, 0}), {uv.x + uv.z, uv.y}, white}};
            list.AddQuads(state, quad, glyph.texture);
        }
    }

private:
    TextLayout m_Layout;
};

// What stands below it shows only through a sprite, laid over 200 by 200 units around it.
class PictureMask final : public Component, public IDrawScope {
public:
    Ref<Sprite> picture;
    IDrawScope* AsDrawScope() override { return this; }
    // Changes the state that is handed on to what stands below. The new clip takes the former one
    // as its outer, so nested masks cut together, and this has to happen before state.clip is
    // replaced.
    void Enter(DrawList& list, DrawState& state) override {
        Clip clip;
        clip.toShape[0][0] = clip.toShape[1][1] = 1.0f / 200;
        // Puts the node at 0.5, 0.5. For a node at y = -200 the shift is 0.5 + 1 = 1.5, so y =
        // -300 becomes 0 and y = -100 becomes 1.
        clip.toShape[3] = Vec4(Vec2(0.5f) - Vec2(Node().Position()) / 200.0f, 0, 1);
        clip.picture = picture->Picture();
        clip.pictureArea = picture->Area();
        clip.outer = state.clip;
        state.clip = list.AddClip(clip);
    }
};

// A camera over 600 x 1000 units, a unit a pixel.
class PictureTest : public EngineTest {
protected:
    PictureTest() {
        Window::OpenOffscreen({600, 1000});
        const auto camera = SceneObject::Create("camera")->Add<Camera>();
        camera->SetOrthographicSize(500);
        camera->SetBackground({0, 0, 1, 1});
    }
    ~PictureTest() override { Window::Close(); }

    Ref<Sprite> Draw(const std::string& svg) {
        // The list owns the sprites and the Ref handed out only points to one, so they live as
        // long as the fixture.
        return m_Sprites.emplace_back(Sprite::FromFile("test.svg", svg)).get();
    }
    static Ref<SpriteRenderer> Show(const Ref<Sprite>& sprite, Vec2 place, Ref<SceneObject> parent = {}) {
        const auto object = SceneObject::Create("sprite", parent);
        object->SetPosition({place, 0});
        // A window of 600 pixels shows 750 reference units.
        object->SetLocalScale(Sprite::kPixelsPerUnit);
        const auto renderer = object->Add<SpriteRenderer>();
        renderer->SetSprite(sprite);
        return renderer;
    }

    // Around a point, from the middle of the screen.
    struct Shade {
        int r, g, b;
    };
    static Shade At(int x, int y) {
        const Pixels pixels = Renderer::ReadScreen({300 + x, 500 + y}, {1, 1});
        return {pixels.rgba[0], pixels.rgba[1], pixels.rgba[2]};
    }
    static void ExpectShade(Shade seen, Shade wanted, const char* what) {
        EXPECT_NEAR(seen.r, wanted.r, 6) << what;
        EXPECT_NEAR(seen.g, wanted.g, 6) << what;
        EXPECT_NEAR(seen.b, wanted.b, 6) << what;
    }

    static constexpr Shade kBlue{0, 0, 255}, kRed{255, 0, 0};
    static constexpr const char* kRedSquare =
        R"(<svg width="300" height="300"><rect width="300" height="300" fill="#ff0000"/></svg>)";

private:
    std::vector<std::unique_ptr<Sprite>> m_Sprites;
};

TEST_F(PictureTest, ShowsTextAndAMaskedPictureWithSoftEdges) {
    const auto mask = SceneObject::Create("mask");
    mask->SetLocalPosition({0, -200, 0});
    mask->Add<PictureMask>()->picture =
        Draw(R"(<svg width="200" height="200"><circle cx="100" cy="100" r="100" fill="#000000"/></svg>)");
    Show(Draw(kRedSquare), {0, -200}, mask);
    const auto label = SceneObject::Create("label");
    label->SetLocalPosition({0, 200, 0});
    label->Add<Label>();

    ExpectShade(At(0, -200), kRed, "inside the mask");
    ExpectShade(At(0, -110), kRed, "near its top");
    // 85 to the side and 85 up is 120 from the centre, beyond the radius of 100 but still within
    // the mask's 200 by 200.
    ExpectShade(At(85, -115), kBlue, "in its corner, but outside the circle");
    ExpectShade(At(0, -310), kBlue, "below it");

    // Letters of full white on whole pixels, of the height and width that the font gives them.
    const Pixels line = Renderer::ReadScreen({150, 700}, {300, 1});
    // The red part of a pixel tells the white letters from the blue background. What is neither
    // nearly full nor nearly zero is a blurred edge, and fewer than 40 of the 300 pixels may be
    // one.
    int white = 0, blue = 0;
    for (size_t i = 0; i < line.rgba.size(); i += 4) {
        white += line.rgba[i] > 250;
        blue += line.rgba[i] < 5;
    }
    EXPECT_GT(white, 180) << "the middle line of eight H";
    EXPECT_LT(300 - white - blue, 40) << "blurred edges";
}

TEST_F(PictureTest, HoldsWhatLiesBelow) {
    // The pane paints what was drawn before it, times its tint, and not its own red picture. So
    // the colour at its place tells which backdrop the material uses.
    Shader shader("vec4 Paint() { return vec4(Backdrop(viewport).rgb, 1.0) * tint; }");
    Material material(&shader);
    const auto below = Show(Draw(kRedSquare), {0, 0});
    const auto pane = Show(Draw(kRedSquare), {0, 0});
    pane->SetMaterial(&material);
    pane->SetSortingOrder(1);
    ExpectShade(At(0, 0), kRed, "first");
    below->SetEnabled(false);
    ExpectShade(At(0, 0), kBlue, "live");
    Renderer::HoldBackdrop(material, true);
    ExpectShade(At(0, 0), kBlue, "held");
    below->SetEnabled(true);
    ExpectShade(At(0, 0), kBlue, "still held");
    ExpectShade(At(250, 0), kBlue, "beside it");
    pane->Node().SetLocalScale(4 * Sprite::kPixelsPerUnit); // over all of the screen
    ExpectShade(At(0, 0), kBlue, "hides all");
    pane->SetColor({1, 1, 1, 0});
    ExpectShade(At(0, 0), kRed, "faded out");
    pane->SetColor(Color::White());
    // A backdrop held at the former size no longer fits, so a new one is taken, which now has the
    // red square in it.
    Window::OpenOffscreen({600, 900});
    ExpectShade(At(0, 0), kRed, "another size");
    ExpectShade(At(250, 0), kBlue, "beside it, in another size");
    Renderer::HoldBackdrop(material, false);
    ExpectShade(At(0, 0), kRed, "live again");

    // As the board's, which draws first and looks past all panels.
    const auto elsewhere = SceneObject::Create("elsewhere")->Add<Camera>();
    elsewhere->SetDepth(-1);
    // From here this camera sees none of the squares. If the hold took its backdrop from the
    // camera that draws first, the pane would turn blue.
    elsewhere->Node().SetPosition({0, 5000, 0});
    Renderer::HoldBackdrop(material, true);
    ExpectShade(At(0, 0), kRed, "held from the camera that shows it");
}

TEST_F(PictureTest, LeavesNoFringesAroundHalfTransparentPictures) {
    // White that fades out over white must stay white, however it is scaled.
    SceneObject::Create("camera 2");
    Camera::Main()->SetBackground(Color::White());
    const auto soft = Show(
        Draw(
            R"(<svg width="100" height="100"><circle cx="50" cy="50" r="40.5" fill="#ffffff" opacity="0.7"/></svg>)"),
        {0, 0});
    // This scale makes screen pixels fall between those of the picture, where wrong blending at
    // the edge would give grey.
    soft->Node().SetLocalScale(173);
    const Pixels pixels = Renderer::ReadScreen({200, 400}, {200, 200});
    EXPECT_GE(*std::min_element(pixels.rgba.begin(), pixels.rgba.end()), 253);
}

TEST_F(PictureTest, ShowsALayersSpritesOnlyInsideItsMasks) {
    // Side by side the masks cover x from -100 to 100 and y from -50 to 50, and they meet at x =
    // 0. The sprite reaches to x = -150 and y = 250, so the blue at -110 and at y = 60 is the
    // masks' doing.
    for (const float x : {-50.0f, 50.0f}) {
        const auto mask = SceneObject::Create("cell");
        mask->SetLocalPosition({x, 0, 0});
        mask->SetLocalScale(100);
        mask->Add<SpriteMask>();
    }
    const auto piece = Show(Draw(kRedSquare), {0, 100});
    ExpectShade(At(0, 100), kRed, "on another layer");
    piece->SetSortingLayer("Item mask");
    ExpectShade(At(0, 60), kBlue, "above the cells");
    ExpectShade(At(0, 40), kRed, "where two cells meet");
    ExpectShade(At(-99, 49), kRed, "in the corner");
    ExpectShade(At(-110, 40), kBlue, "beside them");
}

TEST_F(PictureTest, DrawsAPlaceholderForABrokenPictureAndNamesIt) {
    Show(Draw("<svg width=\"10\""), {0, 0});
    ExpectShade(At(-24, 24), {255, 0, 220}, "placeholder");
    EXPECT_TRUE(Logged("test.svg"));
}

TEST_F(PictureTest, MaterialsFromTheContentShareTheirValuesUnlessCopied) {
    // The package has to be there before the load, as it provides the shader and the material that
    // Load finds by the name Red.
    const TestPackage package(
        {{"assets/resources/Shader/Fill.frag",
          "uniform float _Red; uniform vec4 _Rest[2];\n"
          "vec4 Paint() { return vec4(_Red, _Rest[1].yz, 1.0); }"},
         {"assets/resources/Red.material", R"({"shader": "Fill", "_Red": 1, "_Rest": [0, 0, 0, 0]})"}});
    const Ref<Material> shared = Assets::Load<Material>("Red");
    ASSERT_TRUE(shared);
    const auto left = Show(Draw(kRedSquare), {-150, 0}), right = Show(Draw(kRedSquare), {150, 0});
    left->SetMaterial(shared);
    right->SetMaterial(shared);
    // OwnMaterial gives this sprite a copy, so the change doesn't reach the left one. The shader
    // takes y and z of the second vector, 1 and 0, as green and blue, which together with red
    // makes yellow.
    right->OwnMaterial()->SetVectors("_Rest", std::array{Vec4(0), Vec4(0, 1, 0, 0)});
    ExpectShade(At(-150, 0), kRed, "the shared one");
    ExpectShade(At(150, 0), {255, 255, 0}, "its copy");
    shared->SetFloat("_Red", 0);
    ExpectShade(At(-150, 0), {0, 0, 0}, "the shared one, changed");
    ExpectShade(At(150, 0), {255, 255, 0}, "the copy stays");
}

TEST_F(PictureTest, ACameraDrawsIntoATextureTheRightWayUp) {
    Show(Draw(kRedSquare), {0, 150}); // the upper half of what the camera below sees
    RenderTexture target(60, 60);
    const auto camera = SceneObject::Create("second")->Add<Camera>();
    camera->SetOrthographicSize(150);
    camera->SetBackground(Color::Clear());
    camera->SetTarget(&target);
    camera->SetEnabled(false);
    camera->Render();
    const Pixels pixels = target.Read();
    // A row has 60 pixels of 4 bytes, 240 in all, and row 0 is the top one. The first pixel of a
    // row is enough, as the square fills the whole width of the view.
    const auto row = [&](size_t y) { return std::vector(&pixels.rgba[y * 240], &pixels.rgba[y * 240 + 4]); };
    EXPECT_EQ(row(5), (std::vector<uint8_t>{255, 0, 0, 255}));
    EXPECT_EQ(row(55), (std::vector<uint8_t>{0, 0, 0, 0}));

    // Shown in its turn, it looks the same.
    const auto copy = Sprite::Of(&target);
    Show(copy.get(), {0, -300});
    ExpectShade(At(0, -280), kRed, "upper half");
    ExpectShade(At(0, -320), kBlue, "lower half");
}

TEST_F(PictureTest, ReadsPartsOfTheScreenAndBlackBesideIt) {
    Show(Draw(kRedSquare), {300, -500}); // in the lower right corner
    // Of the 4 columns only 598 and 599 are on the screen, and of the 3 rows, counted from the
    // top, only y = 1 and y = 0. The rest must come back black.
    const Pixels pixels = Renderer::ReadScreen({598, -1}, {4, 3});
    const auto at = [&](size_t x, size_t y) { return pixels.rgba[4 * (4 * y + x)]; };
    EXPECT_EQ(at(0, 0), 255);
    EXPECT_EQ(at(1, 1), 255);
    EXPECT_EQ(at(2, 0), 0);
    EXPECT_EQ(at(0, 2), 0);
}

TEST_F(PictureTest, ShowsWhatLiesBesideTheGameInAWideWindow) {
    Window::OpenOffscreen({1500, 1000}); // the game has the middle 750
    const auto camera = SceneObject::Create("beside")->Add<Camera>();
    camera->SetCoversWindow(true);
    camera->SetOrthographicSize(500);
    // In the window these stand at 750 - 600 = 150 and at 750. The game covers 375 to 1125 with
    // its own blue, so only the first stays visible.
    for (const float x : {-600, 0}) Show(Draw(kRedSquare), {x, 0})->Node().SetLayer(Layers::kBeside);
    const TemporaryFolder folder;
    // The screenshot is only asked for here. The next frame draws and saves it, so the file can't
    // be read before the Step.
    Renderer::SaveScreenshot(folder.Path() + "/wide.png");
    Step();
    const Pixels shot = Pictures::Decode(Files::ReadWhole(folder.Path() + "/wide.png").value());
    ASSERT_EQ(shot.size, Vector2Int(1500, 1000));
    const auto at = [&](size_t x) {
        const uint8_t* pixel = &shot.rgba[4 * (500 * 1500 + x)];
        return Shade{pixel[0], pixel[1], pixel[2]};
    };
    ExpectShade(at(150), kRed, "beside the game");
    ExpectShade(at(750), kBlue, "behind the game");
}

TEST_F(PictureTest, SavesAScreenshotWithoutAWindow) {
    Window::Close();
    const TemporaryFolder folder;
    const std::string file = folder.Path() + "/shot.png";
    Step();
    EXPECT_FALSE(Window::IsOpen()) << "nothing was to be drawn";
    // A requested screenshot makes the next frame draw even without a window, at the 750 by 1334
    // that the screen has then.
    Renderer::SaveScreenshot(file);
    Step();
    const Pixels shot = Pictures::Decode(Files::ReadWhole(file).value());
    EXPECT_EQ(shot.size, Vector2Int(750, 1334));
    EXPECT_EQ(shot.rgba[2], 255);
}

} // namespace
