#pragma once

namespace Tovin {

// Keys of stored settings that several classes use.
struct EngineDefine {
    static constexpr const char* BUZZ_STATE = "BuzzState"; // 1 when the phone may vibrate, as at first
    // How the player came to the game: "organic" without an advertisement, else "non-organic".
    static constexpr const char* ATTRIBUTION = "AppsFlyerAttr";
};

} // namespace Tovin
