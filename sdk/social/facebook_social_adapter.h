#pragma once

#include <functional>

#include "framework/core/actors/singleton.h"
#include "framework/core/args.h"
#include "framework/core/time/data_refresh_time_recorder.h"
#include "outside/social/social_network.h"
#include "sdk/social/facebook_user_info.h"

namespace Engine {
class JsonView;
}

namespace Tovin {

// Not used by the game yet.
// How far the connection to the network is. From Logined on the player is signed in; with PublishPermission
// the game may also post scores.
enum class SocialState {
    UnInit = 0,
    Error = 1,
    Init = 4,
    Logining = 8,
    Logined = 16,
    AskPublishPermissioning = 32,
    PublishPermission = 64,
};

// The player's friends and their scores. Each request tells how it went by one of the OnFB… events; what is
// asked for while nobody is signed in is dropped.
//     FacebookSocialAdapter::S->Init();
//     FacebookSocialAdapter::S->PromptForPublishLogin();
class FacebookSocialAdapter final : public Object, public TSingleton<FacebookSocialAdapter> {
public:
    using Result = Run<bool>;

    void Init();
    SocialState socialState() const { return m_SocialState; }
    bool isLoggedIn() const { return m_SocialState >= SocialState::Logined; }
    bool isPublishLoggedIn() const { return m_SocialState == SocialState::PublishPermission; }
    bool havePublishActions() const;

    void PromptForLogin();
    void PromptForPublishLogin();
    void LogOutSocialPlatform();

    // --- players ---
    // Of these three a second one is dropped while the first is on its way.
    void RefreshFriends();
    void RefreshRankScore(int limit);
    void RefreshSelfScore();
    void RefreshPlayerInfo(const std::string& userID);
    void RefreshSelfPlayerInfo() { RefreshPlayerInfo(selfUserID()); }
    void RetrieveProfilePhoto();
    // A lower score than the known one is dropped.
    void PostScore(int score);

    bool isRankDataNeedRefresh() const { return isLoggedIn() && m_RankDataTimeRecorder.needRefresh(); }
    bool isFriendsDataNeedRefresh() const { return isLoggedIn() && m_FriendsDataTimeRecorder.needRefresh(); }
    std::string selfUserID() const { return FacebookUserInfoMgr::userID(); }
    // Nothing until the network has told.
    FacebookUserInfoMgr::UserInfo selfUserInfo() { return m_Mgr.GetSelfUserBase(); }
    FacebookUserInfoMgr& fbUserInfoMgr() { return m_Mgr; }

    // --- the network's own windows; the callback may be missing ---
    void ShareLink(const std::string& contentLink, const std::string& title, const std::string& description,
                   const std::string& photoLink, Result callback);
    void FeedShare(const std::string& recipientID, const std::string& link, const std::string& linkName,
                   const std::string& caption, const std::string& description, const std::string& pictureLink,
                   const std::string& mediaSource, Result callback);
    void RequestFriends(const std::string& message, const std::string& title, const std::string& data,
                        Result callback);
    void RequestFriends(const std::string& message, Result callback) {
        RequestFriends(message, "", "", std::move(callback));
    }

private:
    using Answer = Outside::SocialNetwork::Answer;
    using Handler = std::function<void(const Answer&)>;
    // A kind of request that is sent once at a time.
    struct Command {
        bool isExecuting = false;
    };

    void InitFBSDK();
    void OnInitComplateDelegate();
    void OnPauseChange(int key, Args args);
    void LogIn(bool publish);
    void Ask(Command& command, const std::string& path, Handler onAnswer);
    // Wraps what an answer does so that it is lost with this object. What was asked for before the player
    // signed out has failed, whatever the answer.
    Handler Guard(Handler handler);
    // The same; the command is being executed until then.
    Handler Begin(Command& command, Handler handler);
    Handler Report(const char* complaint, Result callback);
    void TakePerson(const Engine::JsonView& person, const std::string& id);
    void TakeScores(const Answer& answer);

    Command m_RefreshSelfScoreCommand, m_RefreshRankScoreCommand, m_RefreshFriendsCommand, m_LoginCommand;
    DataRefreshTimeRecorder m_RankDataTimeRecorder{300};
    DataRefreshTimeRecorder m_FriendsDataTimeRecorder{1200};
    FacebookUserInfoMgr m_Mgr;
    SocialState m_SocialState = SocialState::UnInit;
    int m_SignOuts = 0;
    bool m_IsListening = false;
};

} // namespace Tovin
