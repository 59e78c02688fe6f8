/*
 * Holds the state of the run in file statics and tells listeners of pause, focus and quitting.
 * Quitting takes two steps: Quit only raises a flag that WantsToQuit reports, and AnnounceQuit
 * then calls the listeners. BeginRun clears the flags and restarts the clock, while seed, folders
 * and frame rate carry over into the next run.
 */
#include "engine/base/application.h"

#include <filesystem>

#include "engine/base/clock.h"
#include "engine/base/random.h"

namespace Engine {

namespace {
bool s_IsQuitting = false;
bool s_WantsToQuit = false;
bool s_IsPaused = false;
int s_TargetFrameRate = 60;
uint64_t s_Seed = 1;
std::string s_DataFolder;
// The build puts it beside the program.
std::string s_PackageFile =
    std::filesystem::read_symlink("/proc/self/exe").replace_filename("match3.apk").string();
} // namespace

Signal<bool>& Application::PauseChanged() {
    // Made on first use, so static initialisers in other sources can already subscribe.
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
void Application::AnnouncePause(bool paused) {
    // Set before the signal, so a listener that asks IsPaused gets the new value.
    s_IsPaused = paused;
    PauseChanged()(paused);
}
void Application::AnnounceFocus(bool focused) { FocusChanged()(focused); }
void Application::BeginRun() {
    s_IsQuitting = s_WantsToQuit = s_IsPaused = false;
    Clock::Restart();
}
void Application::AnnounceQuit() {
    // A second call returns here, even one made by a listener, until BeginRun clears the flag.
    if (std::exchange(s_IsQuitting, true)) return;
    Quitting()();
}
bool Application::IsQuitting() { return s_IsQuitting; }
bool Application::IsPaused() { return s_IsPaused; }
void Application::Quit() { s_WantsToQuit = true; }
bool Application::WantsToQuit() { return s_WantsToQuit; }

const std::string& Application::DataFolder() { return s_DataFolder; }
void Application::SetDataFolder(std::string folder) { s_DataFolder = std::move(folder); }
const std::string& Application::PackageFile() { return s_PackageFile; }
void Application::SetPackageFile(std::string file) { s_PackageFile = std::move(file); }

const std::string& Application::Identifier() {
    static const std::string identifier = "com.corvanta.parasolgrove";
    return identifier;
}
const std::string& Application::Version() {
    static const std::string version = "1.0.0";
    return version;
}
const std::string& Application::ProductName() {
    static const std::string name = "Parasol Grove";
    return name;
}

int Application::TargetFrameRate() { return s_TargetFrameRate; }
void Application::SetTargetFrameRate(int framesPerSecond) {
    // 0 or less becomes 1, so dividing by the rate is always possible.
    s_TargetFrameRate = std::max(framesPerSecond, 1);
}
uint64_t Application::Seed() { return s_Seed; }
void Application::SetSeed(uint64_t seed) {
    s_Seed = seed;
    Random::SetSeed(seed);
}

} // namespace Engine
