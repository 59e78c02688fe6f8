/*
 * Fills the guide hooks of GameServices during static initialisation, so that callers need not
 * know this folder.
 */
#include "framework/guide/guide_mgr.h"
#include "game/game_services.h"
#include "game/start/game_mgr.h"
#include "guide/guide_event_listener_mgr.h"
#include "guide/guide_module.h"

// This folder's share of the start-up.
namespace Corvanta::Game {

static const bool installed = [] {
    GameServices::AddGuide = [] { GameMgr::S->AddCom<GuideModule>(); };
    GameServices::StartGuide = [] {
        // AddGuide must have run before, as GetCom fetches the module that it adds.
        GuideEventListenerMgr::S->Init();
        GameMgr::S->GetCom<GuideModule>()->StartGuide();
    };
    GameServices::IsGuideFinish = [](int guide) {
        // Without a GuideMgr a guide is neither finished nor running.
        return Tovin::GuideMgr::S && Tovin::GuideMgr::S->IsGuideFinish(guide);
    };
    GameServices::IsGuiding = [](int guide) {
        return Tovin::GuideMgr::S && Tovin::GuideMgr::S->IsGuiding(guide);
    };
    return true;
}();

} // namespace Corvanta::Game
