#include "framework/core/platform/notification_mgr.h"

#include "outside/notifications.h"
#include "tests/support/framework_test.h"

using namespace Tovin;
using Outside::Notifications;

class NotificationMgrTest : public FrameworkTest {};

TEST_F(NotificationMgrTest, WaitsForTheNextSuchHourAndGivesWayToTheReturningPlayer) {
    NotificationMgr::S->Init();
    ASSERT_EQ(Notifications::Channels().size(), 1u);
    const DateTime today = DateTime::Today(); // it is noon
    NotificationMgr::S->SendNotification("Grove", "Evening", 18, false, 0);
    NotificationMgr::S->SendNotification("Grove", "Morning", 9, true, 60);

    const auto& waiting = Notifications::Waiting();
    ASSERT_EQ(waiting.size(), 2u);
    EXPECT_EQ(waiting[0].fireTime, (today + std::chrono::hours(18)).ticks);
    EXPECT_EQ(waiting[0].repeatInterval, 0);
    EXPECT_EQ(waiting[1].fireTime, (today + std::chrono::hours(24 + 9)).ticks);
    EXPECT_EQ(waiting[1].repeatInterval, TimeSpan(std::chrono::hours(1)).count());

    Engine::Application::AnnouncePause(true);
    EXPECT_EQ(waiting.size(), 2u);
    Engine::Application::AnnouncePause(false);
    EXPECT_TRUE(waiting.empty());
}
