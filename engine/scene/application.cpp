/*
 * Holds the program's state in file-wide variables and passes questions about the machine on to
 * the backend. The announcing functions store a state and then call the listeners, while Quit only
 * leaves a request that WantsToQuit reports. A pretended network and a link opener take precedence
 * over the machine. BeginRun resets the life cycle's flags and the clock, but leaves listeners,
 * folders and seed as they are.
 */
#include "engine/scene/application.h"

#include <cctype>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>

#include "engine/backend/machine.h"
#include "engine/base/console.h"
#include "engine/base/random.h"
#include "engine/flow/clock.h"
#include "engine/storage/files.h"

namespace Engine {

namespace {
bool s_IsQuitting = false;
bool s_WantsToQuit = false;
bool s_IsPaused = false;
int s_TargetFrameRate = 60;
uint64_t s_Seed = 1;
// Empty means that the machine is asked.
std::optional<bool> s_PretendedNetwork;
std::function<bool(const std::string&)> s_LinkOpener;
std::string s_DataFolder;
// The build puts it beside the program.
std::string s_PackageFile =
    std::filesystem::read_symlink("/proc/self/exe").replace_filename("match3.apk").string();

// Without one, as in "-x" or "notes.txt", a text could pass for an option or a file.
bool HasScheme(const std::string& link) {
    const size_t colon = link.find(':');
    if (colon == std::string::npos || colon == 0 || !std::isalpha(static_cast<unsigned char>(link[0])))
        return false;
    // Letters, digits, '+', '-' and '.' may stand before the colon, so "mailto:x" passes and "my
    // file:x" doesn't.
    for (const char c : link.substr(0, colon)) {
        if (!std::isalnum(static_cast<unsigned char>(c)) && c != '+' && c != '-' && c != '.') return false;
    }
    return true;
}
} // namespace

Signal<bool>& Application::PauseChanged() {
    // Made at first use, so listeners can connect whatever the order in which static objects are
    // set up.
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
    // Stored first, so that listeners asking IsPaused get the new value.
    s_IsPaused = paused;
    PauseChanged()(paused);
}
void Application::AnnounceFocus(bool focused) { FocusChanged()(focused); }
void Application::BeginRun() {
    // If the quitting flag stayed set, the next run's AnnounceQuit would return without telling
    // anyone.
    s_IsQuitting = s_WantsToQuit = s_IsPaused = false;
    Clock::Restart();
}
void Application::AnnounceQuit() {
    // The flag is set before the call, so a listener that announces again gets no further than
    // this.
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
    // Zero and negative rates become 1.
    s_TargetFrameRate = std::max(framesPerSecond, 1);
}
void Application::SetScreenMaySleep(bool maySleep) { Machine::SetScreenMaySleep(maySleep); }

bool Application::OpenLink(const std::string& link) {
    if (!HasScheme(link)) {
        Console::Warning("Not a link: " + link);
        return false;
    }
    return s_LinkOpener ? s_LinkOpener(link) : Machine::OpenLink(link);
}
void Application::SetLinkOpener(std::function<bool(const std::string&)> opener) {
    s_LinkOpener = std::move(opener);
}

std::string Application::DeviceModel() { return Machine::Model(); }

std::string Application::DeviceId() {
    const std::string file = s_DataFolder + "/device_id";
    bool isUnreadable = false;
    // An empty file counts as no id.
    if (const auto known = Files::ReadWhole(file, &isUnreadable); known && !known->empty()) return *known;
    // From the run's seed, so that a repeated run has the same.
    uint64_t state = s_Seed;
    // Draws from a local copy of the seed, which leaves s_Seed unchanged. The braces fix the order
    // of the two calls.
    const uint64_t parts[] = {Random::Next(state), Random::Next(state)};
    // Two numbers of 16 hex digits each and the closing zero.
    char id[33];
    std::snprintf(id, sizeof id, "%016llx%016llx", static_cast<unsigned long long>(parts[0]),
                  static_cast<unsigned long long>(parts[1]));
    // A file reported as unreadable isn't overwritten; the id then serves for this call only.
    if (!isUnreadable) Files::WriteWhole(file, id);
    return id;
}

std::string Application::SystemLocale() {
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(name);
        if (!value || !*value) continue;
        // Cuts off encoding and variant: "de_DE.UTF-8" becomes "de_DE".
        const std::string locale(value, std::strcspn(value, ".@"));
        if (locale != "C" && locale != "POSIX") return locale;
        // The first variable that is set decides: with LC_ALL as "C", LANG is no longer looked at.
        break;
    }
    return "en_US";
}

bool Application::IsNetworkReachable() {
    return s_PretendedNetwork ? *s_PretendedNetwork : Machine::HasNetwork();
}
void Application::PretendNetwork(std::optional<bool> isReachable) { s_PretendedNetwork = isReachable; }

uint64_t Application::Seed() { return s_Seed; }
void Application::SetSeed(uint64_t seed) {
    s_Seed = seed;
    // Reseeds the shared generator too. DeviceId reads the stored seed, so set it before an id is
    // first made.
    Random::SetSeed(seed);
}

} // namespace Engine
