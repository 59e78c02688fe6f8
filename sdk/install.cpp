#include "game/game_services.h"
#include "sdk/apps_flyer_instance.h"
#include "sdk/gg_mgr.h"
#include "sdk/sdk_mgr.h"

// This folder's share of the start-up.
namespace Corvanta::Game {

class LevelReports final : public ILevelReports {
    void UpdateLevelCount(int level) override { Tovin::GgMgr::S->UpdateLevelCount(level); }
};

static const bool installed = [] {
    GameServices::Install(std::make_unique<LevelReports>());
    GameServices::StartOutsideServices = [] { Tovin::SDKMgr::S->Init(); };
    GameServices::LoadAttribution = [] { Tovin::AppsFlyerInstance::S.Get(); };
    GameServices::IsOrganicInstall = [] { return Tovin::AppsFlyerInstance::S->IsOrganic(); };
    GameServices::MarkInstallNonOrganic = [] { Tovin::AppsFlyerInstance::S->SetTestModeB(); };
    return true;
}();

} // namespace Corvanta::Game
