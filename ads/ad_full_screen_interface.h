#pragma once

#include <memory>

#include "ads/ad_interface.h"

namespace Tovin {

class AdFullScreenInterface;

// Loads the units that one service has for a slot, the best first. Once started it looks every few seconds,
// for as long as the game runs, and asks at most one more unit each time.
class AdWaterfall {
public:
    explicit AdWaterfall(AdFullScreenInterface& adInterface) : m_AdInterface(adInterface) {}

    void AddAdHandler(const Ref<AdHandler>& handler) { m_AdHandler.push_back(handler); }
    void Rebuild();
    void PreLoadAd();

private:
    void OnLoadTimeTick(int) { DoPreLoadWork(); }
    void DoPreLoadWork();

    AdFullScreenInterface& m_AdInterface;
    std::vector<Ref<AdHandler>> m_AdHandler;
    int m_ReloadTimer = -1;
};

// A slot whose ads cover the game.
class AdFullScreenInterface : public AdInterface {
public:
    // The best ready unit. Not while the last ad is still open.
    bool ShowAd(const std::string& rewardID) override;
    void PreLoadAd() override;
    void OnAdLoad(const ConfigPtr& config) override;

    int GetAlreadyLoadCount() const;
    // How many units that earn at least so much are loaded.
    int CalcualteHandlerSortInLoadedAd(int ecpm) const;

protected:
    void BeforeAdHandlerInit() override;
    void ProcessNewAdHandler(const Ref<AdHandler>& handler) override;
    void AfterAdHandlerInit() override;

private:
    friend class AdWaterfall;
    AdWaterfall* GetAdWaterfall(const IAdAdapter* adapter);

    std::vector<std::unique_ptr<AdWaterfall>> m_AdWaterfalls; // by the service's place
};

} // namespace Tovin
