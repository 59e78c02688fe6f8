/*
 * Checks how a rectangle's place and size follow from anchors, pivot, anchored position and size
 * delta, and what happens to them when the parent is resized or exchanged. Expected values are
 * worked out by hand in the parent's space or compared on the screen through the fixture's camera.
 * The later tests convert points from a rectangle to the screen and back, including rectangles
 * that are turned, flattened or seen from the side.
 */
#include "engine/scene/scene_object.h"
#include "tests/support/ui_test.h"

using namespace Engine;

namespace {

void ExpectNear(Vec2 expected, Vec2 actual, const std::string& what) {
    EXPECT_NEAR(expected.x, actual.x, 0.01f) << what;
    EXPECT_NEAR(expected.y, actual.y, 0.01f) << what;
}

class RectTransformTest : public UiTest {};

TEST_F(RectTransformTest, HangsOnItsAnchors) {
    // Inside a parent of 400 x 200 whose own pivot is its bottom left corner.
    const auto parent = MakeNode("Parent", {0, 0}, {400, 200});
    parent->Rect()->SetPivot({0, 0});
    // Size is the span between the anchors plus sizeDelta; the pivot sits at its own fraction of
    // that span, moved by position. "centred" has no span: (200, 100) plus (10, -20) gives (210,
    // 80), and half of 100 x 50 less is (160, 55). "rim" spans 400 x 200, so -20 leaves 380 x 180
    // from (10, 10). "bottom bar" spans 400 in width only: 400 - 100 = 300, with its pivot at
    // (200, 8).
    const struct {
        const char* what;
        Vec2 anchorMin, anchorMax, pivot, position, sizeDelta;
        Vec2 localPosition, size, bottomLeft; // in the parent's space
    } cases[]{
        {"centred", {.5, .5}, {.5, .5}, {.5, .5}, {10, -20}, {100, 50}, {210, 80}, {100, 50}, {160, 55}},
        {"top right", {1, 1}, {1, 1}, {1, 1}, {-5, -5}, {30, 30}, {395, 195}, {30, 30}, {365, 165}},
        {"rim", {0, 0}, {1, 1}, {.5, .5}, {0, 0}, {-20, -20}, {200, 100}, {380, 180}, {10, 10}},
        {"right half", {.5, 0}, {1, 1}, {0, 1}, {0, 0}, {0, 0}, {200, 200}, {200, 200}, {200, 0}},
        {"bottom bar", {0, 0}, {1, 0}, {.5, 0}, {0, 8}, {-100, 40}, {200, 8}, {300, 40}, {50, 8}},
    };
    for (const auto& c : cases) {
        const auto node = MakeNode("Node", c.position, c.sizeDelta, parent);
        RectTransform& rect = *node->Rect();
        rect.SetAnchors(c.anchorMin, c.anchorMax);
        rect.SetPivot(c.pivot);
        ExpectNear(c.localPosition, node->LocalPosition(), c.what);
        ExpectNear(c.size, rect.Size(), c.what);
        // LocalRect is measured from the node's pivot, so adding the local position turns its
        // corner into the parent's space.
        ExpectNear(c.bottomLeft, Vec2(node->LocalPosition()) + rect.LocalRect().min, c.what);
        // Writing the place it has changes nothing; writing another moves the anchored position along.
        node->SetLocalPosition(node->LocalPosition() + Vec3(7, 3, 0));
        ExpectNear(c.position + Vec2(7, 3), rect.AnchoredPosition(), c.what);
    }
}

TEST_F(RectTransformTest, FollowsItsParentsSizeAlsoWhileInactive) {
    const auto parent = MakeNode("Parent", {0, 0}, {200, 200});
    // Anchored to the parent's top right corner, which lies at (100, 100) from the centre of a 200
    // x 200 parent and at (200, 150) once that is 400 x 300.
    const auto corner = MakeNode("Corner", {0, 0}, {10, 10}, parent);
    corner->Rect()->SetAnchors({1, 1}, {1, 1});
    const auto leaf = MakeNode("Leaf", {0, 0}, {0, 0}, corner);
    // Nothing below runs a frame or switches the parent on again, so the new size has to reach the
    // leaf even though the whole branch is inactive.
    parent->SetActive(false);
    const Vec2 before = OnScreen({100, 100});
    ExpectNear(before, ToScreen(leaf->Position(), camera), "before");
    parent->Rect()->SetSize({400, 300});
    ExpectNear(OnScreen({200, 150}), ToScreen(leaf->Position(), camera), "after");
}

TEST_F(RectTransformTest, KeepsItsPlaceInTheWorldUnderANewParent) {
    const auto from = MakeNode("From", {-100, 50}, {300, 300});
    const auto to = MakeNode("To", {120, 40}, {80, 500});
    // Scale, rotation and a different size together make sure that the new local values really
    // have to be computed.
    to->SetLocalScale(2);
    to->SetLocalEuler({0, 0, 90});
    const auto node = MakeNode("Node", {12, 34}, {50, 20}, from);
    node->Rect()->SetAnchors({0, 1}, {0, 1});
    const auto before = node->Rect()->WorldCorners();
    node->SetParent(to);
    const auto after = node->Rect()->WorldCorners();
    // Compares four corners and not just the position, because a wrong scale or angle would leave
    // the pivot in place.
    for (size_t i = 0; i < 4; ++i) {
        ExpectNear(ToScreen(before[i], camera), ToScreen(after[i], camera), "corner " + std::to_string(i));
    }
    // Without keeping it, what was authored stays: here the offset from the parent's top left corner.
    const Vec2 offset = node->Rect()->AnchoredPosition();
    node->SetParent(from, false);
    EXPECT_EQ(offset, node->Rect()->AnchoredPosition());
}

TEST_F(RectTransformTest, FindsItsPointsOnTheScreenAndBack) {
    const auto node = MakeNode("Node", {100, -200}, {60, 40});
    // With a depth scale of 0 the node's matrix has no inverse, so the way back from the screen
    // cannot rely on one. The half turn below shows the rectangle from behind as well.
    node->SetLocalScale({2, 3, 0}); // flat in depth
    node->SetLocalEuler({0, 180, 90});
    const Vec2 screen = ToScreen(node->ToWorld({7, -5, 0}), camera);
    ExpectNear({7, -5}, FromScreen(*node->Rect(), screen, camera).value(), "there and back");
    ExpectNear(OnScreen({100, -200}), ToScreen(node->Position(), camera), "centre");

    const auto fine = MakeNode("Fine", {0, 300}, {60, 40});
    fine->SetLocalScale(0.01f);
    // At a scale of 0.01, 30,000 units are 300 in the world. The tolerance of 5 units is therefore
    // only 0.05 there.
    const Vec2 top = ToScreen(fine->ToWorld({0, 30'000, 0}), camera);
    EXPECT_NEAR(FromScreen(*fine->Rect(), top, camera)->y, 30'000, 5)
        << "where a unit is far less than a pixel";

    // Turned by 90 degrees the rectangle is a mere line on the screen, and no single point of it
    // answers to a screen position. The result has to be empty, as it is for a width scaled to 0.
    node->SetLocalEuler({0, 90, 0});
    EXPECT_FALSE(FromScreen(*node->Rect(), screen, camera)) << "seen edge-on";
    node->SetLocalEuler({0, 0, 0});
    node->SetLocalScale({0, 1, 1});
    EXPECT_FALSE(FromScreen(*node->Rect(), screen, camera)) << "scaled to nothing";
}

TEST_F(RectTransformTest, GivesItsCornersFromTheBottomLeftClockwise) {
    const auto corners = MakeNode("Node", {0, 0}, {20, 10})->Rect()->WorldCorners();
    // A 20 x 10 rectangle around its pivot reaches 10 to each side and 5 up and down. The order is
    // bottom left, top left, top right, bottom right.
    const Vec2 expected[]{{-10, -5}, {-10, 5}, {10, 5}, {10, -5}};
    for (size_t i = 0; i < 4; ++i)
        ExpectNear(OnScreen(expected[i]), ToScreen(corners[i], camera), std::to_string(i));
}

} // namespace
