/*
 * Checks the adapters between the game and outside services: attribution, the store, Android's
 * classes and experiments. The fixture hooks into the places where calls leave the game and writes
 * them as text into one list, in the order in which they happen. Calls() hands that list over and
 * empties it, so each check sees what happened since the one before. Tests compare whole lists,
 * which makes a call too many fail as well as a missing one.
 */
#include "engine/backend/machine.h"
#include "framework/core/platform/consent.h"
#include "framework/core/platform/data_analysis_define.h"
#include "framework/core/platform/services_above.h"
#include "outside/android_bridge.h"
#include "outside/attribution.h"
#include "outside/store_app.h"
#include "sdk/analytics/apps_flyer_instance.h"
#include "sdk/analytics/embed_sdk_mgr.h"
#include "sdk/analytics/rangers_client.h"
#include "sdk/analytics/tt_evt_adapter.h"
#include "sdk/social/social_mgr.h"
#include "tests/sdk/sdk_test.h"

using namespace Tovin;
using Engine::Settings;

namespace {

class Services : public SdkTest {
protected:
    Services() {
        const auto note = [this](const std::string& call) { calls.push_back(call); };
        Outside::Attribution::Called().Add(note);
        Outside::AndroidBridge::Called().Add(note);
        Outside::StoreApp::Asked().Add(note);
        // Returning true tells the game that the link was opened, while no program is really
        // started.
        Engine::Machine::SetLinkOpener([this](const std::string& link) {
            calls.push_back(link);
            return true;
        });
    }
    // The hooks refer to this fixture and are held outside it, so they have to go before it does.
    // The bridge is switched on again because one test switches it off.
    ~Services() override {
        Outside::Attribution::Called().Clear();
        Outside::AndroidBridge::Called().Clear();
        Outside::StoreApp::Asked().Clear();
        Outside::AndroidBridge::Pretend(true);
        Engine::Machine::SetLinkOpener(nullptr);
    }
    Texts Calls() { return std::exchange(calls, {}); }

    Texts calls;
};

} // namespace

// --- attribution ---

TEST_F(Services, ReadTheDevicesIdentifiersWithThePlayersLeaveOnly) {
    // Runs the game once and returns the seven calls that begin with the first SetCollect. They
    // are taken before Close(), so calls made while closing can't mix in.
    const auto collects = [this] {
        Start();
        const Texts told = Calls();
        Close();
        Engine::Application::BeginRun();
        const auto first =
            std::ranges::find_if(told, [](auto& call) { return call.starts_with("SetCollect"); });
        return Texts(first, first + 7);
    };
    // The three flags come before Init, so the service knows what it may read before it starts.
    const auto expected = [](const std::string& mayRead) {
        return Texts{"SetCollectIMEI " + mayRead,
                     "SetCollectOaid " + mayRead,
                     "SetCollectAndroidID " + mayRead,
                     "SetMinTimeBetweenSessions 2",
                     "Init simulated " + Engine::Application::Identifier(),
                     "GetConversionData AppsFlyerInstance",
                     "Start"};
    };
    EXPECT_EQ(collects(), expected("False")) << "nobody was asked yet";
    // The player's consent alone isn't enough: with it the identifiers are read, but a refused
    // phone permission turns them off again in the last round.
    Consent::Set(true);
    EXPECT_EQ(collects(), expected("True"));
    Outside::Permissions::Reset();
    Outside::Permissions::SetAnswer("android.permission.READ_PHONE_STATE",
                                    Outside::Permissions::Answer::Deny);
    EXPECT_EQ(collects(), expected("False"));
}

TEST_F(Services, DecideOnceWhoCameThroughAnAdvertisement) {
    int told = 0;
    EventSystem::S->Register(SDKEventID::OnIsControlChanged, [&](int, Args) { ++told; });
    AppsFlyerInstance& state = *AppsFlyerInstance::S;
    EXPECT_TRUE(state.IsOrganic());
    // The test mode decides for this run and stores its own text. Storing another one afterwards
    // changes nothing until the next run, and no event has been sent so far.
    state.SetTestModeB();
    EXPECT_FALSE(state.IsOrganic());
    EXPECT_EQ(Settings::GetText("AppsFlyersAttrs"), "non-organic-editor");
    Settings::SetText("AppsFlyersAttrs", " Organic ");
    state.BeforeAfConversionDataSuccess();
    EXPECT_FALSE(state.IsOrganic()) << "that was decided before";
    EXPECT_EQ(told, 0);

    // A new run begins as organic whatever is stored, and the stored text is read when the
    // conversion data is handled. S is asked again here because Close() ends the object that state
    // refers to, along with its listeners.
    const auto nextRun = [&] {
        Close();
        Engine::Application::BeginRun();
        EventSystem::S->Register(SDKEventID::OnIsControlChanged, [&](int, Args) { ++told; });
        EXPECT_TRUE(AppsFlyerInstance::S->IsOrganic());
        AppsFlyerInstance::S->BeforeAfConversionDataSuccess();
        return AppsFlyerInstance::S->IsOrganic();
    };
    // The stored " Organic " is recognised in spite of its blanks. The event is sent in this run
    // too, although the value stays the same, so two runs give two events.
    EXPECT_TRUE(nextRun());
    Settings::SetText("AppsFlyersAttrs", "non-organic");
    EXPECT_FALSE(nextRun());
    EXPECT_EQ(told, 2);
}

TEST_F(Services, OpenNothingButPages) {
    Start();
    Calls();
    const auto listener = Outside::Attribution::Listener();
    // Web and market addresses pass, with the scheme in either case. A local file, a program name
    // and an empty link must not reach the opener.
    for (const char* link :
         {"https://a.b/c", "HTTP://a", "market://details?id=a", "file:///etc/passwd", "calc.exe", ""})
        listener->onOpenStoreLinkGenerated(link);
    EXPECT_EQ(Calls(), (Texts{"https://a.b/c", "HTTP://a", "market://details?id=a"}));
    Close();
    EXPECT_FALSE(Outside::Attribution::Listener());
}

// --- the store ---

TEST_F(Services, ShowTheStoresPages) {
    // Before the start there is nobody to open the page, and the request is dropped and not kept
    // for later.
    ServicesAbove::OpenMarketRatePage();
    EXPECT_EQ(Calls(), Texts{}) << "not before the start";
    Start();
    Play(1);
    Calls();
    Heard();
    for (int i = 0; i < 2; ++i) ServicesAbove::OpenMarketRatePage();
    const std::string page = "market://details?id=" + Engine::Application::Identifier();
    // Other bridge calls may lie between the two openings, so just the market lines are compared.
    std::erase_if(calls, [](const std::string& call) { return !call.starts_with("market"); });
    EXPECT_EQ(Calls(), (Texts{page, page}));
    EXPECT_EQ(Heard(), (Texts{"OpenMarketRatePage", "OpenMarketRatePage"}));
    // Opening the page leaves -1 as the mark that the player has been there.
    EXPECT_EQ(Settings::GetFloat(SocialMgr::RATE_RECORD_KEY), -1);

    // The identifier becomes part of a link, so one with &, =, a blank or a slash is refused, as
    // is an empty one. A refused one opens no page and reports no event either.
    for (const char* identifier : {"com.a.b_2", "a&b=c", "a b", "../a", ""})
        ServicesAbove::OpenMarketDownloadPage(identifier);
    std::erase_if(calls, [](const std::string& call) { return !call.starts_with("market"); });
    EXPECT_EQ(Calls(), Texts{"market://details?id=com.a.b_2"});
    EXPECT_EQ(Heard(), Texts{R"(CrossExt {"label":"com.a.b_2"})"});
}

// --- Android ---

TEST_F(Services, StartTheServiceThatRunsExperiments) {
    const std::string log = "com.bytedance.applog.AppLog.", config = "com.bytedance.applog.InitConfig.";
    RangersAndroidClient client;
    const EventParams params{{"f", 1.5f}, {"i", 3}, {"t", "x"}};
    // Before InitConf events are dropped and questions get the caller's default. The single bridge
    // call up to here asks for the application.
    client.SendEvent("early", &params);
    EXPECT_EQ(client.GetABIntValue("k", 5), 5);
    EXPECT_FALSE(client.GetABVersion());
    EXPECT_EQ(Calls(), Texts{"android.app.Activity.getApplication()"});

    client.InitConf("app", "shop");
    // The configuration has to be complete before init receives it, which is why init comes last.
    EXPECT_EQ(Calls(),
              (Texts{config + "new(app, shop)", config + "setUriConfig(1)",
                     "com.bytedance.applog.picker.Picker.new(android.app.Application, "
                     "com.bytedance.applog.InitConfig)",
                     config + "setPicker(com.bytedance.applog.picker.Picker)", config + "setAbEnable(true)",
                     config + "setEnablePlay(true)", config + "setAutoStart(true)",
                     log + "init(android.app.Activity, com.bytedance.applog.InitConfig)"}));
    // Parameters are put into a JSON object one by one, keeping their types. Without parameters
    // the shorter call is used and no object is made.
    client.SendEvent("e", &params);
    EXPECT_EQ(Calls(), (Texts{"org.json.JSONObject.new()", "org.json.JSONObject.put(f, 1.5)",
                              "org.json.JSONObject.put(i, 3)", "org.json.JSONObject.put(t, x)",
                              log + "onEventV3(e, org.json.JSONObject)"}));
    client.SendEvent("alone", nullptr);
    EXPECT_EQ(client.GetABStringValue("k", "d"), "d");
    EXPECT_EQ(Calls(), (Texts{log + "onEventV3(alone)", log + "getAbConfig(k, d)"}));
}

TEST_F(Services, StartTheServiceThatPassesEventsOn) {
    const std::string sdk = "ob.kantel.embed.EmbedSDK.", app = "android.app.Application";
    // Calls made before Init() go nowhere; the instance and the application are fetched in Init()
    // and used from then on.
    EmbedSDKMgr::S->client().SetUserAppId("early");
    EXPECT_EQ(Calls(), Texts{});
    EmbedSDKMgr::S->Init({});
    EXPECT_EQ(Calls(), (Texts{sdk + "getInstance()", "android.app.Activity.getApplication()",
                              sdk + "enableDebugMode(false)", sdk + "enableAppsFlyer(false)",
                              sdk + "enableUmeng(false)", sdk + "enableFacebook(false)",
                              sdk + "enableFireBase(false)", sdk + "init(" + app + ")"}));
    IEmbedSDKClient& client = EmbedSDKMgr::S->client();
    // Lists are passed as one text joined by commas, and an empty list still makes the call, which
    // clears the old one. The text given to ReportLogOutSuccess isn't passed on.
    client.SetWhitelist({"a", "b"});
    client.SetBlacklist({});
    client.ReportLogOutSuccess("secret");
    client.SetEventProperty("k", "v");
    EXPECT_EQ(Calls(),
              (Texts{sdk + "setWhitelist(a,b)", sdk + "setBlacklist()",
                     sdk + "reportLogOutSuccess(" + app + ")", sdk + "setEventProperty(" + app + ", k, v)"}));

    Start();
    Calls();
    // The adapter is found by its name without the namespace. With it, as the log writes the name,
    // nothing matches, so y isn't added.
    Hub().AddIgnoreEvent("EmbedSDKAdapter", {"x"});
    Hub().AddIgnoreEvent("Tovin.EmbedSDKAdapter", {"y"});
    EXPECT_EQ(Calls(), Texts{sdk + "setBlacklist(x)"});
}

TEST_F(Services, DoWithoutAndroidsClasses) {
    // With the bridge off, the start has to get through and events must still reach the services
    // that don't need it. Asking Heard for an empty name shows all services, and embed is missing
    // from the answer.
    Outside::AndroidBridge::Pretend(false);
    Start();
    Play(1);
    Heard("");
    Hub().CustomEvent("x");
    EXPECT_EQ(Heard(""), (Texts{R"(facebook x {"_valueToSum":1.0})", "talkingData x"}));
}

TEST_F(Services, HearOfExperimentsOnceInARun) {
    int told = 0;
    EventSystem::S->Register(SDKEventID::OnLibraABAllFetch, [&](int, Args) { ++told; });
    // A value stored under this prefix answers for a key that the callback doesn't bring, here
    // old.
    Settings::SetText("LibraABConfig_old", "stored");
    TTEventSender::abConfsCallback("");
    // The text is a flat row of keys and values, so this names a twice. The repetition is logged
    // as an exception, and the first value, 1, is kept.
    TTEventSender::abConfsCallback("a=1=a=2");
    EXPECT_TRUE(Logged("abconfs exception:"));
    EXPECT_EQ(TTEventSender::GetABTestConf("a", "d"), "1");
    // Quotes and blanks around the parts are removed, and c at the end has no value, so it gets
    // the default. This text still replaces the earlier 1 with 7, but the one after it is ignored,
    // and there is one event in the whole run.
    TTEventSender::abConfsCallback(R"("a"="7"= "b" ="2"="c")");
    TTEventSender::abConfsCallback("a=9");
    EXPECT_EQ(told, 1);
    const Texts values{TTEventSender::GetABTestConf("a", "d"), TTEventSender::GetABTestConf("b", "d"),
                       TTEventSender::GetABTestConf("c", "d"), TTEventSender::GetABTestConf("old", "d")};
    EXPECT_EQ(values, (Texts{"7", "2", "d", "stored"}));
}

// --- small things ---

TEST_F(Services, KnowAdNetworksByTwoNumbers) {
    EXPECT_EQ(DataAnalysisDefine::GetPlatformIndexByWesdkIndex(0), 37);
    EXPECT_EQ(DataAnalysisDefine::GetPlatformIndexByWesdkIndex(1), 9);
    // Numbers outside the table are answered with 37, the same as for 0.
    for (const int unknown : {-1, 33, 40})
        EXPECT_EQ(DataAnalysisDefine::GetPlatformIndexByWesdkIndex(unknown), 37);
}

TEST_F(Services, ReportEveryThirdAction) {
    // Without an interval both calls log an error, and the tap isn't counted: otherwise the first
    // full count below would come after two taps.
    EXPECT_FALSE(PendraEvtDefine::AddPlayerActionCount("tap"));
    EXPECT_EQ(PendraEvtDefine::GetActionIntervalFromType("tap"), 0);
    EXPECT_EQ(CountLogged("set interval first! error type: tap"), 2);
    PendraEvtDefine::SetPlayerActionInterval("tap", 3, false);
    std::string full;
    for (int i = 0; i < 7; ++i) full += PendraEvtDefine::AddPlayerActionCount("tap") ? '!' : '.';
    EXPECT_EQ(full, "..!..!.");
    // Seven taps at an interval of 3 leave one over. Changing the interval keeps it, so the next
    // tap is the second and already completes the new interval of 2.
    PendraEvtDefine::SetPlayerActionInterval("tap", 2, false);
    EXPECT_TRUE(PendraEvtDefine::AddPlayerActionCount("tap"));
}
