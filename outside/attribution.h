#pragma once

#include <map>
#include <string>

#include "engine/base/delegate.h"

namespace Outside {

// What the attribution service calls back, on the main thread.
class IAttributionListener {
public:
    virtual ~IAttributionListener() = default;

    // --- how the player came to the game ---
    virtual void onConversionDataSuccess(const std::string&) {}
    virtual void onConversionDataFail(const std::string&) {}
    virtual void onAppOpenAttribution(const std::string&) {}
    virtual void onAppOpenAttributionFailure(const std::string&) {}
    // --- invitations ---
    virtual void onInviteLinkGenerated(const std::string&) {}
    virtual void onInviteLinkGeneratedFailure(const std::string&) {}
    virtual void onOpenStoreLinkGenerated(const std::string&) {}
    // --- purchases ---
    virtual void didFinishValidateReceipt(const std::string&) {}
    virtual void didFinishValidateReceiptWithError(const std::string&) {}
};

// Finds out which advertisement a player came by, and how valuable that player is.
class Attribution {
public:
    static void SetIsDebug(bool isDebug) { Tell("SetIsDebug", isDebug); }
    // Which of the device's identifiers it may read.
    static void SetCollectIMEI(bool mayRead) { Tell("SetCollectIMEI", mayRead); }
    static void SetCollectOaid(bool mayRead) { Tell("SetCollectOaid", mayRead); }
    static void SetCollectAndroidID(bool mayRead) { Tell("SetCollectAndroidID", mayRead); }
    // Launches that follow closer than this count as one.
    static void SetMinTimeBetweenSessions(int seconds);
    static void Init(const std::string& devKey, const std::string& appId,
                     Engine::Ref<IAttributionListener> listener);
    // The listener's scene object is named as well.
    static void GetConversionData(const std::string& objectName);
    static void Start();

    static void SendEvent(const std::string& name, const std::map<std::string, std::string>& values);
    static void SetCustomerUserId(const std::string& id);
    // Into the service's own log.
    static void Log(const std::string& tag, const std::string& text);

    // --- the stand-in ---
    // Hears every call but events, as "SetIsDebug True".
    static Engine::Signal<const std::string&>& Called();
    // Empty before Init, and once the listener is gone.
    static Engine::Ref<IAttributionListener> Listener();

private:
    static void Tell(const char* call, bool value) {
        Called()(std::string(call) + (value ? " True" : " False"));
    }
};

} // namespace Outside
