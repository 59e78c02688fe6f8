#pragma once

#include <string>

#include "framework/core/threads/arrival_queue.h"
#include "framework/core/types.h"
#include "outside/permissions.h"

namespace Tovin {

// Brings the player's answers about permissions to the main thread, in their order. Each action hears the
// permission's name and may be missing.
class AndroidPermissionCallback : public Outside::IPermissionListener {
public:
    using Action = Run<const std::string&>;

    // On the main thread.
    AndroidPermissionCallback(Action onGrantedCallback, Action onDeniedCallback,
                              Action onDeniedAndDontAskAgainCallback);

    void OnPermissionGranted(const std::string& permission) override;
    void OnPermissionDenied(const std::string& permission) override;
    void OnPermissionDeniedAndDontAskAgain(const std::string& permission) override;

private:
    void Post(const Action& action, const std::string& permission);

    Action OnPermissionGrantedAction;
    Action OnPermissionDeniedAction;
    Action OnPermissionDeniedAndDontAskAgainAction;
    ArrivalQueue m_MainThread;
};

} // namespace Tovin
