#pragma once

#include "framework/core/actors/mono_singleton.h"

namespace Tovin {

// Starts the outside services. Those that may read the device's data wait until the player was asked for
// leave, and start whatever the answer is.
class SDKMgr final : public TMonoSingleton<SDKMgr> {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[SDK]/SDKMgr"};

    void Init();

private:
    void CheckPermission();
    // On the first answer for any of the permissions.
    void InitSDKAfterRequestPermission(const std::string& permission);
    void OnApplicationFocus(bool hasFocus);

    void OnWake() override;
    void OnGone() override;

    bool m_PermissionChecked = false;
};

} // namespace Tovin
