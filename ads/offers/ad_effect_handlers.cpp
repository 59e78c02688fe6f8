/*
 * Runs a callback once, or keeps a timed effect going across restarts. A timed effect stores its
 * start time and total length; Init works out from them how much has passed, and TimeUpdateMgr
 * counts on from there until OnFinished ends it.
 */
#include "ads/offers/ad_effect_handlers.h"

#include <algorithm>

#include "engine/base/type_name.h"
#include "engine/storage/settings.h"
#include "framework/core/events/event_system.h"
#include "framework/core/time/date_time.h"
#include "game/time/time_update_mgr.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Engine::Settings;
using Tovin::DateTime;

void InstantMethodAdHandler::Handle(Tovin::Args args) {
    if (args.Count() > 0 && args[0].Is<Tovin::Run<>>()) args.Get<Tovin::Run<>>(0)();
}

// --- effects that last ---

std::string PersistentlyAdEffectHandler::StartTimeKey() const {
    // The name is that of the derived class, so each class has its own entry. Renaming a class
    // loses its stored effect, and two objects of one class share theirs.
    return Engine::TypeNameOf(typeid(*this)) + "StartTimeKey";
}
std::string PersistentlyAdEffectHandler::TotalTimeKey() const {
    return Engine::TypeNameOf(typeid(*this)) + "TotalTimeKey";
}

void PersistentlyAdEffectHandler::Store(const std::string& startTime, int totalTime) const {
    Settings::SetText(StartTimeKey(), startTime);
    Settings::SetInt(TotalTimeKey(), totalTime);
    Settings::Save();
}

void PersistentlyAdEffectHandler::Init() {
    const std::string stored = Settings::GetText(StartTimeKey());
    if (stored.empty() || m_IsInAdEffect) return;
    const auto start = DateTime::Parse(stored);
    const int total = Settings::GetInt(TotalTimeKey());
    // With 1800 seconds stored and 600 passed, the effect resumes with 1200 left. A start time
    // that can't be parsed gives -1 and clears the entry.
    const int64_t elapsed =
        start ? std::chrono::duration_cast<std::chrono::seconds>(DateTime::Now() - *start).count() : -1;
    // Before its start: somebody has set the clock back.
    if (elapsed < 0 || elapsed >= total) return Store("", 0);
    m_AdEffectTime = total;
    m_CurTickCount = static_cast<int>(elapsed);
    StartAdEffect();
}

void PersistentlyAdEffectHandler::Handle(Tovin::Args) {
    if (m_IsInAdEffect) {
        // The total counts from the first start. For double income, a second activation after 600
        // seconds makes it 3600 with 3000 left; the total stops at 7200.
        m_AdEffectTime = std::min(m_AdEffectTime + m_PerAddTime, m_MostTime);
        return Store(Settings::GetText(StartTimeKey()), m_AdEffectTime);
    }
    m_CurTickCount = 0;
    m_AdEffectTime = m_PerAddTime;
    Store(DateTime::Now().Text(), m_AdEffectTime);
    StartAdEffect();
}

void PersistentlyAdEffectHandler::StartAdEffect() {
    TimeUpdateMgr::S->AddObserver(this);
    m_IsInAdEffect = true;
    Tovin::EventSystem::S->Send(EventID::OnStartAdEffect, m_AdType);
}

void PersistentlyAdEffectHandler::EndAdEffect() {
    TimeUpdateMgr::S->RemoveObserver(this);
    m_IsInAdEffect = false;
    // State and storage are cleared before the event, so a listener that activates the effect
    // again isn't overwritten.
    m_CurTickCount = m_AdEffectTime = 0;
    Store("", 0);
    Tovin::EventSystem::S->Send(EventID::OnEndAdEffect, m_AdType);
}

float PersistentlyAdEffectHandler::GetLeftTime() const {
    return static_cast<float>(std::max(m_AdEffectTime - m_CurTickCount, 0));
}

// --- double income ---

DoubleIncomeAdHandler::DoubleIncomeAdHandler() : PersistentlyAdEffectHandler(AdType::DoubleIncome) {
    m_PerAddTime = 1800;
    m_MostTime = 4 * m_PerAddTime;
}

void DoubleIncomeAdHandler::StartAdEffect() {
    PersistentlyAdEffectHandler::StartAdEffect();
    AdEffectParams::isInDoubleIncomeAdEnhance = true;
}

void DoubleIncomeAdHandler::EndAdEffect() {
    AdEffectParams::isInDoubleIncomeAdEnhance = false;
    PersistentlyAdEffectHandler::EndAdEffect(); // whoever hears of it may start it again
}

} // namespace Corvanta::Game
