#pragma once

#include <string>

#include "engine/base/delegate.h"
#include "engine/storage/settings.h"

namespace Tovin {

// Whether the player lets outside services use personal data. Not before they were asked and said so.
// Services hear of a change at once.
class Consent {
public:
    static bool IsGiven() { return Engine::Settings::GetInt(kKey) > 0; }
    // An id of the player's as services may hear it: empty without leave.
    static std::string IdToTell(const std::string& id) { return IsGiven() ? id : ""; }
    static void Set(bool isGiven) {
        Engine::Settings::SetInt(kKey, isGiven);
        Engine::Settings::Save();
        Changed()();
    }
    static Engine::Signal<>& Changed() {
        static Engine::Signal<> changed;
        return changed;
    }

private:
    static constexpr const char* kKey = "data_consent";
};

} // namespace Tovin
