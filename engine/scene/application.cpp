#include "engine/scene/application.h"

#include <filesystem>

namespace Engine {

namespace {
bool s_IsQuitting = false;
std::string s_DataFolder;
// The build puts it beside the program.
std::string s_PackageFile = std::filesystem::read_symlink("/proc/self/exe").replace_filename("match3.apk").string();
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

const std::string& Application::DataFolder() { return s_DataFolder; }
void Application::SetDataFolder(std::string folder) { s_DataFolder = std::move(folder); }
const std::string& Application::PackageFile() { return s_PackageFile; }
void Application::SetPackageFile(std::string file) { s_PackageFile = std::move(file); }

} // namespace Engine
