/*
 * Checks the pool for plain objects, the pool for lists, the observer that reports pool sizes and
 * the reference counter. The object pool tests share one fixture, whose destructor resets the
 * singletons and then expects no Spark to be alive. Whatever a test allocates must therefore have
 * gone back to the pool before it ends.
 */
#include "framework/core/pools/object_pool.h"
#include "engine/scene/scene_object.h"

#include "framework/core/pools/object_pool_observer.h"
#include "framework/core/pools/ref_counter.h"
#include "tests/support/framework_test.h"

using namespace Tovin;

namespace {

// Counts living instances and resets in static members, which can still be read after the pool has
// deleted an object.
struct Spark : ICacheAble {
    Spark() { ++s_Alive; }
    ~Spark() override { --s_Alive; }
    void OnCacheReset() override { ++s_Resets; }
    static inline int s_Alive = 0;
    static inline int s_Resets = 0;
};

class ObjectPoolTest : public FrameworkTest {
protected:
    ObjectPoolTest() { Spark::s_Resets = 0; }
    ~ObjectPoolTest() override {
        // Deletes the pool with what it caches, so a Spark still alive afterwards was taken and
        // never returned. The pool reference is dead from here on.
        Singletons::Reset();
        EXPECT_EQ(Spark::s_Alive, 0);
    }
    ObjectPool<Spark>& pool = *ObjectPool<Spark>::S;
};

} // namespace

TEST_F(ObjectPoolTest, HandsOutWhatCameBackLast) {
    Spark* const a = pool.Allocate();
    Spark* const b = pool.Allocate();
    EXPECT_TRUE(pool.Recycle(a));
    EXPECT_TRUE(pool.Recycle(b));
    // The cache flag tells that b is inside already. Taking it twice would later hand one object
    // to two callers; the refusal adds no reset either.
    EXPECT_FALSE(pool.Recycle(b));
    EXPECT_FALSE(pool.Recycle(nullptr));
    EXPECT_EQ(pool.currentCount(), 2);
    EXPECT_EQ(Spark::s_Resets, 2);
    EXPECT_TRUE(b->cacheFlag());
    EXPECT_EQ(pool.Allocate(), b);
    EXPECT_FALSE(b->cacheFlag());
    pool.Recycle(b);
}

TEST_F(ObjectPoolTest, KeepsToItsCacheLimit) {
    pool.SetMaxCacheCount(2);
    Spark* const taken[] = {pool.Allocate(), pool.Allocate(), pool.Allocate()};
    EXPECT_TRUE(pool.Recycle(taken[0]));
    EXPECT_TRUE(pool.Recycle(taken[1]));
    // With two cached the third is turned away and deleted: 3 resets, 2 alive.
    EXPECT_FALSE(pool.Recycle(taken[2]));
    EXPECT_EQ(Spark::s_Resets, 3) << "what is turned away is reset as well";
    EXPECT_EQ(Spark::s_Alive, 2);

    // A limit of 0 means no limit here, so the cache is topped up from 2 to 5.
    pool.Init(0, 5);
    EXPECT_EQ(pool.currentCount(), 5);
    // Lowering the limit drops the surplus at once.
    pool.SetMaxCacheCount(2);
    EXPECT_EQ(pool.currentCount(), 2);
    // The limit applies to filling as well: 9 are asked for, 3 are kept.
    pool.Init(3, 9);
    EXPECT_EQ(pool.currentCount(), 3);
}

TEST_F(ObjectPoolTest, KeepsToItsCreationLimit) {
    // A negative limit forbids Allocate to create anything, though Init below still fills the
    // cache.
    pool.SetMaxCreateCount(-1);
    EXPECT_FALSE(pool.Allocate());
    pool.Init(0, 1);
    Spark* const made = pool.Allocate();
    // What Init made doesn't count: with made already out, a limit of 1 still allows one creation.
    pool.SetMaxCreateCount(1);
    Spark* const created = pool.Allocate();
    EXPECT_TRUE(created);
    EXPECT_FALSE(pool.Allocate());
    pool.Recycle(made);
    // The limit is on creating, so a returned object goes out again even when it is reached.
    EXPECT_EQ(pool.Allocate(), made);
    pool.Recycle(made);
    pool.Recycle(created);
}

TEST_F(ObjectPoolTest, CanBeWatched) {
    const auto observer = Engine::SceneObject::Create("Pools")->Add<ObjectPoolObserver>();
    observer->AddObserverObject("Spark", pool);
    pool.Init(0, 3);
    // The observer shows the count from when the pool was added, and follows the pool only on
    // UpdateState.
    EXPECT_EQ(observer->poolCounts(), std::vector{0});
    observer->UpdateState();
    EXPECT_EQ(observer->poolCounts(), std::vector{3});
}

TEST(ListPool, ReusesMemoryButNoContent) {
    std::vector<int> list = ListPool<int>::Allocate();
    list.assign(100, 7);
    // The list must be moved in, since its own memory is what the pool keeps; a copy would leave
    // that with the caller.
    ListPool<int>::Recycle(std::move(list));
    const std::vector<int> next = ListPool<int>::Allocate();
    EXPECT_TRUE(next.empty());
    EXPECT_GE(next.capacity(), 100u);
}

TEST(RefCounter, ReportsOnlyTheStepToZero) {
    struct Counted : RefCounter {
        int zeros = 0;
        void OnZeroRef() override { ++zeros; }
    } counted;
    counted.AddRef();
    counted.AddRef();
    counted.SubRef();
    EXPECT_EQ(counted.zeros, 0);
    // The count runs 1, 2, 1, 0, -1. Only arriving at 0 is reported, and going below is neither
    // stopped nor reported again.
    counted.SubRef();
    counted.SubRef();
    EXPECT_EQ(counted.zeros, 1);
    EXPECT_EQ(counted.refCount(), -1);
}
