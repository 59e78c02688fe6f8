/*
 * Checks that the time of the first start survives a restart and that the stored origin of the
 * player is read.
 */
#include "framework/core/config/config_mgr.h"

#include "engine/storage/settings.h"
#include "tests/support/framework_test.h"

using namespace Tovin;

using ConfigMgrTest = FrameworkTest;

TEST_F(ConfigMgrTest, RemembersTheFirstStartAndWhereThePlayerCameFrom) {
    const int64_t first = ConfigMgr::S->firstOpenTimeTicks();
    EXPECT_EQ(first, kStart / Engine::Clock::kTicksPerSecond);
    Singletons::Reset();
    // A time taken anew from the clock would now be 100 seconds later.
    StepSeconds(100);
    EXPECT_EQ(ConfigMgr::S->firstOpenTimeTicks(), first);

    EXPECT_FALSE(ConfigMgr::S->isBigBoomOpen());
    Engine::Settings::SetText("AppsFlyerAttr", " Non-Organic\n");
    EXPECT_TRUE(ConfigMgr::S->isBigBoomOpen());
}
