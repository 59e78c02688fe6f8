#pragma once

#include <cstdint>
#include <string>

#include "engine/base/delegate.h"

namespace Engine {

// The running program as the game sees it: its life cycle, its identity and where its files lie.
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

    // --- how it runs ---
    static int TargetFrameRate();
    static void SetTargetFrameRate(int framesPerSecond);
    // Runs seeded by the command line repeat exactly.
    static uint64_t Seed();
    static void SetSeed(uint64_t seed);
};

} // namespace Engine
