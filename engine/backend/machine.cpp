#include "engine/backend/machine.h"

#include <SDL.h>
#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <netdb.h>
#include <sys/utsname.h>
#include <unistd.h>

namespace Engine {
namespace {

std::string s_Copied;

} // namespace

// Passes the link as an argument of its own; no shell ever sees it.
bool Machine::OpenLink(const std::string& link) { return SDL_OpenURL(link.c_str()) == 0; }

void Machine::SetScreenMaySleep(bool maySleep) {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
    if (maySleep) SDL_EnableScreenSaver();
    else SDL_DisableScreenSaver();
}

void Machine::SetPhoneUpright(bool isUpright) {
    SDL_SetHint(SDL_HINT_ORIENTATIONS, isUpright ? "Portrait" : "LandscapeLeft LandscapeRight");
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

std::string Machine::LocalIPv4() {
    char name[256] = {};
    addrinfo wanted{}, *all = nullptr;
    wanted.ai_family = AF_INET;
    if (gethostname(name, sizeof name - 1) != 0 || getaddrinfo(name, nullptr, &wanted, &all) != 0) return {};
    char text[INET_ADDRSTRLEN] = {};
    inet_ntop(AF_INET, &reinterpret_cast<const sockaddr_in*>(all->ai_addr)->sin_addr, text, sizeof text);
    freeaddrinfo(all);
    return text;
}

float Machine::ScreenDpi() {
    float dpi = 0;
    if (!SDL_WasInit(SDL_INIT_VIDEO) || SDL_GetDisplayDPI(0, &dpi, nullptr, nullptr) != 0) return 0;
    return dpi;
}

void Machine::SetClipboardText(const std::string& text) {
    s_Copied = text;
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
}

std::string Machine::ClipboardText() {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return s_Copied;
    char* const text = SDL_GetClipboardText();
    const std::string copied = text ? text : "";
    SDL_free(text);
    return copied;
}

} // namespace Engine
