#pragma once

#include "framework/core/actors/singleton.h"
#include "framework/resources/res_loader.h"
#include "game/start/asset_preloader_mgr.h"

namespace Corvanta::Game {

// Prepares the home screen behind the loading bar: its panels, their pictures and its music.
class HomePreloader final : public Tovin::TSingleton<HomePreloader>, public IAssetPreloader {
public:
    void StartPreload() override;
    // The home screen is there and holds what it needs itself.
    void LetGo();

private:
    Engine::Routine Finish();
    void OnAllLoaded();
    Tovin::Ref<Tovin::ResLoader> m_Loader;
};

} // namespace Corvanta::Game
