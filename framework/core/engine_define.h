#pragma once

namespace Tovin {

// Keys of stored settings that several classes use.
struct EngineDefine {
    static constexpr const char* BUZZ_STATE = "BuzzState"; // 1 when the phone may vibrate, as at first
};

} // namespace Tovin
