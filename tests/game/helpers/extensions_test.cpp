/*
 * Tests small helpers for time, colours, object trees, repeated calls, powers, geometry and the
 * pointer. The clock is driven by hand, so stamps can be compared to the digit, and objects with a
 * Marker and a collider are the targets of the geometry searches. The last test uses the UI
 * fixture instead, since it needs elements on a screen.
 */
#include "engine/physics/rigid_body.h"
#include "engine/storage/settings.h"
#include "game/helpers/engine_extensions.h"
#include "tests/support/framework_test.h"
#include "tests/support/ui_test.h"

using namespace Corvanta::Game;
using Engine::Clock;
using Engine::Vec3;
using Tovin::DateTime;
using Tovin::Ref;
using Tovin::SceneObject;

namespace {

class Marker : public Tovin::Component {};

class Extensions : public FrameworkTest {
protected:
    static Ref<Marker> Put(Vec3 position) {
        const Ref<SceneObject> object = SceneObject::Create("marker");
        object->SetPosition(position);
        object->Add<Engine::CircleCollider>();
        return object->Add<Marker>();
    }
};

} // namespace

TEST_F(Extensions, TwoClocksTickApart) {
    // Half a second and one tick past the start, with local time two hours ahead. GameExtensions
    // adds those 7200 seconds, EngineExtensions doesn't. Milliseconds drop the odd tick, while the
    // seconds go up to the next whole one.
    Clock::DriveByHand(kStart + 5'000'001, 2 * 3600);
    EXPECT_EQ(GameExtensions::CurrentTimeMillis(), 1'798'207'200'500);
    // The two GetTimeStamp differ in unit as well: seconds here, milliseconds in EngineExtensions.
    EXPECT_EQ(GameExtensions::GetTimeStamp(), "1798207201");
    EXPECT_EQ(EngineExtensions::GetTimeStamp(), "1798200000500");
    EXPECT_EQ(EngineExtensions::GetTimeSecondsStamp(), "1798200001");

    EXPECT_EQ(GameExtensions::GetTimeStampAfterSec("1000", 5), "6000");
    EXPECT_EQ(GameExtensions::GetTimeFromTimestamp("86400000"), DateTime::Of(1970, 1, 2));
    // Now minus the given time: 7200.5 - 7203 = -2.5, which comes out as -2.
    EXPECT_EQ(GameExtensions::GetSecFromTimestamps("1798207203000"), -2);
    EXPECT_THROW(GameExtensions::GetTimeFromTimestamp("soon"), std::invalid_argument);
}

TEST_F(Extensions, ADayIsNewOnce) {
    constexpr const char* kKey = "lastsignstr--12354371";
    EXPECT_TRUE(GameExtensions::CheckIsNewDay());
    EXPECT_FALSE(GameExtensions::CheckIsNewDay());
    Clock::Advance(12 * 3600);
    EXPECT_TRUE(GameExtensions::CheckIsNewDay());
    Clock::DriveByHand(kStart - 40 * Clock::kTicksPerDay);
    EXPECT_FALSE(GameExtensions::CheckIsNewDay()) << "the clock was set back";
    // A text that is no day gives the answer no and stays as it was.
    Engine::Settings::SetText(kKey, "yesterday");
    EXPECT_FALSE(GameExtensions::CheckIsNewDay());
    EXPECT_EQ(Engine::Settings::GetText(kKey), "yesterday");
}

TEST_F(Extensions, ReadColours) {
    // Hex 80 is 128. Without the flag alpha is 1; with it eight digits are needed, so six throw.
    EXPECT_EQ(GameExtensions::HexToColor("FF8000", false), (Engine::Color{1, 128 / 255.0f, 0, 1}));
    EXPECT_EQ(GameExtensions::HexToColor("FF800080", true).a, 128 / 255.0f);
    for (const char* text : {"", "#FF8000", "FF80", "GG8000"})
        EXPECT_THROW(GameExtensions::HexToColor(text, false), std::invalid_argument) << text;
    EXPECT_THROW(GameExtensions::HexToColor("FF8000", true), std::invalid_argument);
}

TEST_F(Extensions, WalkLevelByLevel) {
    const Ref<SceneObject> root = SceneObject::Create("root");
    for (const char* name : {"a", "b"}) SceneObject::Create("below", SceneObject::Create(name, root));
    // Inactive objects are visited too, with what lies below them.
    root->Child(1)->SetActive(false);
    std::string names;
    GameExtensions::IterateGameObject(root, [&](const Ref<SceneObject>& object) {
        names += object->Name() + " ";
        // What to visit next must be settled before the callback runs, or these would show up
        // among the names.
        SceneObject::Create("new", object); // not visited
    });
    EXPECT_EQ(names, "root a b below below ");
}

TEST_F(Extensions, CallSeveralTimes) {
    const Ref<Marker> marker = Put({});
    int slow = 0, fast = 0, never = 0;
    EngineExtensions::DoMultiTimeWithDelay(
        marker, [&] { ++slow; }, 0.5f, 3);
    // A negative delay means no wait, yet nothing is called at once: 0 before the step, 2 after
    // two frames.
    EngineExtensions::DoMultiTimeWithDelay(
        marker, [&] { ++fast; }, -1, 2);
    EngineExtensions::DoMultiTimeWithDelay(
        marker, [&] { ++never; }, 0, 0);
    EXPECT_EQ(fast, 0);
    Step(2);
    EXPECT_EQ(fast, 2);
    StepSeconds(0.4);
    EXPECT_EQ(slow, 0);
    StepSeconds(0.2);
    EXPECT_EQ(slow, 1);
    StepSeconds(5);
    EXPECT_EQ(slow, 3);
    EXPECT_EQ(fast + never, 2);
}

TEST_F(Extensions, RaiseToAPower) {
    // 1.728 becomes 1.73, two decimals. A negative power gives 1, not a fraction.
    EXPECT_EQ(EngineExtensions::GetPowNumber(1.2f, 3), 1.73);
    EXPECT_EQ(EngineExtensions::GetPowNumber(2, 10), 1024);
    EXPECT_EQ(EngineExtensions::GetPowNumber(7, -1), 1);
}

TEST_F(Extensions, FindWhatLiesOnTheWay) {
    // Seen from above, the way leads from 0 to z 10.
    const Ref<Marker> middle = Put({0, 0, 5}), edge = Put({0.9f, 0, 8}), beside = Put({1.5f, 0, 5});
    for (const Vec3 outside : {Vec3(0, 0, -1), Vec3(0, 0, 11)}) Put(outside);
    const std::vector onTheStrip{edge, middle};
    // Width 2 means 1 to either side of the line: 0.9 lies inside, 1.5 outside. The order of the
    // results is compared too.
    EXPECT_EQ(EngineExtensions::CheckInRect<Marker>({0, 0, 0}, {0, 0, 10}, 2), onTheStrip);
    // The centre of beside is 1.5 away; it counts because its collider reaches into the radius of
    // 1.2.
    EXPECT_EQ(EngineExtensions::CheckInSphere<Marker>({0, 0, 5}, 1.2f).size(), 2u);

    Put({4.9f, 0, 0.9f}); // 80 degrees aside
    const std::vector ahead{middle, edge, beside};
    // 90 degrees open 45 to either side, so the marker at 80 is near enough but too far aside.
    EXPECT_EQ(EngineExtensions::CheckInTriangle<Marker>({0, 0, 0}, {0, 0, 10}, 90), ahead);
    // Turned by a quarter.
    EXPECT_TRUE(EngineExtensions::IsInSector({5, 0, 1}, {0, 0, 0}, {10, 0, 0}, 90));
    EXPECT_FALSE(EngineExtensions::IsInSector({1, 0, 5}, {0, 0, 0}, {10, 0, 0}, 90));
    EXPECT_TRUE(EngineExtensions::IsInRect({0, 5, 0}, {0, 0, 0}, {0, 10, 0}, 2)) << "upright";
}

TEST_F(Extensions, TellWhenAllIsQuiet) {
    const Ref<SceneObject> root = SceneObject::Create("root");
    EXPECT_TRUE(EngineExtensions::IsAllRigidBodyQuiet(root));
    const auto body = SceneObject::Create("body", root)->Add<Engine::RigidBody>();
    // Each axis is judged by itself and without its sign: this velocity is about 0.71 long and
    // still quiet, while 0.6 along one axis isn't.
    body->velocity = {0.5f, -0.5f, 0};
    EXPECT_TRUE(EngineExtensions::IsAllRigidBodyQuiet(root));
    body->velocity = {0, -0.6f, 0};
    EXPECT_FALSE(EngineExtensions::IsAllRigidBodyQuiet(root));
}

TEST_F(UiTest, KnowsWhetherThePointerIsOnAnElement) {
    const auto panel = MakeImage("panel", {0, 0}, {300, 300});
    // The button is a plain node without an image, so a hit on the icon has to count for its
    // parent.
    const auto icon = MakeImage("icon", {100, 0}, {50, 50}, MakeNode("button", {0, 0}, {300, 50}));
    const auto isOver = [](const Ref<SceneObject>& target, Engine::Vec2 place) {
        Engine::Input::FeedHover(OnScreen(place));
        Step();
        return EngineExtensions::CheckClickOn(target);
    };
    EXPECT_TRUE(isOver(panel, {-100, 0}));
    EXPECT_FALSE(isOver(panel, {500, 0}));
    // Out of the way, so that the icon is what the pointer meets.
    Engine::Destroy(panel);
    EXPECT_TRUE(isOver(icon->Parent(), {100, 0}));
    EXPECT_FALSE(isOver(SceneObject::Create("elsewhere"), {100, 0}));
}
