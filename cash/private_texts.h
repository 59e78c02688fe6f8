#pragma once

#include <string>

namespace Tovin {

// What stands in the log in place of who the player is.
inline const std::string kMasked = "***";

// Of the values that come under a name, only ids of players are hidden.
inline bool IsPrivate(const std::string& key) { return key.starts_with("uid"); }
inline const std::string& MaskedValue(const std::string& key, const std::string& value) {
    return IsPrivate(key) ? kMasked : value;
}

} // namespace Tovin
