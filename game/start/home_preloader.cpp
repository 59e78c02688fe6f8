/*
 * Loads the two home panels, and the music if it is enabled, through one ResLoader, then waits
 * until shaders and sprites are ready and reports to AssetPreloaderMgr. The loader is kept after
 * that report, until LetGo or the next StartPreload gives it back.
 */
#include "game/start/home_preloader.h"

#include "engine/render/renderer.h"
#include "engine/render/texture.h"
#include "framework/resources/audio/audio_mgr.h"
#include "framework/ui/ui_data.h"
#include "game/play/gameplay_mgr.h"
#include "game/ui/home/main_game_panel.h"

namespace Corvanta::Game {

using Tovin::UIID;

void HomePreloader::StartPreload() {
    // Gives back a loader from an earlier run before m_Loader is overwritten.
    LetGo();
    m_Loader = Tovin::ResLoader::Allocate("HomePreloader");
    for (const UIID panel : {UIID::TopPartPanel, UIID::MainGamePanel}) {
        if (const Tovin::UIData* const data = Tovin::UIDataTable::Get(panel))
            m_Loader->Add2Load(data->fullPath());
    }
    if (Tovin::AudioMgr::S->isMusicEnable()) m_Loader->Add2Load(MainGamePanel::kMusic);
    m_Loader->LoadAsync(Tovin::Bind<&HomePreloader::OnAllLoaded>(this));
}

void HomePreloader::OnAllLoaded() { GameplayMgr::S->StartRoutine(Finish()); }

Engine::Routine HomePreloader::Finish() {
    // Sprites are only asked about once PrepareShaders returns false, and both are asked again
    // each frame.
    while (Engine::Renderer::PrepareShaders() || Engine::Sprite::IsAnyOnItsWay())
        co_await Engine::NextFrame();
    AssetPreloaderMgr::S->OnLoadDone();
}

void HomePreloader::LetGo() {
    if (m_Loader) m_Loader->Recycle2Cache();
    m_Loader.Reset();
}

} // namespace Corvanta::Game
