/*
 * Does the part of saving and loading that doesn't depend on the class. Writing takes text through
 * Encipher to the file; reading takes bytes through deciphering and parsing to the caller's
 * function, which fills the object. Guard turns exceptions on the way into log entries and false.
 */
#include "framework/core/saves/serialize_helper.h"

#include <stdexcept>

#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "framework/core/log/log.h"
#include "framework/core/saves/encrypt_util.h"
#include "framework/core/saves/save_cipher.h"

namespace Tovin {

bool SerializeHelper::IsValid(std::string_view operation, const std::string& path, const void* obj) {
    if (path.empty()) Log::w(std::string(operation) + " Without Valid Path.");
    else if (!obj) Log::w(std::string(operation) + " obj is Null.");
    return !path.empty() && obj;
}

// Catches only what derives from std::exception; anything else passes on to the caller.
bool SerializeHelper::Guard(std::string_view operation, const std::function<void()>& call) {
    try {
        call();
        return true;
    } catch (const std::exception& error) {
        Log::e(error);
        Log::w(std::string(operation) + " Failed!");
        return false;
    }
}

bool SerializeHelper::WriteBytes(const std::string& path, std::string_view bytes) {
    return Engine::Files::WriteWhole(path, bytes);
}

std::optional<std::string> SerializeHelper::Encipher(std::string text, bool encry) {
    if (!encry) return text;
    const SaveCipher& cipher = SaveCipher::Current();
    std::string enciphered;
    const bool succeeded = Guard(
        "SerializeJson", [&] { enciphered = EncryptUtil::AesStr(text, cipher.m_KeyText, cipher.m_IvText); });
    return succeeded ? std::optional(std::move(enciphered)) : std::nullopt;
}

bool SerializeHelper::WriteText(const std::string& path, const std::string& text, bool encry) {
    const std::optional<std::string> written = Encipher(text, encry);
    // When enciphering failed, the file isn't touched.
    return written && Engine::Files::WriteKeepingOlder(path, *written);
}

void SerializeHelper::ReadText(const std::string& path, bool encry,
                               const std::function<void(Engine::FieldReader&)>& read, bool* isUnreadable) {
    if (path.empty()) return Log::w("DeserializeJson Without Valid Path.");
    const auto bytes = Engine::Files::ReadWhole(path, isUnreadable);
    // Returning before read is called leaves DeserializeJson with no object, which is its answer
    // for an empty file.
    if (!bytes || bytes->empty()) return;
    // Guard's result isn't needed: DeserializeJson takes over its object only after Fields has
    // returned, so a throw at any step here leaves it with none.
    Guard("DeserializeJson", [&] {
        const SaveCipher& cipher = SaveCipher::Current();
        const std::string text =
            encry ? EncryptUtil::UnAesStr(*bytes, cipher.m_KeyText, cipher.m_IvText) : *bytes;
        const auto document = Engine::JsonDocument::Parse(text, path);
        // Text such as [] or 5 is valid JSON but has no named fields to read.
        if (!document.Root().IsObject()) throw std::runtime_error(path + ": holds no object");
        Engine::FieldReader fields(document.Root());
        // Must come before read, so that a save with a field the class has since dropped still
        // loads.
        fields.AllowUnknownNames();
        read(fields);
    });
}

} // namespace Tovin
