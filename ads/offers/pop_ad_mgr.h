#pragma once

#include <memory>
#include <vector>

#include "ads/offers/ad_type.h"
#include "framework/core/actors/singleton.h"
#include "game/time/i_time_observer.h"

namespace Corvanta::Game {

// Not used by the game yet.
// An offer to watch an ad for a boost, which waits out a time of its own.
class PopAdItemBase final : public ITimeObserver {
public:
    using Callback = Tovin::Run<PopAdItemBase&>;
    PopAdItemBase(AdType type, int cdTime, Callback onCDTimeOver)
        : m_CDTime(cdTime), m_AdType(type), m_OnCDTimeOverCallback(std::move(onCDTimeOver)) {}

    void StartCDTimeCounter(int tickCount);
    void SetTotalCDTime(int seconds) { m_CDTime = seconds; }
    // Asks the game's screens to show it, by OnShowPopAdUI.
    void ShowADUI();

    int GetTickCount() const override { return m_TickCount; }
    int GetTotalSeconds() const override { return m_CDTime; }
    void OnTick(int) override { ++m_TickCount; }
    void OnFinished() override;

private:
    void Log(const char* what) const;

    int m_TickCount = 0;
    int m_CDTime;
    AdType m_AdType;
    Callback m_OnCDTimeOverCallback;
};

// Lets offers come one by one: at least 5 s apart, and no third while the player hasn't answered two.
//
//     PopAdMgr::S->AwakePopAd(AdType::DoubleIncome, 60);
//
// Whoever shows offers calls Update in each frame, and CompleteAdPop once the player is done with one.
class PopAdMgr final : public Tovin::Object, public Tovin::TSingleton<PopAdMgr> {
public:
    void AwakePopAd(AdType type, int cdTime);
    void Update();
    void CompleteAdPop() { --m_NowPopAdCount; }

private:
    void OnSelfCDOver(PopAdItemBase& offer);

    using Offers = std::vector<std::unique_ptr<PopAdItemBase>>;
    Offers m_RunningSelfCDADList;
    Offers m_WaitSharedCDADQueue;
    float m_SharedCDTimeCounter = 0; // since the last one
    int m_NowPopAdCount = 0;         // shown and not answered
};

} // namespace Corvanta::Game
