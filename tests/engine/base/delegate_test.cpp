/*
 * Checks when delegates count as equal, that those bound to an object fall silent once it is gone,
 * and that a signal's listeners may change during a call. Equality matters because Remove finds a
 * listener by a delegate bound anew.
 */
#include "engine/base/delegate.h"

#include <gtest/gtest.h>

#include <optional>

using namespace Engine;

namespace {

struct Counter {
    int count = 0;
    void Add(int n) { count += n; }
    void Subtract(int n) { count -= n; }
};

struct Tracked : Object {
    int calls = 0;
    void Call(int) { ++calls; }
    void End() { MarkGone(); }
};

} // namespace

TEST(Delegate, IsEqualForTheSameMethodOfTheSameObject) {
    Counter a, b;
    EXPECT_EQ(Bind<&Counter::Add>(&a), Bind<&Counter::Add>(&a));
    EXPECT_FALSE(Bind<&Counter::Add>(&a) == Bind<&Counter::Subtract>(&a));
    EXPECT_FALSE(Bind<&Counter::Add>(&a) == Bind<&Counter::Add>(&b));
    const Delegate<void(int)> lambda = [&](int n) { a.count = n; };
    EXPECT_EQ(lambda, Delegate<void(int)>(lambda));
    lambda(7);
    EXPECT_EQ(a.count, 7);
}

TEST(Delegate, DoesNothingOnceItsObjectIsGone) {
    Tracked object;
    const auto call = Bind<&Tracked::Call>(&object);
    call(1);
    object.End();
    call(1);
    EXPECT_EQ(object.calls, 1);
}

TEST(Delegate, TellsAnObjectFromTheOneThatStoodThereBefore) {
    std::optional<Tracked> place(std::in_place);
    const auto old = Bind<&Tracked::Call>(&*place);
    place->End();
    EXPECT_EQ(old, Bind<&Tracked::Call>(&*place)) << "its own last words must still find it";
    // The new object stands at the same address, so comparing pointers alone would take it for the
    // old one.
    place.emplace();
    EXPECT_FALSE(old == Bind<&Tracked::Call>(&*place));
}

TEST(Signal, SurvivesListenersThatAddAndRemove) {
    Signal<int> signal;
    Counter a, b;
    signal.Add([&](int) {
        signal.Remove(Bind<&Counter::Add>(&a));
        signal.Add(Bind<&Counter::Add>(&b));
    });
    signal.Add(Bind<&Counter::Add>(&a));
    signal(1);
    EXPECT_EQ(a.count, 0);
    EXPECT_EQ(b.count, 0);
    // b was added during the first call and is heard from now on; its second entry, added in this
    // call, has to wait for the next.
    signal(1);
    EXPECT_EQ(b.count, 1);
}
