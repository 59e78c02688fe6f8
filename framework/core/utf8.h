#pragma once

#include <string_view>

namespace Tovin {

// Takes one character off the front of a text that isn't empty. Malformed bytes each read as U+FFFD.
char32_t TakeCharacter(std::string_view& utf8);

} // namespace Tovin
