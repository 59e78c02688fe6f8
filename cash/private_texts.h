#pragma once

#include <string>

namespace Tovin {

// What stands in the log in place of who the player is.
inline const std::string kMasked = "***";

// Of a value that came under a name: only ids of players are hidden.
inline const std::string& MaskedValue(const std::string& key, const std::string& value) {
    return key.starts_with("uid") ? kMasked : value;
}

} // namespace Tovin
