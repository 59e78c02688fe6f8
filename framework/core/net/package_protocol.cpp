/*
 * Puts a type byte and a length before a body, and takes one such whole package apart again.
 */
#include "framework/core/net/package_protocol.h"

#include "framework/core/net/big_endian.h"

namespace Tovin {

std::string PackageProtocol::encode(PackageType type, std::string_view body) {
    std::string bytes(1, static_cast<char>(type));
    // A body of 300 bytes gets the length bytes 00 01 2C.
    BigEndian::Append(bytes, static_cast<uint32_t>(body.size()), 3);
    return bytes.append(body);
}

std::optional<Package> PackageProtocol::decode(std::string_view bytes) {
    if (bytes.size() < HEADER_LENGTH) return {};
    const std::string_view body = bytes.substr(HEADER_LENGTH);
    // Extra bytes fail as well as missing ones.
    if (BigEndian::Read(bytes, 1, 3) != body.size()) return {};
    return Package{static_cast<PackageType>(bytes[0]), static_cast<int>(body.size()), std::string(body)};
}

} // namespace Tovin
