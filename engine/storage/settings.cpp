/*
 * Keeps settings as one JSON object in memory, backed by settings.json in the data folder. Each
 * public call goes through Current, which loads the file at first use and again once the data
 * folder is another. Setters change the values in memory and raise isChanged; Save and
 * SaveInBackground write the whole object when that flag is up.
 */
#include "engine/storage/settings.h"

#include <nlohmann/json.hpp>

#include "engine/base/application.h"
#include "engine/base/console.h"
#include "engine/storage/background_write.h"
#include "engine/storage/files.h"
#include "engine/storage/kept_file.h"

namespace Engine {
namespace {

struct Store {
    std::string folder;
    nlohmann::json values = nlohmann::json::object();
    bool isLoaded = false;
    bool isChanged = false;
    bool isLeftAlone = false; // the file may be whole, so it stays as it is
    BackgroundWrite writing;

    std::string File() const { return folder + "/settings.json"; }

    // With the replace handler, text that isn't valid UTF-8 is written with substitute characters.
    // The default handler would throw and keep all other settings from being saved too.
    std::string Text() const { return values.dump(1, ' ', false, nlohmann::json::error_handler_t::replace); }

    // False when there is nothing to write, or nothing that may be written.
    bool IsToBeWritten() {
        // A background write that failed raises the flag again here, so its values are written by
        // whichever save comes next.
        isChanged |= !writing.Finish();
        return isChanged && !isLeftAlone;
    }

    void Load() {
        writing.Finish();
        isLoaded = true;
        values = nlohmann::json::object();
        const auto read = [this](const std::string& file, bool* wasOutOfReach) {
            return Read(file, wasOutOfReach);
        };
        const KeptFile::State state = KeptFile::Read(File(), read);
        // The values came from the older copy, so they count as changed and the next save puts the
        // main file back in place.
        isChanged = state == KeptFile::State::Restored;
        isLeftAlone = state == KeptFile::State::LeftAlone;
        if (isLeftAlone) Console::Error("Settings are not kept in this run");
    }

    bool Read(const std::string& file, bool* wasOutOfReach) {
        const auto text = Files::ReadWhole(file, wasOutOfReach);
        if (!text) return false;
        auto read = nlohmann::json::parse(*text, nullptr, /*allow_exceptions=*/false);
        // Broken text parses to a discarded value, which isn't an object either. So this one test
        // refuses both damage and valid JSON of another shape, such as [1]. The values are
        // replaced only after it.
        if (!read.is_object()) return false;
        values = std::move(read);
        return true;
    }

    const nlohmann::json* Find(std::string_view key) const {
        const auto found = values.find(key);
        return found == values.end() ? nullptr : &*found;
    }

    template <class T> void Set(std::string_view key, T value) {
        nlohmann::json fresh = std::move(value);
        // A new key is put in as null here. Null differs in type from any number or text, so the
        // comparison below lets the first value through.
        nlohmann::json& stored = values[std::string(key)];
        // 1 equals 1.0, but is another kind.
        if (stored == fresh && stored.type() == fresh.type()) return;
        stored = std::move(fresh);
        isChanged = true;
    }
};

Store& Current() {
    static Store store;
    if (!store.isLoaded || store.folder != Application::DataFolder()) {
        store.folder = Application::DataFolder();
        store.Load();
    }
    return store;
}

} // namespace

int Settings::GetInt(std::string_view key, int fallback) {
    const nlohmann::json* value = Current().Find(key);
    if (!value || !value->is_number_integer()) return fallback;
    // The parser keeps non-negative integers as unsigned and negative ones as signed, so each is
    // tested in its own type. A stored 3000000000 gives the fallback instead of a wrapped negative
    // number.
    const bool fits = value->is_number_unsigned() ? std::in_range<int>(value->get<uint64_t>())
                                                  : std::in_range<int>(value->get<int64_t>());
    return fits ? value->get<int>() : fallback;
}

float Settings::GetFloat(std::string_view key, float fallback) {
    const nlohmann::json* value = Current().Find(key);
    // A number written without a fraction, such as 2, is an integer to the parser and gives the
    // fallback. SetFloat is not affected, as its 2 is written as 2.0.
    return value && value->is_number_float() ? value->get<float>() : fallback;
}

std::string Settings::GetText(std::string_view key, std::string fallback) {
    const nlohmann::json* value = Current().Find(key);
    return value && value->is_string() ? value->get<std::string>() : std::move(fallback);
}

void Settings::SetInt(std::string_view key, int value) { Current().Set(key, value); }
void Settings::SetFloat(std::string_view key, float value) { Current().Set(key, value); }
void Settings::SetText(std::string_view key, std::string value) { Current().Set(key, std::move(value)); }

bool Settings::Has(std::string_view key) { return Current().Find(key) != nullptr; }

void Settings::Delete(std::string_view key) {
    Store& store = Current();
    if (store.values.erase(std::string(key)) > 0) store.isChanged = true;
}

void Settings::DeleteAll() {
    Store& store = Current();
    store.values = nlohmann::json::object();
    store.isChanged = true;
}

bool Settings::Save() {
    Store& store = Current();
    // When the file is left alone nothing is written, and the flag stays up, so the result is
    // false as soon as a value has changed.
    if (store.IsToBeWritten()) store.isChanged = !Files::WriteKeepingOlder(store.File(), store.Text());
    return !store.isChanged;
}

void Settings::SaveInBackground() {
    Store& store = Current();
    if (!store.IsToBeWritten()) return;
    // Lowered before the write starts, so that a value set while it runs raises the flag again and
    // isn't missed by the next save.
    store.isChanged = false;
    // The task gets its own copy of the path and the text, so the store may change while it runs.
    store.writing.Start(
        [file = store.File(), text = store.Text()] { return Files::WriteKeepingOlder(file, text); });
}

} // namespace Engine
