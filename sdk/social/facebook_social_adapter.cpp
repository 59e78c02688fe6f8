/*
 * Carries logins, player data, scores and sharing between the game and the social network.
 * Requests are asynchronous: answers that bring player data update m_Mgr and then go out as
 * events, while the sharing windows answer through callbacks. Begin marks a command as running so
 * that it isn't sent twice, and Guard compares sign-out counts so that an answer from an earlier
 * login can't fill the data of the next. Requests for player data need a login, and signing out
 * clears what they gathered.
 */
#include "sdk/social/facebook_social_adapter.h"

#include <climits>

#include "engine/assets/assets.h"
#include "engine/render/texture.h"
#include "engine/storage/json.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/resources/res_factory.h"
#include "sdk/social/fb_photo_res.h"

namespace Tovin {

using Engine::JsonView;
using Outside::SocialNetwork;

static constexpr const char* kPublishActions = "publish_actions";

// Nothing where the answer is an error or no JSON.
static Engine::JsonDocument Read(const SocialNetwork::Answer& answer) {
    // Errors and unreadable text both end as an empty document, so callers look up fields without
    // a try block of their own.
    if (!answer.error.empty()) return {};
    try {
        return Engine::JsonDocument::Parse(answer.json, "social network");
    } catch (const std::exception& error) {
        Log::e(error);
        return {};
    }
}
template <class... Values> static void Tell(SDKEventID event, const Values&... values) {
    EventSystem::S->Send(event, values...);
}

// Wraps a handler for an answer that may come late. If the adapter is gone, the answer is dropped.
// If the player signed out meanwhile, say a request made at count 0 and answered at count 1, the
// handler gets an error without data, so its failure path runs and its event is still sent.
FacebookSocialAdapter::Handler FacebookSocialAdapter::Guard(Handler handler) {
    return [self = Ref<FacebookSocialAdapter>(this), signOuts = m_SignOuts,
            handler = std::move(handler)](const Answer& answer) {
        if (self) handler(signOuts == self->m_SignOuts ? answer : Answer{"Signed out", ""});
    };
}

// The flag goes up while the arguments of the network call are built, thus before the call itself,
// so even an immediate answer finds it set and clears it. Guard tests self first, which keeps this
// and command, a member of the adapter, valid in the inner lambda.
FacebookSocialAdapter::Handler FacebookSocialAdapter::Begin(Command& command, Handler handler) {
    command.isExecuting = true;
    return Guard([&command, this, signOuts = m_SignOuts, handler = std::move(handler)](const Answer& answer) {
        // After signing out the same command may be on its way anew.
        if (signOuts == m_SignOuts) command.isExecuting = false;
        // The flag is down by now, so the handler may start the same command again.
        handler(answer);
    });
}

// --- the connection ---

void FacebookSocialAdapter::Init() {
    InitFBSDK();
    // Init may be called again: the network is tried anew each time, but the listener and the
    // creator are registered once.
    if (std::exchange(m_IsListening, true)) return;
    EventSystem::S->Register(EngineEventID::OnApplicationPauseChange,
                             Bind<&FacebookSocialAdapter::OnPauseChange>(this));
    ResFactory::RegisterResCreate(FBPhotoRes::PREFIX_KEY, [](const std::string& name) -> Ref<IRes> {
        return FBPhotoRes::Allocate(name);
    });
}

void FacebookSocialAdapter::OnPauseChange(int, Args args) {
    // On coming back from a pause this retries a failed start. If the network is up already, it
    // goes through OnInitComplateDelegate once more, so ActivateApp is called on each such return.
    if (!args.Get<bool>(0)) InitFBSDK();
}

void FacebookSocialAdapter::InitFBSDK() {
    if (SocialNetwork::IsInitialized()) return OnInitComplateDelegate();
    Log::i("Init[Facebook Socail adapter]");
    SocialNetwork::Init([self = Ref<FacebookSocialAdapter>(this)] {
        if (self) self->OnInitComplateDelegate();
    });
}

void FacebookSocialAdapter::OnInitComplateDelegate() {
    if (SocialNetwork::IsInitialized()) {
        m_SocialState = SocialState::Init;
        SocialNetwork::ActivateApp();
    } else {
        m_SocialState = SocialState::Error;
        Log::e("FaceBook SDK Init Failed");
    }
    // Comes after the branches above because a login kept from before must replace the plain Init
    // state.
    if (SocialNetwork::IsLoggedIn()) m_SocialState = SocialState::Logined;
}

bool FacebookSocialAdapter::havePublishActions() const {
    return SocialNetwork::HasPermission(kPublishActions);
}

void FacebookSocialAdapter::PromptForLogin() {
    if (!isLoggedIn()) LogIn(false);
}
void FacebookSocialAdapter::PromptForPublishLogin() {
    if (!isPublishLoggedIn()) LogIn(true);
}

void FacebookSocialAdapter::LogIn(bool publish) {
    if (!SocialNetwork::IsInitialized() || m_LoginCommand.isExecuting) return;
    SocialNetwork::LogIn({publish ? kPublishActions : "public_profile"},
                         Begin(m_LoginCommand, [=, this](const Answer& answer) {
                             // No error isn't enough: the network must confirm the login as well,
                             // or the event reports false.
                             const bool isLoggedIn = answer.error.empty() && SocialNetwork::IsLoggedIn();
                             if (isLoggedIn) {
                                 m_SocialState =
                                     publish ? SocialState::PublishPermission : SocialState::Logined;
                                 RefreshSelfPlayerInfo();
                             } else {
                                 if (!answer.error.empty()) Log::e("{0}", answer.error);
                                 Log::e(publish ? "#Facebook Not Logged In with public permission."
                                                : "#Facebook Not Logged In");
                             }
                             Tell(SDKEventID::OnFBLoginEvent, isLoggedIn);
                         }));
}

void FacebookSocialAdapter::LogOutSocialPlatform() {
    if (!SocialNetwork::IsInitialized() || !isLoggedIn()) return;
    m_SocialState = SocialState::Init;
    SocialNetwork::LogOut();
    // From here on Guard turns answers still on the way into errors. Begin then leaves their flags
    // alone, so the flags must be cleared here, or those commands would stay blocked after the
    // next login.
    ++m_SignOuts;
    for (Command* const command :
         {&m_RefreshSelfScoreCommand, &m_RefreshRankScoreCommand, &m_RefreshFriendsCommand, &m_LoginCommand})
        command->isExecuting = false;
    m_Mgr.ClearAllData();
    m_RankDataTimeRecorder.Reset();
    m_FriendsDataTimeRecorder.Reset();
    Tell(SDKEventID::OnFBLogoutEvent);
}

// --- players ---

void FacebookSocialAdapter::Ask(Command& command, const std::string& path, Handler onAnswer) {
    if (!isLoggedIn() || !SocialNetwork::IsInitialized() || command.isExecuting) return;
    SocialNetwork::Get(path, Begin(command, std::move(onAnswer)));
}

void FacebookSocialAdapter::TakePerson(const JsonView& person, const std::string& id) {
    if (!id.empty())
        m_Mgr.GetUserBase(id, true)->userName = person["first_name"].Text() + person["last_name"].Text();
}

void FacebookSocialAdapter::RefreshPlayerInfo(const std::string& userID) {
    if (!isLoggedIn()) return;
    // Has no Command, so several players can be asked about at once; the event carries the ID to
    // tell them apart.
    SocialNetwork::Get(Format("/{0}?fields=first_name,last_name", userID),
                       Guard([=, this](const Answer& answer) {
                           if (answer.error.empty()) TakePerson(Read(answer).Root(), userID);
                           Tell(SDKEventID::OnFBRefreshPlayerInfoEvent, userID, answer.error.empty());
                       }));
}

void FacebookSocialAdapter::RefreshFriends() {
    Ask(m_RefreshFriendsCommand, "/me/friends?fields=first_name,last_name", [this](const Answer& answer) {
        if (answer.error.empty()) {
            m_FriendsDataTimeRecorder.RecordRefreshTime();
            const Engine::JsonDocument document = Read(answer);
            const JsonView friends = document.Root()["data"];
            // The test reads i before lowering it: three friends are visited as 2, 1, 0, and with
            // none the body doesn't run, though i is unsigned.
            for (size_t i = friends.Size(); i-- > 0;) TakePerson(friends[i], friends[i]["id"].Text());
        }
        Tell(SDKEventID::OnFBRefreshFriendEvent, answer.error.empty());
    });
}

void FacebookSocialAdapter::RefreshRankScore(int limit) {
    Ask(m_RefreshRankScoreCommand, Format("/app/scores?fields=score,user.limit({0})", limit),
        [this](const Answer& answer) {
            TakeScores(answer);
            Tell(SDKEventID::OnFBRefreshRankScoreEvent, answer.error.empty());
        });
}
void FacebookSocialAdapter::RefreshSelfScore() {
    Ask(m_RefreshSelfScoreCommand, "/me/scores", [this](const Answer& answer) {
        TakeScores(answer);
        Tell(SDKEventID::OnFBRefreshSelfScoreEvent, answer.error.empty());
    });
}

void FacebookSocialAdapter::TakeScores(const Answer& answer) {
    const Engine::JsonDocument document = Read(answer);
    const JsonView scores = document.Root()["data"];
    // Also the way out for errors and unreadable answers: refresh time and list stay as they were.
    if (!scores.Exists()) return;
    m_RankDataTimeRecorder.RecordRefreshTime();
    for (size_t i = scores.Size(); i-- > 0;) {
        const JsonView user = scores[i]["user"];
        const std::string id = user["id"].Text();
        if (id.empty()) continue;
        const FacebookUserInfoMgr::UserInfo info = m_Mgr.GetUserBase(id, true);
        // Scores arrive as 64-bit numbers; clamping first keeps the cast in range, so 3000000000
        // becomes 2147483647.
        info->gameSocre =
            static_cast<int>(std::clamp<int64_t>(scores[i]["score"].Integer(), INT_MIN, INT_MAX));
        info->userName = user["name"].Text();
    }
    m_Mgr.RebuildGamerUserInfoList();
}

void FacebookSocialAdapter::PostScore(int score) {
    if (!isLoggedIn()) return;
    if (const auto self = selfUserInfo()) {
        // With 50 known, 40 ends here without request or event, while 50 and 60 go on. The local
        // score is raised before the network agrees, and even without the permission to publish.
        // Without an entry for the player, any score goes on to the permission test.
        if (score < self->gameSocre) return;
        self->gameSocre = score;
        m_Mgr.SortGamerUserInfo();
    }
    if (!havePublishActions()) return Tell(SDKEventID::OnFBPostScoreEvent, false);
    SocialNetwork::Post("/me/scores", {{"score", std::to_string(score)}}, Guard([](const Answer& answer) {
                            if (!answer.error.empty()) Log::e("The Post Score Error{0}", answer.error);
                            Tell(SDKEventID::OnFBPostScoreEvent, answer.error.empty());
                        }));
}

void FacebookSocialAdapter::RetrieveProfilePhoto() {
    if (!isLoggedIn()) return;
    SocialNetwork::GetPicture("/me/picture", Guard([](const Answer& answer) {
                                  if (!answer.error.empty()) {
                                      Log::e("Retrieve Profile Photo Error{0}", answer.error);
                                      return Tell(SDKEventID::OnFBRetrievePhoto, false);
                                  }
                                  try {
                                      // For pictures answer.json holds the image's bytes. What
                                      // FromImage can't read throws, and is reported as a failure
                                      // below.
                                      Tell(SDKEventID::OnFBRetrievePhoto, true,
                                           Engine::Assets::Keep(Engine::Texture::FromImage(answer.json)));
                                  } catch (const std::exception&) {
                                      Log::e("Retrieve Profile Photo Null");
                                      Tell(SDKEventID::OnFBRetrievePhoto, false);
                                  }
                              }));
}

// --- the network's own windows ---

FacebookSocialAdapter::Handler FacebookSocialAdapter::Report(const char* complaint, Result callback) {
    // Keeps nothing of the adapter, so it needs no Guard and the callback still gets the result
    // after a sign-out. The complaint is kept as a bare pointer, so pass string literals.
    return [complaint, callback = std::move(callback)](const Answer& answer) {
        if (!answer.error.empty()) Log::e("{0}{1}", complaint, answer.error);
        if (callback) callback(answer.error.empty());
    };
}

void FacebookSocialAdapter::ShareLink(const std::string& contentLink, const std::string& title,
                                      const std::string& description, const std::string& photoLink,
                                      Result callback) {
    if (!SocialNetwork::IsInitialized() && callback) return callback(false);
    SocialNetwork::Share({contentLink, title, description, photoLink},
                         Report("Share Context 2 FB Error:", std::move(callback)));
}
void FacebookSocialAdapter::FeedShare(const std::string& recipientID, const std::string& link,
                                      const std::string& linkName, const std::string& caption,
                                      const std::string& description, const std::string& pictureLink,
                                      const std::string& mediaSource, Result callback) {
    if (!SocialNetwork::IsInitialized() && callback) return callback(false);
    // Seven values here against four in ShareLink; all are text, so a swapped pair would still
    // compile.
    SocialNetwork::Share({recipientID, link, linkName, caption, description, pictureLink, mediaSource},
                         Report("FeedShare Context 2 FB Error:", std::move(callback)));
}
void FacebookSocialAdapter::RequestFriends(const std::string& message, const std::string& title,
                                           const std::string& data, Result callback) {
    if (!SocialNetwork::IsInitialized() && callback) return callback(false);
    // Here data stands before title, the other way round than in the parameters.
    SocialNetwork::RequestFriends({message, data, title},
                                  Report("RequestFriends2 FB Error:", std::move(callback)));
}

} // namespace Tovin
