/*
 * Puts looks on objects and checks, by reading pixels and asking for hits, that picture, touch and
 * mask follow them while the object's own transform stays as it was. Show gives an object an
 * offset, a scale, an opacity or a refusal of touches. Several looks can act on one object
 * together, and calling Show again replaces only what that same look showed before. A look ends
 * when it is cleared, destroyed or shown on another object.
 */
#include "engine/scene/look.h"

#include "engine/backend/pictures.h"
#include "engine/backend/window.h"
#include "engine/render/sprite_mask.h"
#include "engine/render/sprite_renderer.h"
#include "engine/ui/mask.h"
#include "tests/support/ui_test.h"

using namespace Engine;

namespace {

class LookTest : public UiTest {
protected:
    // On black, the red channel tells how much of a white picture is seen: 255 for all of it, 128
    // for half, 0 for none.
    LookTest() { camera->SetBackground(Color::Black()); }
    ~LookTest() override { Window::Close(); }

    static int RedAt(Vec2 place) { return Renderer::ReadScreen(Vector2Int(OnScreen(place)), {1, 1}).rgba[0]; }
    // The base class is built before this member, so MakeNode can already be used here.
    const Ref<SceneObject> box = MakeNode("Box", {100, 0}, {200, 200});
};

TEST_F(LookTest, MovesPictureTouchAndMaskTogetherButNotTheObject) {
    // At half size the mask covers 50 to 150 across. The image, then 200 wide around 125, fills it
    // completely.
    box->SetLocalScale(0.5f);
    box->Add<Mask>();
    const auto image = MakeImage("Image", {50, 0}, {400, 400}, box);
    const Vec3 place = image->Position();
    EXPECT_EQ(255, RedAt({60, 0}));

    Look slide, grow;
    slide.Show(*box, {.offset = {0, 300}});
    // The two looks combine: the mask's 100 units double around the box's place at x = 100, and
    // the other look lifts them by 300.
    grow.Show(*box, {.scale = 2, .opacity = 0.5f});
    // The mask is seen from 0 to 200 now, and from 200 to 400 in height.
    const struct {
        Vec2 at;
        bool isSeen;
    } cases[]{{{10, 300}, true},   {{190, 300}, true},  {{100, 390}, true}, {{-10, 300}, false},
              {{210, 300}, false}, {{100, 410}, false}, {{60, 0}, false}};
    for (const auto& c : cases) {
        EXPECT_NEAR(c.isSeen ? 128 : 0, RedAt(c.at), 1) << c.at.x << " " << c.at.y;
        EXPECT_EQ(c.isSeen ? "Image" : "", Hits(c.at)) << c.at.x << " " << c.at.y;
    }
    EXPECT_EQ(place, image->Position());
    EXPECT_EQ(Vec3(0.5f), box->LocalScale());
    const Vec2 there = ToScreen(*image->Rect(), {10, 20}, camera);
    // The way to the screen takes the looks in and the way back takes them out, so the 20 must
    // return.
    EXPECT_NEAR(20, FromScreen(*image->Rect(), there, camera)->y, 0.01f);

    // This replaces all that grow showed, so scale and opacity are back at their defaults and the
    // picture is fully white. The offset of slide stays.
    grow.Show(*box, {.isTouchable = false});
    EXPECT_EQ("", Hits({100, 300}));
    EXPECT_EQ(255, RedAt({100, 300}));
    grow.Show(*box, {.opacity = 0});
    EXPECT_EQ(0, RedAt({100, 300}));
}

TEST_F(LookTest, MovesSpritesAndTheirMasksInTheWorld) {
    Texture texture(1, 1, std::array<uint8_t, 4>{255, 255, 255, 255});
    const auto sprite = Sprite::Of(&texture);
    const auto board = SceneObject::Create("Board");
    const auto piece = SceneObject::Create("Piece", board);
    piece->SetLocalScale(200); // two units wide
    piece->Add<SpriteRenderer>()->SetSprite(sprite.get());
    // On this layer the piece is cut by the window's mask: it is seen at 0.4 units from the middle
    // but not at 0.6, though it reaches 1 unit itself.
    piece->Get<SpriteRenderer>()->SetSortingLayer("Item mask");
    SceneObject::Create("Window", board)->Add<SpriteMask>();
    // Pixels in one world unit: the orthographic size is half the height of the view.
    const float unit = Renderer::ScreenSize().y / 2 / camera->OrthographicSize();
    EXPECT_EQ(255, RedAt({0.4f * unit, 0}));
    EXPECT_EQ(0, RedAt({0.6f * unit, 0}));

    Look slide;
    // The offset counts in world units here, so the edge of the mask moves from 0.5 to 2.5.
    slide.Show(*board, {.offset = {2, 0}});
    EXPECT_EQ(0, RedAt({0.4f * unit, 0}));
    EXPECT_EQ(255, RedAt({2.4f * unit, 0}));
    EXPECT_EQ(0, RedAt({2.6f * unit, 0}));
}

TEST_F(LookTest, EndsWithItsOwnerOrTheObject) {
    MakeImage("Image", {0, 0}, {200, 200}, box);
    Look stays;
    {
        Look ends;
        ends.Show(*box, {.offset = {0, 300}});
        stays.Show(*box, {.isTouchable = false});
        EXPECT_EQ("", Hits({100, 300}));
    }
    stays.Clear();
    // The offset went with the inner look at the end of its block, and Clear gives the touches
    // back, so the image is hit at its old place.
    EXPECT_EQ("Image", Hits({100, 0}));

    // An effect that moves on to another object leaves nothing behind.
    const auto other = MakeImage("Other", {-200, 0}, {100, 100});
    stays.Show(*box, {.offset = {0, 300}});
    stays.Show(*other, {.offset = {0, -300}});
    EXPECT_FALSE(box->HasLook());
    EXPECT_FALSE(Instantiate(other, canvas)->HasLook()) << "not copied";
    Destroy(other);
    Step();
    // The look was last shown on an object that has since been destroyed, and it must still be
    // usable on another.
    stays.Show(*box, {.offset = {0, 300}});
    EXPECT_EQ("Image", Hits({100, 300}));
}

} // namespace
