#pragma once

#include <string>

#include "engine/assets/config_asset.h"
#include "framework/core/actors/singleton.h"
#include "framework/core/log/log.h"

namespace Tovin {

enum class eServerMode { kLocal, kRemote };

enum class APP_MODE { DebugMode, TestMode, ReleaseMode };

// Where the log capture writes to.
struct DebugSetting {
    std::string m_DumpPath;
    bool m_DumpToScreen = false;
    bool m_DumpToFile = true;

    template <class V> void Fields(V& v) {
        v("m_DumpPath", m_DumpPath);
        v("m_DumpToScreen", m_DumpToScreen);
        v("m_DumpToFile", m_DumpToFile);
    }
};

// How this build of the game runs: the authored asset "Config/AppConfig", loaded on first use. `S` reads as
// empty where neither that nor the default one is there.
class AppConfig final : public Engine::ConfigAsset {
public:
    static constexpr SingletonAccess<AppConfig> S{};

    // Puts the log level into force.
    void InitAppConfig() const;

    APP_MODE appMode() const { return m_AppMode; }
    void SetAppMode(APP_MODE mode) { m_AppMode = mode; }
    // In test mode these two are those of the test server.
    const std::string& serverIp() const { return IsTest() ? m_TestServerIp : m_ServerIp; }
    const std::string& websocketUri() const { return IsTest() ? m_TestWebsocketUri : m_WebsocketUri; }
    uint32_t serverPort() const { return m_ServerPort; }
    eServerMode serverMode() const { return m_ServerMode; }

    const std::string& dumpPath() const { return m_DebugSetting.m_DumpPath; }
    bool dumpToScreen() const { return m_DebugSetting.m_DumpToScreen; }
    bool dumpToFile() const { return m_DebugSetting.m_DumpToFile; }

    bool isGuideActive() const { return m_IsGuideActive; }
    // Whether sheets are fetched from the configuration server, and in which version's folder they lie there.
    bool isResUpdateActive() const { return m_IsResUpdateActive; }
    const std::string& resUpdateVersion() const { return m_ResUpdateVersion; }
    // That server: "https://host", without a slash at the end. Without one nothing is fetched.
    const std::string& resServerUrl() const { return m_ResServerUrl; }

    // The base address of texts in the cloud, and which sheets are read from there.
    const std::string& cloudUrl() const { return m_CloudUtl; }
    bool isCloudLanguage() const { return m_IsCloudLanguage; }
    bool isCloudCashout() const { return m_IsCloudCashout; }
    bool isCloudLevel() const { return m_IsCloudLevel; }

    const std::string& WeMobAppkey() const { return m_WeMobAppKey; }
    const std::string& WeMobChannelID() const { return m_WeMobChannelID; }

    template <class V> void Fields(V& v) {
        v("m_ServerIp", m_ServerIp);
        v("m_ServerPort", m_ServerPort);
        v("m_ServerMode", m_ServerMode);
        v("m_AppMode", m_AppMode);
        v("m_DebugSetting", m_DebugSetting);
        v("m_LogLevel", m_LogLevel);
        v("m_IsGuideActive", m_IsGuideActive);
        v("m_IsResUpdateActive", m_IsResUpdateActive);
        v("m_ResUpdateVersion", m_ResUpdateVersion);
        v("m_ResServerUrl", m_ResServerUrl);
        v("m_WeMobAppKey", m_WeMobAppKey);
        v("m_WeMobChannelID", m_WeMobChannelID);
        v("m_WebsocketUri", m_WebsocketUri);
        v("m_CloudUtl", m_CloudUtl);
        v("m_IsCloudLanguage", m_IsCloudLanguage);
        v("m_IsCloudCashout", m_IsCloudCashout);
        v("m_IsCloudLevel", m_IsCloudLevel);
        v("m_TestServerIp", m_TestServerIp);
        v("m_TestWebsocketUri", m_TestWebsocketUri);
    }

private:
    friend SingletonAccess<AppConfig>;
    static AppConfig* Instance();
    bool IsTest() const { return m_AppMode == APP_MODE::TestMode; }

    std::string m_ServerIp;
    uint32_t m_ServerPort = 0;
    eServerMode m_ServerMode = eServerMode::kLocal;
    APP_MODE m_AppMode = APP_MODE::DebugMode;
    DebugSetting m_DebugSetting;
    LogLevel m_LogLevel = LogLevel::Max;
    bool m_IsGuideActive = false;
    bool m_IsResUpdateActive = false;
    std::string m_ResUpdateVersion;
    std::string m_ResServerUrl;
    std::string m_WeMobAppKey;
    std::string m_WeMobChannelID;
    std::string m_WebsocketUri;
    std::string m_CloudUtl;
    bool m_IsCloudLanguage = false;
    bool m_IsCloudCashout = false;
    bool m_IsCloudLevel = false;
    std::string m_TestServerIp;
    std::string m_TestWebsocketUri;
};

} // namespace Tovin
