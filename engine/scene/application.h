#pragma once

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
    // Hands a link to the system, as an argument and never through a shell. False when it refuses.
    static bool OpenLink(const std::string& link);
    static std::string DeviceModel();
    static std::string DeviceId();
    // As "en_US".
    static std::string SystemLocale();
    static bool IsNetworkReachable();
    // Runs seeded by the command line repeat exactly.
    static uint64_t Seed();
    static void SetSeed(uint64_t seed);
};

} // namespace Engine
