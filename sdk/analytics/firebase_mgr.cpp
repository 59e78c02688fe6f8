/*
 * Starts Firebase, fetches the remote values and hands them to the managers that need them. Init
 * asks for the dependencies, Fetch sets defaults and fetches on a thread of the service, and
 * FetchComplete goes on in the main thread: it fills TaichiMgr and GgMgr, reports the player's
 * test segment and sends OnFirebaseRemoteFinish. The flags m_RemoteFinish and m_RemoteSuccess tell
 * later calls how far this has come.
 */
#include "sdk/analytics/firebase_mgr.h"

#include "engine/base/application.h"
#include "engine/base/enum_name.h"
#include "engine/storage/settings.h"
#include "framework/core/config/sdk_config.h"
#include "framework/core/engine_define.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/text/helper_text.h"
#include "framework/core/threads/thread_mgr.h"
#include "outside/android_bridge.h"
#include "outside/remote_values.h"
#include "sdk/analytics/data_analysis_mgr.h"
#include "sdk/analytics/taichi_mgr.h"
#include "sdk/gg_mgr.h"

namespace Tovin {
namespace {

using Outside::RemoteValues;

// The keys must match those read in InitDataMgr letter for letter, or a value would have no
// default.
const RemoteValues::Texts kDefaults{
    {"Taichi25_Top50Percent", "id=32"},    {"Taichi25_Top40Percent", "id=46"},
    {"Taichi25_Top30Percent", "id=65"},    {"Taichi25_Top20Percent", "id=96"},
    {"Taichi25_Top10Percent", "id=162"},   {"LevelEvents_Top40Percent", "id=14"},
    {"LevelEvents_Top35Percent", "id=16"}, {"LevelEvents_Top30Percent", "id=18"},
    {"RewardVideo_Top40Percent", "id=3"},  {"RewardVideo_Top35Percent", "id=5"},
    {"RewardVideo_Top30Percent", "id=6"},
};

// On a thread of the service, which may outlive the game's scene: it touches nothing of the game but its log.
void Fetch(const std::string& status, const std::string& segmentKey, const std::function<void()>& onEnd) {
    // If this or the check for the app returns early, onEnd isn't called, so FetchComplete doesn't
    // run and GetABTest keeps answering false.
    if (status != "available") return Log::e("Could not resolve all Firebase dependencies: {0}", status);
    Log::i("Firebase init");
    RemoteValues::LogEvent("login");
    if (!RemoteValues::HasApp()) return Log::e("Firebase init error!");
    RemoteValues::Texts defaults = kDefaults;
    // The key is known only at run time, so it goes into a copy of the fixed defaults. With "a",
    // GetABTest says false unless the remote value is "b".
    defaults[segmentKey] = "a";
    RemoteValues::SetDefaults(std::move(defaults));
    Log::e("Fetching data...");
    RemoteValues::Fetch(onEnd);
}

// Without an SDKConfig the fields of a default FirebaseConfig are used.
FirebaseConfig Config() { return SDKConfig::S ? SDKConfig::S->firebaseConfig : FirebaseConfig(); }
std::string SegmentKey() { return Config().remoteName; }

} // namespace

void FirebaseMgr::Init() {
    m_Adapter = std::make_unique<AndroidFirebaseAdapter>();
    // The main thread is looked up now, not in the service's thread, and the callback only posts
    // the work there.
    const std::function<void()> onEnd = [mainThread = ThreadMgr::S->mainThread(),
                                         complete = Bind<&FirebaseMgr::FetchComplete>(this)] {
        mainThread->PostAction([complete] { complete(); });
    };
    // The segment key is read here for the same reason: Fetch gets a copy and needn't touch
    // SDKConfig.
    RemoteValues::CheckDependencies(
        [segmentKey = SegmentKey(), onEnd](const std::string& status) { Fetch(status, segmentKey, onEnd); });
}

void FirebaseMgr::FetchComplete() {
    const RemoteValues::FetchStatus status = RemoteValues::LastFetchStatus();
    // Set after a failed fetch too, and before CustomABTestEvent, which would return at once
    // without it.
    m_RemoteFinish = true;
    Log::i("remoteconfig " + Engine::EnumName(status));
    if (status == RemoteValues::FetchStatus::Success) {
        RemoteValues::FetchAndActivate();
        m_RemoteSuccess = true;
    } else if (status == RemoteValues::FetchStatus::Failure) {
        Log::e("The last fetch of remote values failed");
    }
    // Comes before the event is sent, so that its listeners find both managers filled.
    InitDataMgr();
    CustomABTestEvent();
    EventSystem::S->Send(SDKEventID::OnFirebaseRemoteFinish);
}

void FirebaseMgr::InitDataMgr() {
    // Takes the list by value and replaces each key by its text, so the order of the keys is the
    // order in which the managers get the values: the first for Init25 is Top50Percent, "id=32" by
    // default.
    const auto read = [](std::vector<std::string> keys) {
        for (std::string& key : keys) key = RemoteValues::Text(key);
        return keys;
    };
    TaichiMgr::S->Init25(read({"Taichi25_Top50Percent", "Taichi25_Top40Percent", "Taichi25_Top30Percent",
                               "Taichi25_Top20Percent", "Taichi25_Top10Percent"}));
    GgMgr::S->Init(
        read({"LevelEvents_Top40Percent", "LevelEvents_Top35Percent", "LevelEvents_Top30Percent",
              "RewardVideo_Top40Percent", "RewardVideo_Top35Percent", "RewardVideo_Top30Percent"}));
}

// Once for each key, and not for players who found the game alone.
void FirebaseMgr::CustomABTestEvent() {
    if (!m_RemoteFinish || !m_RemoteSuccess) return;
    // Blanks and case don't count: " Organic " is held to be "organic".
    if (Helper::LowerCase(Helper::Trim(Engine::Settings::GetText(EngineDefine::ATTRIBUTION))) == "organic")
        return;
    // The key is part of the setting's name, so a new remote name is reported once again: "x" is
    // kept under "ABTestx".
    const std::string sentKey = "ABTest" + SegmentKey();
    if (Engine::Settings::GetInt(sentKey) != 0) return;

    const EventTexts segment{{"description", Config().description},
                             {"type", RemoteValues::Text(SegmentKey())}};
    DataAnalysisMgr::S->CustomEventDic("w_user_segment", segment);
    // Sent to Firebase directly as well as through the manager. The mark is set only after both.
    CustomEvent("w_user_segment", {segment.begin(), segment.end()});
    Engine::Settings::SetInt(sentKey, 1);
}

bool FirebaseMgr::GetABTest() {
    if (!m_RemoteFinish) return false;
    // Tries the report again, which helps if the attribution wasn't yet stored or has changed
    // since the fetch; once sent, the mark stops it.
    CustomABTestEvent();
    return RemoteValues::Text(SegmentKey()) == "b";
}

void FirebaseMgr::CustomEvent(const std::string& eventID, const Outside::EventValues& values) {
    RemoteValues::LogEvent(eventID, values);
}
void FirebaseMgr::CustomEventWithTaichi(const std::string& eventID, double value) {
    // The value is always labelled as dollars: 0.5 goes out as value 0.5 with currency "USD".
    CustomEvent(eventID, {{"value", value}, {"currency", "USD"}});
}

void AndroidFirebaseAdapter::AfInitSuccessEvent() {
    // The class is looked up under the app's identifier, "a.b" giving "a.b.MainActivity", so the
    // activity must live in a package of that name.
    Outside::AndroidClass(Engine::Application::Identifier() + ".MainActivity")
        .CallStatic("AfInitSuccess", {Outside::AndroidBridge::CurrentActivity()});
}

} // namespace Tovin
