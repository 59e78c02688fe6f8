/*
 * Checks when an actor wakes, starts, updates and ends its parts, and in which order. The parts
 * write short marks into the shared s_Heard, and a test compares the whole string after Make(),
 * Step() or Destroy(). Which parts an actor gets is decided by the static hooks of Manager, which
 * the fixture sets anew for each test. Among parts of equal order the one added last goes first,
 * in all phases.
 */
#include "framework/core/actors/abstract_actor.h"
#include "engine/scene/scene_object.h"

#include "framework/core/actors/mono_singleton.h"
#include "tests/support/framework_test.h"

using namespace Tovin;

namespace {

std::string s_Heard;
std::string Take() { return std::exchange(s_Heard, ""); }

// Notes its name with what happens to it: A wakes as "A+", starts as "A!", is updated as "A", late as "A.",
// and ends as "A-".
template <char name, class Base = AbstractCom> class Part : public Base {
public:
    std::function<void()> onAwake, onUpdate;
    int order = 100;
    int comOrder() const override { return order; }
    void OnComStart() override { s_Heard += {name, '!'}; }
    void OnComAwake() override {
        s_Heard += {name, '+'};
        if (onAwake) onAwake();
    }
    void OnComDestroy() override { s_Heard += {name, '-'}; }
};
template <char name> class Plain : public Part<name, AbstractModule> {
public:
    void OnComUpdate(float) override {
        s_Heard += name;
        // The base depends on the template parameter, so without this-> the name would not be
        // looked up there.
        if (this->onUpdate) this->onUpdate();
    }
    void OnComLateUpdate(float) override { s_Heard += {name, '.'}; }
};
using A = Plain<'A'>;
using B = Plain<'B'>;
using C = Plain<'C'>;
using D = Plain<'D'>;
using Mono = Part<'M', AbstractMonoModule>;

class Manager : public AbstractModuleMgr {
public:
    // Static because Add<Manager>() wakes the actor before it returns, too early for a hook set on
    // the object.
    static inline std::function<void(Manager&)> s_Awake, s_Start;

protected:
    void OnActorAwake() override {
        if (s_Awake) s_Awake(*this);
    }
    void OnActorStart() override {
        if (s_Start) s_Start(*this);
    }
    void OnActorDestroy() override { s_Heard += "end"; }
};

class ActorTest : public FrameworkTest {
protected:
    ActorTest() {
        // The record outlives a test, so marks from the end of the previous one are dropped here.
        Take();
        Manager::s_Awake = [](Manager& actor) {
            actor.AddCom<A>();
            actor.AddCom<B>();
            actor.AddCom<C>();
        };
        Manager::s_Start = nullptr;
    }
    const Ref<SceneObject> node = SceneObject::Create("manager");
    Ref<Manager> Make() { return node->Add<Manager>(); }
};

namespace Other {
class Clash : public AbstractModule {};
} // namespace Other
class Clash : public AbstractModule {};

} // namespace

TEST_F(ActorTest, GoesThroughItsPartsFromTheLastToTheFirst) {
    node->Add<Mono>();
    Make();
    // The parts wake after the hook has returned, not within AddCom, hence C before A. M stood on
    // the node beforehand and counts as the first.
    EXPECT_EQ(Take(), "C+B+A+M+");
    Manager::s_Start = [](Manager& actor) { actor.AddCom<D>(); };
    Step();
    // D is added when the others are awake already, so it wakes at once and then leads the start
    // and both updates. M leaves no mark for updates.
    EXPECT_EQ(Take(), "D+D!C!B!A!M!DCBAD.C.B.A.");
    Destroy(node);
    Step();
    EXPECT_EQ(Take(), "D-C-B-A-M-end");
}

TEST_F(ActorTest, WakesAndStartsLateComersAtOnce) {
    Manager::s_Awake = [](Manager& actor) { actor.AddCom<A>()->onAwake = [&actor] { actor.AddCom<B>(); }; };
    const auto actor = Make();
    EXPECT_EQ(Take(), "A+B+");
    Step();
    Take();
    const auto mono = actor->AddMonoCom<Mono>();
    EXPECT_EQ(mono->actor(), actor.Get());
    EXPECT_EQ(Take(), "M+M!");
}

TEST_F(ActorTest, UpdatesTheHigherOrderFirst) {
    Manager::s_Awake = [](Manager& actor) {
        auto first = std::make_unique<A>();
        // LAST puts A ahead of the others. B and C share the order 100, so the later one goes
        // first.
        first->order = ComOrderDefine::LAST;
        actor.AddCom(std::move(first));
        actor.AddCom<B>();
        actor.AddCom<C>();
    };
    Make();
    Step();
    Take();
    Step();
    EXPECT_EQ(Take(), "ACBA.C.B.");
}

TEST_F(ActorTest, LetsPartsRemoveThemselvesAndOthersWhileUpdated) {
    const auto actor = Make();
    Step();
    Take();
    actor->GetCom<C>()->onUpdate = [&] {
        actor->RemoveCom<C>();
        actor->RemoveCom<A>();
        actor->AddCom<D>();
    };
    Step();
    // C removes itself and A, so A is no longer updated. D starts at once but misses the update
    // under way and joins in from the late one on.
    EXPECT_EQ(Take(), "CC-A-D+D!BD.B.");
    EXPECT_FALSE(actor->GetCom<C>());
    Step();
    EXPECT_EQ(Take(), "DBD.B.");
}

TEST_F(ActorTest, DoesNotStartAPartThatLeavesAsItWakes) {
    const auto actor = Make();
    Step();
    Take();
    auto part = std::make_unique<D>();
    part->onAwake = [&] { actor->RemoveCom<D>(); };
    actor->AddCom(std::move(part));
    EXPECT_EQ(Take(), "D+D-");
}

TEST_F(ActorTest, HasOnePartOfAClass) {
    const auto actor = Make();
    const auto first = actor->GetCom<A>();
    const auto second = actor->AddCom<A>();
    EXPECT_TRUE(second);
    EXPECT_TRUE(Logged("Already Add Component:manager"));
    EXPECT_EQ(actor->GetCom<A>(), first);
    // The refused part is still handed out, but it belongs to no actor.
    EXPECT_FALSE(second->actor());
    // Asking for a base class gives C, the last part added, while a typeid has to match exactly.
    EXPECT_EQ(actor->GetCom<ICom>(), actor->GetCom<C>());
    EXPECT_FALSE(actor->GetCom(typeid(AbstractModule)));
}

TEST_F(ActorTest, KnowsItsModulesByName) {
    const auto actor = Make();
    const Ref<Clash> first = actor->AddCom<Clash>();
    const Ref<Other::Clash> second = actor->AddCom<Other::Clash>();
    EXPECT_TRUE(Logged("ModuleMgr Already Add Module:Clash"));
    EXPECT_EQ(actor->GetModule("Clash"), first);
    EXPECT_EQ(second->actor(), actor.Get());
    actor->RemoveCom<Clash>();
    EXPECT_EQ(actor->GetModule("Clash"), first) << "also once it was removed";
    EXPECT_FALSE(actor->GetModule("Nothing"));
}

TEST_F(ActorTest, ForgetsAComponentThatOthersDestroyed) {
    const auto actor = Make();
    const auto mono = actor->AddMonoCom<Mono>();
    Destroy(mono);
    Step();
    EXPECT_FALSE(actor->GetCom<Mono>());
    actor->AddMonoCom<Mono>();
    actor->RemoveCom<Mono>();
    EXPECT_FALSE(node->Get<Mono>());
    EXPECT_TRUE(actor);
}
