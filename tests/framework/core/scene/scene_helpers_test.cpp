/*
 * Checks the helpers that search, move, measure and change scene objects, along with delayed
 * calls, angles, animations, cut pictures and positions under two cameras. The tests share a
 * fixture that builds a new six-object tree for each of them. Two objects in it are called
 * "target", one deeper than the other, so a search that goes down first and one that goes level by
 * level give different results. Where time matters, Step and StepSeconds move it on.
 */
#include "engine/assets/assets.h"
#include "engine/backend/pictures.h"
#include "engine/physics/collider.h"
#include "engine/render/particle_system.h"
#include "engine/render/shader.h"
#include "engine/render/sprite_renderer.h"
#include "framework/core/scene/custom_extensions_scene.h"
#include "tests/support/framework_test.h"

using namespace Tovin;
using Engine::Clock;
using Engine::Vec3;

namespace {

class Ticker : public Component {};

class SceneHelpers : public FrameworkTest {
protected:
    // root( a( target, deep( target ) ), b( target ) )
    Ref<SceneObject> root = SceneObject::Create("root");
    // Members are built in the order they are declared, so a parent has to stand above its
    // children.
    Ref<SceneObject> a = SceneObject::Create("a", root);
    Ref<SceneObject> b = SceneObject::Create("b", root);
    Ref<SceneObject> deep = SceneObject::Create("deep", a);
    Ref<SceneObject> inDeep = SceneObject::Create("target", deep);
    Ref<SceneObject> inB = SceneObject::Create("target", b);
};

} // namespace

TEST_F(SceneHelpers, DelayedCallsCountRealTime) {
    const Ref<Ticker> ticker = root->Add<Ticker>();
    int now = 0, later = 0, lost = 0, stopped = 0;
    // Game time stands still from here on, so calls that still arrive must be counting real time.
    Clock::SetTimeScale(0);
    CustomExtensions::CallWithDelay(
        ticker, [&] { ++now; }, 0);
    CustomExtensions::CallWithDelay(
        ticker, [&] { ++later; }, 0.5f);
    CustomExtensions::CallWithDelay(ticker, nullptr, 0);
    // Stopping the returned handle cancels the call, which is why stopped stays 0.
    CustomExtensions::CallWithDelay(
        ticker, [&] { ++stopped; }, 0.5f)
        .Stop();
    CustomExtensions::CallWithDelay(
        b->Add<Ticker>(), [&] { ++lost; }, 0.5f);
    // Switching the object off drops its waiting call for good: lost stays 0 even though b is
    // active again for a whole second later.
    b->SetActive(false);
    // Even a delay of 0 waits for the next frame and doesn't call at once.
    EXPECT_EQ(now, 0);
    Step();
    EXPECT_EQ(now, 1);
    // One frame and 0.4 seconds are still short of the 0.5 that later waits for.
    StepSeconds(0.4);
    EXPECT_EQ(later, 0);
    b->SetActive(true);
    StepSeconds(1);
    EXPECT_EQ(later, 1);
    EXPECT_EQ(now, 1);
    EXPECT_EQ(lost + stopped, 0);
    // The scale belongs to the clock and not to the fixture's objects, so the test sets it back
    // itself.
    Clock::SetTimeScale(1);
}

TEST_F(SceneHelpers, FindChildrenAtAnyDepth) {
    // An inactive object in the middle of the path must not hide what is below it.
    deep->SetActive(false);
    EXPECT_EQ(CustomExtensions::FindFunc(root, "target"), inDeep)
        << "below the first child before the second";
    EXPECT_EQ(CustomExtensions::FindFunc(root, "deep/target"), inDeep);
    // Names are compared with their case.
    EXPECT_FALSE(CustomExtensions::FindFunc(root, "Target"));
    EXPECT_EQ(Helper::FindChildRecursively(root, "target"), inDeep);
    // The search for one child leaves out the object it starts from, while the search for a list,
    // a few lines down, includes it.
    EXPECT_FALSE(Helper::FindChildRecursively(root, "root"));
    EXPECT_FALSE(Helper::FindChildRecursively({}, "target"));
    EXPECT_EQ(Helper::FindChildrenRecursively(root, "target"), (std::vector{inDeep, inB}));
    EXPECT_EQ(Helper::FindChildrenRecursively(root, "root").size(), 1u);

    const auto ticker = CustomExtensions::AddMissingComponent<Ticker>(inB);
    EXPECT_EQ(CustomExtensions::AddMissingComponent<Ticker>(inB), ticker);
    // Both targets match by name, but just inB has a Ticker, so the other one is left out.
    EXPECT_EQ(Helper::FindChildrenRecursively<Ticker>(root, "target"), std::vector{ticker});
    EXPECT_EQ(Helper::FindChildComponent<Ticker>(root, "b/target"), ticker);
    EXPECT_FALSE(Helper::FindChildComponent<Ticker>(inB, ""));

    // A grandchild's child counts as a child too, but an object is not its own child.
    EXPECT_TRUE(Helper::IsMyChild(root, inDeep));
    EXPECT_FALSE(Helper::IsMyChild(a, a));
    EXPECT_FALSE(Helper::IsMyChild(inDeep, root));

    std::string names;
    CustomExtensions::IterateSceneObject(root, [&](const auto& object) { names += object->Name() + " "; });
    // The walk goes level by level, with a and b before deep, unlike FindFunc, which goes down the
    // first branch before it tries the second.
    EXPECT_EQ(names, "root a b deep target target ");
}

TEST_F(SceneHelpers, SwitchLayersOnlyFromTheOriginalOne) {
    Helper::SetLayerRecursively(root, 5);
    deep->SetLayer(3);
    deep->SetActive(false);
    Helper::SwitchLayerRecursively(deep, 10, 5);
    EXPECT_EQ(inDeep->Layer(), 5) << "the parent itself isn't on it";
    // The check against layer 5 is made on the object passed in and on each object below. Three
    // objects move to 10, which adds up to 30; deep stays on 3 but doesn't keep inDeep from being
    // reached.
    Helper::SwitchLayerRecursively(root, 10, 5);
    EXPECT_EQ(root->Layer() + inB->Layer() + inDeep->Layer(), 30);
    EXPECT_EQ(deep->Layer(), 3);
    // b and what is below it take over the layer of deep, which is 3.
    Helper::PassLayer(deep, b);
    EXPECT_EQ(inB->Layer(), 3);
}

TEST_F(SceneHelpers, PlaceObjects) {
    root->SetPosition({10, 0, 0});
    a->SetLocalPosition({1, 2, 3});
    // SetX works on the world position and SetLocalZ on the local one. With the root at x 10, a
    // starts at (11, 2, 3) in the world and ends at (5, 2, -1).
    CustomExtensions::SetX(a, 5);
    CustomExtensions::SetLocalZ(a, -1);
    EXPECT_EQ(a->Position(), Vec3(5, 2, -1));
    // The height of 50 is ignored, so a turns level towards +x, and a point one unit along its z
    // axis lies at (6, 2, -1).
    CustomExtensions::LookAtXZ(a, {9, 50, -1});
    EXPECT_LT(Helper::Distance(a->ToWorld({0, 0, 1}), {6, 2, -1}), 1e-5f)
        << "its z axis points to the target";

    Helper::SetParent(b, a);
    EXPECT_EQ(b->Parent(), a);
    EXPECT_EQ(b->LocalPosition(), Vec3(0));
    // An empty parent is ignored and doesn't move b to the top of the scene.
    Helper::SetParent(b, Ref<SceneObject>());
    EXPECT_EQ(b->Parent(), a);
    Helper::DestroyChildren(a);
    // The children are gone at once, without a frame in between, and references to them turn
    // empty.
    EXPECT_FALSE(b);
    EXPECT_TRUE(a);
}

TEST_F(SceneHelpers, ReachBodiesBelow) {
    const auto body = a->Add<Engine::RigidBody>(), fixed = b->Add<Engine::RigidBody>();
    // This tag exempts a body from being set free, but not from being made kinematic.
    b->SetTag("StayKinematic");
    CustomExtensions::SetRigidBodiesKinematic(root, true);
    EXPECT_TRUE(body->isKinematic && fixed->isKinematic);
    CustomExtensions::SetRigidBodiesKinematic(root, false);
    EXPECT_FALSE(body->isKinematic);
    EXPECT_TRUE(fixed->isKinematic);
    const auto collider = inB->Add<Engine::BoxCollider>();
    CustomExtensions::SetColliderEnable(root, false);
    EXPECT_FALSE(collider->IsEnabled());
}

TEST_F(SceneHelpers, FitAngles) {
    // AngleFit gives -180 up to just below 180, so 180 itself turns into -180. AngleFit2 gives 0
    // up to just below 360, so -30 turns into 330. More than one full turn is taken off as well:
    // 725 - 720 = 5.
    const struct {
        float angle, fit, fit2;
    } cases[] = {{190, -170, 190}, {-190, 170, 170}, {180, -180, 180}, {-180, -180, 180},
                 {-30, -30, 330},  {725, 5, 5},      {0, 0, 0}};
    for (const auto& [angle, fit, fit2] : cases) {
        EXPECT_EQ(Helper::AngleFit(angle), fit);
        EXPECT_EQ(Helper::AngleFit2(angle), fit2);
    }
    // Each axis takes the short way round, even if it leaves the usual range: from 350 to 10 is 20
    // forward, so the goal is 370, and from 10 to 350 is 20 back, so it is -10.
    EXPECT_EQ(Helper::GetSmoothEulerDest({350, 10, 0}, {10, 350, 90}), Vec3(370, -10, 90));
    // The points are exactly 5 apart, and an equal distance doesn't count as longer.
    EXPECT_TRUE(Helper::IsDistanceLonger({0, 0, 0}, {3, 4, 0}, 4.9f));
    EXPECT_FALSE(Helper::IsDistanceLonger({0, 0, 0}, {3, 4, 0}, 5));
    // Height is left out, so this is the 3-4-5 triangle again.
    EXPECT_EQ(Helper::Distance2D({0, 7, 0}, {3, -7, 4}), 5);
}

TEST_F(SceneHelpers, MeasureWhatIsShown) {
    // With nothing to show, the size is zero, but a centre can't be given, so that call throws.
    EXPECT_EQ(CustomExtensions::GetMeshSize(a), Vec3(0));
    EXPECT_THROW(CustomExtensions::GetMeshCenter(root), std::invalid_argument);
    const std::vector<uint8_t> pixels(200 * 100 * 4);
    Engine::Texture texture(200, 100, pixels);
    const auto sprite = Engine::Sprite::Of(&texture);
    for (const auto& object : {a, b}) object->Add<Engine::SpriteRenderer>()->SetSprite(sprite.get());
    b->SetPosition({4, 2, 0});
    // 200 by 100 pixels measure 2 by 1 units, which is 100 pixels to the unit. The centre of the
    // root lies halfway between the sprites at (0, 0, 0) and (4, 2, 0).
    EXPECT_EQ(CustomExtensions::GetMeshSize(a), Vec3(2, 1, 0));
    EXPECT_EQ(CustomExtensions::GetMeshCenter(root), Vec3(2, 1, 0));
}

TEST_F(SceneHelpers, HoldAnimationsAtAMoment) {
    Engine::AnimationSet set;
    const auto clips = Engine::JsonDocument::Parse(R"({ "clips": [ { "name": "Rise", "tracks": [
        { "property": "position", "shape": "Linear", "keys": [[0, 0, 0], [2, 0, 8]] } ] } ] })",
                                                   "set");
    Engine::FieldReader(clips.Root())("clips", set.clips);
    // Offers the same set whatever name is asked for, and leaves it to fits to turn it into the
    // type the field wants.
    struct : Engine::RefResolver {
        Object* set;
        Object* Resolve(const std::string&, Object* (*fits)(Object*)) override { return fits(set); }
    } resolver;
    resolver.set = &set;
    const auto player = Engine::JsonDocument::Parse(R"({ "m_Clips": "set" })", "player");
    const auto animation = a->Add<Engine::Animation>();
    const auto animator = b->Add<Engine::Animator>();
    Engine::FieldReader first(player.Root(), &resolver), second(player.Root(), &resolver);
    animation->Fields(first);
    animator->Fields(second);

    // The moment is a fraction of the clip, which climbs to 8: a quarter gives 2 and three
    // quarters give 6. The second that follows must not move either object, since a sampled clip
    // is held and not played.
    CustomExtensions::SampleAnim(animation, "Rise", 0.25f);
    CustomExtensions::SampleAnim(animator, "Rise", 0.75f);
    StepSeconds(1);
    EXPECT_NEAR(a->LocalPosition().y, 2, 1e-3f);
    EXPECT_NEAR(b->LocalPosition().y, 6, 1e-3f);
    // Playing starts at the beginning and not at the sampled quarter: one second is half the clip,
    // so y is 4, where going on from the quarter would give 6.
    CustomExtensions::PlayAnim(animation, "Rise");
    StepSeconds(1);
    EXPECT_NEAR(a->LocalPosition().y, 4, 0.1f);
}

TEST_F(SceneHelpers, GiveEverythingButParticlesAnotherShader) {
    Engine::Shader plain("plain"), other("other");
    Engine::Material shared(&plain);
    const auto sprite = a->Add<Engine::SpriteRenderer>();
    const auto sparks = b->Add<Engine::ParticleSystem>();
    sprite->SetMaterial(&shared);
    sparks->SetMaterial(&shared);
    // The sprite gets a material of its own with the new shader, and the shared one stays as it
    // was.
    Helper::SetShaderRecursively(root, &other);
    EXPECT_EQ(sprite->OwnMaterial()->GetShader(), &other);
    EXPECT_EQ(sparks->OwnMaterial()->GetShader(), &plain);
    EXPECT_EQ(shared.GetShader(), &plain) << "others may use it, too";
}

TEST_F(SceneHelpers, CutPicturesToASquare) {
    // Two columns, three rows, each pixel with its own red.
    std::vector<uint8_t> pixels;
    for (const uint8_t red : {10, 20, 30, 40, 50, 60}) pixels.insert(pixels.end(), {red, 0, 0, 255});
    const Engine::Texture texture(2, 3, pixels);
    const auto reds = [&](int size) {
        // The square is a new texture, so its pixels are read before it is unloaded here.
        const auto square = CustomExtensions::toTexture2D(const_cast<Engine::Texture*>(&texture), size);
        std::vector<int> found;
        const auto rgba = square->Read().rgba;
        for (size_t i = 0; i < rgba.size(); i += 4) found.push_back(rgba[i]);
        Engine::Assets::Unload(square);
        return found;
    };
    // A picture that is too tall loses its first row. One that is too small is put against the
    // left side and the last row, with empty pixels in the first row and the two right columns.
    EXPECT_EQ(reds(2), (std::vector{30, 40, 50, 60}));
    EXPECT_EQ(reds(4), (std::vector{0, 0, 0, 0, 10, 20, 0, 0, 30, 40, 0, 0, 50, 60, 0, 0}));
}

TEST_F(SceneHelpers, FindTheSamePlaceUnderAnotherCamera) {
    const auto scene = SceneObject::Create("scene camera")->Add<Engine::Camera>();
    const auto ui = SceneObject::Create("ui camera")->Add<Engine::Camera>();
    // The UI camera shows ten times as much as the scene camera, so an offset of (1, 2) from the
    // one becomes (10, 20) from the other. With the UI camera at x 100 that gives (110, 20).
    scene->SetOrthographicSize(5);
    ui->SetOrthographicSize(50);
    ui->Node().SetPosition({100, 0, -10});
    CustomExtensions::ScenePosition2UIPosition(scene, ui, {1, 2, 3}, b);
    EXPECT_LT(Helper::Distance(b->Position(), {110, 20, 0}), 1e-3f);
    CustomExtensions::ScreenPosition2UIPosition(scene, ui, scene->WorldToScreen({1, 2, 3}), b);
    EXPECT_LT(Helper::Distance(b->Position(), {110, 20, 0}), 1e-3f);
    // The way back can't restore the depth of 3, so z comes out as 0.
    EXPECT_LT(Helper::Distance(CustomExtensions::UIPosToScenePos(scene, ui, {110, 20, 0}), {1, 2, 0}), 1e-4f);
}
