/*
 * Checks how the game's language is found. LanguageOfLocale maps a locale text to a language, and
 * I18Mgr starts from the device's locale, taken here from LC_ALL, unless a choice is stored under
 * "lan_key". A switch to another language stores it and raises OnLanguageChange.
 */
#include "framework/core/text/i18_mgr.h"

#include <cstdlib>

#include "engine/storage/settings.h"
#include "framework/core/events/event_system.h"
#include "tests/support/framework_test.h"

using namespace Tovin;
using Engine::Settings;

// For Chinese a script tag outranks the region: zh_HK is Traditional, but zh_Hans_HK is
// Simplified.
TEST(Languages, AreRecognisedByTheDevicesLocale) {
    const std::pair<const char*, SystemLanguage> cases[] = {
        {"de_DE.UTF-8", SystemLanguage::German},
        {"pt-BR", SystemLanguage::Portuguese},
        {"zh_TW", SystemLanguage::ChineseTraditional},
        {"zh-Hant-HK", SystemLanguage::ChineseTraditional},
        {"zh_CN.utf8", SystemLanguage::ChineseSimplified},
        {"zh_Hans_HK", SystemLanguage::ChineseSimplified},
        {"zh_HK", SystemLanguage::ChineseTraditional},
        {"zh", SystemLanguage::Chinese},
        {"fi_FI", SystemLanguage::Finnish},
        {"nb_NO", SystemLanguage::Norwegian},
        {"ZU", SystemLanguage::Unknown},
        {"fu", SystemLanguage::Unknown},
        {"", SystemLanguage::Unknown},
    };
    for (const auto& [locale, language] : cases) EXPECT_EQ(LanguageOfLocale(locale), language) << locale;
}

class I18Test : public FrameworkTest {
protected:
    I18Test() {
        setenv("LC_ALL", "zh_TW.UTF-8", 1);
        EventSystem::S->Register(EngineEventID::OnLanguageChange, [this](int, Args) { ++changes; });
    }
    // The environment belongs to the whole process, so the locale must not leak into later tests.
    ~I18Test() override { unsetenv("LC_ALL"); }
    int changes = 0;
};

TEST_F(I18Test, FollowsTheDeviceUntilThePlayerChooses) {
    I18Mgr& mgr = *I18Mgr::S;
    mgr.Init();
    EXPECT_EQ(mgr.langugePrefix(), "tw");
    EXPECT_EQ(mgr.GetLangShortString(), "tw_Hant");
    mgr.SwitchLanguage(SystemLanguage::ChineseTraditional);
    // Switching to the language already in use neither stores nor announces anything.
    EXPECT_FALSE(Settings::Has("lan_key"));
    EXPECT_EQ(changes, 0);

    mgr.SwitchLanguage(SystemLanguage::German);
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(mgr.langugePrefix(), "de");
    // Fresh singletons make sure German can come only from the settings. The old mgr reference
    // isn't used past this point.
    Singletons::Reset();
    I18Mgr::S->Init();
    EXPECT_EQ(I18Mgr::S->language(), SystemLanguage::German);
}

TEST_F(I18Test, AlwaysHasAPrefix) {
    const std::tuple<const char*, int, const char*> cases[] = {
        {"xx", -1, "en"}, {"fr_FR", 43, "fr"}, {"fr_FR", 42, "en"}, {"fr_FR", 13, "fu"}, {"fr_FR", 40, "zh"}};
    // With fr_FR as the locale, the stored number alone makes the difference: 43 still ends at
    // "fr", whereas 42, 13 and 40 lead to other prefixes.
    for (const auto& [locale, stored, prefix] : cases) {
        setenv("LC_ALL", locale, 1);
        Settings::SetInt("lan_key", stored);
        I18Mgr::S->Init();
        EXPECT_EQ(I18Mgr::S->langugePrefix(), prefix) << locale << " " << stored;
    }
}
