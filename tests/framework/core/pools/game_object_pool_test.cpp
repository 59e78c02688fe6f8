/*
 * Checks how pools of scene objects are filled from a prefab, hand out instances, take them back
 * and keep to their limits. The fixture builds the prefab, and the tests allocate from a pool,
 * move the instance away from the pool's node and recycle it. A component on the prefab counts
 * resets in static members shared by all instances, so the count starts from zero in each test.
 */
#include "framework/core/pools/game_object_pool.h"

#include "tests/support/framework_test.h"

using namespace Tovin;

namespace {

class Resettable : public PoolObjectComponent {
public:
    void OnReset2Cache() override {
        ++s_Resets;
        // Holds the state at the latest reset only, so a check on it speaks of the object recycled
        // last.
        s_WasHidden = !Node().IsActive();
    }
    static inline int s_Resets = 0;
    static inline bool s_WasHidden = false;
};

class GameObjectPoolTest : public FrameworkTest {
protected:
    GameObjectPoolTest() {
        prefab->Add<Resettable>();
        // A child that is switched off lets the layer test show that inactive parts are changed
        // too.
        SceneObject::Create("child", prefab)->SetActive(false);
        Resettable::s_Resets = 0;
    }
    ~GameObjectPoolTest() override {
        Destroy(prefab);
        Step();
    }
    const Ref<SceneObject> prefab = Engine::MakePrototype("Spark (template)");
    GameObjectPoolMgr& mgr = *GameObjectPoolMgr::S;
};

} // namespace

TEST_F(GameObjectPoolTest, KeepsAsManyInstancesAsItMay) {
    // The limit of 2 wins over the 5 instances asked for: two are made, and each is reset once on
    // its way into the pool.
    mgr.AddPool("Spark", prefab, 2, 5);
    const Ref<SceneObject> root = mgr.Node().Find("Spark");
    EXPECT_EQ(root->ChildCount(), 2);
    EXPECT_FALSE(root->IsActive());
    EXPECT_EQ(Resettable::s_Resets, 2);

    std::vector<Ref<SceneObject>> taken;
    for (int i = 0; i < 3; ++i) {
        taken.push_back(mgr.Allocate("Spark"));
        EXPECT_EQ(taken[i]->Name(), "Spark");
        EXPECT_FALSE(taken[i]->IsActive()) << "until the taker hangs it elsewhere";
        taken[i]->SetParent(nullptr);
    }
    // The third object had to be created. The first two go back into the pool, the third exceeds
    // the limit and is destroyed after its reset. With the 2 resets from filling that makes 5.
    for (const auto& object : taken) mgr.Recycle(object);
    EXPECT_EQ(Resettable::s_Resets, 5);
    EXPECT_FALSE(Resettable::s_WasHidden) << "the one too many is reset where it stands";
    EXPECT_FALSE(taken[2]);
    EXPECT_EQ(root->ChildCount(), 2);
    // The instance that came back last goes out first.
    EXPECT_EQ(mgr.Allocate("Spark"), taken[1]);
}

TEST_F(GameObjectPoolTest, FindsPoolsByName) {
    mgr.AddPool("Spark", prefab, 0, 0);
    // A second pool of the same name is refused, so its 3 instances are never made and the count
    // stays 0.
    mgr.AddPool("Spark", prefab, 0, 3);
    EXPECT_TRUE(Logged("Already Init GameObjectPool:Spark"));
    EXPECT_EQ(mgr.Node().Find("Spark")->ChildCount(), 0);

    const auto spark = mgr.Allocate("Spark");
    spark->SetParent(nullptr);
    spark->SetName("Other");
    // Without a pool name the object's own name decides. Once renamed it finds no pool and is left
    // as it is, still active.
    mgr.Recycle(spark);
    EXPECT_TRUE(Logged("Recycle Not Find Pool:Other"));
    EXPECT_TRUE(spark->IsActive());
    mgr.Recycle("Spark", spark);
    EXPECT_FALSE(spark->IsActive());

    // The cached instance goes with the pool, but false spares the prefab.
    mgr.RemovePool("Spark", false);
    Step();
    EXPECT_FALSE(spark);
    EXPECT_TRUE(prefab);
    EXPECT_FALSE(mgr.Allocate("Spark"));
    EXPECT_TRUE(Logged("Allocate Not Find Pool:Spark"));
}

TEST_F(GameObjectPoolTest, CreatesNoMoreThanAllowed) {
    const auto pool = mgr.CreatePool("Spark", prefab, -1, 1);
    // The instance made in advance counts towards the 2, so only one more can be created.
    pool->SetMaxCreateCount(2);
    const auto first = pool->Allocate();
    EXPECT_TRUE(pool->Allocate());
    EXPECT_FALSE(pool->Allocate());
    pool->Recycle(first);
    Destroy(first); // by someone who thought it was still theirs
    // The destroyed instance is passed over in the cache, yet still counts as created, so no
    // replacement is made.
    EXPECT_FALSE(pool->Allocate());

    GameObjectPool empty;
    EXPECT_FALSE(empty.Allocate());
    EXPECT_TRUE(Logged("GameObjectPool Not Init With Prefab."));
}

TEST_F(GameObjectPoolTest, HidesUiInstancesByTheirLayer) {
    const auto pool = mgr.CreatePool("Toast", prefab, -1, 1, UIPoolStrategy::S.Get());
    const auto toast = pool->Allocate();
    EXPECT_EQ(toast->Layer(), 5);
    EXPECT_EQ(toast->Find("child")->Layer(), 5);
    pool->Recycle(toast);
    // This strategy hides by layer, 5 when handed out and 10 when recycled, children included, and
    // leaves the object active.
    EXPECT_EQ(toast->Find("child")->Layer(), 10);
    EXPECT_TRUE(toast->IsActive());
    pool->RemoveAllObject(false, false);
    EXPECT_FALSE(toast);
    EXPECT_TRUE(pool->Allocate());
}
