/*
 * Keeps asking tables while other sheets are being read for them, to show that a lookup meets
 * either the old sheet or the new one as a whole. The generated sheets make a mixture visible: all
 * rows of one sheet carry the same language or the same cash, so two values in one pass mean two
 * sheets. A second test removes the owner while its sheets are still being read.
 */
#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "framework/core/platform/services_above.h"
#include "framework/core/text/i18_mgr.h"
#include "framework/resources/file_mgr.h"
#include "framework/tables/sheets/td_cashout_tables.h"
#include "framework/tables/sheets/td_language_table.h"
#include "tests/framework/tables/table_test.h"

using namespace Tovin;

namespace {

class TablesOnThreads : public TableTest {
protected:
    ~TablesOnThreads() override { ServicesAbove::CountryCodePostfix = nullptr; }

    // Every text of a language says which one it is.
    static std::string Texts(const std::string& language) {
        std::string rows = "Id\tValue\n";
        for (int i = 0; i < 300; ++i) rows += Format("Key{0}\t{1}\n", i, language);
        return rows;
    }
    // Cash is also the goal of the level condition, so a sheet has one number throughout.
    static std::string Tiers(int cash) {
        std::string rows = "Id\tCash\tCondition\tValueNum\tWithDrawId\n";
        for (int i = 0; i < 100; ++i) rows += Format("{0}\t{1}\tlevel\t{1}\tx\n", i, cash);
        return rows;
    }
};

TEST_F(TablesOnThreads, LookupsNeverSeeHalfASheet) {
    Ship({{"language", Texts("en")},
          {"language_de", Texts("de")},
          {"language_fr", Texts("fr")},
          {"cashout", Tiers(1)},
          {"cashout_br", Tiers(5)}});
    const auto module = Load();
    std::string country;
    ServicesAbove::CountryCodePostfix = [&country] { return country; };
    // Held through all the reloads below, to see at the end that they don't reach into a row
    // already handed out.
    const auto kept = TDCashoutTable::GetData(3);

    const auto lookUp = [] {
        const std::string first = TDLanguageTable::Get("Key0");
        // These are separate lookups, so no new sheet may come into force between them. A step of
        // 7 samples 43 keys across the sheet.
        for (int i = 1; i < 300; i += 7) EXPECT_EQ(TDLanguageTable::Get("Key" + std::to_string(i)), first);
        // One list serves the whole loop; its size shows that no row is missing or left over.
        const auto tiers = TDCashoutTable::dataList();
        ASSERT_EQ(tiers.size(), 100u);
        for (const auto& tier : tiers) EXPECT_EQ(tier->cash, tiers[0]->cash);
        // Reads a file from here as well, while the module's own reading may be going on.
        EXPECT_TRUE(FileMgr::S->ReadSync("config/cashout.txt"));
    };
    for (int round = 0; round < 6; ++round) {
        // The second begins while the first is still being read.
        I18Mgr::S->SwitchLanguage(round % 2 ? SystemLanguage::German : SystemLanguage::French);
        // There is no sheet for us, so even rounds go back to cash 1, and odd ones take cash 5
        // from br.
        country = round % 2 ? "br" : "us";
        TDCashoutTable::ReLoadTable();
        lookUp();
        I18Mgr::S->SwitchLanguage(round % 2 ? SystemLanguage::French : SystemLanguage::German);
        EXPECT_TRUE(StepUntil([&] {
            lookUp();
            return module->isTableLoadFinish();
        }));
        // The second switch decides: round 0 asks for French and then German and must end with
        // "de", round 1 the other way about with "fr".
        EXPECT_EQ(TDLanguageTable::Get("Key5"), round % 2 ? "fr" : "de");
    }
    // The last round is 5, an odd one, so br and its cash of 5 are due. The loop waited for the
    // language's text and not for this value, hence a wait of its own.
    EXPECT_TRUE(StepUntil([&] { return TDCashoutTable::GetData(3)->cash == 5; }));
    EXPECT_EQ(kept->cash, 1) << "rows handed out stay as they were";
}

// Whoever leaves while sheets are being read changes nothing.
TEST_F(TablesOnThreads, ABatchEndsWithItsOwner) {
    Ship({{"language", Texts("en")}});
    AddModule();
    // No frame was stepped since the module was added, so its sheets are still outstanding; the
    // three frames after it give a late finish time to show.
    Destroy(Ref<SceneObject>(&actor->Node()));
    Step(3);
    EXPECT_FALSE(Logged("Load table finished"));
}

} // namespace
