/*
 * Hashes UTF-8 text by its UTF-16 units, which go in turn to two running hashes that are joined at
 * the end. The arithmetic is unsigned, so that an overflow wraps around and stays defined.
 */
#include "framework/core/string_hash.h"

#include <bit>

namespace Tovin {
namespace {

// Takes one character off the front. Malformed bytes each read as the replacement character.
char32_t TakeCharacter(std::string_view& utf8) {
    const auto byte = [&](size_t i) { return static_cast<uint8_t>(utf8[i]); };
    const auto length = static_cast<size_t>(std::countl_one(byte(0)));
    // The mask strips the length bits: 0xC3 has two leading ones, & 0x1F leaves 3, and the next
    // byte 0xA9 makes it 0xE9.
    char32_t character = length == 0 ? byte(0) : byte(0) & (0x7Fu >> length);
    bool isWhole = length != 1 && length <= 4 && length <= utf8.size();
    for (size_t i = 1; isWhole && i < length; ++i) {
        isWhole = (byte(i) & 0xC0) == 0x80;
        character = character << 6 | (byte(i) & 0x3Fu);
    }
    utf8.remove_prefix(isWhole && length > 0 ? length : 1);
    return isWhole ? character : 0xFFFD;
}

} // namespace

int32_t StringHash(std::string_view utf8) {
    uint32_t hashes[] = {5381, 5381};
    size_t count = 0;
    const auto add = [&](char32_t unit) {
        uint32_t& hash = hashes[count++ % 2];
        hash = (hash * 33) ^ unit;
    };
    while (!utf8.empty()) {
        const char32_t character = TakeCharacter(utf8);
        if (character < 0x10000) {
            add(character);
        } else {
            // Above 0xFFFF a character counts as two units, a surrogate pair: 0x1F600 adds 0xD83D,
            // then 0xDE00.
            add(0xD800 + ((character - 0x10000) >> 10));
            add(0xDC00 + ((character - 0x10000) & 0x3FF));
        }
    }
    return static_cast<int32_t>(hashes[0] + hashes[1] * 1566083941u);
}

} // namespace Tovin
