#pragma once

#include <memory>
#include <string>

#include "framework/core/events/event_system.h"

namespace Tovin {

// A cycle of daily sign-ins: each day in a row gives the next place of the cycle, from 0 up. A missed day,
// and the day after the last place, begin anew. Kept among the stored settings by its name.
class SignState {
public:
    SignState(const std::string& name, int maxIndex);

    bool isSignAble() const { return m_SignAbleIndex >= 0; }
    int lastSignIndex() const { return m_LastSignIndex; } // -1 for none
    int signAbleIndex() const { return m_SignAbleIndex; } // today's; -1 once signed
    int maxSignIndex() const { return m_MaxSignIndex; }

    // As of today.
    void Load();
    // False when today is already signed.
    bool Sign();
    // Lets today count as signed, without taking a place of the cycle.
    void Reset2NextSignDay();

private:
    void Reset();
    void Store(int index, const std::string& day);

    std::string m_LastSignDayIndexKey;
    std::string m_LastSignDayKey;
    int m_MaxSignIndex;
    int m_LastSignIndex = -1;
    int m_SignAbleIndex = -1;
};

// Follows the calendar with the week's sign-ins and sends OnSignStateChange on every new day.
class SignSystem final : public Object, public TSingleton<SignSystem> {
public:
    void InitSignSystem();
    // Loaded on first use.
    SignState& weekSignState();

private:
    void OnPassDayEvent(int key, Args args);

    std::unique_ptr<SignState> m_WeekSignState;
};

} // namespace Tovin
