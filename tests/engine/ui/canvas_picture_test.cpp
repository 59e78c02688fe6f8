/*
 * Draws a small canvas and checks single pixels of the screen for the order of drawing, masking
 * and transparency, then checks which image a touch hits. MakeColored places plain rectangles, and
 * ColorAt turns a place on the canvas into the colour seen there. Later changes to the same nodes
 * are checked by sampling the same place again.
 */
#include "engine/backend/pictures.h"
#include "engine/backend/window.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/mask.h"
#include "engine/ui/text.h"
#include "tests/support/ui_test.h"

using namespace Engine;

namespace {

// What the player sees of a small canvas, read back from the screen.
class CanvasPictureTest : public UiTest {
protected:
    // Black marks the places where nothing is drawn.
    CanvasPictureTest() { camera->SetBackground(Color::Black()); }
    ~CanvasPictureTest() override { Window::Close(); }

    Ref<SceneObject> MakeColored(Vec2 place, Vec2 size, Color color, Ref<SceneObject> parent = {}) {
        const auto node = MakeImage("Colored", place, size, parent);
        node->Get<Image>()->SetColor(color);
        return node;
    }
    // As "#RRGGBB".
    static std::string ColorAt(Vec2 place) {
        const Pixels pixels = Renderer::ReadScreen(Vector2Int(OnScreen(place)), {1, 1});
        // Room for "#", six digits and the closing zero.
        char text[8];
        std::snprintf(text, sizeof text, "#%02X%02X%02X", pixels.rgba[0], pixels.rgba[1], pixels.rgba[2]);
        return text;
    }
};

TEST_F(CanvasPictureTest, ShowsTextOverAMaskedImageInTheOrderOfTheCanvases) {
    // The window covers x from -100 to 100. The red image in it reaches from 0 to 200, so it is
    // missing at -50 and cut off by the mask at 110.
    const auto window = MakeNode("Window", {0, 100}, {200, 200});
    window->Add<Mask>();
    MakeColored({100, 0}, {200, 400}, {1, 0, 0, 1}, window);
    // Made before its green sibling, which therefore covers it until it gets a canvas of its own.
    const auto lifted = MakeColored({0, -200}, {100, 100}, {0, 0, 1, 1});
    MakeColored({0, -200}, {200, 200}, {0, 1, 0, 1});
    const auto text = MakeNode("Text", {50, 100}, {100, 100})->Add<Text>();
    // Full blocks leave no gaps, so the sampled pixel is sure to lie within a glyph.
    text->SetText("██");
    text->SetFontSize(60);

    EXPECT_EQ("#000000", ColorAt({-50, 100})) << "left of the image";
    EXPECT_EQ("#FF0000", ColorAt({90, 180}));
    EXPECT_EQ("#000000", ColorAt({110, 100})) << "beyond the mask";
    EXPECT_EQ("#FFFFFF", ColorAt({50, 100})) << "the text";
    EXPECT_EQ("#00FF00", ColorAt({0, -200}));

    const auto canvasOfItsOwn = lifted->Add<Canvas>();
    canvasOfItsOwn->SetOverrideSorting(true);
    canvasOfItsOwn->SetSortingOrder(1);
    EXPECT_EQ("#0000FF", ColorAt({0, -200})) << "lifted above its siblings";
    lifted->Add<CanvasGroup>()->SetAlpha(0.6f);
    // Blue at 0.6 over green: 0.4 * 255 = 102 is 66 and 0.6 * 255 = 153 is 99 in hexadecimal.
    EXPECT_EQ("#006699", ColorAt({0, -200}));
    canvasOfItsOwn->SetEnabled(false);
    EXPECT_EQ("#00FF00", ColorAt({0, -200})) << "a disabled canvas isn't drawn";
}

TEST_F(CanvasPictureTest, TakesTouchesOnlyWhereAPictureIsOpaque) {
    std::vector<uint8_t> pixels(4 * 4 * 4, 255);
    // Clears the alpha, the fourth byte, of the first 8 of 16 pixels. Rows count from the top.
    for (size_t i = 0; i < 8; ++i) pixels[i * 4 + 3] = 0; // the upper half
    Texture texture(4, 4, pixels);
    const auto sprite = Sprite::Of(&texture);
    const auto image = MakeImage("Half", {0, 0}, {100, 100})->Get<Image>();
    image->SetSprite(sprite.get());
    // Without a threshold the transparent half takes touches too.
    EXPECT_EQ("Half", Hits({0, 30}));
    image->SetAlphaHitThreshold(0.1f);
    EXPECT_EQ("", Hits({0, 30}));
    EXPECT_EQ("Half", Hits({0, -30}));
}

} // namespace
