#pragma once

#include <cstdint>
#include <string_view>

namespace Tovin {

// The hash that save files and stored pictures are named by, so it must never change. It runs over the text's
// UTF-16 units. Not for hash tables.
int32_t StringHash(std::string_view utf8);

} // namespace Tovin
