#pragma once

#include <memory>
#include <type_traits>

#include "engine/storage/field_writer.h"
#include "framework/core/saves/data_dirty.h"

namespace Corvanta::Game {

class ITimeObserver;

// The player's lives, with two countdowns in seconds: until the next life comes back, and how long lives are
// unlimited. In this game the lives never run out: whatever changes them fills them up.
class LifeInfoData final : public Tovin::DataDirtyHandler {
public:
    int life = 0;
    double infiniteTime = 0;
    double recoverLifeTime = 0;
    bool isInfiniteTime = false;
    bool isNeedRecover = false;

    LifeInfoData();
    ~LifeInfoData() override;
    void SetDefaultValue();
    // After loading: goes on with the countdowns and fills up the lives.
    void ReloadData();
    // Makes up for seconds outside the game; a negative time gives unlimited lives longer.
    void OfflineTimeCheck(double offlineTime);

    int MaxLife() const { return m_MaxLife; }
    int GetLifeCount() const { return life; }
    // Always gives all lives, whatever the count.
    void AddLife(int count);
    bool CanContinueLevel() const { return life > 0 || isInfiniteTime; }

    // A period that already runs keeps its own time.
    void StartInfiniteTime(double count);
    void OverInfiniteTime();
    // Makes the period longer or shorter; a positive count also starts one.
    void ADDInfiniteTime(double count);

    void StartRecover();
    // Only while a life is on its way.
    void AddRecoverLifeTime(double count);

    template <class V> void Fields(V& v) {
        if constexpr (std::is_same_v<V, Engine::FieldWriter>) v("MaxLife", m_MaxLife);
        v("life", life);
        v("infiniteTime", infiniteTime);
        v("recoverLifeTime", recoverLifeTime);
        v("isInfiniteTime", isInfiniteTime);
        v("isNeedRecover", isNeedRecover);
    }

private:
    static constexpr int m_MaxLife = 5;
    static constexpr double m_Define_RecoverTime = 1800;

    void Observe();

    std::unique_ptr<ITimeObserver> m_TimeObserver;
};

} // namespace Corvanta::Game
