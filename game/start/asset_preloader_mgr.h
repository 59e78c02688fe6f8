#pragma once

#include <vector>

#include "framework/core/actors/singleton.h"

namespace Corvanta::Game {

// Loads something that the world can't begin without, and reports with AssetPreloaderMgr::OnLoadDone.
class IAssetPreloader {
public:
    virtual ~IAssetPreloader() = default;
    virtual void StartPreload() = 0;
};

// Holds the world back until all its preloaders are done.
class AssetPreloaderMgr final : public Tovin::TSingleton<AssetPreloaderMgr> {
public:
    void Init();
    // Starts it, once.
    void AddAssetPreloader(IAssetPreloader* preloader);
    void OnLoadDone() { ++m_LoadDoneCount; }
    bool IsPreloaderDone() const { return m_LoadDoneCount >= static_cast<int>(m_AssetPreloaderList.size()); }

private:
    std::vector<IAssetPreloader*> m_AssetPreloaderList;
    int m_LoadDoneCount = 0;
};

} // namespace Corvanta::Game
