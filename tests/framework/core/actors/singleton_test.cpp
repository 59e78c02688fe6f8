/*
 * Checks when singletons are built, where those on scene objects stand, and when they are given
 * up. Reading S builds the instance on first use, for plain classes and components alike. The test
 * classes read their own S while they are still waking or being initialised, which must lead back
 * to the same object and not to a second one. Later tests destroy an instance or announce the end
 * of the game and look at what S gives then.
 */
#include "framework/core/actors/singleton.h"
#include "engine/scene/scene_object.h"

#include "framework/core/actors/mono_singleton.h"
#include "tests/support/framework_test.h"

using namespace Tovin;
using Engine::FindObject;

namespace {

class PlainSingleton : public TSingleton<PlainSingleton> {
public:
    PlainSingleton() { ++s_Alive; }
    ~PlainSingleton() override { --s_Alive; }
    int value = 0;
    bool sawItself = false;
    // Goes up and down with construction and destruction, so 0 after a reset proves that the
    // replaced instance is gone as well.
    static inline int s_Alive = 0;

protected:
    void OnSingletonInit() override {
        sawItself = S.Get() == this;
        value = 7;
    }
};

// Uses itself while it wakes, as a manager that starts routines on itself does.
class Eager : public TMonoSingleton<Eager> {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[Game]/Eager"};
    int inits = 0;
    int initsWhenWoken = 0;
    // Not set back between tests, so the check for exactly 1 relies on a single test using this
    // class.
    static inline int s_Made = 0;

protected:
    void OnWake() override {
        ++s_Made;
        // Reading S here already initialises the component, hence the 1 expected in
        // initsWhenWoken.
        initsWhenWoken = S->inits;
    }
    void OnSingletonInit() override {
        ++inits;
        // Changes nothing; it only reads S during initialisation, which must not start a second
        // one.
        S->inits += 0;
    }
};

class Neighbour : public TMonoSingleton<Neighbour> {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[Game]/Eager"};
};
class Homeless : public TMonoSingleton<Homeless> {};

class Special : public Component {};
class Mixed : public TMonoSingleton<Mixed, Special> {};

class SingletonTest : public FrameworkTest {};

} // namespace

TEST_F(SingletonTest, IsMadeOnFirstUseAndSeesItselfWhileInitialised) {
    EXPECT_EQ(PlainSingleton::S->value, 7);
    EXPECT_TRUE(PlainSingleton::S->sawItself);
    PlainSingleton* const old = PlainSingleton::S.Get();
    EXPECT_NE(PlainSingleton::ResetInstance(), old);
    EXPECT_EQ(PlainSingleton::S->value, 7);
    Singletons::Reset();
    EXPECT_EQ(PlainSingleton::s_Alive, 0);
    EXPECT_TRUE(PlainSingleton::S);
}

TEST_F(SingletonTest, OnASceneObjectStandsWhereItsClassSays) {
    EXPECT_TRUE(Eager::S);
    EXPECT_EQ(Eager::s_Made, 1) << "its own S must adopt the component that is just waking";
    EXPECT_EQ(Eager::S->initsWhenWoken, 1);
    EXPECT_EQ(Eager::S->inits, 1);

    const auto top = FindObject("[Game]");
    EXPECT_EQ(top->InScene(), &Engine::Scenes::Kept());
    EXPECT_EQ(&Eager::S->Node(), top->Find("Eager"));
    EXPECT_EQ(&Neighbour::S->Node(), top->Find("Eager"));
    EXPECT_EQ(Homeless::S->Node().Name(), "Singleton of Homeless");
    const Ref<Special> special = Ref<Mixed>(Mixed::S);
    EXPECT_TRUE(special);
}

TEST_F(SingletonTest, AdoptsAComponentThatStandsInTheScene) {
    const auto placed = SceneObject::Create("placed")->Add<Homeless>();
    EXPECT_EQ(placed, Homeless::S.Get());
    Destroy(placed);
    // Read before a frame has passed, so the new instance exists while the end of the old one may
    // still be pending.
    const Ref<Homeless> next = Homeless::S;
    EXPECT_NE(next, placed);
    EXPECT_TRUE(next);
    Step();
    EXPECT_EQ(next, Homeless::S.Get()) << "the old one's end must not take the new one along";
}

TEST_F(SingletonTest, IsNotBuiltOnceTheGameQuits) {
    EXPECT_TRUE(Homeless::S);
    Engine::Application::AnnounceQuit();
    EXPECT_TRUE(Homeless::S);
    EXPECT_FALSE(Neighbour::S);
    EXPECT_THROW(Neighbour::S->Node(), Engine::MissingObject);
}
