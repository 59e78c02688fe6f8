/*
 * Schedules notifications and withdraws them when the player comes back. The public ways of
 * sending turn an hour, a date or a delay into a moment to fire, and all end in the last
 * SendNotification, which alone hands anything to the phone. Init should come first, since it
 * registers the channel that every one of them names.
 */
#include "framework/core/platform/notification_mgr.h"

#include "engine/base/application.h"
#include "framework/core/log/log.h"
#include "framework/core/platform/services_above.h"
#include "outside/notifications.h"

namespace Tovin {

using Outside::Notifications;

// Registering and scheduling must use the same id, as Android shows nothing on a channel that
// doesn't exist.
static constexpr const char* kChannel = "001_";

void NotificationMgr::OnSingletonInit() { Log::i("NotificationMgr OnSingletonInit"); }
void NotificationMgr::OnWake() {
    Engine::Application::PauseChanged().Add(Bind<&NotificationMgr::OnApplicationPause>(this));
}
void NotificationMgr::OnGone() {
    // Binds the same method and object as OnWake, so that Remove can find the entry and no call
    // reaches an object that is gone.
    Engine::Application::PauseChanged().Remove(Bind<&NotificationMgr::OnApplicationPause>(this));
}

void NotificationMgr::Init() {
    Log::i("NotificationMgr init");
    Notifications::CancelAll();
    Notifications::Register({kChannel, "GP", "Generic notifications", 4});
}

void NotificationMgr::OnApplicationPause(bool isPaused) {
    // The signal comes for leaving as well; only the return clears.
    if (isPaused) return;
    Engine::Console::Info("NotificationMgr pause back");
    Notifications::CancelAll();
}

void NotificationMgr::SendNotification(const std::string& title, const std::string& message, int hour,
                                       bool isRepeatDay, int64_t repeatInteralMinute) {
    SendNotification(title, message, DateTime::Today() + std::chrono::hours(hour), isRepeatDay,
                     repeatInteralMinute);
}
void NotificationMgr::SendNotification(const std::string& title, const std::string& message,
                                       DateTime dateTime, bool isRepeatDay, int64_t repeatMinute) {
    const DateTime now = DateTime::Now();
    // At 14:00 the hour 9 has passed, so it moves to tomorrow and the delay is 19 hours.
    if (dateTime < now) dateTime = dateTime + std::chrono::days(1);
    const TimeSpan delay = dateTime - now;
    if (isRepeatDay) SendRepeatingNotification(delay, std::chrono::minutes(repeatMinute), title, message);
    else SendNotification(delay, title, message);
}
void NotificationMgr::SendNotification(TimeSpan delay, const std::string& title, const std::string& message) {
    SendNotification(title, message, DateTime::Now() + delay, false, {}, "");
}
void NotificationMgr::SendRepeatingNotification(TimeSpan delay, TimeSpan repeatInterval,
                                                const std::string& title, const std::string& message) {
    SendNotification(title, message, DateTime::Now() + delay, true, repeatInterval, "");
}
void NotificationMgr::SendNotification(const std::string& title, const std::string& text, DateTime fireTime,
                                       bool repeat, TimeSpan interval, const std::string& smallIcon) {
    // An interval of 0 stands for a single notification, whatever interval was passed along.
    Notifications::Schedule(
        {kChannel, title, text, fireTime.ticks, repeat ? interval.count() : 0, smallIcon});
}

void NotificationMgr::OnAction(const std::string&) {
    // Works before an analysis is installed too: the event is then dropped.
    ServicesAbove::Analysis().CustomEvent("Notification_Action", "");
    Engine::Console::Info("Notification OnAction");
}

} // namespace Tovin
