#pragma once

#include <string>

#include "ads/offers/ad_type.h"
#include "framework/core/args.h"
#include "game/time/i_time_observer.h"

namespace Corvanta::Game {

// Not used by the game yet.
// What an ad that was watched does for the player.
class IAdEffectHandler {
public:
    virtual ~IAdEffectHandler() = default;
    virtual void Handle(Tovin::Args args) = 0;
    virtual AdType GetAdType() const = 0;
    virtual float GetLeftTime() const = 0; // in seconds
};

// Acts once. This one does nothing.
class InstantlyAdEffectHandler : public IAdEffectHandler {
public:
    explicit InstantlyAdEffectHandler(AdType type) : m_AdType(type) {}
    void Handle(Tovin::Args) override {}
    AdType GetAdType() const override { return m_AdType; }
    float GetLeftTime() const override { return 0; }

private:
    AdType m_AdType;
};

// Runs the callback that it is given.
class InstantMethodAdHandler final : public InstantlyAdEffectHandler {
public:
    using InstantlyAdEffectHandler::InstantlyAdEffectHandler;
    void Handle(Tovin::Args args) override;
};

// Lasts for some seconds, also while the game is closed: after a restart, Init brings back what is left of
// it. Each further activation adds to it. Its beginning and end are told by OnStartAdEffect and
// OnEndAdEffect.
class PersistentlyAdEffectHandler : public ITimeObserver, public IAdEffectHandler {
public:
    explicit PersistentlyAdEffectHandler(AdType type) : m_AdType(type) {}
    void Init();

    void Handle(Tovin::Args args) override;
    AdType GetAdType() const override { return m_AdType; }
    float GetLeftTime() const override;
    bool GetIsShowAd() const { return m_IsInAdEffect; }

    int GetTickCount() const override { return m_CurTickCount; }
    int GetTotalSeconds() const override { return m_AdEffectTime; }
    void OnTick(int) override { ++m_CurTickCount; }
    void OnFinished() override { EndAdEffect(); }

protected:
    virtual void StartAdEffect();
    virtual void EndAdEffect();

    int m_PerAddTime = 10;
    int m_MostTime = 120; // that activations can add up to

private:
    std::string StartTimeKey() const;
    std::string TotalTimeKey() const;
    void Store(const std::string& startTime, int totalTime) const;

    AdType m_AdType;
    int m_CurTickCount = 0;
    int m_AdEffectTime = 0;
    bool m_IsInAdEffect = false;
};

// Twice the income for half an hour.
class DoubleIncomeAdHandler final : public PersistentlyAdEffectHandler {
public:
    DoubleIncomeAdHandler();

protected:
    void StartAdEffect() override;
    void EndAdEffect() override;
};

// Which boosts hold now, for whoever reckons with them.
struct AdEffectParams {
    static inline bool isInHPAdEnhance = false;
    static inline bool isInSummonCountAdEnhance = false;
    static inline bool isInSpawnSpeedAdEnhance = false;
    static inline bool isInDoubleIncomeAdEnhance = false;
    static inline bool isInOfflineDoubleIncomeAdEnhance = false;

    static float GetADHPRatio() { return isInHPAdEnhance ? 1.2f : 1; }
};

} // namespace Corvanta::Game
