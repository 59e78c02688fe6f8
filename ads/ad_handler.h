#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "ads/ad_notices.h"
#include "ads/ad_types.h"
#include "framework/core/types.h"
#include "framework/tables/sheets/td_ad_config_table.h"

namespace Tovin {

class AdInterface;
class IAdAdapter;

// One ad unit of the sheet, at one service: what it is doing, how long it rests after a failure, and who
// hears of its ads. Lives as long as the game.
class AdHandler : public Object {
public:
    using ConfigPtr = TDAdConfigTable::RowPtr;

    AdHandler();

    AdState adState() const { return m_AdState; }
    const ConfigPtr& adConfig() const { return m_Config; }
    virtual void SetAdConfig(ConfigPtr config);
    IAdAdapter* adAdapter() const { return m_Adapter; }
    void BindAdapter(IAdAdapter* adapter) { m_Adapter = adapter; }
    void SetAdInterface(const Ref<AdInterface>& adInterface) { m_AdInterface = adInterface; }

    // What it is ranked by.
    int ecpm() const;
    virtual bool isAdHandleEnable() const { return true; }
    virtual bool isAdReady() const { return false; }
    // False for 35 s after this kind of ad failed for reasons of its own, and not for want of ads or network.
    bool isAdPlatformEnable() const { return m_PlatformAdHandlerState->isEnable; }

    // --- whether it did ---
    virtual bool ShowAd() { return false; }
    virtual bool PreLoadAd() { return false; }

    virtual void RefreshAd() {}
    virtual void HideAd() {}
    virtual void SyncAdPosition() {}

    // The player's reward for the ad that is about to be shown. Runs once, whenever the service grants it:
    // also when that ad is closed already, or the next one runs. Services don't say which ad a reward is for,
    // so the newest is paid first, and the one before by a second reward.
    void ExpectReward(Run<> onReward);

    // As if loading had failed.
    void SetAdStateFailed();

    static bool CheckIsSeriousFailedError(const std::optional<std::string>& message);

protected:
    // Seconds of rest after a failure, once the unit has loaded anything.
    virtual int failedWaitDuration() const { return 10; }
    // Whether the unit also rests after each ad.
    virtual bool isFrquencyControl() const { return false; }
    // The ad is over, or never came.
    virtual void DoCleanAd() {}

    // --- what the service tells, from any thread ---
    void HandleOnAdLoaded();
    void HandleOnAdFailedToLoad(const std::optional<std::string>& message);
    void HandleOnAdFailedToShow(const std::string& message);
    void HandleOnAdOpened();
    void HandleOnAdClick();
    void HandleOnAdRewarded();
    void HandleOnAdClosed();
    void HandleOnOffwallBack(const std::string& rewardID, double count);

    // Those that load first and then show: false, and logged, where the unit can't be asked to load now.
    bool StartLoading(bool logsSuccess);
    virtual bool DoPreLoadAd() { return false; }
    virtual bool DoShowAd() { return false; }
    // True also where it is on the screen already.
    bool StartShowing();

    AdState m_AdState = AdState::NONE;
    IAdAdapter* m_Adapter = nullptr; // lives as long as the game, too
    ConfigPtr m_Config;
    Ref<AdInterface> m_AdInterface;
    const std::shared_ptr<AdNotices> m_Notices;

private:
    // Shared by all units of one service and ad type.
    struct PlatformAdHandlerState {
        bool isEnable = true;

        static std::shared_ptr<PlatformAdHandlerState> GetAdHandlerState(const TDAdConfig& config);
        static void Pause(const std::shared_ptr<PlatformAdHandlerState>& state);
    };

    bool IsHeard() const;
    void ProcessAdLoadedAction();
    void ProcessAdFailedLoadAction();
    void ProcessAdClosedAction();
    void ResetAdState(int tick);

    std::vector<Run<>> m_ExpectedRewards; // of the last two ads, empty where nobody waits for one
    int m_ResetTimer = 0;                 // 0: none
    int m_FailedWaitDuration = 10;
    std::shared_ptr<PlatformAdHandlerState> m_PlatformAdHandlerState;
};

} // namespace Tovin
