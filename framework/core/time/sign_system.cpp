/*
 * Keeps track of which index of a signing cycle is open today, with the last signed index and its
 * day in the settings. Load works out the state from those two, and Sign stores today and closes
 * the index. SignSystem loads the state again when the date changes and then tells the listeners.
 */
#include "framework/core/time/sign_system.h"

#include "engine/storage/settings.h"
#include "framework/core/time/date_time.h"

namespace Tovin {

using Engine::Settings;

SignState::SignState(const std::string& name, int maxIndex)
    : m_LastSignDayIndexKey("signindex_key_" + name + "_1298"),
      m_LastSignDayKey("sign_key_" + name + "_1298"),
      m_MaxSignIndex(maxIndex) {
    Load();
}

void SignState::Load() {
    m_LastSignIndex = Settings::GetInt(m_LastSignDayIndexKey, -1);
    m_SignAbleIndex = -1;
    const auto last = DateTime::ParseDate(Settings::GetText(m_LastSignDayKey));
    if (last && *last > DateTime::Today()) {
        // The clock was ahead when it was signed. That counts for today, or the cycle would stand still until
        // then.
        return Store(m_LastSignIndex, DateTime::Today().DateText());
    }
    // Today is already taken, so the open index stays -1. A missing day never equals today.
    if (last == DateTime::Today()) return;
    const bool isInRow = last && DateTime::Today() - *last == std::chrono::days(1);
    // With a maximum of 6: after index 2 yesterday, 3 is open today; after 6, or after a missed
    // day, the cycle starts again at 0.
    if (isInRow && m_LastSignIndex < m_MaxSignIndex) m_SignAbleIndex = m_LastSignIndex + 1;
    else Reset();
}

void SignState::Reset() {
    m_SignAbleIndex = 0;
    m_LastSignIndex = -1;
    Store(-1, "");
}

bool SignState::Sign() {
    if (!isSignAble()) return false;
    Store(m_SignAbleIndex, DateTime::Today().DateText());
    m_LastSignIndex = m_SignAbleIndex;
    m_SignAbleIndex = -1;
    return true;
}

void SignState::Reset2NextSignDay() {
    // Today's date makes Load treat today as done, so nothing is open before tomorrow.
    Store(m_LastSignIndex, DateTime::Today().DateText());
    Load();
}

void SignState::Store(int index, const std::string& day) {
    Settings::SetInt(m_LastSignDayIndexKey, index);
    Settings::SetText(m_LastSignDayKey, day);
    Settings::Save();
}

void SignSystem::InitSignSystem() {
    EventSystem::S->Register(EngineEventID::OnDateUpdate, Bind<&SignSystem::OnPassDayEvent>(this));
}

SignState& SignSystem::weekSignState() {
    // Indexes run from 0 to 6, so a full cycle is 7 days.
    if (!m_WeekSignState) m_WeekSignState = std::make_unique<SignState>("week", 6);
    return *m_WeekSignState;
}

void SignSystem::OnPassDayEvent(int, Args) {
    // Loaded before the event is sent, so that listeners find the new day's state.
    weekSignState().Load();
    EventSystem::S->Send(EngineEventID::OnSignStateChange);
}

} // namespace Tovin
