#pragma once

#include <string>
#include <string_view>

namespace Tovin {

// Enciphers texts with AES-128-CBC. The key and the start vector are made from two texts of at least 11 bytes
// each; only the same two read a text back. Both functions throw std::runtime_error.
class EncryptUtil {
public:
    // The result is Base64 text.
    static std::string AesStr(std::string_view value, std::string_view keyVal, std::string_view ivVal);
    static std::string UnAesStr(std::string_view value, std::string_view keyVal, std::string_view ivVal);
};

} // namespace Tovin
