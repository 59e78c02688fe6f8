#include "game/start/asset_preloader_mgr.h"

#include <algorithm>

#include "framework/core/log/log.h"

namespace Corvanta::Game {

void AssetPreloaderMgr::Init() { Tovin::Log::i("Asset preloader start........"); }

void AssetPreloaderMgr::AddAssetPreloader(IAssetPreloader* preloader) {
    if (std::ranges::count(m_AssetPreloaderList, preloader) > 0) return;
    // In the list first, as it may be done before StartPreload returns.
    m_AssetPreloaderList.push_back(preloader);
    preloader->StartPreload();
}

} // namespace Corvanta::Game
