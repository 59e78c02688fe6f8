#pragma once

#include "engine/storage/settings.h"

namespace Tovin {

// Whether the player lets outside services use personal data. Not before they were asked and said so.
class Consent {
public:
    static bool IsGiven() { return Engine::Settings::GetInt(kKey) > 0; }
    static void Set(bool isGiven) {
        Engine::Settings::SetInt(kKey, isGiven);
        Engine::Settings::Save();
    }

private:
    static constexpr const char* kKey = "data_consent";
};

} // namespace Tovin
