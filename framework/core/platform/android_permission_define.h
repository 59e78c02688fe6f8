#pragma once

namespace Tovin {

// Android's names of what the game may ask leave for.
struct AndroidPermissionDefine {
    // The state of the network, in spite of its name.
    static constexpr const char* STORAGE_PERMISSION = "android.permission.ACCESS_NETWORK_STATE";
    static constexpr const char* INTERNET = "android.permission.INTERNET";
    static constexpr const char* ACCESS_WIFI_STATE = "android.permission.ACCESS_WIFI_STATE";
    static constexpr const char* READ_PHONE_STATE = "android.permission.READ_PHONE_STATE";
    static constexpr const char* READ_EXTERNAL_STORAGE = "android.permission.READ_EXTERNAL_STORAGE";
    static constexpr const char* WRITE_EXTERNAL_STORAGE = "android.permission.WRITE_EXTERNAL_STORAGE";
    static constexpr const char* ACCESS_COARSE_LOCATION = "android.permission.ACCESS_COARSE_LOCATION";
    static constexpr const char* WAKE_LOCK = "android.permission.WAKE_LOCK";
    static constexpr const char* REQUEST_INSTALL_PACKAGES = "android.permission.REQUEST_INSTALL_PACKAGES";
};

} // namespace Tovin
