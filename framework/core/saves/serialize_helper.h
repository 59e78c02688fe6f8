#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/storage/background_write.h"
#include "engine/storage/field_reader.h"
#include "engine/storage/field_writer.h"
#include "engine/storage/files.h"
#include "framework/core/saves/binary_objects.h"

namespace Tovin {

// Objects to files and back. Whatever goes wrong is logged and answered with false or nothing.
class SerializeHelper {
public:
    // The class's fields as JSON, enciphered if wanted. Replaces the file in one step: a failure or a crash
    // at any moment leaves the old one. That stays as Engine::Files::OlderOf the path.
    template <class T> static bool SerializeJson(const std::string& path, const T* obj, bool encry) {
        return IsValid("SerializeJson", path, obj) &&
               WriteText(path, Engine::FieldWriter::ToJson(*obj), encry);
    }

    // The same while the game goes on.
    template <class T>
    static void SerializeJson(const std::string& path, const T* obj, bool encry,
                              Engine::BackgroundWrite& writing) {
        if (!IsValid("SerializeJson", path, obj)) return;
        // The other thread gets no more to do than to write, as the rest uses the game's assets.
        const auto text = Encipher(Engine::FieldWriter::ToJson(*obj), encry);
        writing.Start([path, text] { return text && Engine::Files::WriteKeepingOlder(path, *text); });
    }

    // Nothing for a missing or an empty file, and for one that can't be read; the flag is that of
    // Engine::Files::ReadWhole. Fields that the class no longer has are passed over; those that the file
    // lacks keep the values of a new object.
    template <class T>
    static std::unique_ptr<T> DeserializeJson(const std::string& path, bool encry,
                                              bool* isUnreadable = nullptr) {
        std::unique_ptr<T> object;
        const auto read = [&](Engine::FieldReader& fields) {
            auto made = std::make_unique<T>();
            made->Fields(fields);
            object = std::move(made);
        };
        ReadText(path, encry, read, isUnreadable);
        return object;
    }

    // BinaryObjects tells which classes these work with.
    template <class T> static bool SerializeBinary(const std::string& path, const T* obj) {
        return IsValid("SerializeBinary", path, obj) && WriteBytes(path, BinaryObjects::Write(*obj));
    }
    template <class T> static std::optional<T> DeserializeBinary(std::string_view bytes) {
        std::optional<T> object;
        Guard("DeserializeBinary", [&] { object = BinaryObjects::Read<T>(bytes); });
        return object;
    }

private:
    static bool IsValid(std::string_view operation, const std::string& path, const void* obj);
    // As it stands where that isn't wanted; nothing where it fails.
    static std::optional<std::string> Encipher(std::string text, bool encry);
    static bool WriteText(const std::string& path, const std::string& text, bool encry);
    static bool WriteBytes(const std::string& path, std::string_view bytes);
    static void ReadText(const std::string& path, bool encry,
                         const std::function<void(Engine::FieldReader&)>& read, bool* isUnreadable);
    static bool Guard(std::string_view operation, const std::function<void()>& call);
};

} // namespace Tovin
