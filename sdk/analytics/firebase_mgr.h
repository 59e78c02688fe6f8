#pragma once

#include <memory>
#include <string>

#include "framework/core/actors/mono_singleton.h"
#include "framework/core/config/sdk_adapter.h"
#include "outside/event_log.h"

namespace Tovin {

// What the service needs of the platform.
class IFirebaseAdapter : public AbstractSDKAdapter {
public:
    // Tells the app's own part on the phone that attribution has begun.
    virtual void AfInitSuccessEvent() {}
};
class AndroidFirebaseAdapter final : public IFirebaseAdapter {
public:
    void AfInitSuccessEvent() override;
};

// Values that are set on a server. What is fetched in one run counts from the next one on; until then the
// defaults hold. Once the fetch has ended, well or not, those begin who need the values.
class FirebaseMgr final : public TMonoSingleton<FirebaseMgr> {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[SDK]/FirebaseMgr"};

    // Asks the service, which may never answer.
    void Init();

    // Whether this player belongs to segment "b". False before the fetch has ended.
    bool GetABTest();
    void AfInitSuccessEvent() {
        if (m_Adapter) m_Adapter->AfInitSuccessEvent();
    }

    // --- events for this service alone ---
    static void CustomEvent(const std::string& eventID, const Outside::EventValues& values = {});
    // With a value in US dollars.
    static void CustomEventWithTaichi(const std::string& eventID, double value);

private:
    void FetchComplete();
    static void InitDataMgr();
    void CustomABTestEvent();

    std::unique_ptr<IFirebaseAdapter> m_Adapter;
    bool m_RemoteFinish = false;
    bool m_RemoteSuccess = false;
};

} // namespace Tovin
