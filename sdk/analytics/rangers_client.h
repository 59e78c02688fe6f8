/*
 * Puts the analytics and experiment service behind an interface, with one implementation that
 * calls Java and one that does nothing and hands back the defaults. RangersClientMgr owns the one
 * client and makes the Android one on first use. Callers fetch it there and call InitConf first;
 * from then on their events and queries reach the service.
 */
#pragma once

#include <memory>
#include <optional>

#include "framework/core/actors/singleton.h"
#include "outside/android_bridge.h"
#include "sdk/analytics/event_params.h"

namespace Tovin {

// The analytics service that also sorts players into experiments. Before InitConf events are dropped, and
// everyone gets the defaults.
class IRangersClient {
public:
    // The manager deletes its client through this base, which needs the virtual destructor.
    virtual ~IRangersClient() = default;
    virtual void InitConf(const std::string& appId, const std::string& channel) = 0;
    virtual void SetUserId(const std::string& uuid) = 0;
    // Without a map it is the event alone.
    virtual void SendEvent(const std::string& label, const EventParams* dictParams) = 0;
    virtual int GetABIntValue(const std::string& key, int defaultVal) = 0;
    virtual std::string GetABStringValue(const std::string& key, const std::string& defaultVal) = 0;
    virtual bool GetABBoolValue(const std::string& key, bool defaultVal) = 0;
    // Nothing before InitConf.
    virtual std::optional<std::string> GetABVersion() = 0;
};

class RangersAndroidClient final : public IRangersClient {
public:
    RangersAndroidClient();

    void InitConf(const std::string& appId, const std::string& channel) override;
    void SetUserId(const std::string& uuid) override;
    void SendEvent(const std::string& label, const EventParams* dictParams) override;
    int GetABIntValue(const std::string& key, int defaultVal) override;
    std::string GetABStringValue(const std::string& key, const std::string& defaultVal) override;
    bool GetABBoolValue(const std::string& key, bool defaultVal) override;
    std::optional<std::string> GetABVersion() override;

private:
    // Defined in the source file, so only code there can use it; another type needs its own method
    // there.
    template <class T> T GetABValue(const std::string& key, const T& defaultVal);

    Outside::AndroidClass mRangersLogClass;
    // Holds no configuration until InitConf builds one.
    Outside::AndroidObject mRangersInitConf;
    // Has to stay above mApplication, whose initialiser calls it: members are initialised in the
    // order of declaration.
    Outside::AndroidObject mContext;     // the activity
    Outside::AndroidObject mApplication; // it belongs to
    // Set as the last step of InitConf; the other methods check it before they touch Java.
    bool mInited = false;
};

// For platforms without the service.
class RangersDummyClient final : public IRangersClient {
public:
    void InitConf(const std::string&, const std::string&) override {}
    void SetUserId(const std::string&) override {}
    void SendEvent(const std::string&, const EventParams*) override {}
    int GetABIntValue(const std::string&, int defaultVal) override { return defaultVal; }
    std::string GetABStringValue(const std::string&, const std::string& defaultVal) override {
        return defaultVal;
    }
    bool GetABBoolValue(const std::string&, bool defaultVal) override { return defaultVal; }
    std::optional<std::string> GetABVersion() override { return {}; }
};

class RangersClientMgr final : public TSingleton<RangersClientMgr> {
public:
    // The first call constructs the client and so needs a current activity. The reference stays
    // valid as long as the manager does.
    IRangersClient& GetInstance() {
        if (!m_RangersInstance) m_RangersInstance = std::make_unique<RangersAndroidClient>();
        return *m_RangersInstance;
    }

private:
    std::unique_ptr<IRangersClient> m_RangersInstance;
};

} // namespace Tovin
