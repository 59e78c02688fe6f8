/*
 * Checks how the event system keeps its listeners and calls them, above all when they change the
 * list during a send. The fixture binds three listeners to one key; each appends its name to the
 * shared heard and then runs its optional then, where a test puts the change to be made. Send()
 * clears heard first and returns who was called, in order. Further tests cover arguments, owners
 * that are gone and the helper that takes back its own registrations.
 */
#include "framework/core/events/event_system.h"
#include "engine/scene/scene_object.h"

#include "tests/support/framework_test.h"

using namespace Tovin;

namespace {

struct Listener : Object {
    explicit Listener(std::string& heard, std::string name) : heard(heard) { SetName(std::move(name)); }
    void Hear(int, Args) {
        heard += Name();
        if (then) then();
    }
    // Builds a new handler on each call. Handlers of the same listener count as equal, which is
    // how UnRegister finds the one registered earlier.
    OnEvent Heard() { return Bind<&Listener::Hear>(this); }
    void End() { MarkGone(); }

    std::string& heard;
    std::function<void()> then;
};

class EventSystemTest : public FrameworkTest {
protected:
    std::string Send() {
        heard.clear();
        // Sending succeeds for a key that was ever registered, even with no listener left; only an
        // unknown or forgotten key gives false.
        EXPECT_TRUE(bus.Send(kKey));
        return heard;
    }
    void RegisterAll() {
        for (Listener* listener : {&a, &b, &c}) EXPECT_TRUE(bus.Register(kKey, listener->Heard()));
    }

    static constexpr auto kKey = EngineEventID::OnLanguageChange;
    std::string heard;
    Listener a{heard, "a"}, b{heard, "b"}, c{heard, "c"};
    EventSystem bus;
};

} // namespace

TEST_F(EventSystemTest, CallsListenersInOrderAndKnowsItsKeys) {
    EXPECT_FALSE(bus.Send(kKey));
    RegisterAll();
    EXPECT_EQ(Send(), "abc");
    for (Listener* listener : {&a, &b, &c}) bus.UnRegister(kKey, listener->Heard());
    bus.UnRegister(kKey, a.Heard());
    EXPECT_EQ(Send(), "");
}

TEST_F(EventSystemTest, RefusesTheSameListenerTwice) {
    RegisterAll();
    EXPECT_FALSE(bus.Register(kKey, a.Heard()));
    EXPECT_TRUE(Logged("Already Register Same Event:OnLanguageChange"));
    // The enum and its plain number lead to the same list; only the text in the log differs.
    EXPECT_FALSE(bus.Register(static_cast<int>(kKey), a.Heard()));
    EXPECT_TRUE(Logged("Already Register Same Event:1000016"));
    EXPECT_EQ(Send(), "abc");
}

TEST_F(EventSystemTest, LetsListenersChangeTheListWhileItIsSent) {
    const auto remove = [&](Listener& listener) { return [&] { bus.UnRegister(kKey, listener.Heard()); }; };
    RegisterAll();
    a.then = remove(a);
    EXPECT_EQ(Send(), "abc");
    EXPECT_EQ(Send(), "bc");

    b.then = remove(c);
    // c is removed before its turn comes, so it is not called in the send under way.
    EXPECT_EQ(Send(), "b");

    b.then = [&] { bus.Register(kKey, a.Heard()); };
    // a would otherwise still unregister itself whenever it hears the event.
    a.then = nullptr;
    EXPECT_EQ(Send(), "ba") << "one that is added hears the event under way";

    // A send within a send: what the inner one removes, the outer one must skip.
    bus.Register(kKey, c.Heard());
    b.then = [&] {
        b.then = remove(a);
        bus.Send(kKey);
    };
    // The order is b, a, c. The outer send calls b, the inner one calls b, which removes a, and
    // then c. Back in the outer send a is skipped and c is called: "b", "bc", "c".
    EXPECT_EQ(Send(), "bbcc");
}

TEST_F(EventSystemTest, TellsNobodyTwiceWhoRegistersAnew) {
    const auto renew = [&](Listener& listener) {
        return [&] {
            // Ends the test if a listener is called over and over, since this return comes before
            // it registers again.
            ASSERT_LT(heard.size(), 10u);
            bus.UnRegister(kKey, listener.Heard());
            bus.Register(kKey, listener.Heard());
        };
    };
    RegisterAll();
    a.then = renew(a);
    EXPECT_EQ(Send(), "abc");
    EXPECT_EQ(Send(), "bca") << "now the last in order";
    b.then = renew(c); // which has yet to hear it
    // b moves c behind a, so c is heard last but still once. a renews itself again and is not
    // called a second time.
    EXPECT_EQ(Send(), "bac");
}

TEST_F(EventSystemTest, ForgetsKeysThatAreNoLongerUsed) {
    RegisterAll();
    bus.Forget(static_cast<int>(kKey));
    EXPECT_FALSE(bus.Send(kKey));
    EXPECT_TRUE(bus.Register(kKey, a.Heard()));
    EXPECT_EQ(Send(), "a");
}

TEST_F(EventSystemTest, PassesOnWhatAListenerThrows) {
    RegisterAll();
    b.then = [&] { throw std::runtime_error("b"); };
    EXPECT_THROW(bus.Send(kKey), std::runtime_error);
    EXPECT_EQ(heard, "ab");
    b.then = nullptr;
    // The send that was broken off leaves nothing behind: c, which it never reached, is called
    // again as usual.
    EXPECT_EQ(Send(), "abc");
}

TEST_F(EventSystemTest, CarriesArgumentsOfAnyType) {
    struct Record {
        int value;
    } record{5};
    const auto node = SceneObject::Create("node");
    int calls = 0;
    bus.Register(7, [&](int key, Args args) {
        ++calls;
        EXPECT_EQ(key, 7);
        // The first send carries no arguments, and reading any would throw.
        if (args.Count() == 0) return;
        EXPECT_EQ(args.Get<bool>(0), true);
        EXPECT_EQ(args.Get<float>(1), 0.1f);
        // Sent as the int 3; numbers are converted to the type asked for, whereas a text read as
        // int throws.
        EXPECT_EQ(args.Get<float>(2), 3.0f);
        EXPECT_EQ(args.Get<std::string>(3), "text");
        EXPECT_EQ(args.Get<SDKEventID>(4), SDKEventID::OnAdECPM);
        EXPECT_EQ(args.Get<Record*>(5)->value, 5);
        EXPECT_EQ(args.Get<Ref<SceneObject>>(6), node);
        // A Ref to an object of another class comes back empty instead of throwing.
        EXPECT_FALSE(args.Get<Ref<Component>>(6));
        EXPECT_THROW(args.Get<int>(3), std::invalid_argument);
        EXPECT_THROW(args.Get<int>(7), std::out_of_range);
    });
    bus.Send(7);
    bus.Send(7, true, 0.1f, 3, "text", SDKEventID::OnAdECPM, &record, node);
    EXPECT_EQ(calls, 2);
}

TEST_F(EventSystemTest, ForgetsOwnersThatAreGone) {
    std::optional<Listener> panel(std::in_place, heard, "old");
    bus.Register(kKey, panel->Heard());
    panel->End();
    // The new listener has the address of the old one, so comparing addresses alone would refuse
    // it as registered already.
    panel.emplace(heard, "new"); // in the same place
    EXPECT_TRUE(bus.Register(kKey, panel->Heard()));
    EXPECT_EQ(Send(), "new");
}

TEST_F(EventSystemTest, TakesBackAllOfOneOwner) {
    bus.Register(kKey, b.Heard());
    auto* helper = ObjectPool<EventRegisterHelper>::S->Allocate();
    helper->SetEventSystem(&bus);
    helper->Register(kKey, a.Heard());
    helper->Register(kKey, b.Heard()); // refused, so not the helper's to take back
    helper->Register(EngineEventID::OnDateUpdate, a.Heard());
    // Recycling unregisters what the helper registered with success, so a goes, while b stays
    // through its own registration.
    ObjectPool<EventRegisterHelper>::S->Recycle(helper);
    EXPECT_FALSE(helper->eventSystem());
    EXPECT_EQ(Send(), "b");
    bus.OnCacheReset();
    EXPECT_FALSE(bus.Send(kKey));
}

// Listeners are kept under these plain numbers, so a change to the enums that shifts one of the
// checked values shows up here.
TEST(EventIDs, KeepTheirValues) {
    EXPECT_EQ(static_cast<int>(EngineEventID::OnRewardAdsSuccess), 1000025);
    EXPECT_EQ(static_cast<int>(EngineEventID::OnApplicationQuit), 1000007);
    EXPECT_EQ(static_cast<int>(SDKEventID::OnAdECPM), 2000034);
    EXPECT_EQ(static_cast<int>(SDKEventID::OnRefreshRichoxData), 2000045);
}
