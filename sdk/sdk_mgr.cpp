/*
 * Starts Firebase and analytics at once, then asks for permissions and starts the rest on the
 * first answer. Separately, a return of the focus makes analytics check retention once its adapter
 * is ready.
 */
#include "sdk/sdk_mgr.h"

#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/platform/android_permission_define.h"
#include "framework/core/platform/custom_extensions_services.h"
#include "framework/core/platform/install_referrer_mgr.h"
#include "game/game_services.h"
#include "sdk/analytics/data_analysis_mgr.h"
#include "sdk/analytics/firebase_mgr.h"
#include "sdk/social/social_mgr.h"

namespace Tovin {

void SDKMgr::OnWake() { Engine::Application::FocusChanged().Add(Bind<&SDKMgr::OnApplicationFocus>(this)); }
void SDKMgr::OnGone() { Engine::Application::FocusChanged().Remove(Bind<&SDKMgr::OnApplicationFocus>(this)); }

void SDKMgr::Init() {
    Log::i("Init[SDKMgr]");
    FirebaseMgr::S->Init();
    DataAnalysisMgr::S->Init();
    CheckPermission();
}

void SDKMgr::CheckPermission() {
    // One handler serves all three outcomes, so a refusal doesn't hold up the start.
    const auto onAnswer = Bind<&SDKMgr::InitSDKAfterRequestPermission>(this);
    CustomExtensions::RequestPermissions(
        {AndroidPermissionDefine::READ_PHONE_STATE, AndroidPermissionDefine::WRITE_EXTERNAL_STORAGE,
         AndroidPermissionDefine::ACCESS_COARSE_LOCATION},
        onAnswer, onAnswer, onAnswer);
    Log::i("Init[SDKMgr] Permissions");
}

void SDKMgr::InitSDKAfterRequestPermission(const std::string&) {
    // Three permissions can bring several answers; exchange lets the first one through and turns
    // the later ones back, so nothing below starts twice.
    if (std::exchange(m_PermissionChecked, true)) return;
    InstallReferrerMgr::S->GetInstallReferer();
    DataAnalysisMgr::S->InitSupplement();
    SocialMgr::S->Init();
    Corvanta::Game::GameServices::StartAds();
    // Sent last, so that listeners find the calls above already made.
    EventSystem::S->Send(SDKEventID::OnPemissionCallBack);
    Log::i("QXN: Init[SDKMgr] After Permission");
}

void SDKMgr::OnApplicationFocus(bool hasFocus) {
    if (hasFocus && DataAnalysisMgr::S->isAdapterInited()) DataAnalysisMgr::S->CheckRetention(true);
}

} // namespace Tovin
