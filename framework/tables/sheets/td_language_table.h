#pragma once

#include <string>
#include <string_view>

#include "framework/core/formatting.h"

namespace Tovin {

// The texts of the player's language by their keys.
class TDLanguageTable {
public:
    // The key itself, and a warning, where there is no text. Keys that say nothing ("-1", "null") give
    // nothing.
    static std::string Get(std::string_view key);
    template <class... Args> static std::string GetFormat(std::string_view key, const Args&... args) {
        return Format(Get(key), args...);
    }
};

} // namespace Tovin
