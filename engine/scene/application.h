#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "engine/base/delegate.h"

namespace Engine {

// The running program as the game sees it: its life cycle, its identity and the machine below it.
class Application {
public:
    // --- life cycle; equal values are delivered again ---
    static Signal<bool>& PauseChanged();
    static Signal<bool>& FocusChanged();
    static Signal<>& Quitting();
    static void AnnouncePause(bool paused);
    static void AnnounceFocus(bool focused);
    // Before the first frame; a process that plays several games, as tests do, calls it for each.
    static void BeginRun();
    // Once; IsQuitting turns true before the listeners hear of it.
    static void AnnounceQuit();
    static bool IsQuitting();
    // As last announced.
    static bool IsPaused();

    // Ends the program after this frame, as closing the window does: pause and loss of focus first.
    static void Quit();
    static bool WantsToQuit();

    // --- identity ---
    static const std::string& Identifier();
    static const std::string& Version();
    static const std::string& ProductName();

    // --- folders, each without a slash at the end ---
    // Where the player's files lie. Set once at start-up.
    static const std::string& DataFolder();
    static void SetDataFolder(std::string folder);
    // The installed package, a zip whose entries stand under "assets/".
    static const std::string& PackageFile();
    static void SetPackageFile(std::string file);

    // --- the machine ---
    static int TargetFrameRate();
    static void SetTargetFrameRate(int framesPerSecond);
    static void SetScreenMaySleep(bool maySleep);
    // Hands a link ("https://...", "mailto:...") to the system. False when it refuses.
    static bool OpenLink(const std::string& link);
    // Takes the place of the system: a run without a window has nothing to open links with, nor has a test.
    static void SetLinkOpener(std::function<bool(const std::string& link)> opener);
    static std::string DeviceModel();
    // Made up once and kept in the data folder.
    static std::string DeviceId();
    // As "en_US".
    static std::string SystemLocale();
    static bool IsNetworkReachable();
    // Overrules what the machine says; nothing asks it again.
    static void PretendNetwork(std::optional<bool> isReachable);
    // Runs seeded by the command line repeat exactly.
    static uint64_t Seed();
    static void SetSeed(uint64_t seed);
};

} // namespace Engine
