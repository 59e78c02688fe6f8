#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

// The machine and the system that the game runs on.
namespace Engine::Machine {

// Hands a link ("https://...", "mailto:...") to whatever the system opens such links with. False when it
// refuses.
bool OpenLink(const std::string& link);
// Takes the place of the system: a run without a window has nothing to open links with, nor has a test.
void SetLinkOpener(std::function<bool(const std::string& link)> opener);

void SetScreenMaySleep(bool maySleep);
// Whether a phone shows the game upright, or lying on either side. Windows on a desktop keep their shape.
void SetPhoneUpright(bool isUpright);
// Dots per inch of the display; 0 where it isn't known.
float ScreenDpi();
// What was copied, here or in another program. Without a window it stays within the game.
void SetClipboardText(const std::string& text);
std::string ClipboardText();

std::string Model();
// Made up once and kept in the data folder.
std::string DeviceId();
// As "en_US".
std::string SystemLocale();

// In bytes. The heap is what the program has asked for by itself; the rest of the memory belongs to drivers,
// libraries and stacks.
struct MemoryUse {
    int64_t total = 0, totalUsed = 0;
    int64_t heap = 0, heapUsed = 0;
};
MemoryUse ReadMemoryUse();

// Whether any network but the machine's own loop is up.
bool HasNetwork();
// Overrules what the machine says; nothing asks it again.
void PretendNetwork(std::optional<bool> isReachable);
// The first one that the machine's own name stands for; empty when there is none.
std::string LocalIPv4();

} // namespace Engine::Machine
