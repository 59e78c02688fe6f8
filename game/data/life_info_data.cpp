/*
 * Runs both countdowns from one observer, which takes a second off each per tick. ReloadData
 * creates that observer, so it has to run before either countdown is started; Observe would
 * otherwise register a null pointer. Each countdown has a flag that says whether it runs, and its
 * end clears the flag. AddLife ends the recovery as well as filling the lives.
 */
#include "game/data/life_info_data.h"

#include <algorithm>
#include <cmath>

#include "framework/core/events/event_system.h"
#include "game/data/game_data_mgr.h"
#include "game/time/time_update_mgr.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {
namespace {

void SendLifeRefresh() { Tovin::EventSystem::S->Send(EventID::OnLifeRefresh); }

// Counts down for as long as there is something to count.
class LifeInfoTimeObserver final : public ITimeObserver {
public:
    int GetTickCount() const override { return -1; }
    int GetTotalSeconds() const override {
        const LifeInfoData& lives = Lives();
        return lives.isInfiniteTime || lives.isNeedRecover ? 1 : -2;
    }
    void OnTick(int) override {
        // Neither call needs a check: a negative count does nothing to a countdown that is off.
        Lives().ADDInfiniteTime(-1);
        Lives().AddRecoverLifeTime(-1);
    }

private:
    static LifeInfoData& Lives() { return GameDataMgr::S->GetLifeInfoData(); }
};

} // namespace

// Defined here because the header only declares ITimeObserver, and unique_ptr needs the full type
// to delete it.
LifeInfoData::LifeInfoData() = default;
LifeInfoData::~LifeInfoData() = default;

void LifeInfoData::SetDefaultValue() {
    life = m_MaxLife;
    infiniteTime = recoverLifeTime = 0;
    isInfiniteTime = isNeedRecover = false;
}

void LifeInfoData::ReloadData() {
    m_TimeObserver = std::make_unique<LifeInfoTimeObserver>();
    // The 1800 counts only if no time was saved; with 600 seconds left it goes on from 600.
    if (isInfiniteTime) StartInfiniteTime(1800);
    if (isNeedRecover) StartRecover();
    AddLife(0);
}

void LifeInfoData::Observe() { TimeUpdateMgr::S->AddObserver(m_TimeObserver.get()); }

void LifeInfoData::AddLife(int) {
    life = m_MaxLife;
    isNeedRecover = false;
    SendLifeRefresh();
    SetDataDirty();
}

void LifeInfoData::StartInfiniteTime(double count) {
    if (infiniteTime <= 0) infiniteTime += count;
    isInfiniteTime = true;
    Observe();
    SendLifeRefresh();
}

void LifeInfoData::OverInfiniteTime() {
    infiniteTime = 0;
    isInfiniteTime = false;
    SendLifeRefresh();
}

void LifeInfoData::ADDInfiniteTime(double count) {
    if (isInfiniteTime) {
        infiniteTime += count;
        if (infiniteTime <= 0) OverInfiniteTime();
    } else if (count > 0) {
        StartInfiniteTime(count);
    }
}

void LifeInfoData::StartRecover() {
    if (recoverLifeTime <= 0) recoverLifeTime = m_Define_RecoverTime;
    isNeedRecover = true;
    Observe();
}

void LifeInfoData::AddRecoverLifeTime(double count) {
    if (!isNeedRecover) return;
    recoverLifeTime += count;
    // AddLife clears the flag, so the next tick stops at the check above.
    if (recoverLifeTime <= 0) AddLife(1);
}

void LifeInfoData::OfflineTimeCheck(double offlineTime) {
    if (isNeedRecover) {
        // A clock that was ahead takes nothing back.
        recoverLifeTime = std::max(recoverLifeTime - std::max(offlineTime, 0.0), 0.0);
        AddLife(0);
    }
    if (isInfiniteTime) {
        const double rest = std::trunc(infiniteTime - offlineTime);
        // A rest of exactly 0 keeps the period on until the next tick takes it to -1 and ends it.
        if (rest < 0) OverInfiniteTime();
        else infiniteTime = rest;
    }
    SendLifeRefresh();
}

} // namespace Corvanta::Game
