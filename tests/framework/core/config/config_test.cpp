/*
 * Checks how the project, app and SDK configs are found, which defaults step in, and what is left
 * when there are none. The first test reads the assets of the real game, while the others build a
 * small TestPackage out of JSON texts. Access through S starts the search: the project config is
 * needed first, as it can name the path of the app config. Messages in the log show which way the
 * search went.
 */
#include "engine/assets/assets.h"
#include "framework/core/config/app_config.h"
#include "framework/core/config/color_config.h"
#include "framework/core/config/project_path_config.h"
#include "framework/core/config/sdk_config.h"
#include "framework/resources/res_loader.h"
#include "framework/resources/res_mgr.h"
#include "tests/support/framework_test.h"
#include "tests/support/test_package.h"

using namespace Tovin;

namespace {

class ConfigTest : public FrameworkTest {
protected:
    // The configs found stay in static state, so they are dropped before and after each test;
    // otherwise one package would answer for the next.
    ConfigTest() { ProjectPathConfig::Reset(); }
    ~ConfigTest() override { ProjectPathConfig::Reset(); }

    static std::map<std::string, std::string> Entries(const std::map<std::string, std::string>& configs) {
        std::map<std::string, std::string> entries;
        // Turns a short name into the path of an asset: "Mine" becomes
        // "assets/resources/Config/Mine.json", which is loaded as "Config/Mine".
        for (const auto& [name, text] : configs) entries["assets/resources/Config/" + name + ".json"] = text;
        return entries;
    }
};

} // namespace

TEST_F(ConfigTest, OfTheShippedGameIsComplete) {
    ASSERT_TRUE(ProjectPathConfig::S);
    ASSERT_TRUE(AppConfig::S);
    ASSERT_TRUE(SDKConfig::S);
    EXPECT_TRUE(Engine::Assets::Load<AppConfig>("Config/DefaultAppConfig"));
    EXPECT_TRUE(Engine::Assets::Load<ProjectPathConfig>("Config/DefaultProjectConfig"));
    EXPECT_FALSE(Logged("Not Find"));
    EXPECT_TRUE(AppConfig::S->isGuideActive());
    EXPECT_FALSE(AppConfig::S->isResUpdateActive());
    EXPECT_EQ(SDKConfig::S->bundleID(), Engine::Application::Identifier());
    EXPECT_EQ(SDKConfig::S->withdrawConfig.flyDiamondNum, 40);

    // The manager is set up before a loader is used to load by name alone.
    ResMgr::S->InitResMgr();
    const Ref<ResLoader> loader = ResLoader::Allocate("test");
    const Ref<ColorConfig> ramp = loader->LoadSync("ColorConfig").As<ColorConfig>();
    ASSERT_TRUE(ramp);
    EXPECT_GT(ramp->colors.size(), 1u);
    loader->Recycle2Cache();
}

TEST_F(ConfigTest, FallsBackToTheDefaultOnes) {
    const TestPackage package(
        Entries({{"DefaultProjectConfig", R"({"class": "ProjectPathConfig"})"},
                 {"DefaultAppConfig", R"({"class": "AppConfig", "m_ServerIp": "fallback"})"}}));
    EXPECT_EQ(AppConfig::S->serverIp(), "fallback");
    // Counted, because the app and the SDK config both need the project config, and the search for
    // it must not be repeated.
    EXPECT_EQ(std::count(log.begin(), log.end(), "Not Find Project Config File, Try Load Default Config."),
              1);
    EXPECT_TRUE(Logged("Not Find App Config, Will Use Default App Config."));
    // The package holds no SDK config at all, so S stays empty although the message speaks of a
    // default.
    EXPECT_FALSE(SDKConfig::S);
    EXPECT_TRUE(Logged("Not Find SDK Config, Will Use Default App Config."));
}

TEST_F(ConfigTest, ReadsAsEmptyWhereThereIsNone) {
    const TestPackage package(Entries({{"Other", "{}"}}));
    EXPECT_FALSE(ProjectPathConfig::S);
    EXPECT_TRUE(Logged("Not Find Default Project Config File!"));
    EXPECT_FALSE(AppConfig::S);
    EXPECT_TRUE(Logged("Not Find Default App Config File!"));
}

TEST_F(ConfigTest, TalksToTheTestServerInTestModeOnly) {
    const TestPackage package(Entries(
        {{"ProjectConfig", R"({"class": "ProjectPathConfig", "m_AppConfigPath": "Resources/Config/Mine"})"},
         {"Mine",
          R"({"class": "AppConfig", "m_LogLevel": "Error", "m_ServerIp": "real", "m_TestServerIp": "test",
                      "m_WebsocketUri": "ws", "m_TestWebsocketUri": "ws-test", "m_AppMode": "ReleaseMode"})"}}));
    AppConfig& config = *AppConfig::S;
    EXPECT_EQ(config.serverIp() + config.websocketUri(), "realws");
    config.SetAppMode(APP_MODE::TestMode);
    EXPECT_EQ(config.serverIp() + config.websocketUri(), "testws-test");
    // Loads the asset again to show that SetAppMode changed the object behind S and not the asset.
    const auto shipped = Engine::Assets::Load<AppConfig>("Config/Mine");
    EXPECT_EQ(shipped->appMode(), APP_MODE::ReleaseMode) << "only the copy changes";

    log.clear();
    config.InitAppConfig();
    Log::w("silent");
    // The whole log is compared: InitAppConfig has put the level "Error" into force, so the
    // warning leaves no line.
    EXPECT_EQ(log, std::vector<std::string>{"Init[AppConfig]"});
}
