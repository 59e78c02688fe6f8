/*
 * Checks how a camera converts points between world, screen and viewport, which camera counts as
 * the main one, and which part of a window the game fills. The camera tests build their cameras in
 * a scene, while the last one needs only a calculation.
 */
#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"

#include "engine/backend/window.h"
#include "engine/render/render_texture.h"
#include "tests/support/engine_test.h"

namespace {

using namespace Engine;

class CameraTest : public EngineTest {
protected:
    static Ref<Camera> Add(const char* name, Vec3 position, float size) {
        const auto camera = SceneObject::Create(name)->Add<Camera>();
        camera->Node().SetLocalPosition(position);
        camera->SetOrthographicSize(size);
        return camera;
    }
    static void ExpectNear(Vec3 a, Vec3 b) {
        EXPECT_LT(glm::length(a - b), 2e-3f) << a.x << ' ' << a.y << ' ' << a.z;
    }
};

TEST_F(CameraTest, ConvertsBetweenWorldScreenAndViewport) {
    // Without a window the screen has 750 x 1334 pixels, so 7.5 units are 667 of them.
    const auto camera = Add("camera", {1, 2, -10}, 7.5f);
    const float pixels = 667 / 7.5f;
    // The third number is the distance in front of the camera: from z = -10 to -0.2 it is 9.8.
    ExpectNear(camera->WorldToScreen({1, 2, -0.2f}), {375, 667, 9.8f});
    ExpectNear(camera->WorldToScreen({2, 1, 0}), {375 + pixels, 667 - pixels, 10});
    ExpectNear(camera->WorldToViewport({1, 9.5f, 0}), {0.5f, 1, 10});
    ExpectNear(camera->ScreenToWorld({0, 0, 10}), {1 - 375 / pixels, 2 - 7.5f, 0});
    camera->Node().SetLocalEuler({0, 0, 90});
    // After the quarter turn the camera's right is the world's up, so one unit higher shows as one
    // unit to the right.
    ExpectNear(camera->WorldToScreen({1, 3, 0}), {375 + pixels, 667, 10});
    ExpectNear(camera->ScreenToWorld(camera->WorldToScreen({3, -4, 5})), {3, -4, 5});

    RenderTexture square(100, 100);
    camera->SetTarget(&square);
    EXPECT_EQ(camera->Aspect(), 1);
}

TEST_F(CameraTest, TheMainOneIsTaggedOrElseDrawsFirst) {
    EXPECT_FALSE(Camera::Main());
    const auto ui = Add("ui", {0, 0, 0}, 5), board = Add("board", {0, 0, 0}, 5);
    ui->SetDepth(2);
    board->SetDepth(1);
    Add("beside the game", {0, 0, 0}, 5)->SetCoversWindow(true);
    // Without a tag the lower depth wins, 1 before 2. The camera that covers the window doesn't
    // compete.
    EXPECT_EQ(Camera::Main(), board);
    ui->Node().SetTag("MainCamera");
    EXPECT_EQ(Camera::Main(), ui);
    ui->SetEnabled(false);
    EXPECT_EQ(Camera::Main(), board);
}

TEST(Window, GameFillsPhoneShapesAndLeavesBarsBesideOthers) {
    struct Case {
        Vector2Int window, min, size;
    };
    // The shape may go from 3:4 to 3:7. At 1920 x 1080 the height allows a width of 810, with bars
    // of 555 on both sides. At 300 x 1000 the width allows a height of 700, with bars of 150.
    for (const auto& [window, min, size] :
         {Case{{750, 1334}, {0, 0}, {750, 1334}}, Case{{900, 1200}, {0, 0}, {900, 1200}},
          Case{{900, 2100}, {0, 0}, {900, 2100}}, Case{{1920, 1080}, {555, 0}, {810, 1080}},
          Case{{300, 1000}, {0, 150}, {300, 700}}}) {
        EXPECT_EQ(Window::PlayAreaIn(window).min, min) << window.x;
        EXPECT_EQ(Window::PlayAreaIn(window).size, size) << window.x;
    }
}

} // namespace
