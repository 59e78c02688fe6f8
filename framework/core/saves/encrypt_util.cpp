/*
 * Turns text into AES-128-CBC ciphertext in Base64 and back. AesStr enciphers, then encodes;
 * UnAesStr decodes, then deciphers. Both run through Aes, which gets its key and start vector from
 * ToBlock, so a change there makes existing files unreadable.
 */
#include "framework/core/saves/encrypt_util.h"

#include <openssl/evp.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

namespace Tovin {
namespace {

constexpr size_t kBlock = 16;

const unsigned char* Bytes(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

std::string ToBase64(std::string_view bytes) {
    // Each 3 bytes, or what is left of them, become 4 characters: 16 bytes give (16 + 2) / 3 * 4 =
    // 24. The extra byte takes the zero that EVP_EncodeBlock puts at the end; the resize drops it.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(
        static_cast<size_t>(EVP_EncodeBlock(Bytes(text), Bytes(bytes), static_cast<int>(bytes.size()))));
    return text;
}

std::string FromBase64(std::string_view text) {
    std::string bytes(text.size() / 4 * 3 + 1, '\0');
    const int size = EVP_DecodeBlock(Bytes(bytes), Bytes(text), static_cast<int>(text.size()));
    if (size < 0) throw std::runtime_error("Not Base64");
    // EVP_DecodeBlock counts padding as bytes: 24 characters ending in "==" give 18, of which 16
    // are real.
    const size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    bytes.resize(static_cast<size_t>(size) - padding);
    return bytes;
}

// A block's worth of the source's Base64 text, in capitals.
std::string ToBlock(std::string_view source) {
    std::string block = ToBase64(source);
    // 9 bytes make only 12 characters and throw. Of a long text just the first 12 bytes count, as
    // they fill the 16 characters.
    if (block.size() < kBlock) throw std::runtime_error("The cipher's texts are too short");
    block.resize(kBlock);
    std::transform(block.begin(), block.end(), block.begin(),
                   [](char c) { return c >= 'a' && c <= 'z' ? static_cast<char>(c - 32) : c; });
    return block;
}

std::string Aes(bool encipher, std::string_view bytes, std::string_view keyVal, std::string_view ivVal) {
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                  &EVP_CIPHER_CTX_free);
    // Enciphering pads by up to a whole block: 16 bytes become 32.
    std::string result(bytes.size() + kBlock, '\0');
    int size = 0, rest = 0;
    // The order matters: the final call writes behind the bytes that the update gave, and the sum
    // of both is the length.
    const bool done =
        EVP_CipherInit_ex(context.get(), EVP_aes_128_cbc(), nullptr, Bytes(ToBlock(keyVal)),
                          Bytes(ToBlock(ivVal)), encipher) &&
        EVP_CipherUpdate(context.get(), Bytes(result), &size, Bytes(bytes), static_cast<int>(bytes.size())) &&
        EVP_CipherFinal_ex(context.get(), Bytes(result) + size, &rest);
    if (!done) throw std::runtime_error(encipher ? "Can't encipher" : "Can't decipher");
    result.resize(static_cast<size_t>(size + rest));
    return result;
}

} // namespace

std::string EncryptUtil::AesStr(std::string_view value, std::string_view keyVal, std::string_view ivVal) {
    return ToBase64(Aes(true, value, keyVal, ivVal));
}

std::string EncryptUtil::UnAesStr(std::string_view value, std::string_view keyVal, std::string_view ivVal) {
    return Aes(false, FromBase64(value), keyVal, ivVal);
}

} // namespace Tovin
