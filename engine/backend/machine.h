#pragma once

#include <string>

namespace Engine::Machine {

// Hands a link to whatever the system opens such links with.
bool OpenLink(const std::string& link);
void SetScreenMaySleep(bool maySleep);
// Whether a phone shows the game upright, or lying on either side. Windows on a desktop keep their shape.
void SetPhoneUpright(bool isUpright);
std::string Model();
// Whether any network but the machine's own loop is up.
bool HasNetwork();
// The first one that the machine's own name stands for; empty when there is none.
std::string LocalIPv4();
// Dots per inch of the display; 0 where it isn't known.
float ScreenDpi();
// What was copied, here or in another program. Without a window it stays within the game.
void SetClipboardText(const std::string& text);
std::string ClipboardText();

} // namespace Engine::Machine
