#pragma once

#include <memory>
#include <optional>
#include <string>

#include "framework/core/actors/singleton.h"
#include "framework/core/args.h"
#include "framework/core/types.h"
#include "sdk/social/social_adapter.h"

namespace Tovin {

// The store's pages, sharing, and when to ask the player for a rating. Nothing happens before Init.
class SocialMgr final : public Object, public TSingleton<SocialMgr> {
public:
    // Played seconds at the last question for a rating; -1 once the player was shown where to rate the game.
    static constexpr const char* RATE_RECORD_KEY = "record_rate_1202";
    // Played seconds until the game last lost the focus.
    static constexpr const char* APP_RUNTIME_RECORD_KEY = "record_runtime_12143";
    static constexpr const char* SHARE_TIME_RECORD_KEY = "share_key100";

    static constexpr const char* ANDROID_FACEBOOK_PACKAGE = "com.facebook.katana";
    static constexpr const char* ANDROID_INSTAGRAM_PACKAGE = "com.instagram.android";
    static constexpr const char* ANDROID_TWITTER_PACKAGE = "com.twitter.android";

    void Init();

    // --- the store ---
    // Of this game, for rating it.
    void OpenMarketRatePage();
    void OpenMarketDownloadPage(const std::string& appIdentifier);
    std::string GetMarketDetailPageURL() const {
        return m_Adapter ? m_Adapter->GetMarketDetailPageURL() : "";
    }
    void RecommandApp(const std::string& appIdentifier);

    // --- sharing ---
    bool supportShare2Social() const { return m_Adapter && m_Adapter->supportShare2Social(); }
    void ShareTextWithURL(const std::string& title, const std::string& message, const std::string& url);
    void ShareTextWithURLByPackage(const std::string& title, const std::string& message,
                                   const std::string& url, const std::string& package);
    // OnShareImageFinish follows 5 s later.
    void ShareImage(const std::string& title, const std::string& path);
    // How many texts were shared.
    int GetShareTime() const;
    // One of the sheet's texts that begin with the prefix, in the player's language if there.
    std::optional<std::string> GetRandomLanguageConfig(const std::string& prefix) const;

    // --- when to ask for a rating: after each 20 minutes of play, until the player was shown where ---
    // Seconds, in all runs, without the time in which the game had no focus.
    float GetGameTotalPlayingTime() const;
    bool NeedShowRatePanel() const;
    void RecordOpenRatePanel();
    void RecordShowRatePanel();

    // --- boards, achievements and notifications, where the platform has any ---
    void ShowLeaderboardUI();
    void ReportScore(const std::string& leaderboard, int64_t score);
    void ShowAchievmentsUI();
    void ReportAchievementsUI(const std::string& achievement, double progress);
    void NotificationMessage(const std::string& title, const std::string& message, DateTime time);
    void CleanNotification();

private:
    void OnFocusChange(int key, Args args);
    void OnShared();

    std::unique_ptr<ISocialAdapter> m_Adapter;
    std::optional<double> m_StartRunningSecond; // nothing while another program is in front
};

} // namespace Tovin
