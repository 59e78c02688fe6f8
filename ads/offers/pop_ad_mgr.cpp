/*
 * Each offer first waits out its own time in the running list, then moves to a queue, from which
 * Update shows the offers in the order they arrived. The first wait is counted through the
 * observer methods, and a finished offer reports back through its callback. Ownership moves along
 * with the offer: running list, queue, then Update, which frees it after showing it.
 */
#include "ads/offers/pop_ad_mgr.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/enum_name.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "game/time/time_update_mgr.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

void PopAdItemBase::Log(const char* what) const {
    Tovin::Log::i("Pop ad {0}: {1} Time: {2}", what, Engine::EnumName(m_AdType), Engine::Clock::Time());
}

void PopAdItemBase::StartCDTimeCounter(int tickCount) {
    Log("start counter");
    m_TickCount = tickCount;
    TimeUpdateMgr::S->AddObserver(this);
}

void PopAdItemBase::OnFinished() {
    m_TickCount = 0;
    // The callback must leave this object alive, since Log still reads it afterwards. OnSelfCDOver
    // does so by moving the owner into the queue.
    m_OnCDTimeOverCallback(*this);
    Log("cd time over");
}

void PopAdItemBase::ShowADUI() {
    Tovin::EventSystem::S->Send(EventID::OnShowPopAdUI, m_AdType);
    Log("show ad ui");
}

void PopAdMgr::AwakePopAd(AdType type, int cdTime) {
    m_RunningSelfCDADList.push_back(
        std::make_unique<PopAdItemBase>(type, cdTime, Engine::Bind<&PopAdMgr::OnSelfCDOver>(this)));
    m_RunningSelfCDADList.back()->StartCDTimeCounter(0);
}

void PopAdMgr::OnSelfCDOver(PopAdItemBase& offer) {
    const auto found =
        std::ranges::find(m_RunningSelfCDADList, &offer, [](const auto& running) { return running.get(); });
    if (found == m_RunningSelfCDADList.end()) return;
    m_WaitSharedCDADQueue.push_back(std::move(*found));
    m_RunningSelfCDADList.erase(found);
}

void PopAdMgr::Update() {
    constexpr float kSecondsBetween = 5;
    constexpr int kMostAtOnce = 2;
    // The time goes on growing while nothing waits. After 12 s with an empty queue and no open
    // offers, a new arrival is shown at the next Update.
    m_SharedCDTimeCounter += Engine::Clock::FrameTime();
    if (m_SharedCDTimeCounter < kSecondsBetween || m_NowPopAdCount >= kMostAtOnce) return;
    if (m_WaitSharedCDADQueue.empty()) return;
    const auto offer = std::move(m_WaitSharedCDADQueue.front());
    m_WaitSharedCDADQueue.erase(m_WaitSharedCDADQueue.begin());
    m_SharedCDTimeCounter = 0;
    ++m_NowPopAdCount;
    offer->ShowADUI();
}

} // namespace Corvanta::Game
