#pragma once

#include <string>
#include <string_view>

namespace Engine {

// Whether a character begins with that byte, rather than goes on.
inline bool BeginsCharacter(char byte) { return (byte & 0xC0) != 0x80; }
int CountCharacters(std::string_view utf8);

// Takes one character off the front of a text that isn't empty. Malformed bytes each read as U+FFFD.
char32_t TakeCharacter(std::string_view& utf8);

// Of Latin letters only, whatever the system's language.
std::string LowerCase(std::string_view text);

} // namespace Engine
