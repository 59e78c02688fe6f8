/*
 * Takes TableModule through its start and through changes of language and country, with a few tiny
 * sheets for each test. Reading goes on over several frames: a test adds the module, steps until
 * isTableLoadFinish holds and then asks the tables. What the module tells the outside lands in one
 * list, happened, through two hooks and two events, so its order can be compared. The last test
 * works without the module and shows the rule that overlapping readings rest on.
 */
#include "engine/storage/files.h"
#include "framework/core/events/event_system.h"
#include "framework/core/platform/services_above.h"
#include "framework/core/text/i18_mgr.h"
#include "framework/tables/sheets/const_type.h"
#include "framework/tables/sheets/td_cashout_tables.h"
#include "framework/tables/sheets/td_const_table.h"
#include "framework/tables/sheets/td_draw_table.h"
#include "framework/tables/sheets/td_language_table.h"
#include "tests/framework/tables/table_test.h"

using namespace Tovin;

namespace {

class TableModuleTest : public TableTest {
protected:
    TableModuleTest() {
        // Reads the member at the time of the call, so a test can change the country after the
        // module has started.
        ServicesAbove::CountryCodePostfix = [this] { return country; };
        // Notes the text as it is at that moment, which shows that the new sheet is already in
        // force when texts are applied again.
        ServicesAbove::ReTranslationAll = [this] { happened.push_back("texts applied: " + Hello()); };
        EventSystem::S->Register(EngineEventID::OnLanguageTableSwitchFinish,
                                 Bind<&TableModuleTest::OnLanguage>(this));
        EventSystem::S->Register(SDKEventID::OnCashoutTableSwitchFinish,
                                 Bind<&TableModuleTest::OnTiers>(this));
    }
    // The hooks outlive the fixture and hold its this pointer, so they have to be emptied before
    // it goes.
    ~TableModuleTest() override {
        ServicesAbove::CountryCodePostfix = nullptr;
        ServicesAbove::ReTranslationAll = nullptr;
    }
    void OnLanguage(int, Args) { happened.push_back("language"); }
    void OnTiers(int, Args) { happened.push_back("tiers"); }

    static std::string Hello() { return TDLanguageTable::Get("Hello"); }

    std::string country;
    std::vector<std::string> happened;
};

TEST_F(TableModuleTest, GoesOnWithoutSheetsThatAreMissing) {
    // One sheet is there and the others are missing. The module must still finish, and a missing
    // sheet must not keep const from being used.
    Ship({{"const", "Id\tKey\tValue\n1\tMUSIC_BG\tMelody\n"}});
    const auto module = AddModule();
    EXPECT_FALSE(module->isTableLoadFinish()) << "never inside the call";
    EXPECT_TRUE(StepUntil([&] { return module->isTableLoadFinish(); }));
    EXPECT_EQ(TDConstTable::QueryString(ConstType::MUSIC_BG, ""), "Melody");
    EXPECT_EQ(TDDrawTable::count(), 0);
    EXPECT_TRUE(Logged("Parse table error TDDraw"));
    EXPECT_FALSE(Logged("Parse table error TDlanguage")) << "texts may be missing";
    EXPECT_EQ(CountLogged("Load table finished"), 1);
}

TEST_F(TableModuleTest, FollowsTheLanguage) {
    Ship({{"language", "Id\tValue\nHello\tHello\n"}, {"language_de", "Id\tValue\nHello\tHallo\n"}});
    const auto module = Load();
    // The module stops being finished within the call to SwitchLanguage, before any frame.
    // Otherwise the wait below would end at once, with the old texts.
    const auto switchTo = [&](SystemLanguage language) {
        I18Mgr::S->SwitchLanguage(language);
        EXPECT_FALSE(module->isTableLoadFinish());
        EXPECT_TRUE(StepUntil([&] { return module->isTableLoadFinish(); }));
        return Hello();
    };
    EXPECT_EQ(switchTo(SystemLanguage::German), "Hallo");
    // Without language_ja the plain sheet is read again, so the German text doesn't stay. The
    // switch is announced like any other.
    EXPECT_EQ(switchTo(SystemLanguage::Japanese), "Hello") << "no sheet of its own";
    // Texts are applied before the event goes out, so a listener finds them renewed. The start-up
    // itself adds no entry.
    EXPECT_EQ(happened, (std::vector<std::string>{"texts applied: Hallo", "language", "texts applied: Hello",
                                                  "language"}));
}

TEST_F(TableModuleTest, IsReadyOnlyOnceNothingIsBeingRead) {
    Ship({{"language", "Id\tValue\nHello\tHello\n"}, {"language_de", "Id\tValue\nHello\tHallo\n"}});
    const auto module = AddModule();
    // No frame has passed yet, so three readings overlap: the start, French, which has no sheet,
    // and German. The start is reported once, and both switches are.
    I18Mgr::S->SwitchLanguage(SystemLanguage::French);
    I18Mgr::S->SwitchLanguage(SystemLanguage::German);
    EXPECT_TRUE(StepUntil([&] { return module->isTableLoadFinish(); }));
    EXPECT_EQ(CountLogged("Load table finished"), 1);
    EXPECT_EQ(CountLogged("OnLanguageSwitchLoadFinish."), 2);
    EXPECT_EQ(Hello(), "Hallo") << "the last choice, whichever was read first";
}

TEST_F(TableModuleTest, FollowsTheCountryEvenBeforeTheStartIsOver) {
    constexpr const char* kNames = "Id\tCash\tCondition\tValueNum\tWithDrawId\n";
    Ship({{"cashout", kNames + std::string("1\t1\t\t\tworld\n")},
          {"cashout_br", kNames + std::string("1\t5\t\t\tbr\n")},
          {"diamondcashout", kNames + std::string("7\t1\t\t\tworld\n")}});
    const auto module = AddModule();
    // The start was asked for with no country; the reloads come while it is still under way and
    // have to win over it.
    country = "br";
    TDCashoutTable::ReLoadTable();
    TDDiamondcashoutTable::ReLoadTable();
    EXPECT_TRUE(StepUntil([&] { return module->isTableLoadFinish() && !happened.empty(); }));
    // One more frame, in which a second event would still show: two reloads end in a single
    // "tiers".
    Step();
    EXPECT_EQ(happened, std::vector<std::string>{"tiers"});
    // Both cashout sheets have a row 1, so it is the "br" in it that tells which was taken. For
    // diamondcashout there is no br sheet, and the world's row 7 remains.
    EXPECT_EQ(TDCashoutTable::GetCashItemIdByWithDrawId("br"), 1);
    EXPECT_EQ(TDDiamondcashoutTable::GetAllRowIdList(), std::vector<int>{7});
}

TEST_F(TableModuleTest, AnOlderReadingNeverReplacesANewerOne) {
    Ship({});
    // Declarators are initialised from left to right, so the first reading really is the older
    // one.
    const auto older = TDDrawTable::metaData().onParse(), newer = TDDrawTable::metaData().onParse();
    older->Parse(Sheet("ItemId\n1\n"));
    newer->Parse(Sheet("ItemId\n2\n"));
    EXPECT_EQ(TDDrawTable::count(), 0) << "rows count from the moment they are put into force";
    newer->Apply();
    // Comes too late and must do nothing: row 2 stays, and row 1 isn't added to it.
    older->Apply();
    EXPECT_TRUE(TDDrawTable::GetData(2));
    EXPECT_EQ(TDDrawTable::count(), 1);
}

} // namespace
