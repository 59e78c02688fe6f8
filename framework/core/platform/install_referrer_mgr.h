#pragma once

#include "engine/base/delegate.h"
#include "framework/core/actors/singleton.h"
#include "outside/android_bridge.h"
#include "outside/install_referrer.h"

namespace Tovin {

// Whether the player came by an advertisement. Nobody asks the store as yet, so everyone counts as organic.
class InstallReferrerMgr : public TSingleton<InstallReferrerMgr> {
public:
    bool isNonOrganicUser() const { return !m_UserStatus; }
    void SetIsNonOrganicUser(bool isNonOrganic);
    // Whether it was ever set.
    bool isInit() const { return m_Init; }

    // What such a question goes through. Both read as missing where the phone has none.
    static Outside::AndroidObject activityObject() { return Outside::AndroidBridge::CurrentActivity(); }
    static Outside::AndroidClass helpClass() {
        return Outside::AndroidClass("com.ruzoutils.installreferer.IntallRefererHelper");
    }

    // The place for the question to the store and for its answer.
    void GetInstallReferer() {}
    void OnReceiveRefererResult(bool) {}

    // For tests of the game as an advertised player sees it.
    void SetTestModeB();

private:
    bool m_UserStatus = true;
    bool m_Init = false;
};

// Hands the answer of the store's helper on.
class InstallResultAndroidProxy : public Outside::IInstallReferrerListener {
public:
    static constexpr const char* result_Interface_Name = "com.ruzoutils.installreferer.IInstallRefererResult";

    Engine::Signal<bool> OnReceiveRefererResult;

    void onReceiveRefererResult(bool isOrganic) override { OnReceiveRefererResult(isOrganic); }
};

} // namespace Tovin
