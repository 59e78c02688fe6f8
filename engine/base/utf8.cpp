/*
 * Counts, decodes and lowercases UTF-8 text. Counting and decoding both rely on BeginsCharacter to
 * tell first bytes from those that go on.
 */
#include "engine/base/utf8.h"

#include <algorithm>
#include <bit>
#include <cstdint>

namespace Engine {

int CountCharacters(std::string_view utf8) {
    return static_cast<int>(std::count_if(utf8.begin(), utf8.end(), BeginsCharacter));
}

char32_t TakeCharacter(std::string_view& utf8) {
    const auto byte = [&](size_t i) { return static_cast<uint8_t>(utf8[i]); };
    // The leading one bits tell the length: none for ASCII, two for 0xC3. Exactly one marks a byte
    // that goes on, so it can't begin a character.
    const auto length = static_cast<size_t>(std::countl_one(byte(0)));
    char32_t character = length == 0 ? byte(0) : byte(0) & (0x7Fu >> length);
    bool isWhole = length != 1 && length <= 4 && length <= utf8.size();
    for (size_t i = 1; isWhole && i < length; ++i) {
        isWhole = !BeginsCharacter(utf8[i]);
        // For 0xC3 0xA9, 3 << 6 | 0x29 gives 0xE9.
        character = character << 6 | (byte(i) & 0x3Fu);
    }
    // After a malformed start just one byte goes, so reading resumes at the next.
    utf8.remove_prefix(isWhole && length > 0 ? length : 1);
    return isWhole ? character : 0xFFFD;
}

std::string LowerCase(std::string_view text) {
    std::string lower(text);
    for (char& c : lower)
        if (c >= 'A' && c <= 'Z') c = static_cast<char>(c + 32);
    return lower;
}

} // namespace Engine
