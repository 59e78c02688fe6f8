#pragma once

#include <cstdint>
#include <string>

#include "framework/core/actors/mono_singleton.h"
#include "framework/core/time/date_time.h"

namespace Tovin {

// Not used by the game yet.
// Calls the player back by notifications of the phone. They are all withdrawn whenever the player returns.
//     NotificationMgr::S->Init();
//     NotificationMgr::S->SendNotification("Parasol Grove", "Your hearts are full again.", 9, true, 24 * 60);
class NotificationMgr final : public TMonoSingleton<NotificationMgr> {
public:
    void Init();

    // At that hour today, or tomorrow if it is over. With `isRepeatDay` it comes again every so many minutes.
    void SendNotification(const std::string& title, const std::string& message, int hour, bool isRepeatDay,
                          int64_t repeatInteralMinute);
    void SendNotification(const std::string& title, const std::string& message, DateTime dateTime,
                          bool isRepeatDay, int64_t repeatMinute);
    // After a delay from now.
    void SendNotification(TimeSpan delay, const std::string& title, const std::string& message);
    void SendRepeatingNotification(TimeSpan delay, TimeSpan repeatInterval, const std::string& title,
                                   const std::string& message);
    void SendNotification(const std::string& title, const std::string& text, DateTime fireTime, bool repeat,
                          TimeSpan interval, const std::string& smallIcon);

    // The player pressed one of a notification's buttons.
    void OnAction(const std::string& identifier);

protected:
    void OnSingletonInit() override;
    void OnWake() override;
    void OnGone() override;

private:
    void OnApplicationPause(bool isPaused);
};

} // namespace Tovin
