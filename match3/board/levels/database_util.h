#pragma once

#include <string>
#include <string_view>

#include "engine/storage/field_reader.h"
#include "engine/storage/field_writer.h"
#include "engine/storage/settings.h"

// Not used by the game yet.
// Records as JSON in the stored settings. A record names its fields once, see engine/base/fields.h.
namespace Match3Engine::DatabaseUtil {

template <class T> std::string ConvertToString(const T& value) { return Engine::FieldWriter::ToJson(value); }

// An empty text gives a fresh record. Throws for what isn't one.
template <class T> T ReadFromString(const std::string& text) {
    T value{};
    if (text.empty()) return value;
    const auto document = Engine::JsonDocument::Parse(text, "record");
    Engine::FieldReader reader(document.Root());
    reader.AllowUnknownNames();
    Engine::VisitFields(value, reader);
    return value;
}

template <class T> void Save(std::string_view key, const T& value) {
    Engine::Settings::SetText(key, ConvertToString(value));
}
template <class T> T Load(std::string_view key) { return ReadFromString<T>(Engine::Settings::GetText(key)); }

} // namespace Match3Engine::DatabaseUtil
