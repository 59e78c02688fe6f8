#pragma once

#include <string>
#include <string_view>

#include "framework/core/actors/singleton.h"

namespace Tovin {

// Languages by the numbers under which a player's choice is stored.
enum class SystemLanguage {
    // clang-format off
    Afrikaans, Arabic, Basque, Belarusian, Bulgarian, Catalan, Chinese, Czech, Danish, Dutch, English,
    Estonian, Faroese, Finnish, French, German, Greek, Hebrew, Hungarian, Icelandic, Indonesian, Italian,
    Japanese, Korean, Latvian, Lithuanian, Norwegian, Polish, Portuguese, Romanian, Russian, SerboCroatian,
    Slovak, Slovenian, Spanish, Swedish, Thai, Turkish, Ukrainian, Vietnamese, ChineseSimplified,
    ChineseTraditional, Unknown,
    // clang-format on
};

// From a locale such as "pt_BR" or "zh_Hant_TW.UTF-8".
SystemLanguage LanguageOfLocale(std::string_view locale);

// The language the game shows: the player's choice, else the device's. Whoever has something per language
// adds the prefix to its name: "language_de".
class I18Mgr final : public TSingleton<I18Mgr> {
public:
    // Where the player's choice is stored.
    static constexpr const char* LAN_KEY = "lan_key";

    // The application root calls it before anything else.
    void Init();

    SystemLanguage language() const { return m_Language; }
    // In lower case: "de", "zh".
    const std::string& langugePrefix() const { return m_LanguagePrefix; }
    // With the script where there are several: "zh_Hans".
    std::string GetLangShortString();

    // Remembers the choice and sends OnLanguageChange.
    void SwitchLanguage(SystemLanguage language);

private:
    void CheckLanguageEnvironment();

    SystemLanguage m_Language = SystemLanguage::Unknown;
    std::string m_LanguagePrefix;
};

} // namespace Tovin
