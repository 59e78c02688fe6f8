/*
 * Takes the three kinds of answers and puts the matching action into the main thread's queue,
 * instead of running it inside the call that brought the answer.
 */
#include "framework/core/platform/android_permission_callback.h"

#include "framework/core/threads/thread_mgr.h"

namespace Tovin {

AndroidPermissionCallback::AndroidPermissionCallback(Action onGrantedCallback, Action onDeniedCallback,
                                                     Action onDeniedAndDontAskAgainCallback)
    : OnPermissionGrantedAction(std::move(onGrantedCallback)),
      OnPermissionDeniedAction(std::move(onDeniedCallback)),
      OnPermissionDeniedAndDontAskAgainAction(std::move(onDeniedAndDontAskAgainCallback)),
      m_MainThread(ThreadMgr::S->mainThread()) {}

void AndroidPermissionCallback::OnPermissionGranted(const std::string& permission) {
    Post(OnPermissionGrantedAction, permission);
}
void AndroidPermissionCallback::OnPermissionDenied(const std::string& permission) {
    Post(OnPermissionDeniedAction, permission);
}
void AndroidPermissionCallback::OnPermissionDeniedAndDontAskAgain(const std::string& permission) {
    Post(OnPermissionDeniedAndDontAskAgainAction, permission);
}

// The action and the name are copied into the queued call, which may run after this object and the
// caller's string are gone. An empty action queues nothing.
void AndroidPermissionCallback::Post(const Action& action, const std::string& permission) {
    if (action) m_MainThread.PostAction([action, permission] { action(permission); });
}

} // namespace Tovin
