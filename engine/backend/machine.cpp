#include "engine/backend/machine.h"

#include <SDL.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <sys/utsname.h>

namespace Engine {

// Passes the link as an argument of its own; no shell ever sees it.
bool Machine::OpenLink(const std::string& link) { return SDL_OpenURL(link.c_str()) == 0; }

void Machine::SetScreenMaySleep(bool maySleep) {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
    if (maySleep) SDL_EnableScreenSaver();
    else SDL_DisableScreenSaver();
}

std::string Machine::Model() {
    utsname system{};
    uname(&system);
    return std::string(system.sysname) + " " + system.machine;
}

bool Machine::HasNetwork() {
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return false;
    bool found = false;
    for (const ifaddrs* one = all; one && !found; one = one->ifa_next) {
        const bool isInternet =
            one->ifa_addr && (one->ifa_addr->sa_family == AF_INET || one->ifa_addr->sa_family == AF_INET6);
        found = isInternet && (one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK);
    }
    freeifaddrs(all);
    return found;
}

} // namespace Engine
