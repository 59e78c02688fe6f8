/*
 * Picks the language of the game and derives the code and the lower-case prefix by which things
 * per language are named. A stored choice wins over the device's locale, and an unknown language
 * ends up as English. A switch stores the choice, runs the same check as the start and only then
 * sends its event, so that listeners find the new prefix.
 */
#include "framework/core/text/i18_mgr.h"

#include <algorithm>
#include <array>

#include "engine/backend/machine.h"
#include "engine/storage/settings.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/text/helper_text.h"

namespace Tovin {
namespace {

// clang-format off
// In the order of SystemLanguage. Sheets and pictures are named by these, "fu" included.
constexpr std::array<std::string_view, 43> kCodes = {
    "af", "ar", "eu", "be", "bg", "ca", "zh", "cs", "da", "nl", "en", "et", "fo", "fu", "fr",
    "de", "el", "he", "hu", "is", "id", "it", "ja", "ko", "lv", "lt", "nn", "pl", "pt", "ro",
    "ru", "sr", "sk", "sl", "es", "sv", "th", "tr", "uk", "vi", "zh_Hans", "tw_Hant", "en",
};
// clang-format on

} // namespace

SystemLanguage LanguageOfLocale(std::string_view locale) {
    // "de_DE.UTF-8" becomes "de_de" here, and its code below "de".
    const std::string text = Helper::LowerCase(locale.substr(0, locale.find_first_of(".@")));
    const auto has = [&](const char* part) { return text.find(part) != std::string::npos; };
    const std::string code = text.substr(0, text.find_first_of("_-"));
    if (code == "zh") {
        // The script counts before the region.
        if (has("hans")) return SystemLanguage::ChineseSimplified;
        if (has("hant") || has("tw") || has("hk") || has("mo")) return SystemLanguage::ChineseTraditional;
        // A bare "zh" names neither script nor region and stays Chinese.
        return has("cn") || has("sg") ? SystemLanguage::ChineseSimplified : SystemLanguage::Chinese;
    }
    // Devices have several codes for some languages.
    constexpr std::pair<std::string_view, SystemLanguage> kOthers[] = {
        {"fi", SystemLanguage::Finnish},       {"nb", SystemLanguage::Norwegian},
        {"no", SystemLanguage::Norwegian},     {"hr", SystemLanguage::SerboCroatian},
        {"bs", SystemLanguage::SerboCroatian}, {"in", SystemLanguage::Indonesian},
        {"iw", SystemLanguage::Hebrew},
    };
    // None of these codes is in kCodes, so the search below would miss them.
    for (const auto& [other, language] : kOthers)
        if (code == other) return language;
    // The position is the language's number: "de" at 15 is German. The last entry belongs to
    // Unknown and is left out, and "fu" is a name for files, not accepted from a locale.
    const auto found = std::find(kCodes.begin(), kCodes.end() - 1, code);
    const bool isKnown = found != kCodes.end() - 1 && code != "fu";
    return isKnown ? static_cast<SystemLanguage>(found - kCodes.begin()) : SystemLanguage::Unknown;
}

void I18Mgr::Init() {
    CheckLanguageEnvironment();
    Log::i("Init[I18Mgr]");
}

void I18Mgr::CheckLanguageEnvironment() {
    const int chosen = Engine::Settings::GetInt(LAN_KEY, -1);
    // A missing choice reads as -1, and like any number outside the enum it leaves the decision to
    // the locale. A stored Unknown passes and becomes English below.
    const bool isChoice = chosen >= 0 && chosen <= static_cast<int>(SystemLanguage::Unknown);
    m_Language =
        isChoice ? static_cast<SystemLanguage>(chosen) : LanguageOfLocale(Engine::Machine::SystemLocale());
    if (m_Language == SystemLanguage::Unknown) m_Language = SystemLanguage::English;

    const std::string_view code = kCodes[static_cast<size_t>(m_Language)];
    // "zh_Hans" gives "zh" and "tw_Hant" gives "tw"; a code without "_" is taken whole.
    m_LanguagePrefix = Helper::LowerCase(code.substr(0, code.find('_')));
}

std::string I18Mgr::GetLangShortString() {
    // Before Init the language is still Unknown; asking for the code then sets it to English for
    // later calls, too.
    if (m_Language == SystemLanguage::Unknown) m_Language = SystemLanguage::English;
    return std::string(kCodes[static_cast<size_t>(m_Language)]);
}

void I18Mgr::SwitchLanguage(SystemLanguage language) {
    if (language == m_Language) return;
    m_Language = language;
    // Has to come before the check, which reads the setting again and would bring back the old
    // language.
    Engine::Settings::SetInt(LAN_KEY, static_cast<int>(language));
    CheckLanguageEnvironment();
    EventSystem::S->Send(EngineEventID::OnLanguageChange);
}

} // namespace Tovin
