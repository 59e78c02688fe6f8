#include "engine/scene/application.h"

namespace Engine {

namespace {
bool s_IsQuitting = false;
}

Signal<bool>& Application::PauseChanged() {
    static Signal<bool> signal;
    return signal;
}
Signal<bool>& Application::FocusChanged() {
    static Signal<bool> signal;
    return signal;
}
Signal<>& Application::Quitting() {
    static Signal<> signal;
    return signal;
}
void Application::AnnouncePause(bool paused) { PauseChanged()(paused); }
void Application::AnnounceFocus(bool focused) { FocusChanged()(focused); }
void Application::BeginRun() { s_IsQuitting = false; }
void Application::AnnounceQuit() {
    if (std::exchange(s_IsQuitting, true)) return;
    Quitting()();
}
bool Application::IsQuitting() { return s_IsQuitting; }

} // namespace Engine
