#include "framework/core/start/abstract_application_mgr.h"

#include "engine/storage/settings.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/e_runner.h"
#include "framework/core/text/i18_mgr.h"
#include "framework/core/threads/thread_mgr.h"

namespace Tovin {
namespace {

// A listener that throws ends its own event, never the one after it: that is the one on which progress is
// saved.
template <class... Values> void Announce(EngineEventID key, Values... values) {
    ERunner::Run([&] { EventSystem::S->Send(key, values...); });
}

} // namespace

void ApplicationEvents::SendPauseChange(bool isPaused) {
    Announce(EngineEventID::OnApplicationPauseChange, isPaused);
    Announce(EngineEventID::OnAfterApplicationPauseChange, isPaused);
    // Most code that changes a stored setting leaves the writing to this moment and to the end.
    if (isPaused) Engine::Settings::Save();
}

void ApplicationEvents::SendFocusChange(bool hasFocus) {
    Announce(EngineEventID::OnApplicationFocusChange, hasFocus);
    Announce(EngineEventID::OnAfterApplicationFocusChange, hasFocus);
}

void ApplicationEvents::SendQuit() {
    Announce(EngineEventID::OnApplicationQuit);
    Engine::Settings::Save();
}

void ApplicationEvents::Prepare() {
    I18Mgr::S->Init();
    // Outside services answer on threads of their own, which may not be the first to need this.
    ThreadMgr::S->Init();
}

} // namespace Tovin
