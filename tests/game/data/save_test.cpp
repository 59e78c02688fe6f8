/*
 * Plays, waits, kills and restarts the game, then checks what the save file brought back. The
 * fixture reads and writes that file with the game's current cipher, so a test can compare the
 * plain JSON or lay down a save before StartGame. Saves come as time passes and at a pause, and
 * are written in the background, so the seconds before a kill decide what survives. Damaged and
 * interrupted files are tried as well.
 */
#include <signal.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/background.h"
#include "engine/storage/files.h"
#include "framework/core/saves/encrypt_util.h"
#include "framework/core/saves/save_cipher.h"
#include "game/helpers/game_extensions.h"
#include "tests/support/booster_debuts.h"
#include "tests/support/game_test.h"

using namespace Corvanta::Game;
using Engine::Files;

namespace {

class Save : public GameTest {
protected:
    static std::string File() { return GameDataHandler::dataFilePath(); }
    static std::string Read() {
        // Background work writes the file; read too early, it could be missing or old.
        Engine::BackgroundWork::WaitForAll();
        const auto& cipher = Tovin::SaveCipher::Current();
        return Tovin::EncryptUtil::UnAesStr(Files::ReadWhole(File()).value(), cipher.m_KeyText,
                                            cipher.m_IvText);
    }
    // Call this before StartGame if the game is to load the text.
    static void Write(const std::string& json) {
        const auto& cipher = Tovin::SaveCipher::Current();
        Files::WriteWhole(File(), Tovin::EncryptUtil::AesStr(json, cipher.m_KeyText, cipher.m_IvText));
    }
    // These ask the manager at each call and keep no reference, so they serve after a restart too.
    static PlayerInfoData& Player() { return GameDataMgr::S->GetPlayerInfoData(); }
    static LifeInfoData& Lives() { return GameDataMgr::S->GetLifeInfoData(); }
    static int Level() { return GameDataMgr::S->GetLevelInfoData().currentLevel; }
    static int Owned(Match3Engine::BoostType type) {
        // For a type without an entry GetCountFromType makes this -1, not 0.
        int count = 0;
        GameDataMgr::S->GetPropsDbData().GetCountFromType(type, count);
        return count;
    }
};

} // namespace

TEST_F(Save, OfANewPlayerIsWrittenAfterASecond) {
    StartGame();
    EXPECT_FALSE(Files::Exists(File()));
    EXPECT_EQ(Player().lastPlayTime, "0");
    PassSeconds(2);
    std::string boosters;
    // None is included: it has an entry in the save like the others.
    for (int type = 0; type <= static_cast<int>(Match3Engine::BoostType::None); ++type) {
        const auto debut = DebutOf(static_cast<Match3Engine::BoostType>(type));
        boosters += (type > 0 ? "," : "") + (R"({"count":)" + std::to_string(debut.gift)) + R"(,"type":)" +
                    std::to_string(type) + R"(,"unlockLevel":)" + std::to_string(debut.level) + "}";
    }
    // The whole text is compared, so the order of fields, forms such as 0.0 and the null at the
    // end matter, and a new field has to be added here. lastPlayTime is taken from the data
    // because it depends on the clock.
    EXPECT_EQ(
        Read(),
        R"({"playerInfoData":{"playerMapRewardData":{"mapRewardHadList":[],"mapItemRewardHadList":[],)"
        R"("mapItemClickHadList":[],"mapItemStoryShowItemID":0},"playerStoryData":{"levelStartStroyList":[],)"
        R"("levelEndStroyList":[]},"lastPlayTime":")" +
            Player().lastPlayTime +
            R"(","firstPlayTime":"","coinNum":0,"signInCount":0,"firstSign":false,"playAdCountOneDay":0,)"
            R"("sumPlayerCash":0.0,"sumDiamondNum":0,"curSignDay":0,"mapClickDataList":[],)"
            R"("m_EnterStorySystemCount":0},"propsDbData":{"propIdList":[)" +
            boosters +
            R"(]},)"
            R"("levelInfoData":{"levelList":[],"mapID":101,"currentLevel":1,"m_maxLevel":1,"passLevelDataList":[]},)"
            R"("lifeInfoData":{"MaxLife":5,"life":5,"infiniteTime":0.0,"recoverLifeTime":0.0,)"
            R"("isInfiniteTime":false,"isNeedRecover":false},"mainTaskData":null})");
}

TEST_F(Save, FollowsPlayEveryMinuteAlsoAfterTheClockWasSetBack) {
    StartGame();
    PassSeconds(10);
    // Goes back a whole day. A wait reckoned from the clock time of the last save would last that
    // day as well, and the two boosters would be lost.
    Engine::Clock::DriveByHand(kStart - Engine::Clock::kTicksPerDay);
    const int owned = Owned(Match3Engine::BoostType::ExplodeArea);
    GameDataMgr::S->GetPropsDbData().AddCountFromType(Match3Engine::BoostType::ExplodeArea, 2);
    PassSeconds(61);
    Engine::BackgroundWork::WaitForAll();
    KillAndRestart();
    EXPECT_EQ(Owned(Match3Engine::BoostType::ExplodeArea), owned + 2);
}

TEST_F(Save, FollowsPlayEveryMinuteAndAtEachPause) {
    StartGame();
    PassSeconds(10);
    Player().AddCoinNum(100);
    // 10 + 48 = 58 seconds: the first save came before the coins, and the next isn't due yet.
    PassSeconds(48);
    KillAndRestart();
    EXPECT_EQ(Player().coinNum, 0) << "the minute wasn't over";

    Player().AddCoinNum(100);
    PassSeconds(62);
    // Comes after the save of the full minute, so the kill takes it: 100 remain, not 101.
    Player().AddCoinNum(1);
    KillAndRestart();
    EXPECT_EQ(Player().coinNum, 100);

    Player().AddCoinNum(10);
    PassSeconds(5);
    // A pause saves without waiting for the minute, so 100 + 10 remain and the coin added
    // afterwards is lost. lastPlayTime is the moment of the pause, not of the restart an hour
    // later.
    TimeUpdateMgr::S->Pause();
    const std::string paused = GameExtensions::GetTimeStamp();
    Player().AddCoinNum(1);
    KillAndRestart(3600);
    EXPECT_EQ(Player().coinNum, 110);
    EXPECT_EQ(Player().lastPlayTime, paused);
}

TEST_F(Save, LocksABoosterUntilTheLevelAtWhichItComesToday) {
    // The saved level 30 gives way to the one in today's table, while the saved count of 2 stays.
    Write(R"({"propsDbData": {"propIdList": [{"count": 2, "type": 7, "unlockLevel": 30}]}})");
    StartGame();
    int unlockLevel = 0;
    GameDataMgr::S->GetPropsDbData().CheckPropsIsUnlock(Match3Engine::BoostType::ExplodeArea, 1, unlockLevel);
    EXPECT_EQ(unlockLevel, DebutOf(Match3Engine::BoostType::ExplodeArea).level);
    EXPECT_EQ(Owned(Match3Engine::BoostType::ExplodeArea), 2);
}

TEST_F(Save, KeepsWhatIsThereAndFillsInTheRest) {
    // Null, missing and unknown fields side by side: the first two get their defaults, and hats
    // does no harm to the rest.
    Write(R"({"playerInfoData": {"coinNum": 700, "firstPlayTime": null, "playerMapRewardData": null},
              "lifeInfoData": null, "levelInfoData": {"currentLevel": 12, "hats": 3}})");
    StartGame();
    EXPECT_FALSE(Logged("DeserializeJson Failed!"));
    EXPECT_EQ(Player().coinNum, 700);
    EXPECT_EQ(Player().lastPlayTime, "0");
    EXPECT_FALSE(Player().MapRewardIsHad(1));
    EXPECT_EQ(Level(), 12);
    EXPECT_EQ(GameDataMgr::S->GetLevelInfoData().mapID, 101);
    EXPECT_EQ(Lives().life, 5);
    EXPECT_EQ(Owned(Match3Engine::BoostType::FreeMove), DebutOf(Match3Engine::BoostType::FreeMove).gift)
        << "as a new player has";
    // A second start, now from the completed save, must not add the gifts again.
    PassSeconds(2);
    KillAndRestart();
    EXPECT_EQ(Player().coinNum, 700);
    EXPECT_EQ(Owned(Match3Engine::BoostType::FreeMove), DebutOf(Match3Engine::BoostType::FreeMove).gift);
}

TEST_F(Save, ThatCannotBeReadIsKeptAside) {
    Files::WriteWhole(File(), "half a sa");
    StartGame();
    // Time enough for a new save to take the file's place; the unreadable text must have been put
    // aside by then.
    PassSeconds(2);
    EXPECT_EQ(Level(), 1);
    EXPECT_EQ(Files::ReadWhole(File() + ".broken1"), "half a sa");
}

TEST_F(Save, ThatIsDamagedGivesWayToTheOneBefore) {
    StartGame();
    GameDataMgr::S->GetLevelInfoData().currentLevel = 30;
    PassSeconds(2);
    // An empty file, a text that can't be read and, for the null pointer, no file at all.
    for (const char* damage : {"", "half a sa", static_cast<const char*>(nullptr)}) {
        // Two saves in a row leave a round hundred in the older copy and one coin more in the
        // newest. Losing the newest gives 100 in the first round and 200 in the second.
        Player().AddCoinNum(100);
        GameDataMgr::S->Save();
        Player().AddCoinNum(1);
        GameDataMgr::S->Save();
        if (damage) Files::WriteWhole(File(), damage);
        else Files::Delete(File());
        KillAndRestart();
        EXPECT_EQ(Level(), 30);
        EXPECT_EQ(Player().coinNum % 100, 0) << "the last coin is lost";
        EXPECT_EQ(Engine::SaveTroubles::Take(), Engine::SaveTrouble::Restored);
        // And is there to stay.
        PassSeconds(2);
        // By now the restored game has been saved again, so it must load without the older copy.
        Files::Delete(Files::OlderOf(File()));
        KillAndRestart();
        EXPECT_EQ(Level(), 30);
    }
}

TEST_F(Save, SurvivesAKillInTheMiddleOfWriting) {
    StartGame();
    Player().AddCoinNum(100);
    PassSeconds(2);
    // The child has none of the threads: it would wait for ever for one that writes or holds a lock.
    GameDataMgr::S->Save();
    Engine::BackgroundWork::WaitForAll();
    const pid_t child = fork();
    if (child == 0) {
        // The system ends the process once it has written so much.
        const rlimit half{500, 500};
        // Were the signal ignored, the write would merely fail and the process live on.
        signal(SIGXFSZ, SIG_DFL);
        setrlimit(RLIMIT_FSIZE, &half);
        Player().AddCoinNum(1);
        GameDataMgr::S->Save();
        // Reached if nothing ended the child; the check for a signal then fails the test. _exit
        // skips the exit handlers and buffers copied from the parent.
        _exit(0);
    }
    int status = 0;
    ASSERT_EQ(waitpid(child, &status, 0), child);
    ASSERT_TRUE(WIFSIGNALED(status));
    KillAndRestart();
    EXPECT_EQ(Player().coinNum, 100);
}

TEST_F(Save, OldTimesNeverReplaceNewOnes) {
    StartGame();
    Player().SetLastPlayTime("500");
    Player().SetLastPlayTime("499");
    EXPECT_EQ(Player().lastPlayTime, "500");
    // The times compare as numbers: as texts, "1000" would come before "500" and be refused.
    Player().SetLastPlayTime("1000");
    EXPECT_EQ(Player().lastPlayTime, "1000");
}
