/*
 * Lets the game fetch its sheets from a test server and checks which rows count afterwards.
 * RemoteSheets installs services that write their calls into `happened`, and Start loads the
 * sheets of the package, which downloads may replace later. RemoteConfigTest runs whole passes of
 * RemoteConfigMgr with their timing and their stamp; CloudSheets deals with copies by language,
 * country and app version. Shipped and served sheets differ in their values, so one lookup tells
 * where a row came from. Replies have to be served before the step that asks for them.
 */
#include "engine/backend/machine.h"
#include "engine/base/background.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "framework/core/config/app_config.h"
#include "framework/core/events/event_system.h"
#include "framework/core/platform/services_above.h"
#include "framework/core/text/i18_mgr.h"
#include "framework/resources/file_mgr.h"
#include "framework/tables/cloud_mgr.h"
#include "framework/tables/remote_config_mgr.h"
#include "framework/tables/sheets/td_ad_config_table.h"
#include "framework/tables/sheets/td_cashout_tables.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/tables/sheets/td_remote_config_table.h"
#include "framework/tables/sheets/td_strategy_table.h"
#include "tests/framework/tables/table_test.h"
#include "tests/support/http_server.h"

using namespace Tovin;

namespace {

using Texts = std::vector<std::string>;

// A game with a web server for its sheets.
class RemoteSheets : public TableTest {
protected:
    // Has no ad ready, and Show calls nothing back. Only the order to set up the ad data anew is
    // recorded.
    struct Ads : IAdService {
        explicit Ads(Texts& heard) : happened(heard) {}
        bool IsAdReady(const std::string&) override { return false; }
        bool IsPlacementReady(const std::string&) override { return false; }
        void Show(const std::string&, const std::string&, AdShowResultDelegate, Tovin::Run<>) override {}
        void ReInitAllAdData() override { happened.push_back("ads"); }
        Texts& happened;
    };
    struct Analysis : IDataAnalysis {
        explicit Analysis(Texts& heard) : happened(heard) {}
        void CustomEvent(const std::string&, const std::string&) override {}
        void CheckRemoteConfig() override { happened.push_back("analysis"); }
        Texts& happened;
    };

    // Runs before the constructors of derived fixtures, so the services are there when Start loads
    // the tables. The country is read at each call, not copied here.
    RemoteSheets() {
        ServicesAbove::Install(std::make_unique<Ads>(happened));
        ServicesAbove::Install(std::make_unique<Analysis>(happened));
        ServicesAbove::CountryCodePostfix = [this] { return country; };
        ServicesAbove::ReTranslationAll = nullptr;
    }
    // The services refer to `happened` and the country callback to this object, so they are taken
    // out before the members are destroyed.
    ~RemoteSheets() override {
        ServicesAbove::Install(std::unique_ptr<IAdService>());
        ServicesAbove::Install(std::unique_ptr<IDataAnalysis>());
        ServicesAbove::CountryCodePostfix = nullptr;
    }

    // `settings` is pasted into a JSON object behind a comma, so it must hold at least one member
    // and no outer braces, as in "m_AppMode": 0. The keys of `sheets` become file names:
    // remote_config is stored as assets/config/remote_config.txt.
    void Start(const std::string& settings, const Sheets& sheets) {
        std::map<std::string, std::string> entries{
            {"assets/resources/Config/ProjectConfig.json", R"({"class": "ProjectPathConfig"})"},
            {"assets/resources/Config/SDKConfig.json",
             R"({"class": "SDKConfig", "bundleIDAndroid": " game "})"},
            {"assets/resources/Config/AppConfig.json", R"({"class": "AppConfig", )" + settings + "}"}};
        for (const auto& [key, rows] : sheets) entries["assets/config/" + key + ".txt"] = Sheet(rows);
        package = std::make_unique<TestPackage>(entries);
        I18Mgr::S->Init();
        Load();
    }
    // Lets all answers come in.
    void Settle(size_t requests) {
        // `requests` counts from the start of the server, not from the last call.
        EXPECT_TRUE(StepUntil([&] { return server.Requests().size() >= requests; }));
        // The callers expect that nothing changes, so there is no condition to wait for. Twenty
        // rounds give background work and main loop time to pass the answers on.
        for (int i = 0; i < 20; ++i) {
            std::this_thread::yield();
            Engine::BackgroundWork::WaitForAll();
            Step(1, 0);
        }
    }

    HttpServer server;
    Texts happened;
    std::string country = "br";
};

// The package has limit 1 and the ad row "old", the server limit 2 and the ad row "new". Each test
// sees from these which sheets count.
class RemoteConfigTest : public RemoteSheets {
protected:
    RemoteConfigTest() {
        Start(R"("m_IsResUpdateActive": true, "m_ResUpdateVersion": " 2 ", "m_ResServerUrl": ")" +
                  server.Url("") + "\"",
              {{"remote_config", "Id\tValue\nlimit\t1\n"}, {"ad_config", "Id\tAdInterface\nold\tReward0\n"}});
        Serve("app_config", Sheet("Id\tValue\na\tb\n"));
        Serve("remote_config", Sheet("Id\tValue\nlimit\t2\n"));
        Serve("ad_config", Sheet("Id\tAdInterface\nnew\tReward0\n"));
    }
    void Serve(const std::string& sheet, const HttpServer::Reply& reply) {
        // Made of the bundle id and the update version in the settings. Both are given there with
        // blanks around them, " game " and " 2 ", and have to be trimmed to give /game/2/.
        server.Serve("/game/2/config/" + sheet + ".txt", reply);
    }
    void Serve(const std::string& sheet, const std::string& text) {
        Serve(sheet, HttpServer::Reply{.body = text});
    }
    // The whole pass; says which setting counts then.
    int Check() {
        // Only the calls of this pass shall be in the list. Once the downloads are over, the pass
        // has to go on for more than 8.5 s and end within 9.5 s, whether they succeeded, failed or
        // were not due at all.
        happened.clear();
        bool isOver = false;
        RemoteConfigMgr::S->StartChecker([&] { isOver = true; });
        EXPECT_TRUE(StepUntil([&] { return TimersWait(); }));
        StepSeconds(8.5);
        EXPECT_FALSE(isOver);
        StepSeconds(1);
        EXPECT_TRUE(isOver);
        return TDRemoteConfigTable::QueryInt("limit", 0);
    }
    // Downloads are over once they were either stamped or have failed.
    bool TimersWait() { return CountLogged("Update Config ") >= files * passes && !TableMgr::S->isLoading(); }
    // Stays empty as long as no pass has brought all its sheets in good order.
    static std::string Stamp() { return Engine::Settings::GetText(RemoteConfigMgr::KEY_LAST_UPDATE_TIME); }

    // Sheets asked for in one pass: app_config, remote_config and ad_config. A test that adds a
    // sheet has to raise it, or TimersWait is true too early.
    int files = 3;
    // Passes with downloads since the test began. TimersWait counts log lines of the whole test,
    // so with 3 files the second pass is over at 6 lines. It has to be raised before the Check
    // that downloads again.
    int passes = 1;
};

TEST_F(RemoteConfigTest, NewSheetsCountAtOnceAndAreAskedForEveryThreeHours) {
    EXPECT_EQ(Check(), 2);
    EXPECT_TRUE(TDAdConfigTable::GetData("new"));
    // "analysis" comes at the start and at the end of a pass; "ads" stands between them only when
    // new sheets were taken.
    EXPECT_EQ(happened, (Texts{"analysis", "ads", "analysis"}));
    EXPECT_EQ(server.Requests().size(), 3u);
    const std::string stamp = Stamp();
    EXPECT_NE(stamp, "");

    // 10800 s are the three hours. With 20 s less it is still too early, even with the 9.5 s that
    // a Check steps; the next 20 s make the pass due.
    Engine::Clock::Advance(10800 - 20);
    Check();
    EXPECT_EQ(server.Requests().size(), 3u) << "too early";
    Engine::Clock::Advance(20);
    Serve("remote_config", Sheet("Id\tValue\nlimit\t3\n"));
    passes = 2;
    EXPECT_EQ(Check(), 3) << "downloaded anew, though the first pass still holds its files";
    EXPECT_EQ(server.Requests().size(), 6u);
    EXPECT_NE(Stamp(), stamp);
}

TEST_F(RemoteConfigTest, ABadAnswerChangesNothing) {
    // A limit of 9 would show that a spoiled reply was taken; 1 is the value in the package.
    const std::string good = Sheet("Id\tValue\nlimit\t9\nother\t5\n");
    // Two replies break off four bytes early. Where the size is not told, the end of the
    // connection looks like a regular end, and only the incomplete last row gives the cut away.
    const HttpServer::Reply bad[] = {
        {.body = ""},
        {.body = "<html>\n<p>Sorry</p>\n</html>\n"},
        {.status = 500, .body = good},
        {.body = good, .sends = good.size() - 4, .then = HttpServer::Reply::CutsOff},
        {.body = good, .sends = good.size() - 4, .then = HttpServer::Reply::CutsOff, .tellsSize = false},
        {.body = Sheet("Id\tValue\nlimit\n")},
        {.body = Sheet("Key\tValue\nlimit\t9\n")},
    };
    for (const auto& reply : bad) {
        Serve("remote_config", reply);
        EXPECT_EQ(Check(), 1) << reply.body;
        // Without a stamp the next Check asks again at once, with no three hours in between, so
        // TimersWait has to wait for three more lines.
        ++passes;
        EXPECT_EQ(Stamp(), "");
        // The ad sheet arrived whole in the same pass and is still not taken: one bad sheet holds
        // back the others.
        EXPECT_TRUE(TDAdConfigTable::GetData("old"));
        EXPECT_EQ(happened, (Texts{"analysis", "analysis"}));
        EXPECT_FALSE(Engine::Files::Exists(dataFolder.Path() + "/Res/config/remote_config.txt"));
    }
}

TEST_F(RemoteConfigTest, SheetsMayEndAsEditorsLeaveThem) {
    for (const char* end : {"", "\n\n", "\r\n\r\n"}) {
        // Without a stamp the sheets are due again, so the clock need not be moved.
        Engine::Settings::SetText(RemoteConfigMgr::KEY_LAST_UPDATE_TIME, "");
        Serve("remote_config", Sheet("Id\tValue\nlimit\t7") + end);
        // A sheet with nothing but its header is a good one. It empties the table, and the shipped
        // row "old" is gone.
        Serve("ad_config", Sheet("Id\tAdInterface\n"));
        EXPECT_EQ(Check(), 7);
        EXPECT_NE(Stamp(), "") << "nothing to ask for again";
        EXPECT_EQ(TDAdConfigTable::count(), 0);
        EXPECT_FALSE(Logged("Parse table error TDremote_config"));
        ++passes;
    }
}

TEST_F(RemoteConfigTest, FurtherSheetsHaveKeysOfTheirOwn) {
    // An added sheet may name its first column as it likes, here Level, whereas remote_config is
    // refused when it begins with Key.
    Serve("Levels", Sheet("Level\tReward\n1\tx\n"));
    RemoteConfigMgr::S->AddExtendConfig("Levels.txt");
    files = 4;
    EXPECT_EQ(Check(), 2);
    EXPECT_NE(Stamp(), "");

    // But always the same.
    passes = 2;
    // Past the three hours, so that the second pass asks at all. The new copy begins with Id
    // instead of Level and is turned down; the file of the first pass stays.
    Engine::Clock::Advance(10801);
    Serve("Levels", Sheet("Id\tReward\n1\tx\n"));
    Check();
    EXPECT_EQ(Engine::Files::ReadWhole(dataFolder.Path() + "/Res/config/Levels.txt"),
              Sheet("Level\tReward\n1\tx\n"));
}

TEST_F(RemoteConfigTest, AGoodCopyStaysWhereNoBetterOneComes) {
    EXPECT_EQ(Check(), 2);
    passes = 2;
    Engine::Clock::Advance(10801);
    Serve("remote_config", "<html>");
    // The copy from the first pass goes on counting, not the limit of 1 from the package.
    EXPECT_EQ(Check(), 2);
    EXPECT_EQ(Engine::Files::ReadWhole(dataFolder.Path() + "/Res/config/remote_config.txt"),
              Sheet("Id\tValue\nlimit\t2\n"));
}

TEST_F(RemoteConfigTest, ASecondCallWaitsForTheRunningCheck) {
    std::string ended;
    RemoteConfigMgr::S->StartChecker([&] { ended += "a"; });
    // Starts no pass of its own. Both callbacks run in the order of the calls when the one pass
    // ends, and just three requests are made.
    RemoteConfigMgr::S->StartChecker([&] { ended += "b"; });
    EXPECT_TRUE(StepUntil([&] { return TimersWait(); }));
    StepSeconds(9.5);
    EXPECT_EQ(ended, "ab");
    EXPECT_EQ(server.Requests().size(), 3u);
}

TEST_F(RemoteSheets, WithoutAServerTheCheckIsOverAtOnce) {
    Start(R"("m_IsResUpdateActive": true)", {});
    bool isOver = false;
    RemoteConfigMgr::S->StartChecker([&] { isOver = true; });
    // No step was taken, so the callback ran inside StartChecker.
    EXPECT_TRUE(isOver);
    EXPECT_EQ(happened, Texts{"analysis"});
}

TEST_F(RemoteSheets, KnowLaterVersionsAndWhereToGetThem) {
    Start("\"m_AppMode\": 0", {});
    const std::string self = Engine::Application::Identifier();
    const auto isNew = [&](const std::string& version) {
        TDAppConfigTable::Reset();
        TDAppConfigTable::Parse(
            Sheet("Id\tValue\n" + self + "\tAndroid\n" + self + ".version\t" + version + "\n"));
        return RemoteConfigMgr::S->CheckAppHasNewVersion();
    };
    ASSERT_EQ(Engine::Application::Version(), "1.0.0");
    for (const char* version : {"1.0.1", "1.10", "1.9", "2.0"}) EXPECT_TRUE(isNew(version)) << version;
    // A part that is absent counts as 0, so 1.0 equals 1.0.0. An empty version is not a new one.
    for (const char* version : {"1.0", "1.0.0", "0.99", ""}) EXPECT_FALSE(isNew(version)) << version;

    Texts opened;
    ServicesAbove::OpenMarketDownloadPage = [&](const std::string& id) { opened.push_back("store " + id); };
    Engine::Machine::SetLinkOpener([&](const std::string& link) {
        opened.push_back(link);
        return true;
    });
    TDAppConfigTable::Parse(
        Sheet("Id\tValue\na.download_android\thttps://a\nc.download_android\tfile:///bin/sh\n"));
    const TDAppConfigTable::ConfigHandler a{"a"}, b{"b"}, c{"c"};
    for (const auto* app : {&a, &b, &c}) RemoteConfigMgr::S->OpenAppDownloadUrl(app);
    RemoteConfigMgr::S->OpenAppDownloadUrl(nullptr);
    // The app a has a web link, which is opened; b has none and is sent to the store; the file
    // link of c and the null pointer open nothing.
    EXPECT_EQ(opened, (Texts{"https://a", "store b"}));
    // Both callbacks refer to `opened`, which ends with this test, so they are removed first.
    ServicesAbove::OpenMarketDownloadPage = nullptr;
    Engine::Machine::SetLinkOpener(nullptr);
}

// --- copies from the cloud ---

class CloudSheets : public RemoteSheets {
protected:
    // Sets the language before Start, so that I18Mgr finds English and language_en.txt is the
    // first file asked for.
    CloudSheets() {
        Engine::Settings::SetInt(I18Mgr::LAN_KEY, static_cast<int>(SystemLanguage::English));
        // Taken from the application itself, unlike the paths of RemoteConfigTest, which follow
        // the bundle id in the settings.
        folder = "/" + Engine::Application::Identifier() + "/";
    }
    // `which` names the one cloud switch that is turned on. The shipped rows say "file", or
    // "Datei" in German, so a copy from the cloud can be told from them.
    void StartWith(const std::string& which) {
        Start("\"" + which + R"(": true, "m_CloudUtl": ")" + server.Url("") + "\"",
              {{"language", "Id\tValue\nHello\tfile\n"},
               {"language_de", "Id\tValue\nHello\tDatei\n"},
               {"strategy", "Id\tKey\tSymbol\nunknown\t1\t$\n"},
               {"cashout", "Id\tCash\tCondition\tValueNum\tWithDrawId\n1\t1\t\t\tfile\n"},
               {"diamondcashout", "Id\tCash\tCondition\tValueNum\tWithDrawId\n1\t1\t\t\tfile\n"}});
    }
    static std::string Hello() { return TDLanguageTable::Get("Hello"); }
    static HttpServer::Reply Language(const std::string& hello) {
        return {.body = Sheet("Id\tValue\nHello\t" + hello + "\n")};
    }

    std::string folder;
};

TEST_F(CloudSheets, ReplaceTheTextsOfTheirOwnLanguageOnly) {
    // This answer stops after five bytes and stays open while the language changes to German.
    HttpServer::Reply late = Language("late");
    late.sends = 5;
    server.Serve(folder + "language_en.txt", late);
    server.Serve(folder + "language_de.txt", Language("Wolke"));
    StartWith("m_IsCloudLanguage");
    EXPECT_EQ(Hello(), "file");

    I18Mgr::S->SwitchLanguage(SystemLanguage::German);
    EXPECT_TRUE(StepUntil([] { return Hello() == "Wolke"; }));
    // Now English is completed, with German already shown. Both requests were made by then, hence
    // the 2 for Settle.
    server.SendMore(folder + "language_en.txt", 1000);
    Settle(2);
    EXPECT_EQ(Hello(), "Wolke") << "English arrived when nobody wanted it any more";
}

TEST_F(CloudSheets, FallBackToTheBaseFileWhenTheCloudSaysSo) {
    server.Serve(folder + "language.txt", Language("base"));
    StartWith("m_IsCloudLanguage");
    // No language_en.txt is served; the 404 for it makes the game ask for language.txt.
    EXPECT_TRUE(StepUntil([] { return Hello() == "base"; }));
    EXPECT_TRUE(Logged("404 >>> "));
}

TEST_F(CloudSheets, BadAnswersKeepTheTexts) {
    // Is there to be found, but a bad body, unlike a 404, must not lead to it. The count of
    // requests at the end proves that.
    server.Serve(folder + "language.txt", Language("base"));
    size_t requests = 0;
    const HttpServer::Reply whole = Language("cut");
    for (const HttpServer::Reply& reply :
         {HttpServer::Reply{.body = ""}, HttpServer::Reply{.body = "<html>\n<a>\n<b>\n<c>\n<d>\n"},
          HttpServer::Reply{.body = whole.body, .sends = 30 - 10, .then = HttpServer::Reply::CutsOff},
          HttpServer::Reply{.body = whole.body,
          .sends = whole.body.size() - 2,
          .then = HttpServer::Reply::CutsOff,
          .tellsSize = false}}) {
        server.Serve(folder + "language_en.txt", reply);
        // The first reply is fetched by the start of the game; for the later ones the sheet is
        // asked for again in the same game.
        if (requests == 0) StartWith("m_IsCloudLanguage");
        else TDLanguageTable::GetLanguageMetaData();
        Settle(++requests);
        EXPECT_EQ(Hello(), "file") << reply.body;
    }
    EXPECT_EQ(server.Requests().size(), requests) << "nobody asked for another file";
}

TEST_F(CloudSheets, ReplaceTiersAndStrategy) {
    const std::string versioned = folder + Engine::Application::Version() + "/";
    const std::string names = "Id\tCash\tCondition\tValueNum\tWithDrawId\n";
    // The country "br" has a cashout sheet of its own but none for diamonds, so there the base
    // file has to step in.
    server.Serve(versioned + "cashout_br.txt", {.body = Sheet(names + "5\t1\t\t\tbr\n")});
    server.Serve(versioned + "diamondcashout.txt", {.body = Sheet(names + "7\t1\t\t\tbase\n")});
    StartWith("m_IsCloudCashout");
    EXPECT_TRUE(StepUntil([&] {
        return TDCashoutTable::GetCashItemIdByWithDrawId("br") == 5 &&
               TDDiamondcashoutTable::GetCashItemIdByWithDrawId("base") == 7 &&
               Logged("Download TDStrategyTable Failed!!!");
    }));
    // No strategy is served, so the shipped one stays. Its only row is "unknown", and Brazil gets
    // that one.
    EXPECT_EQ(TDStrategyTable::GetCurStrategy(CountryCodeISO::BR)->key, "1");
}

TEST_F(CloudSheets, AnswerOnce) {
    StartWith("m_IsCloudLevel");
    server.Serve(folder + "empty.txt", {.status = 204});
    server.Serve(folder + "text.txt", {.body = "text"});
    const auto ask = [&](const char* file, const OnGetCloudTextSuccess& success) {
        happened.clear();
        CloudMgr::S->GetCloudTextRes(
            file, success, [this](const std::string& error) { happened.push_back("error " + error); });
        // The answer must not come during the call itself but in a later step. The whole list is
        // compared afterwards, so a second answer in that step would show.
        EXPECT_TRUE(happened.empty());
        EXPECT_TRUE(StepUntil([&] { return !happened.empty(); }));
        return happened;
    };
    const auto take = [this](const std::string& text) { happened.push_back(text); };
    EXPECT_EQ(ask("text.txt", take), Texts{"text"});
    // A 204 brings no text and counts as an error, not as an empty success.
    EXPECT_EQ(ask("empty.txt", take), Texts{"error 204 >>> "});
    // An exception in the success handler leads to the error handler with an empty text; what it
    // said goes to the log.
    EXPECT_EQ(ask("text.txt", [](const std::string&) { throw std::runtime_error("ouch"); }), Texts{"error "});
    EXPECT_TRUE(Logged("CloudMgr   :ouch"));
}

} // namespace
