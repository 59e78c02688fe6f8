#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Not used by the game yet.
// Whole numbers in as few bytes as they need: seven bits in each, the lowest first, and a high bit on all but
// the last.
namespace Tovin {

class Encoder {
public:
    static std::string encodeUInt32(uint32_t value) {
        std::string bytes;
        for (; value >= 0x80; value >>= 7) bytes += static_cast<char>(value | 0x80);
        return bytes += static_cast<char>(value);
    }
    // Small numbers stay short whatever their sign: 0, -1, 1, -2 become 0, 1, 2, 3.
    static std::string encodeSInt32(int32_t value) {
        return encodeUInt32(static_cast<uint32_t>(value) << 1 ^ static_cast<uint32_t>(value >> 31));
    }
};

class Decoder {
public:
    // Nothing where the bytes end too early or mean more than 32 bits.
    static std::optional<uint32_t> decodeUInt32(std::string_view bytes) {
        uint64_t value = 0;
        for (size_t i = 0; i < bytes.size() && i < 5; ++i) {
            value |= static_cast<uint64_t>(bytes[i] & 0x7F) << 7 * i;
            if (bytes[i] & 0x80) continue;
            if (value >> 32) return {};
            return static_cast<uint32_t>(value);
        }
        return {};
    }
    static std::optional<int32_t> decodeSInt32(std::string_view bytes) {
        const std::optional<uint32_t> value = decodeUInt32(bytes);
        if (!value) return {};
        return static_cast<int32_t>(*value >> 1 ^ (0 - (*value & 1)));
    }
};

} // namespace Tovin
