#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Tovin {

// Not used by the game yet.
enum class MessageType : uint8_t { MSG_RESPONSE = 1, MSG_REQUEST = 2, MSG_NOTIFY = 3, MSG_PUSH = 4 };

// Where a message goes, also written as a text of eight characters: the type's letter, the flag, the main id
// and the sub id, all in hexadecimal: "C10A0001".
struct MessageRoute {
    uint8_t flag = 0; // 0 to 15
    uint8_t mainid = 0;
    uint16_t subid = 0;

    std::string Text(MessageType type) const;
    // Whatever the letter. Nothing for any other text.
    static std::optional<MessageRoute> Parse(std::string_view text);
};

struct Message {
    MessageType type = MessageType::MSG_RESPONSE;
    std::string route;
    std::string data;
};

// How messages lie in a data package: a head of five bytes, then what they say.
class MessageProtocol {
public:
    static constexpr size_t HEADER_LENGTH = 5;

    // The message's number runs from 1 to 253.
    static std::string encode(uint8_t mid, MessageRoute route, std::string_view body = {}) {
        return Encode(MessageType::MSG_REQUEST, mid, route, body);
    }
    static std::string encodeNotify(uint8_t mid, MessageRoute route, std::string_view body = {}) {
        return Encode(MessageType::MSG_NOTIFY, mid, route, body);
    }
    // Nothing for bytes that are too few, and for types that don't exist.
    static std::optional<Message> decode(std::string_view bytes);

private:
    static std::string Encode(MessageType type, uint8_t mid, MessageRoute route, std::string_view body);
};

} // namespace Tovin
