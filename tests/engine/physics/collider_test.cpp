/*
 * Checks which colliders a point or a ball finds, and how placing, turning and scaling an object
 * changes its collider's outline. Place makes an object with one collider, and the tests query it
 * without stepping a frame, so changes must count at once.
 */
#include "engine/physics/collider.h"
#include "engine/scene/scene_object.h"

#include <cmath>

#include "engine/scene/layers.h"
#include "tests/support/engine_test.h"

using namespace Engine;

class ColliderTest : public EngineTest {
protected:
    template <class Shape = BoxCollider> static Ref<Shape> Place(Vec3 position, int layer = Layers::kItem) {
        const auto object = SceneObject::Create("piece");
        object->SetLayer(layer);
        object->SetPosition(position);
        return object->Add<Shape>();
    }
};

TEST_F(ColliderTest, GivesTheOneNearestToTheCameraOnTheLayer) {
    // The lower z is nearer to the camera, and of two at the same depth the newer wins. The point
    // at 0.2 lies in all three pieces, that at -0.4 only in the resting one. The square is nearest
    // of all, but on another layer.
    const auto resting = Place({0, 0, -0.2f});
    const auto dragged = Place({0.5f, 0, -0.3f});
    const auto newer = Place({0.5f, 0, -0.3f});
    const auto square = Place({0, 0, -5}, Layers::kSquare);
    EXPECT_EQ(Physics::OverlapPoint({-0.4f, 0}, Layers::kItem), resting);
    EXPECT_EQ(Physics::OverlapPoint({0.2f, 0}, Layers::Named("Item")), newer);
    newer->SetEnabled(false);
    EXPECT_EQ(Physics::OverlapPoint({0.2f, 0}, Layers::kItem), dragged);
    dragged->Node().SetActive(false);
    EXPECT_EQ(Physics::OverlapPoint({0.2f, 0}, Layers::kItem), resting);
    Destroy(Ref<SceneObject>(&resting->Node()));
    EXPECT_FALSE(Physics::OverlapPoint({0.2f, 0}, Layers::kItem));
    EXPECT_EQ(Physics::OverlapPoint({0.2f, 0}, Layers::kSquare), square);
}

TEST_F(ColliderTest, FollowsItsObjectsPlacement) {
    const auto box = Place({10, 0, 0});
    // Around x = 10 this reaches from 8 to 12, and half a unit up and down. The quarter turn swaps
    // the two, so x then ends at 10.5 and y at 2.
    box->size = {4, 1};
    EXPECT_TRUE(box->Contains({11.9f, 0.4f}));
    EXPECT_FALSE(box->Contains({11.9f, 0.6f}));
    box->Node().SetLocalEuler({0, 0, 90});
    EXPECT_TRUE(box->Contains({10.4f, 1.9f}));
    EXPECT_FALSE(box->Contains({11.9f, 0.4f}));
    box->Node().SetLocalEuler({0, -180, 0});
    EXPECT_TRUE(box->Contains({11.9f, 0.4f}));
    // A scale of zero leaves no area, so not even the centre is inside.
    box->Node().SetLocalScale({1, 0, 1});
    EXPECT_FALSE(box->Contains({10, 0}));

    const auto circle = Place<CircleCollider>({0, 0, 0});
    circle->Node().SetLocalScale(2);
    EXPECT_TRUE(circle->Contains({0.7f, 0.7f}));
    EXPECT_FALSE(circle->Contains({0.8f, 0.8f}));
}

TEST_F(ColliderTest, LeavesNoGapBetweenNeighbors) {
    constexpr float kWidth = 0.9f;
    const auto row = SceneObject::Create("row");
    row->SetPosition({-0.3f, 0.7f, 0});
    for (int i = 0; i < 9; ++i) {
        const auto piece = Place({0, 0, 0});
        piece->size = {kWidth, kWidth};
        piece->Node().SetParent(row);
        piece->Node().SetLocalPosition({static_cast<float>(i) * kWidth, 0, 0});
    }
    for (int i = 0; i < 8; ++i) {
        // Neighbours share this edge, for i = 0 at -0.3 + 0.45 = 0.15. Rounding may move it a hair
        // to either side, so the floats next to it are tried too.
        const float between = -0.3f + (static_cast<float>(i) + 0.5f) * kWidth;
        for (const float x : {std::nextafter(between, -9.0f), between, std::nextafter(between, 9.0f)})
            EXPECT_TRUE(Physics::OverlapPoint({x, 0.7f}, Layers::kItem)) << i;
    }
}

TEST_F(ColliderTest, IsTouchedByABall) {
    const auto box = Place({0, 0, 1});
    const auto circle = Place<CircleCollider>({3, 0, 0}, Layers::kSquare);
    EXPECT_EQ(Physics::OverlapSphere({0, 0, 0}, 1.01f), std::vector<Ref<Collider>>{box});
    // The circle's centre is 3 away, but its rim is nearer, so 2.6 is enough.
    EXPECT_EQ(Physics::OverlapSphere({0, 0, 0}, 2.6f), (std::vector<Ref<Collider>>{box, circle}));
    EXPECT_TRUE(Physics::OverlapSphere({0, 0, 0}, 0.9f).empty());
}
