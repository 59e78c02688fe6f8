#pragma once

#include <string>

#include "framework/core/config/sdk_adapter.h"
#include "framework/core/time/date_time.h"

namespace Tovin {

// The platform's store, and its ways to share things. What a platform doesn't have does nothing.
class ISocialAdapter : public AbstractSDKAdapter {
public:
    virtual void ShowLeaderboardUI() {}
    virtual void ReportScore(const std::string& /*leaderboard*/, int64_t /*score*/) {}
    virtual void ShowAchievmentsUI() {}
    virtual void ReportAchievementsUI(const std::string& /*achievement*/, double /*progress*/) {}
    virtual void ShareTextWithURL(const std::string& /*title*/, const std::string& /*message*/,
                                  const std::string& /*url*/) {}
    // With the application of that package.
    virtual void ShareTextWithURLByPackage(const std::string& /*title*/, const std::string& /*message*/,
                                           const std::string& /*url*/, const std::string& /*package*/) {}
    virtual void ShareImage(const std::string& /*title*/, const std::string& /*path*/) {}
    virtual void RecommandApp(const std::string& /*appIdentifier*/) {}
    virtual bool supportShare2Social() const { return false; }
    virtual void NotificationMessage(const std::string& /*title*/, const std::string& /*message*/, DateTime) {
    }
    virtual void CleanNotification() {}
    virtual void OpenMarketRatePage() = 0;
    // False for what can't be an application's identifier.
    virtual bool OpenMarketDownloadPage(const std::string& appIdentifier) = 0;
    virtual std::string GetMarketDetailPageURL() const = 0;
};

class AndroidSocialAdapter final : public ISocialAdapter {
public:
    void OpenMarketRatePage() override;
    bool OpenMarketDownloadPage(const std::string& appIdentifier) override;
    std::string GetMarketDetailPageURL() const override;

    void ShareTextWithURL(const std::string& title, const std::string& message,
                          const std::string& url) override;
    void ShareTextWithURLByPackage(const std::string& title, const std::string& message,
                                   const std::string& url, const std::string& package) override;
    void ShareImage(const std::string& title, const std::string& path) override;
    void RecommandApp(const std::string& appIdentifier) override;
    bool supportShare2Social() const override { return true; }
};

} // namespace Tovin
