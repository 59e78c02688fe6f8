#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Not used by the game yet.
// Numbers on the wire, the highest byte first.
namespace Tovin::BigEndian {

inline void Append(std::string& bytes, uint32_t value, int size) {
    while (size-- > 0) bytes += static_cast<char>(value >> 8 * size);
}
inline uint32_t Read(std::string_view bytes, size_t offset, int size) {
    uint32_t value = 0;
    while (size-- > 0) value = value << 8 | static_cast<uint8_t>(bytes.at(offset++));
    return value;
}

} // namespace Tovin::BigEndian
