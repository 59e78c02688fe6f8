/*
 * Hashes text by feeding its UTF-16 units in turn into two 32-bit hashes and joining them at the
 * end.
 */
#include "framework/core/text/string_hash.h"

#include "engine/base/utf8.h"

namespace Tovin {

int32_t StringHash(std::string_view utf8) {
    uint32_t hashes[] = {5381, 5381};
    size_t count = 0;
    const auto add = [&](char32_t unit) {
        uint32_t& hash = hashes[count++ % 2];
        hash = (hash * 33) ^ unit;
    };
    while (!utf8.empty()) {
        const char32_t character = Engine::TakeCharacter(utf8);
        if (character < 0x10000) {
            add(character);
        } else {
            // Beyond 0xFFFF a character is two units: 0x1F600 adds 0xD83D, then 0xDE00.
            add(0xD800 + ((character - 0x10000) >> 10));
            add(0xDC00 + ((character - 0x10000) & 0x3FF));
        }
    }
    return static_cast<int32_t>(hashes[0] + hashes[1] * 1566083941u);
}

} // namespace Tovin
