/*
 * Flies an object along Bezier paths and checks the curve, the time it takes and that the arrival
 * action runs once with the right place. Init() sets up path and action, and OnUpdate() has to be
 * called each frame to move the flyer. Fly() does both and returns the frames used; it doesn't set
 * arrivals back, so it suits one flight per test.
 */
#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "match3/destruction/effects/bezier2.h"
#include "match3/destruction/effects/bezier3.h"
#include "tests/support/framework_test.h"

using namespace Match3Engine;

namespace {

class Flight : public FrameworkTest {
protected:
    Flight() {
        const auto camera = SceneObject::Create("Main Camera");
        camera->SetTag("MainCamera");
        camera->Add<Engine::Camera>()->SetOrthographicSize(7.5f);
        flyer = SceneObject::Create("Flyer");
        target = SceneObject::Create("Target");
    }

    // Frames until the action runs.
    int Fly(BezierBase& path, int atMost = 1000) {
        int frames = 0;
        path.Init(flyer, target, [this](Vec3 place) {
            reached = place;
            ++arrivals;
        });
        for (; !arrivals && frames < atMost; ++frames) {
            path.OnUpdate();
            Step();
        }
        return frames;
    }

    static void ExpectNear(Vec3 place, Vec3 expected) { EXPECT_LT(glm::distance(place, expected), 1e-3f); }

    Ref<SceneObject> flyer, target;
    Vec3 reached{0, 0, 0};
    int arrivals = 0;
};

} // namespace

TEST_F(Flight, BendsToTheSideWhereTheScreenHasRoom) {
    struct Case {
        Vec2 start, control;
    };
    for (const Case& one : {Case{{-3, 0}, {-3, -5}}, Case{{-3, -7}, {-3, -2}}}) {
        Bezier2 path;
        flyer->SetPosition(Vec3(one.start, 4));
        // The depths 4 and -2 don't enter the curve, which lies at z 0. From (-3, -7) it bends up
        // to -2, as five down would be -12, off the screen.
        target->SetPosition(Vec3(one.start + Vec2(5, 0), -2));
        path.Init(flyer, target, {});
        ExpectNear(path.ControlPoint(), Vec3(one.control, 0));
        ASSERT_EQ(path.Points().size(), 50u);
        ExpectNear(path.Points().front(), Vec3(one.start, 0));
        // The last of the 50 points is at t = 0.98. Start and control share their x, so x moves by
        // 5 * t * t = 4.802, and the path ends just short of the target.
        EXPECT_NEAR(path.Points().back().x, one.start.x + 5 * 0.98f * 0.98f, 1e-3f);
    }
}

TEST_F(Flight, GoesFromPointToPointEverFasterAndArrivesOnce) {
    Bezier2 path;
    target->SetPosition({5, 0, 0});
    EXPECT_GE(Fly(path), 49);
    ExpectNear(reached, path.Points().back());
    ExpectNear(flyer->Position(), path.Points().back());
    float way = 0;
    for (size_t i = 1; i < path.Points().size(); ++i)
        way += glm::distance(path.Points()[i - 1], path.Points()[i]);
    // The end speed follows v * v = v0 * v0 + 2 * a * s, with 50 at the start and an acceleration
    // of 100.
    EXPECT_NEAR(path.Speed(), std::sqrt(2500 + 200 * way), 0.1f);
    // It looks where it flies: at the end, to the right and up to the target.
    const Vec3 up = flyer->Rotation() * Vec3(0, 1, 0);
    EXPECT_GT(up.x, 0.5f);
    EXPECT_GT(up.y, 0.1f);
    path.OnUpdate();
    Step(5);
    EXPECT_EQ(arrivals, 1);
}

TEST_F(Flight, TakesAsLongOnASlowMachine) {
    Bezier2 path;
    target->SetPosition({5, 0, 0});
    path.Init(flyer, target, [this](Vec3 place) { reached = place, ++arrivals; });
    int frames = 0;
    for (; path.IsFlying() && frames < 49; ++frames) {
        Step(1, 0.1);
        path.OnUpdate();
    }
    EXPECT_EQ(arrivals, 1);
    // 49 steps at 60 a second take about 0.82 seconds; the result may be off by two frames of 0.1.
    EXPECT_NEAR(frames * 0.1, 49 / 60.0, 0.21);
    ExpectNear(reached, path.Points().back());
}

TEST_F(Flight, EndsEvenIfItsActionFails) {
    Bezier2 path;
    target->SetPosition({1, 0, 0});
    path.Init(flyer, target, [](Vec3) { throw std::runtime_error("no landing"); });
    // 80 updates are more than the flight needs. What the action throws must end in the log and
    // not get out of OnUpdate().
    for (int i = 0; i < 80; ++i) {
        path.OnUpdate();
        Step();
    }
    EXPECT_FALSE(path.IsFlying());
    EXPECT_TRUE(Logged("Error:no landing"));
}

TEST_F(Flight, MayFollowATargetThatMoves) {
    MonkeyMissileFlyBezier3Controller path;
    target->SetPosition({5, 0, 0});
    path.Init(flyer, target, [this](Vec3 place) { reached = place, ++arrivals; });
    for (int i = 0; i < 600 && !arrivals; ++i) {
        // The target moves before the update, so on arrival it is still where the path last saw
        // it.
        target->SetPosition(target->Position() + Vec3(0, 0.02f, 0));
        path.OnUpdate();
        EXPECT_LE(path.Speed(), 20);
        Step();
    }
    EXPECT_EQ(arrivals, 1);
    ExpectNear(reached, target->Position());
}
