#include "game/game_services.h"
#include "sdk/apps_flyer_instance.h"
#include "sdk/sdk_mgr.h"

// This folder's share of the start-up.
namespace Corvanta::Game {

static const bool installed = [] {
    GameServices::StartOutsideServices = [] { Tovin::SDKMgr::S->Init(); };
    GameServices::LoadAttribution = [] { Tovin::AppsFlyerInstance::S.Get(); };
    GameServices::IsOrganicInstall = [] { return Tovin::AppsFlyerInstance::S->IsOrganic(); };
    GameServices::MarkInstallNonOrganic = [] { Tovin::AppsFlyerInstance::S->SetTestModeB(); };
    return true;
}();

} // namespace Corvanta::Game
