#pragma once

#include <string>
#include <string_view>

namespace Engine {

// Small values that this install remembers, by any text key. They lie in one file in the player's data
// folder, which changes only with Save. For the main thread.
class Settings {
public:
    // The fallback where the key isn't known or holds a value of another kind.
    static int GetInt(std::string_view key, int fallback = 0);
    static float GetFloat(std::string_view key, float fallback = 0);
    static std::string GetText(std::string_view key, std::string fallback = "");

    static void SetInt(std::string_view key, int value);
    static void SetFloat(std::string_view key, float value);
    static void SetText(std::string_view key, std::string value);

    static bool Has(std::string_view key);
    static void Delete(std::string_view key);
    static void DeleteAll();

    // Writes the file if anything changed since. False, logged and to be tried again when it can't be
    // written. A file that was there but couldn't be read is left alone: nothing is kept in this run.
    static bool Save();
    // The same without waiting for the disk, for what may as well be lost with the moments before it. What
    // can't be written is tried again by the next of either.
    static void SaveInBackground();
};

} // namespace Engine
