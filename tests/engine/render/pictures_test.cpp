/*
 * Sends one-colour pictures through the PNG and JPEG encoders and back, either by decoding them
 * directly or by loading them as a texture and reading that. Damaged input is made from real
 * encodings altered at known offsets, and must be refused with a message that names the reason.
 * Drawings are checked by the size, view and border that their opening tag yields.
 */
#include "engine/backend/pictures.h"

#include <gtest/gtest.h>

#include "engine/render/texture.h"

namespace {

using namespace Engine;

Pixels OneColour(Vector2Int size, std::array<uint8_t, 4> colour) {
    Pixels pixels{size, {}};
    for (int i = 0; i < size.x * size.y; ++i)
        pixels.rgba.insert(pixels.rgba.end(), colour.begin(), colour.end());
    return pixels;
}

TEST(Pictures, ComeBackFromPngAndJpeg) {
    // Half transparent, because a step that multiplied colour by alpha would turn 200 into about
    // 100 and show up here.
    const Pixels soft = OneColour({5, 3}, {200, 100, 50, 128});
    const Pixels png = Pictures::Decode(Pictures::ToPng(soft));
    EXPECT_EQ(png.size, soft.size);
    EXPECT_EQ(png.rgba, soft.rgba);

    const Pixels solid = OneColour({64, 48}, {200, 100, 50, 255});
    const auto texture = Texture::FromImage(Pictures::ToJpeg(solid));
    const Pixels jpeg = texture->Read();
    ASSERT_EQ(jpeg.size, solid.size);
    // JPEG is lossy, so a channel may be off by up to 4. The size is asserted first because the
    // loop indexes both arrays by the length of one.
    for (size_t i = 0; i < jpeg.rgba.size(); ++i) ASSERT_NEAR(jpeg.rgba[i], solid.rgba[i], 4);
    EXPECT_THROW(Texture::FromImage("<html>not found</html>"), std::runtime_error);
}

// A few bytes can stand for any amount of memory, and other kinds of files for anything.
TEST(Pictures, LookAtWhatComesFromOutsideBeforeTheyDecodeIt) {
    std::string png = Pictures::ToPng(OneColour({5, 3}, {0, 0, 0, 255}));
    // In a PNG, 8 bytes of signature, 4 of length and 4 of chunk name come before width and
    // height, hence offset 16. 0x7530 is 30000, and the explicit length 8 keeps the zero bytes in
    // the string.
    png.replace(16, 8, std::string("\0\0\x75\x30\0\0\x75\x30", 8)); // 30000 x 30000
    std::string jpeg = Pictures::ToJpeg(OneColour({5, 3}, {0, 0, 0, 255}));
    const size_t frame = jpeg.find("\xFF\xC0");
    ASSERT_NE(frame, jpeg.npos);
    // Marker (2 bytes), length (2) and precision (1) come before height and width, hence + 5. The
    // cut below at + 6 leaves only half of the height.
    jpeg.replace(frame + 5, 4, "\x75\x30\x75\x30");
    const std::string cut = jpeg.substr(0, frame + 6);
    const struct {
        std::string bytes, fault;
    } cases[] = {
        {png, "too large a picture: 30000 x 30000"},
        {jpeg, "too large a picture: 30000 x 30000"},
        {cut, "unreadable picture"},
        {png.substr(0, 12), "unreadable picture"},
        {R"(<svg width="9" height="9" xmlns="http://www.w3.org/2000/svg"></svg>)", "neither PNG nor JPEG"},
    };
    for (const auto& [bytes, fault] : cases) {
        try {
            Texture::FromImage(bytes);
            ADD_FAILURE() << fault;
        } catch (const std::runtime_error& error) {
            EXPECT_NE(std::string(error.what()).find(fault), std::string::npos) << error.what();
        }
    }
}

TEST(Pictures, KnowADrawingsSizeAndFixedEdges) {
    struct Case {
        const char* head;
        Vec2 size;
        Vec4 view, border;
    };
    // Without a viewBox the view starts at 0, 0 and has the drawing's size, and stroke-width must
    // not pass for width. Without a width and height the size comes from the viewBox, here 30 x
    // 40.
    for (const Case& c :
         {Case{R"(<svg width="240" height="100" viewBox="-10 0 120 50" data-border="70 20 60 10">)",
               {240, 100},
               {-10, 0, 120, 50},
               {70, 20, 60, 10}},
          Case{
              R"(<svg stroke-width="9" width='32px' height='16px'>)", {32, 16}, {0, 0, 32, 16}, {0, 0, 0, 0}},
          Case{R"(<svg viewBox="0,0,30,40">)", {30, 40}, {0, 0, 30, 40}, {0, 0, 0, 0}}}) {
        const Pictures::Drawing drawing = Pictures::ReadDrawing(std::string(c.head) + "</svg>");
        EXPECT_EQ(drawing.size, c.size) << c.head;
        EXPECT_EQ(drawing.view, c.view) << c.head;
        EXPECT_EQ(drawing.border, c.border) << c.head;
    }
    for (const char* broken :
         {"", "<svg", "<svg width=\"5\" height=\"0\"></svg>", "<svg width=\"5\" height=\"5\"><path"}) {
        EXPECT_THROW(Pictures::ReadDrawing(broken), std::runtime_error) << broken;
    }
}

} // namespace
