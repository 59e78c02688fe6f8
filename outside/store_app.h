#pragma once

#include <string>

#include "engine/base/delegate.h"

namespace Outside {

// The phone's store.
class StoreApp {
public:
    // Shows that page ("market://..."). False where there is no store, as on a desktop.
    static bool Open(const std::string& link) {
        Asked()(link);
        return false;
    }

    // Hears which page should be shown.
    static Engine::Signal<const std::string&>& Asked() {
        static Engine::Signal<const std::string&> asked;
        return asked;
    }
};

} // namespace Outside
