#pragma once

#include <string>

namespace Tovin {

// The identifier that the player is registered under.
class DeviceID {
public:
    // The Android id, "_" and the engine's own id.
    static std::string Get();
    // "android" where there is none or it can't be read, which is logged.
    static std::string GetAndroidID();
};

class DeviceInfoHelper {
public:
    // Advertising identifiers don't exist on this platform.
    static std::string GetIDFA() { return {}; }
    static bool HasIDFA() { return false; }
    static std::string GetDeviceModel();
    static std::string GetUUID();
};

} // namespace Tovin
