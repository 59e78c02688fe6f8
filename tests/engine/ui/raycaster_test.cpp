/*
 * Asks what a touch at a given place would reach and checks both the choice and the order. Hits
 * returns the names found, the topmost first, so one string covers sorting between canvases,
 * switched-off parts, masks and filters. MakeCanvas builds nested canvases with an order and a
 * raycaster of their own. Changes are checked right after they are made, with no frame between, so
 * the answers must always follow the current state of the scene.
 */
#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/mask.h"
#include "tests/support/ui_test.h"

using namespace Engine;

namespace {

class RaycasterTest : public UiTest {
protected:
    Ref<SceneObject> MakeCanvas(const std::string& name, int order, Ref<SceneObject> parent = {}) {
        const auto node = MakeNode(name, {0, 0}, {200, 200}, parent);
        const auto nested = node->Add<Canvas>();
        // Without this the sorting order has no effect and the canvas sorts by its place among the
        // objects.
        nested->SetOverrideSorting(true);
        nested->SetSortingOrder(order);
        // A raycaster answers only for its own canvas, so images on a canvas without one wouldn't
        // be found.
        node->Add<Raycaster>();
        return node;
    }
};

TEST_F(RaycasterTest, FillsTheScreenWithTheRootCanvas) {
    EXPECT_EQ(Vec2(750, 1334), canvas->Rect()->Size());
    const auto corners = canvas->Rect()->WorldCorners();
    // Corner 0 is the bottom left and corner 2 the top right, in pixels counted from the bottom of
    // the screen.
    EXPECT_NEAR(0, ToScreen(corners[0], camera).x, 0.01f);
    EXPECT_NEAR(1334, ToScreen(corners[2], camera).y, 0.01f);

    // Half the resolution on the same screen gives a canvas of half as many units each way, and
    // the size is right at once.
    canvas->Get<CanvasScaler>()->SetReferenceResolution({375, 667});
    EXPECT_EQ(Vec2(375, 667), canvas->Rect()->Size());
}

TEST_F(RaycasterTest, FindsTheTopmostFirstAcrossNestedCanvases) {
    MakeImage("Back", {0, 0}, {100, 100});
    const auto high = MakeCanvas("High", 10);
    const auto highImage = MakeImage("HighImage", {0, 0}, {100, 100}, high);
    MakeImage("Child", {0, 0}, {100, 100}, highImage);
    MakeImage("TwinA", {0, 0}, {100, 100}, MakeCanvas("A", 5));
    const auto twin = MakeCanvas("B", 5);
    MakeImage("TwinB", {0, 0}, {100, 100}, twin);
    MakeImage("Front", {0, 0}, {100, 100});
    // Canvases with a higher order come first: 10, then the two with 5, then the images of the
    // root canvas. Between equals the later object lies on top, and a child lies above its parent.
    EXPECT_EQ("Child HighImage TwinB TwinA Front Back", Hits({0, 0}));

    // Without an order of its own a canvas stands where its object does.
    high->Get<Canvas>()->SetOverrideSorting(false);
    // High was made after Back and before Front, so its images now come between those two.
    EXPECT_EQ("TwinB TwinA Front Child HighImage Back", Hits({0, 0}));
    // Equal orders are drawn in the order of the objects.
    twin->MoveToBack();
    EXPECT_EQ("TwinA TwinB Front Child HighImage Back", Hits({0, 0}));
    EXPECT_EQ("", Hits({60, 0}));
}

TEST_F(RaycasterTest, PassesOverWhatCantBeTouched) {
    const auto panel = MakeCanvas("Panel", 1);
    const auto image = MakeImage("Image", {0, 0}, {100, 100}, panel);
    const auto isFound = [&] { return Hits({0, 0}) == "Image"; };
    ASSERT_TRUE(isFound());

    // Switches one thing off and on again. Each check ends with the image touchable, so a failure
    // in the next one comes from its own setting.
    const auto check = [&](const char* what, auto set) {
        set(false);
        EXPECT_FALSE(isFound()) << what;
        set(true);
        EXPECT_TRUE(isFound()) << what;
    };
    check("inactive", [&](bool on) { panel->SetActive(on); });
    check("not a target", [&](bool on) { image->Get<Image>()->SetRaycastTarget(on); });
    check("disabled graphic", [&](bool on) { image->Get<Image>()->SetEnabled(on); });
    check("disabled raycaster", [&](bool on) { panel->Get<Raycaster>()->SetEnabled(on); });
    check("disabled canvas", [&](bool on) { panel->Get<Canvas>()->SetEnabled(on); });
    // The group is added once, when the lambda is made. It sits on the root canvas, so its setting
    // must reach down into the nested one.
    check("transparent group",
          [group = canvas->Add<CanvasGroup>()](bool on) { group->SetBlocksRaycasts(on); });
    // Invisible ones are touched all the same.
    image->Get<Image>()->SetAlpha(0);
    image->SetLayer(10);
    EXPECT_TRUE(isFound());

    std::vector<RaycastHit> hits;
    panel->Get<Raycaster>()->SetEnabled(false);
    panel->Get<Raycaster>()->Raycast(OnScreen({0, 0}), hits);
    EXPECT_EQ("Image", Names(hits)) << "asked itself, a raycaster answers even while it is off";

    // A destroyed panel is gone from the hits at once, without waiting for a frame.
    Destroy(panel);
    EXPECT_EQ("", Hits({0, 0}));
}

TEST_F(RaycasterTest, AsksOneRaycasterOnlyForItsOwnCanvas) {
    const auto outer = MakeCanvas("Outer", 1);
    MakeImage("Own", {0, 0}, {100, 100}, outer);
    // The nested image lies below Outer in the tree and above it in order, but it belongs to the
    // inner canvas, so Outer's raycaster leaves it out.
    MakeImage("Nested", {0, 0}, {100, 100}, MakeCanvas("Inner", 2, outer));
    std::vector<RaycastHit> hits;
    outer->Get<Raycaster>()->Raycast(OnScreen({0, 0}), hits);
    EXPECT_EQ("Own", Names(hits));
}

TEST_F(RaycasterTest, StaysWithinMasks) {
    const auto window = MakeNode("Window", {0, 0}, {100, 100});
    window->Add<Mask>();
    // The image reaches 200 to each side and the window only 50, so 40 is a hit and 60 is cut
    // away.
    MakeImage("Wide", {0, 0}, {400, 50}, window);
    EXPECT_EQ("Wide", Hits({40, 0}));
    EXPECT_EQ("", Hits({60, 0}));
}

class Hole : public Component, public IRaycastFilter {
public:
    Vec2 place;
    // Both places are in screen pixels. Within 20 pixels the answer is false, and the touch goes
    // on to what lies below.
    bool IsRaycastLocationValid(Vec2 point, const Ref<Camera>&) override {
        return glm::distance(point, place) > 20;
    }
};

TEST_F(RaycasterTest, LetsTouchesThroughWhereAFilterSaysSo) {
    MakeImage("Below", {0, 0}, {300, 300});
    // OnScreen turns the canvas place into pixels, as the filter compares it with a point on the
    // screen. The first touch is 5 units from the hole's middle, the second 100.
    MakeImage("Dark", {0, 0}, {300, 300})->Add<Hole>()->place = OnScreen({50, 0});
    EXPECT_EQ("Below", Hits({55, 0}));
    EXPECT_EQ("Dark Below", Hits({-50, 0}));
}

} // namespace
