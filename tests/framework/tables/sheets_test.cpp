/*
 * Parses small hand-written sheets and asks the tables' own lookups about them, so that the rules
 * for duplicates, letter case, missing values and defaults are pinned down. The rows live behind
 * static calls, so a later Parse on the same table replaces what an earlier one gave, and the
 * order of calls inside a test matters. Beside the returned value, many tests count log messages,
 * because a quiet default and a reported one are different results. The last two tests take
 * another way: they put a JSON asset into a TestPackage, or leave it out, and ask ABTestMgr_CHS
 * for keys.
 */
#include "framework/core/config/config_mgr.h"
#include "framework/core/text/i18_mgr.h"
#include "framework/tables/ab_test_mgr_chs.h"
#include "framework/tables/sheets/const_type.h"
#include "framework/tables/sheets/td_ad_config_table.h"
#include "framework/tables/sheets/td_app_config_table.h"
#include "framework/tables/sheets/td_boost_items_table.h"
#include "framework/tables/sheets/td_cashout_tables.h"
#include "framework/tables/sheets/td_const_table.h"
#include "framework/tables/sheets/td_daily_sign_table.h"
#include "framework/tables/sheets/td_guide_table.h"
#include "framework/tables/sheets/td_guide_variant_tables.h"
#include "framework/tables/sheets/td_item_table.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/tables/sheets/td_language_variant_tables.h"
#include "framework/tables/sheets/td_purchase_table.h"
#include "framework/tables/sheets/td_remote_config_table.h"
#include "framework/tables/sheets/td_social_adapter_table.h"
#include "framework/tables/sheets/td_strategy_table.h"
#include "tests/framework/tables/table_test.h"

using namespace Tovin;

namespace {

// What single sheets do beyond holding their rows.
class SheetsTest : public TableTest {
protected:
    // Puts a space after each id and keeps the order of the rows, so one comparison covers which
    // rows came, how many and in what order; no rows give "".
    template <class Rows> static std::string Ids(const Rows& rows) {
        std::string ids;
        for (const auto& row : rows) ids += Format("{0} ", row->id);
        return ids;
    }
};

TEST_F(SheetsTest, Texts) {
    // The sheet holds a backslash followed by n, two characters, and Get turns them into a line
    // break; the backslash before "two" has to survive, though it looks like the start of a tab.
    // The second row Two loses to the first.
    TDLanguageTable::Parse(
        Sheet("Id\tValue\nTwo\tLine one\\nLine\\two\nTwo\tagain\nLeft\t{0} left\nBroken\t{0} {1\n"));
    EXPECT_EQ(TDLanguageTable::Get("Two"), "Line one\nLine\\two");
    EXPECT_EQ(TDLanguageTable::GetFormat("Left", 3), "3 left");
    // One unclosed brace spoils the whole pattern: the text comes back as it is, and even the
    // valid {0} isn't filled with 3.
    EXPECT_EQ(TDLanguageTable::GetFormat("Broken", 3), "{0} {1");
    // These keys stand for "no text": they give an empty string and, unlike an unknown key, leave
    // no message.
    for (const char* key : {"", "-1", "NULL", "null"}) EXPECT_EQ(TDLanguageTable::Get(key), "");
    EXPECT_FALSE(Logged("Can't find key"));
    // An unknown key serves as its own text. That is why GetFormat below can fill a placeholder
    // that stands in the key itself.
    EXPECT_EQ(TDLanguageTable::Get("Unknown"), "Unknown");
    EXPECT_EQ(TDLanguageTable::GetFormat("Key {0}", 3), "Key 3");
    EXPECT_EQ(CountLogged("Can't find key Unknown in TDLanguage"), 1);
    std::string text;
    EXPECT_TRUE(TDLanguageTable::TryGet("Left", text));
    EXPECT_FALSE(TDLanguageTable::TryGet("Unknown", text));

    // Without a Value column the ids still load. Three is then a known key with an empty text, so
    // it doesn't fall back to its own name.
    TDLanguageTable::Parse(Sheet("Id\nTwo\nThree\n"));
    EXPECT_EQ(TDLanguageTable::count(), 2);
    EXPECT_EQ(TDLanguageTable::Get("Three"), "");
    // No sheet at all empties the table; the rows of the earlier Parse don't linger.
    TDLanguageTable::Parse(std::nullopt);
    EXPECT_EQ(TDLanguageTable::count(), 0);

    // The same file, for who wants it as it is.
    TDLanguageJaTable::Parse(Sheet("Id\tKey\nTwo\ta\\nb\n"));
    // GetData gives the cell untouched: the backslash and the n are still two characters, where
    // Get of the main table would give a line break.
    EXPECT_EQ(TDLanguageJaTable::GetData("Two")->key, "a\\nb");
    // Parsing one variant fills that variant alone.
    EXPECT_EQ(TDLanguageEnTable::count(), 0);
}

TEST_F(SheetsTest, Constants) {
    TDConstTable::Parse(
        Sheet("Id\tKey\tValue\n1\tSOUND_HIT\t12\n2\tMUSIC_BG\tSound_Bg\n3\tMUSIC_BG\tother\n"
              "4\tSOUND_WARNING\t1.5\n5\tNOBODY\t1\n"));
    // Comes after Parse, since the queries go by enum value while the rows carry the names in
    // their Key column.
    TDConstTable::InitArrays<ConstType>();
    EXPECT_EQ(TDConstTable::QueryInt(ConstType::SOUND_HIT, 7), 12);
    EXPECT_EQ(TDConstTable::QueryFloat(ConstType::SOUND_HIT, 7), 12);
    // 1.5 is no whole number, so the int query gives 0 and not the default 7. The default is for a
    // constant without a row, not for a value that can't be read.
    EXPECT_EQ(TDConstTable::QueryInt(ConstType::SOUND_WARNING, 7), 0);
    EXPECT_EQ(TDConstTable::QueryFloat(ConstType::SOUND_WARNING, 7), 1.5f);
    // MUSIC_BG stands in rows 2 and 3, and the first one counts.
    EXPECT_EQ(TDConstTable::QueryString(ConstType::MUSIC_BG, ""), "Sound_Bg");
    // A named constant without a row gives the default quietly, whereas the bare number 19 below
    // gives it with a message.
    EXPECT_EQ(TDConstTable::QueryString(ConstType::SOUND_SEAGULL1, "none"), "none");
    EXPECT_FALSE(Logged("Can't find key"));
    EXPECT_EQ(TDConstTable::QueryInt(static_cast<ConstType>(19), 7), 7);
    EXPECT_TRUE(Logged("Can't find key 19 in TDConst"));
}

TEST_F(SheetsTest, StrategiesOfCountries) {
    const std::string names = "Id\tKey\tDiamondActive\n";
    // The keys tell which row was chosen: br is found for BR in spite of its case (1), US has its
    // own row (3), and DE has none and takes UNKNOWN (4), not the lower-case unknown. Joined, that
    // is "134".
    TDStrategyTable::Parse(Sheet(names + "br\t1\t1\nunknown\t2\t2\nUS\t3\t0\nUNKNOWN\t4\t1\n"));
    const auto key = [](CountryCodeISO country) { return TDStrategyTable::GetCurStrategy(country)->key; };
    EXPECT_EQ(key(CountryCodeISO::BR) + key(CountryCodeISO::US) + key(CountryCodeISO::DE), "134");
    // DiamondActive is 2 in this row, which doesn't count as open.
    EXPECT_FALSE(TDStrategyTable::GetData("unknown")->IsOpen());
    TDStrategyTable::Parse(Sheet(names));
    // With no rows, not even UNKNOWN, the lookup still hands out an object, so callers can read it
    // without a check for null.
    const auto none = TDStrategyTable::GetCurStrategy(CountryCodeISO::BR);
    EXPECT_FALSE(none->IsOpen());
    EXPECT_EQ(none->symbol + none->key, "$");
    // Pins two numbers of the enum, so that a country added or moved ahead of them is noticed.
    EXPECT_EQ(static_cast<int>(CountryCodeISO::ID), 97);
    EXPECT_EQ(static_cast<int>(CountryCodeISO::US), 220);
}

TEST_F(SheetsTest, CashoutTiers) {
    using enum SmallCashoutTaskKind;
    // Conditions and goals are lists split at "|" and paired by position: row 1 asks for sign 3
    // and level 10. Row 2 has no condition and therefore no task.
    TDCashoutTable::Parse(
        Sheet("Id\tCash\tCondition\tValueNum\tWithDrawId\n1\t0.5\tsign|level\t3|10\ta\n"
              "2\t1\t\t\tb\n3\t2\t4|Level|cash\t7|8\ta\n4\t5\tsign|star\t1|2\tc\n5\t5\t2\t0\td\n"));
    EXPECT_EQ(TDCashoutTable::GetTaskAllNumById(1), 2);
    EXPECT_EQ(TDCashoutTable::GetTaskGoalNumByIdAndKind(1, level), 10);
    EXPECT_EQ(TDCashoutTable::GetTaskAllNumById(2), 0);
    // Row 3 lists three conditions and keeps two of them.
    EXPECT_EQ(TDCashoutTable::GetCashItemInfoById(3)->smallCashoutTaskKindList, (std::vector{level, cash}));
    // Pairing goes by the place in the cell: cash stands third and there are two numbers, 7 and 8,
    // so it gets none, although an entry before it was dropped.
    EXPECT_EQ(TDCashoutTable::GetTaskGoalNumByIdAndKind(3, cash), 0) << "no goal is given";
    EXPECT_EQ(TDCashoutTable::GetCashItemInfoById(3)->smallCashoutTaskAndValueDict.front().first, level);
    EXPECT_EQ(CountLogged("QXN:"), 1);
    // One condition that isn't counted takes the whole row out: row 4 goes because of star, though
    // it also has sign, and row 5 because of its number 2. Row 2, with no condition, stays.
    EXPECT_EQ(TDCashoutTable::GetAllRowIdList(), (std::vector{1, 2, 3})) << "nobody counts stars or chests";
    // Rows 1 and 3 both carry "a", and the first wins. The comparison heeds case, so "A" finds
    // nothing and gives -1.
    EXPECT_EQ(TDCashoutTable::GetCashItemIdByWithDrawId("a"), 1);
    EXPECT_EQ(TDCashoutTable::GetCashItemIdByWithDrawId("A"), -1);
    EXPECT_EQ(TDCashoutTable::GetTaskAllNumById(9), 0);
}

TEST_F(SheetsTest, AdUnits) {
    TDAdConfigTable::Parse(
        Sheet("Id\tAdType\tAdInterface\tAdPlatform\tBirthday\na\t2\tReward0\tWeSDK\t2010_5_31\n"
              "b\t1\tInter0\tother\t2010_5\nc\t1\tReward0\tWESDK\t2010_2_30\n"
              "d\t1\tInter1\tother\t67546_5_31\ne\t1\tInter1\tother\t2010_261_5\n"));
    EXPECT_EQ(Ids(TDAdConfigTable::GetAdDataByInterface("Reward0")), "a c ");
    EXPECT_EQ(Ids(TDAdConfigTable::GetAdDataByInterface("reward0")), "");
    // Platforms are matched without regard to case or outer spaces, unlike the interfaces above:
    // the row's WeSDK is kept as wesdk, and the query is brought to the same form.
    EXPECT_EQ(Ids(TDAdConfigTable::GetAdDataByPlatform(" WESDK ")), "a c ");
    // Row a has the same platform but type 2, so c alone is left.
    EXPECT_EQ(Ids(TDAdConfigTable::GetAdDataByPlatformAndType("wesdk", 1)), "c ");
    EXPECT_EQ(TDAdConfigTable::GetData("a")->adPlatform, "wesdk");
    EXPECT_EQ(TDAdConfigTable::GetData("a")->BirthDayTime, DateTime::Of(2010, 5, 31));
    // A date without its day counts as not configured.
    EXPECT_FALSE(TDAdConfigTable::GetData("b")->isBirthDayConfiged());
    // c is 30 February. In d and e the numbers would look right if cut to fewer bits: 67546 is
    // 65536 + 2010, and 261 is 256 + 5. The range therefore has to be checked before a number is
    // narrowed.
    for (const char* id : {"c", "d", "e"})
        EXPECT_FALSE(TDAdConfigTable::GetData(id)->isBirthDayConfiged()) << id;
    // Rows can also come from code. They replace the five parsed ones and get the same treatment,
    // so "New" is found as "new".
    TDAdConfigTable::RefreshDataList({{.Id = "x", .AdPlatform = "New", .UnitIDAndroid = "unit"}});
    EXPECT_EQ(TDAdConfigTable::count(), 1);
    EXPECT_EQ(TDAdConfigTable::GetAdDataByPlatform("new")[0]->unitID(), "unit");
}

TEST_F(SheetsTest, Applications) {
    TDAppConfigTable::Reset();
    I18Mgr::S->SwitchLanguage(SystemLanguage::Japanese);
    const std::string self = Engine::Application::Identifier();
    // com.a and the running game are the two handlers. The com.a.name rows are texts that belong
    // to com.a, and com.b is meant for iOS.
    TDAppConfigTable::Parse(
        Sheet("Id\tValue\ncom.a\tAndroid\ncom.a.name\tPuzzle\ncom.a.name_ja\tJa\ncom.b\tiOS\n" + self +
              "\tUniversal\n"));
    ASSERT_EQ(TDAppConfigTable::GetConfigHandlerList().size(), 2u);
    // The running game isn't offered as an extension of itself, which leaves com.a, so the random
    // choice has one possible result here.
    const auto* const app = TDAppConfigTable::GetRandomExtensionConfig();
    ASSERT_TRUE(app);
    // The name is looked up at the time of the call, first with the language's suffix. In English
    // there is no com.a.name_en, which is reported once, and com.a.name takes its place.
    EXPECT_EQ(app->name(), "Ja");
    I18Mgr::S->SwitchLanguage(SystemLanguage::English);
    EXPECT_EQ(app->name(), "Puzzle");
    EXPECT_EQ(CountLogged("Can't find key com.a.name_en in TDAppConfig"), 1);
    EXPECT_EQ(app->icon(), "");
    TDAppConfigTable::Reset();
    // With the game itself as the single row there is nothing to choose from.
    TDAppConfigTable::Parse(Sheet("Id\tValue\n" + self + "\tAndroid\n"));
    EXPECT_EQ(TDAppConfigTable::GetRandomExtensionConfig(), nullptr);
}

TEST_F(SheetsTest, Settings) {
    TDRemoteConfigTable::Parse(Sheet("Id\tValue\na\t12\nb\ttwelve\ntimes\t60#5\nempty\t\n"));
    EXPECT_EQ(TDRemoteConfigTable::QueryInt("a", 5), 12);
    // The key exists but "twelve" is no number: 0, not the default 5. The default needs a missing
    // key, as with c.
    EXPECT_EQ(TDRemoteConfigTable::QueryInt("b", 5), 0);
    EXPECT_EQ(TDRemoteConfigTable::QueryInt("c", -99), -99);
    EXPECT_EQ(CountLogged("Can't find key c in TDRemoteConfig"), 1);
    // "#" separates the numbers. An empty cell is an empty list, which again differs from a
    // missing key, so {1} isn't used.
    EXPECT_EQ(TDRemoteConfigTable::QueryIntList("times", {}), (std::vector<int>{60, 5}));
    EXPECT_EQ(TDRemoteConfigTable::QueryIntList("empty", {1}), std::vector<int>());

    EXPECT_TRUE(ConfigMgr::S->isAppOnline()) << "nothing is said";
    // The state is compared without case and outer spaces; the other word below switches the
    // answer to false.
    TDRemoteConfigTable::Parse(Sheet("Id\tValue\nkey_app_state\t Online \n"));
    EXPECT_TRUE(ConfigMgr::S->isAppOnline());
    TDRemoteConfigTable::Parse(Sheet("Id\tValue\nkey_app_state\treview\n"));
    EXPECT_FALSE(ConfigMgr::S->isAppOnline());
}

TEST_F(SheetsTest, Guides) {
    TDGuideStepTable::Parse(Sheet("Id\tGuideID\tKeyFrame\n101\t1\t1\n201\t2\t0\n102\t1\ttrue\n"));
    // Steps of a guide keep the order of the sheet even when another guide's row stands between
    // them.
    EXPECT_EQ(Ids(TDGuideStepTable::GetDataAsGuideID(1)), "101 102 ");
    EXPECT_EQ(TDGuideStepTable::GetGuideFirstStep(1)->id, 101);
    EXPECT_EQ(TDGuideStepTable::GetGuideLastStep(1)->id, 102);
    EXPECT_FALSE(TDGuideStepTable::GetGuideLastStep(3));
    // The B table has rows of its own: the three base rows stay, and the A table stays empty.
    TDGuideStepBTable::Parse(Sheet("Id\tGuideID\tKeyFrame\n7\t1\t1\n"));
    EXPECT_TRUE(TDGuideStepBTable::GetData(7)->keyFrame);
    EXPECT_EQ(TDGuideStepTable::count(), 3);
    EXPECT_EQ(TDGuideStepATable::count(), 0);
}

TEST_F(SheetsTest, ThingsToOwn) {
    // The lookup takes whatever enum it is given and uses both its names and its numbers.
    enum class BoostType { Bomb = 4, FreeMove = 6, CrossClear = 13 };
    TDBoostItemsTable::Parse(Sheet("BoostID\tBoostType\n1\tbomb\n2\tBomb\n3\t13\n4\tBomb\n"));
    // "bomb" in row 1 differs in case and doesn't match, so row 2 is the first Bomb, ahead of row
    // 4. Row 3 is found by its number 13, and FreeMove, which no row has, falls back to the first
    // row.
    EXPECT_EQ(TDBoostItemsTable::GetBoostItemByType(BoostType::Bomb)->boostID, 2);
    EXPECT_EQ(TDBoostItemsTable::GetBoostItemByType(BoostType::CrossClear)->boostID, 3);
    EXPECT_EQ(TDBoostItemsTable::GetBoostItemByType(BoostType::FreeMove)->boostID, 1);
    TDBoostItemsTable::Parse("");
    EXPECT_FALSE(TDBoostItemsTable::GetBoostItemByType(BoostType::Bomb));

    TDItemTable::Parse(Sheet("ItemID\tParam\n1\tx\n2\ty\n3\tx\n3\ty\n"));
    // The last row with a Param wins, so x gives 3 and not 1. The second row with id 3 is dropped
    // as a duplicate, which is why y stays with 2.
    EXPECT_EQ(TDItemTable::GetDataByParam("x")->itemID, 3);
    EXPECT_EQ(TDItemTable::GetDataByParam("y")->itemID, 2);
    EXPECT_FALSE(TDItemTable::GetDataByParam("X"));

    TDPurchaseTable::Parse(Sheet("Id\tAndroidKey\na\tk1\nb\tk\"2\nc\tk1\n"));
    // Keys keep the order of the rows and their repeats, and a quote inside a key is escaped. The
    // lookup by key takes the first of the two k1 rows.
    EXPECT_EQ(TDPurchaseTable::GetAllKeyJson(), R"(["k1","k\"2","k1"])");
    EXPECT_EQ(TDPurchaseTable::GetPurchaseDataByKey("k1")->id, "a");
    EXPECT_FALSE(TDSocialAdapterTable::GetData("none"));
    EXPECT_FALSE(Logged("Can't find key"));
}

TEST_F(SheetsTest, DailyRewards) {
    // A wrong number of parts costs one message and a count that can't be read another:
    // "Currency,Coin" lacks its count and gets both, while "Currency,Coin,5,6" gets one and still
    // yields 5. A count of 0 is valid and quiet.
    const struct {
        const char* reward;
        int errors;
        const char* kind;
        int count;
    } cases[] = {{"Currency,Coin,50", 0, "Currency", 50},  {"Currency,Coin,0", 0, "Currency", 0},
                 {"Currency,Coin", 2, "Currency", 0},      {"Currency,Coin,5,6", 1, "Currency", 5},
                 {"Currency,Coin,many", 1, "Currency", 0}, {"", 2, "", 0}};
    for (const auto& [reward, errors, kind, count] : cases) {
        // Messages add up over the cases, so the difference is what belongs to this one.
        const int before = CountLogged("签到配表信息错误");
        TDDailySignTable::Parse(Sheet(std::string("ID\tRewardParam\n1\t") + reward + "\n"));
        EXPECT_EQ(TDDailySignTable::GetData(1)->RewardKind, kind) << reward;
        EXPECT_EQ(TDDailySignTable::GetData(1)->RewardCount, count) << reward;
        EXPECT_EQ(CountLogged("签到配表信息错误") - before, errors) << reward;
    }
    // A Parse that throws leaves the table as it was: the row of the last case is still there.
    EXPECT_THROW(TDDailySignTable::Parse(Sheet("ID\n1\n2\n")), SheetError);
    EXPECT_EQ(TDDailySignTable::count(), 1);
}

TEST_F(SheetsTest, KeysUnderTest) {
    // Swaps the package for one with the given pairs before it asks. The package is a member, so
    // it is still mounted for the questions that follow.
    const auto value = [&](const std::string& pairs) {
        package = std::make_unique<TestPackage>(std::map<std::string, std::string>{
            {"assets/resources/ABRemoteConfig.json",
             R"({"class": "ABRemoteKeyValueConfig", "keyValuePair": [)" + pairs + "]}"}});
        return ABTestMgr_CHS::S->GetValueString("special_event");
    };
    EXPECT_EQ(value(R"({"key": "special_event", "defaultValue": "b", "values": ["a", "b"]})"), "b");
    EXPECT_EQ(ABTestMgr_CHS::S->GetValueString("other"), "");
    EXPECT_TRUE(Logged("not contain this key: other"));
    bool isReady = false;
    // No frame is stepped before the check, so the routine has to call back during StartRoutine
    // itself.
    ABTestMgr_CHS::S->StartRoutine(
        ABTestMgr_CHS::S->CheckABRemoteInit([&](bool result) { isReady = result; }));
    EXPECT_TRUE(isReady);
}

TEST_F(SheetsTest, KeysUnderTestWithoutTheirAsset) {
    package = std::make_unique<TestPackage>(std::map<std::string, std::string>{{"assets/none", ""}});
    EXPECT_EQ(ABTestMgr_CHS::S->GetValueString("special_event"), "");
    // The two spaces are part of the message.
    EXPECT_EQ(CountLogged("Not Find  ABRemoteConfig"), 1);
}

} // namespace
