#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Tovin {

// Not used by the game yet.
enum class PackageType : uint8_t {
    PKG_DATA,
    PKG_HANDSHAKE,
    PKG_HANDSHAKE_ACK,
    PKG_HEARTBEAT,
    PKG_DATA_CLOSE,
    PKG_KICK,
};

struct Package {
    PackageType type = PackageType::PKG_DATA;
    int length = 0; // of the body
    std::string body;
};

// How the game server's packages lie on the wire: the type, the body's length in three bytes, the body.
class PackageProtocol {
public:
    static constexpr size_t HEADER_LENGTH = 4;

    static std::string encode(PackageType type, std::string_view body = {});
    // Nothing for bytes that are too few, or whose length isn't the one they name.
    static std::optional<Package> decode(std::string_view bytes);
};

} // namespace Tovin
