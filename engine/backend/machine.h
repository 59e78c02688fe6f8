#pragma once

#include <string>

namespace Engine::Machine {

// Hands a link to whatever the system opens such links with.
bool OpenLink(const std::string& link);
void SetScreenMaySleep(bool maySleep);
std::string Model();
// Whether any network but the machine's own loop is up.
bool HasNetwork();

} // namespace Engine::Machine
