#include "engine/backend/machine.h"

#include <SDL.h>
#include <arpa/inet.h>
#include <ifaddrs.h>
#include <malloc.h>
#include <net/if.h>
#include <netdb.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <cctype>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <fstream>

#include "engine/base/application.h"
#include "engine/base/console.h"
#include "engine/base/random.h"
#include "engine/storage/files.h"

namespace Engine {
namespace {

// Kept up to date even with a window open, so that ClipboardText has the game's last copied text
// once video has ended.
std::string s_Copied;
std::optional<bool> s_PretendedNetwork;
std::function<bool(const std::string&)> s_LinkOpener;

// Without one, as in "-x" or "notes.txt", a text could pass for an option or a file.
bool HasScheme(const std::string& link) {
    const size_t colon = link.find(':');
    // A scheme is a letter, then letters, digits, '+', '-' or '.' up to the first colon:
    // "mailto:a" passes, "1a:b" fails on its first character.
    if (colon == std::string::npos || colon == 0 || !std::isalpha(static_cast<unsigned char>(link[0])))
        return false;
    for (const char c : link.substr(0, colon)) {
        if (!std::isalnum(static_cast<unsigned char>(c)) && c != '+' && c != '-' && c != '.') return false;
    }
    return true;
}

} // namespace

bool Machine::OpenLink(const std::string& link) {
    if (!HasScheme(link)) {
        Console::Warning("Not a link: " + link);
        return false;
    }
    // The link is passed as an argument of its own; no shell ever sees it.
    return s_LinkOpener ? s_LinkOpener(link) : SDL_OpenURL(link.c_str()) == 0;
}
void Machine::SetLinkOpener(std::function<bool(const std::string&)> opener) {
    s_LinkOpener = std::move(opener);
}

void Machine::SetScreenMaySleep(bool maySleep) {
    // Without video the wish is dropped, not remembered, so it has to be made again once a window
    // is open.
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

std::string Machine::DeviceId() {
    const std::string file = Application::DataFolder() + "/device_id";
    bool isUnreadable = false;
    if (const auto known = Files::ReadWhole(file, &isUnreadable); known && !known->empty()) return *known;
    // From the run's seed, so that a repeated run has the same.
    uint64_t state = Application::Seed();
    const uint64_t parts[] = {Random::Next(state), Random::Next(state)};
    char id[33];
    std::snprintf(id, sizeof id, "%016llx%016llx", static_cast<unsigned long long>(parts[0]),
                  static_cast<unsigned long long>(parts[1]));
    // An id that is there but couldn't be read must not be overwritten; this run then goes by an
    // id that isn't kept.
    if (!isUnreadable) Files::WriteWhole(file, id);
    return id;
}

std::string Machine::SystemLocale() {
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(name);
        // The first variable that is set and not empty decides: LC_ALL=C gives "en_US" whatever
        // LANG says. "de_DE.UTF-8" is cut to "de_DE".
        if (!value || !*value) continue;
        const std::string locale(value, std::strcspn(value, ".@"));
        if (locale != "C" && locale != "POSIX") return locale;
        break;
    }
    return "en_US";
}

Machine::MemoryUse Machine::ReadMemoryUse() {
    const struct mallinfo2 heap = ::mallinfo2();
    MemoryUse use;
    // Blocks that malloc maps one by one count in hblkhd alone, so both sums add it.
    use.heap = static_cast<int64_t>(heap.arena + heap.hblkhd);
    use.heapUsed = static_cast<int64_t>(heap.uordblks + heap.hblkhd);
    int64_t pages = 0, residentPages = 0;
    std::ifstream("/proc/self/statm") >> pages >> residentPages;
    use.total = residentPages * sysconf(_SC_PAGESIZE);
    // Free heap needn't be resident, so the difference can fall too low; what the heap has in use
    // is the floor.
    use.totalUsed = std::max(use.heapUsed, use.total - static_cast<int64_t>(heap.fordblks));
    return use;
}

void Machine::PretendNetwork(std::optional<bool> isReachable) { s_PretendedNetwork = isReachable; }

bool Machine::HasNetwork() {
    if (s_PretendedNetwork) return *s_PretendedNetwork;
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return false;
    bool found = false;
    for (const ifaddrs* one = all; one && !found; one = one->ifa_next) {
        const bool isInternet =
            one->ifa_addr && (one->ifa_addr->sa_family == AF_INET || one->ifa_addr->sa_family == AF_INET6);
        // An address alone isn't enough: the interface must also be running and not be the
        // loopback.
        found = isInternet && (one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK);
    }
    freeifaddrs(all);
    return found;
}

std::string Machine::LocalIPv4() {
    char name[256] = {};
    addrinfo wanted{}, *all = nullptr;
    // Asking for IPv4 alone is what allows the cast to sockaddr_in below.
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
