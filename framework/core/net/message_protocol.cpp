/*
 * Packs a message as one byte of mid, one of type and flag, one of mainid and two of subid, then
 * the body unchanged; decode reads this back without the mid. A route also has a text form, a type
 * letter and seven hex digits, which decode puts into the message and Parse turns back into
 * numbers.
 */
#include "framework/core/net/message_protocol.h"

#include <algorithm>
#include <charconv>
#include <cstdio>

#include "framework/core/net/big_endian.h"

namespace Tovin {

// The position is the type's number, and the length is also decode's limit for valid types.
static constexpr std::string_view kLetters = "FSCNP"; // by message type

std::string MessageRoute::Text(MessageType type) const {
    char text[9];
    // The mask keeps the flag to one digit, so the text is 8 characters long: type 1, flag 2,
    // mainid 0x0A and subid 0x01F4 give "S20A01F4".
    std::snprintf(text, sizeof text, "%c%X%02X%04X", kLetters.at(static_cast<size_t>(type)), flag & 0x0Fu,
                  mainid, subid);
    return text;
}

std::optional<MessageRoute> MessageRoute::Parse(std::string_view text) {
    uint32_t number = 0;
    if (text.size() != 8) return {};
    const char* const end = text.data() + text.size();
    const auto [rest, error] = std::from_chars(text.data() + 1, end, number, 16);
    // Stopping before the end means that a character wasn't a hex digit.
    if (error != std::errc() || rest != end) return {};
    // The casts cut off the higher fields: 0x20A01F4 gives flag 2, mainid 0x0A and subid 0x01F4.
    return MessageRoute{static_cast<uint8_t>(number >> 24), static_cast<uint8_t>(number >> 16),
                        static_cast<uint16_t>(number)};
}

std::string MessageProtocol::Encode(MessageType type, uint8_t mid, MessageRoute route,
                                    std::string_view body) {
    std::string bytes;
    BigEndian::Append(bytes, mid, 1);
    // Type in the upper four bits, flag in the lower: type 2 with flag 3 is 0x23.
    BigEndian::Append(bytes, static_cast<uint32_t>(type) << 4 | (route.flag & 0x0Fu), 1);
    BigEndian::Append(bytes, route.mainid, 1);
    BigEndian::Append(bytes, route.subid, 2);
    return bytes.append(body);
}

std::optional<Message> MessageProtocol::decode(std::string_view bytes) {
    if (bytes.size() < HEADER_LENGTH) return {};
    const uint32_t head = BigEndian::Read(bytes, 1, 1);
    // Rejected here, since Text would throw for a type that has no letter.
    if (head >> 4 >= kLetters.size()) return {};
    const auto type = static_cast<MessageType>(head >> 4);
    const MessageRoute route{static_cast<uint8_t>(head & 0x0F),
                             static_cast<uint8_t>(BigEndian::Read(bytes, 2, 1)),
                             static_cast<uint16_t>(BigEndian::Read(bytes, 3, 2))};
    return Message{type, route.Text(type), std::string(bytes.substr(HEADER_LENGTH))};
}

} // namespace Tovin
