/*
 * Pins down when objects and components wake, run, sleep and disappear, and in which order. Test
 * components append a line to one shared log from their hooks; a test acts, calls Step to run
 * frames, and compares what Take returns with the expected lines. Take also empties the log, so
 * each comparison covers only what happened since the last one. Further tests cover cloning,
 * placement under a new parent and additive scenes.
 */
#include "engine/scene/scene_object.h"
#include "engine/scene/scenes.h"
#include "tests/support/engine_test.h"

using namespace Engine;

namespace {

// Outlives the single test, which is why the fixture clears it on construction.
std::vector<std::string> s_Events;

// Notes each hook with its object's name.
class Witness : public Component {
public:
    Ref<SceneObject> m_Friend;
    // Each runs after its hook has been noted, so whatever it sets off appears later in the log.
    std::function<void()> whenWoken, whenGone, onFrame;

    // Shows the reference to a visitor under its name. The cloning test relies on m_Friend being
    // redirected into the copy.
    template <class V> void Fields(V& v) { v("m_Friend", m_Friend); }

protected:
    void OnWake() override {
        Note("wake");
        if (whenWoken) whenWoken();
    }
    void OnEnabled() override { Note("enabled"); }
    void OnFirstFrame() override { Note("first"); }
    void OnFrame() override {
        Note("frame");
        if (onFrame) onFrame();
    }
    void OnLateFrame() override { Note("late"); }
    void OnDisabled() override { Note("disabled"); }
    void OnGone() override {
        Note("gone");
        if (whenGone) whenGone();
    }

private:
    void Note(const std::string& hook) { s_Events.push_back(hook + " " + Node().Name()); }
};

class Early : public Component {
public:
    // The first number puts OnFrame before that of components without an order of their own, the
    // second puts OnLateFrame after theirs.
    static constexpr FrameOrder kFrameOrder{-1, 1};

protected:
    void OnFrame() override { s_Events.push_back("early frame"); }
    void OnLateFrame() override { s_Events.push_back("last late"); }
};

// Calls its base as any derived class may, though that has no hook of its own.
class Polite : public Component {
protected:
    void OnFrame() override {
        Component::OnFrame();
        s_Events.push_back("polite");
    }
};

using Events = std::vector<std::string>;

class Objects : public EngineTest {
protected:
    Objects() { s_Events.clear(); }
    static Events Take() { return std::exchange(s_Events, {}); }
};

} // namespace

TEST_F(Objects, WakeInsideCreationAndRunInOrder) {
    const auto parent = SceneObject::Create("parent");
    parent->Add<Witness>();
    // Both hooks have run by the time Add returns, without any Step.
    EXPECT_EQ(Take(), (Events{"wake parent", "enabled parent"}));
    const auto child = SceneObject::Create("child", parent);
    child->Add<Witness>();
    SceneObject::Create("other")->Add<Early>();
    Take();

    Step();
    // All first-frame hooks come before any frame hook. Early runs ahead of the others although it
    // was added last, and its late hook closes the frame.
    EXPECT_EQ(Take(), (Events{"first parent", "first child", "early frame", "frame parent", "frame child",
                              "late parent", "late child", "last late"}));
    parent->SetActive(false);
    // Switching the parent reaches the child at once, parent first. Switching it on again later
    // brings neither a second wake nor a second first frame.
    EXPECT_EQ(Take(), (Events{"disabled parent", "disabled child"}));
    Step();
    EXPECT_EQ(Take(), (Events{"early frame", "last late"}));
    parent->SetActive(true);
    EXPECT_EQ(Take(), (Events{"enabled parent", "enabled child"}));
}

TEST_F(Objects, StayAsleepUnderAnInactiveParent) {
    const auto pool = SceneObject::Create("pool");
    pool->SetActive(false);
    const auto idle = SceneObject::Create("idle", pool);
    idle->Add<Witness>();
    Step(2);
    EXPECT_EQ(Take(), Events{});
    // Leaving the inactive parent makes the object active for the first time, so the wake that was
    // held back happens inside this call.
    idle->SetParent(nullptr);
    EXPECT_EQ(Take(), (Events{"wake idle", "enabled idle"}));
}

TEST_F(Objects, ReadAsGoneAtOnceAndGoAfterTheLateFrame) {
    const auto object = SceneObject::Create("object");
    const auto witness = object->Add<Witness>();
    const auto child = SceneObject::Create("child", object);
    const auto rescued = SceneObject::Create("rescued", object);
    child->Add<Witness>();
    Step();
    Take();

    // Only the destroyed object and its components read as gone right away. The child still counts
    // as present until the end of the frame, and no hook has run yet.
    Destroy(object);
    EXPECT_FALSE(object);
    EXPECT_FALSE(witness);
    EXPECT_TRUE(child);
    EXPECT_THROW(object->Name(), MissingObject);
    // Taken out of the tree before the frame ends, so the removal must not reach it.
    rescued->SetParent(nullptr);
    EXPECT_EQ(Take(), Events{});

    Step();
    // The child still gets its last frame, the destroyed object does not. Then both are disabled
    // before either is told that it is gone, each time parent first.
    EXPECT_EQ(Take(), (Events{"frame child", "late child", "disabled object", "disabled child", "gone object",
                              "gone child"}));
    EXPECT_FALSE(child);
    EXPECT_TRUE(rescued);
}

TEST_F(Objects, KeepTheTreeWholeForTheHookOfADestroyedParent) {
    const auto cell = SceneObject::Create("cell");
    const auto mask = SceneObject::Create("mask", cell);
    // Runs during the removal of cell. The mask must still be attached and usable then, so that
    // moving it out saves it from going along.
    cell->Add<Witness>()->whenGone = [mask] { mask->SetParent(nullptr); };
    Destroy(cell);
    Step();
    EXPECT_TRUE(mask);
    EXPECT_TRUE(mask->IsActive());
}

TEST_F(Objects, MayDestroyThemselvesAndOthersWhileCalled) {
    const auto a = SceneObject::Create("a"), b = SceneObject::Create("b");
    // The repeated Destroy(a) must have no further effect. b is destroyed before its turn, so
    // "first b" is logged but no "frame b", and a itself gets no late hook.
    a->Add<Witness>()->onFrame = [=] {
        Destroy(a);
        Destroy(b);
        Destroy(a);
    };
    b->Add<Witness>();
    Step();
    EXPECT_EQ(Take(), (Events{"wake a", "enabled a", "wake b", "enabled b", "first a", "first b", "frame a",
                              "disabled a", "gone a", "disabled b", "gone b"}));
    Step();
    EXPECT_EQ(Take(), Events{});
}

TEST_F(Objects, LogWhatACallbackThrowsAndGoOn) {
    const auto bad = SceneObject::Create("bad")->Add<Witness>();
    SceneObject::Create("good")->Add<Witness>();
    // Using an empty reference throws. The error is logged with the component and object it came
    // from, and neither skips the other object nor stops this one from being called in the next
    // frame.
    bad->onFrame = [] { Ref<SceneObject>()->SetActive(true); };
    Step();
    EXPECT_TRUE(Logged("Witness on 'bad': Missing object: Engine.SceneObject"));
    Take();
    Step();
    EXPECT_EQ(Take(), (Events{"frame bad", "frame good", "late bad", "late good"}));
}

TEST_F(Objects, AreClonedWithReferencesInsideTheCopy) {
    const auto original = MakePrototype("panel");
    const auto title = SceneObject::Create("title", original);
    const auto outside = SceneObject::Create("outside");
    original->Add<Witness>()->m_Friend = title;
    title->Add<Witness>()->m_Friend = outside;
    // Nothing in a prototype wakes, although both components were added to it.
    EXPECT_EQ(Take(), Events{});

    const auto copy = Instantiate(original);
    EXPECT_EQ(Take(), (Events{"wake panel", "enabled panel", "wake title", "enabled title"}));
    // A reference to something inside the original points to its counterpart in the copy; one that
    // leads outside is kept as it is.
    EXPECT_EQ(copy->Get<Witness>()->m_Friend, copy->Find("title"));
    EXPECT_EQ(copy->Find("title")->Get<Witness>()->m_Friend, outside);
    EXPECT_NE(copy->Find("title"), title);
    Destroy(original);
}

TEST_F(Objects, KeepTheirWorldPlacementWhenMoved) {
    const auto parent = SceneObject::Create("parent"), child = SceneObject::Create("child");
    parent->SetPosition({10, 0, 0});
    parent->SetLocalEuler({0, 0, 90});
    parent->SetLocalScale(2);
    child->SetPosition({10, 4, 1});
    child->SetParent(parent);
    // From parent to child is (0, 4) in the world. Turned back by 90 degrees that is (4, 0), and
    // halved by the parent's scale (2, 0). The child's own scale of 1 becomes 0.5 for the same
    // reason.
    EXPECT_NEAR(child->LocalPosition().x, 2, 1e-5);
    EXPECT_NEAR(child->LocalPosition().y, 0, 1e-5);
    EXPECT_NEAR(child->LocalScale().x, 0.5f, 1e-5);
    // A scale of 0 cannot be divided out; the coordinate has to come back as 0, not as infinity or
    // NaN.
    parent->SetLocalScale({2, 2, 0});
    EXPECT_EQ(parent->ToLocal({10, 4, 7}).z, 0);
}

TEST_F(Objects, AreCalledEveryFrameWhateverTheirHooksCall) {
    SceneObject::Create("polite")->Add<Polite>();
    Step(3);
    EXPECT_EQ(Take(), (Events{"polite", "polite", "polite"}));
}

TEST_F(Objects, TellOfEveryChangeAboveThem) {
    const auto top = SceneObject::Create("top"), middle = SceneObject::Create("middle", top);
    const auto leaf = SceneObject::Create("leaf", middle);
    // Whoever caches by the version alone, without reading the placement, misses none either.
    for (int i = 1; i < 4; ++i) {
        // The change is made two levels above the leaf, with a new position in each round.
        const uint32_t before = leaf->PlacementVersion();
        top->SetLocalPosition(Vec3(i));
        EXPECT_NE(leaf->PlacementVersion(), before);
    }
}

TEST_F(Objects, OfAnAdditiveSceneComeAndGoTogether) {
    Scenes::SetBuilder([](const std::string& name) -> Ref<SceneObject> {
        // An empty reference tells the loader that there is no such scene, which makes the request
        // for "Nowhere" fail.
        if (name != "Board") return {};
        const auto root = MakePrototype("root");
        // The root is a prototype and still asleep, so whenWoken is set in time for its wake hook.
        // Its line proves that the object already belongs to the scene when it wakes.
        root->Add<Witness>()->whenWoken = [root] { s_Events.push_back("in " + root->InScene()->Name()); };
        return root;
    });
    bool wasAwake = false;
    // The callback looks for the component itself, to show that the scene's objects are there
    // before the caller hears of it.
    const SceneRequest load = Scenes::Load("Board", [&](bool) { wasAwake = bool(FindComponent<Witness>()); });
    EXPECT_FALSE(load.IsDone());
    Step();
    EXPECT_TRUE(load.Succeeded());
    EXPECT_TRUE(wasAwake);
    EXPECT_EQ(Take(), (Events{"wake root", "in Board", "enabled root"}));

    // Both requests are made in the same frame and settled by one Step; the failing one must not
    // disturb the other.
    const SceneRequest unload = Scenes::Unload("Board"), wrong = Scenes::Load("Nowhere");
    Step();
    EXPECT_TRUE(unload.Succeeded());
    EXPECT_FALSE(FindComponent<Witness>());
    EXPECT_FALSE(wrong.Succeeded());
    EXPECT_TRUE(Logged("Nowhere"));
}
