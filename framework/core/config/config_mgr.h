#pragma once

#include <cstdint>

#include "framework/core/actors/singleton.h"

namespace Tovin {

// Not used by the game yet.
// What this install knows of its own beginnings.
class ConfigMgr final : public TSingleton<ConfigMgr> {
public:
    static constexpr const char* STARTTIMEKEY = "key_firstopen_second";
    static constexpr const char* APPSTATEKEY = "key_app_state";

    // Whether the player came by an advertisement.
    bool isBigBoomOpen() const;
    // Unless the settings from the server say otherwise.
    bool isAppOnline() const;
    bool GetBigBoomStateByTime(int64_t /*ticks*/) const { return true; }
    // The first start, in whole seconds of the calendar since the year 1.
    int64_t firstOpenTimeTicks() const { return m_FirstOpenTimeTicks; }

protected:
    void OnSingletonInit() override;

private:
    int64_t m_FirstOpenTimeTicks = 0;
};

} // namespace Tovin
