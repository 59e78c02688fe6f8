/*
 * Checks that a label in the UI stands over a point of the world. Points are given as fractions of
 * the world camera's view and read back as fractions of the UI camera's view, so the two compare
 * directly. The binding component sits on an object of its own and places the label as frames
 * pass, which is why a Step comes between a change and its check.
 */
#include "framework/ui/world/world_ui.h"

#include "engine/render/camera.h"
#include "framework/ui/world/world_mgr.h"
#include "tests/framework/ui/panel_test.h"

using namespace Tovin;
using Engine::Vec3;

class WorldUITest : public PanelTest {
protected:
    WorldUITest() {
        Install();
        world = SceneObject::Create("WorldCamera")->Add<Engine::Camera>();
        world->Node().SetTag("MainCamera");
        label = SceneObject::Create("Label", UIMgr::S->uiRoot()->panelRoot());
        binding = SceneObject::Create("Binding");
    }
    // Where the label stands on the screen, as fractions of it.
    Vec3 SeenAt() const { return UIMgr::S->uiRoot()->uiCamera()->WorldToViewport(label->Position()); }
    Vec3 PointAt(float x, float y) const { return world->ViewportToWorld({x, y, 1}); }

    Ref<Engine::Camera> world;
    Ref<SceneObject> label, binding;
};

TEST_F(WorldUITest, FollowsAnObjectAsLongAsItIsNearTheScreen) {
    const Ref<SceneObject> walker = SceneObject::Create("Walker");
    walker->SetPosition(PointAt(0.25f, 0.5f));
    const auto follow = binding->Add<WorldUIBindTransform>();
    follow->SetFollowTransform(walker); // nothing to place yet
    follow->SetTargetUI(label);
    Step();
    EXPECT_NEAR(SeenAt().x, 0.25f, 0.001f);

    follow->SetUiOffset({0, 40, 0});
    Step();
    const Vec3 raised = label->LocalPosition();
    Step(5);
    EXPECT_EQ(label->LocalPosition(), raised) << "the offset adds up";

    // A little outside the screen is still followed. At -0.3 the label stays behind at -0.1 until
    // SetDirty forces a placing.
    walker->SetPosition(PointAt(-0.1f, 0.5f));
    Step();
    EXPECT_NEAR(SeenAt().x, -0.1f, 0.001f);
    walker->SetPosition(PointAt(-0.3f, 0.5f));
    Step();
    EXPECT_NEAR(SeenAt().x, -0.1f, 0.001f);
    follow->SetDirty();
    Step();
    EXPECT_NEAR(SeenAt().x, -0.3f, 0.001f);

    Engine::Destroy(walker);
    // With nothing left to follow, even a forced placing leaves the label where it was.
    follow->SetDirty();
    Step(2);
    EXPECT_NEAR(SeenAt().x, -0.3f, 0.001f);
}

TEST_F(WorldUITest, StaysOverAPlaceWhenTheCameraMoves) {
    const auto follow = binding->Add<WorldUIBindPos>();
    follow->SetTargetUI(label);
    follow->SetFollowPosition(PointAt(0.5f, 0.5f));
    Step();
    EXPECT_NEAR(SeenAt().x, 0.5f, 0.001f);
    // The place stays put while the camera goes right, so the label slides left.
    world->Node().SetPosition(world->Node().Position() + Vec3(1, 0, 0));
    Step();
    EXPECT_LT(SeenAt().x, 0.45f);
}

TEST_F(WorldUITest, TheWorldsRootIsFoundOnce) {
    const auto root = SceneObject::Create("World")->Add<WorldRoot>();
    EXPECT_EQ(WorldMgr::S->worldRoot(), root);
}
