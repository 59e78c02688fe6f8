/*
 * Checks how game data is saved, encrypted, loaded and rescued when its file is broken, out of
 * reach or half written. The tests work through a static handler that holds the one loaded
 * ChestData: Load fills it, changes are marked dirty, Save writes it, and Forget drops it as if
 * the game had been closed. Alongside are tests of what this rests on, the text hash and the
 * encryption, and of a timer that spaces out refreshes. A clean start shows as 100 coins, so any
 * other number comes from a file.
 */
#include <signal.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/assets/assets.h"
#include "engine/base/background.h"
#include "engine/storage/files.h"
#include "framework/core/saves/data_class_handler.h"
#include "framework/core/saves/encrypt_util.h"
#include "framework/core/saves/save_cipher.h"
#include "framework/core/text/string_hash.h"
#include "framework/core/time/data_refresh_time_recorder.h"
#include "tests/support/framework_test.h"
#include "tests/support/out_of_reach.h"

using namespace Tovin;
using Engine::Files;
using Engine::SaveTrouble;
using Engine::SaveTroubles;

namespace Corvanta::Game {

struct Booster {
    int id = 0;
    int count = 0;
    template <class V> void Fields(V& v) { v("id", id), v("count", count); }
};

class ChestData : public IDataClass {
public:
    // Static and so shared by every instance; it has to be cleared by hand when a restart is
    // played through.
    static inline DataDirtyRecorder recorder;
    static inline bool isFinishBroken = false;

    ChestData() { SetDirtyRecorder(&recorder); }
    void InitWithEmptyData() override { coins = 100; }
    void OnDataLoadFinish() override {
        ++finishes;
        // Sparing 100 coins lets the fresh data pass that replaces a refused save.
        if (isFinishBroken && coins != 100) throw std::runtime_error("coins don't add up");
    }
    template <class V> void Fields(V& v) { v("coins", coins), v("boosters", boosters), v("note", note); }

    int coins = 0;
    std::vector<Booster> boosters;
    std::string note;
    int finishes = 0;
};

} // namespace Corvanta::Game

namespace {

using Corvanta::Game::ChestData;
using Chest = DataClassHandler<ChestData>;

class SaveFilesTest : public FrameworkTest {
protected:
    ~SaveFilesTest() override { Restart(); }

    // Stands in for a new start of the game: handler and flags are static and would otherwise
    // carry over, also into the next test.
    static void Restart() {
        Chest::Forget();
        ChestData::recorder.SetIsDirty(false);
        ChestData::isFinishBroken = false;
    }
    static int CoinsAfterRestart() {
        Restart();
        Chest::Load();
        return Chest::data()->coins;
    }
    static void SaveCoins(int coins) {
        // Does nothing if data is loaded already, so fields set before SaveCoins are saved along
        // with the coins.
        Chest::Load();
        Chest::data()->coins = coins;
        // Writing to the field directly doesn't mark the data as changed, and Save would skip it.
        Chest::data()->SetDataDirty();
        Chest::Save();
    }
    std::vector<std::string> FileNames() const { return Files::FilesIn(dataFolder.Path() + "/cache"); }
};

} // namespace

TEST(StringHash, RunsOverUtf16Units) {
    // These numbers must not change: the hash of the class name is the name of the save file, and
    // another result would leave existing saves unfound.
    EXPECT_EQ(StringHash("abc"), 1099313834);
    EXPECT_EQ(StringHash(""), 371857150);
    // One unit and a pair of units.
    EXPECT_EQ(StringHash("é"), static_cast<int32_t>((5381u * 33 ^ 0xE9) + 5381u * 1566083941u));
    // The emoji doesn't fit into 16 bits and becomes the pair D83D DE00. The first unit goes into
    // one half, the second into the other, both starting from 5381; the second half is multiplied
    // and added.
    EXPECT_EQ(StringHash("😀"),
              static_cast<int32_t>((5381u * 33 ^ 0xD83D) + (5381u * 33 ^ 0xDE00) * 1566083941u));
}

TEST(EncryptUtil, ReadsBackOnlyUnderTheSameTexts) {
    const std::string secret = EncryptUtil::AesStr("hello", "plomvardeth", "rintobsqual");
    // The exact result is fixed, because saves already on a device must stay readable.
    EXPECT_EQ(secret, "xC3XlkMNrJjsZucUQ+ZynB==");
    EXPECT_EQ(EncryptUtil::UnAesStr(secret, "plomvardeth", "rintobsqual"), "hello");
    // Nothing, one byte less than an AES block, exactly one, one byte more, and many blocks.
    for (const size_t size : {0, 15, 16, 17, 5000}) {
        const std::string text(size, 'x');
        EXPECT_EQ(EncryptUtil::UnAesStr(EncryptUtil::AesStr(text, "another key", "another vec"),
                                        "another key", "another vec"),
                  text);
    }
    EXPECT_THROW(EncryptUtil::UnAesStr(secret, "plomvardetx", "rintobsqual"), std::runtime_error);
    EXPECT_THROW(EncryptUtil::UnAesStr("not Base64!", "plomvardeth", "rintobsqual"), std::runtime_error);
    EXPECT_THROW(EncryptUtil::UnAesStr("", "plomvardeth", "rintobsqual"), std::runtime_error);
}

TEST_F(SaveFilesTest, WritesOnlyWhatChanged) {
    Chest::Load();
    EXPECT_EQ(Chest::data()->coins, 100);
    EXPECT_EQ(Chest::data()->finishes, 1);
    // Loading alone writes nothing, even when it had to start with fresh data.
    EXPECT_TRUE(FileNames().empty());
    // Fresh data counts as changed, so the first save writes without being forced.
    Chest::Save();
    ASSERT_EQ(FileNames(), std::vector{std::to_string(StringHash("Corvanta.Game.ChestData"))});
    // The field names can't be found in the file, since its content is encrypted.
    EXPECT_EQ(Files::ReadWhole(Chest::dataFilePath())->find("coins"), std::string::npos);

    Files::Delete(Chest::dataFilePath());
    Chest::Save();
    EXPECT_FALSE(Files::Exists(Chest::dataFilePath())) << "nothing changed";
    Chest::Save(true);
    EXPECT_TRUE(Files::Exists(Chest::dataFilePath()));

    Chest::data()->boosters = {{3, 2}, {7, 1}};
    Chest::data()->note = "é \"quoted\"";
    SaveCoins(250);
    EXPECT_EQ(CoinsAfterRestart(), 250);
    EXPECT_EQ(Chest::data()->boosters.at(1).id, 7);
    EXPECT_EQ(Chest::data()->note, "é \"quoted\"");
    EXPECT_FALSE(Chest::data()->GetIsDataDirty());

    Chest::ResetAsNew();
    EXPECT_EQ(Chest::data()->coins, 100);
    EXPECT_TRUE(Chest::data()->GetIsDataDirty());
}

TEST_F(SaveFilesTest, ReadsSavesOfOtherVersions) {
    // Holds fields the classes don't know, and nulls where a number and a text belong. Neither may
    // keep the rest from loading.
    const std::string json =
        R"({"coins": 7, "hats": 3, "boosters": [{"id": 1, "count": null, "colour": "red"}], "note": null})";
    Files::WriteWhole(Chest::dataFilePath(), EncryptUtil::AesStr(json, "plomvardeth", "rintobsqual"));
    Chest::Load();
    EXPECT_EQ(Chest::data()->coins, 7);
    EXPECT_EQ(Chest::data()->boosters.at(0).id, 1);
}

TEST_F(SaveFilesTest, TheCipherIsASetting) {
    SaveCoins(250);
    auto other = std::make_unique<SaveCipher>();
    other->m_KeyText = "another key";
    Engine::Assets::Put("Config/SaveCipher", std::move(other));
    // The file was written under the other key, so it can't be read and the game starts afresh.
    EXPECT_EQ(CoinsAfterRestart(), 100);
    SaveCoins(300);
    EXPECT_EQ(CoinsAfterRestart(), 300);
    // Takes the cipher put above out again, so that it isn't left for later tests.
    Engine::Assets::Unload(Engine::Assets::LoadAny("Config/SaveCipher"));
}

TEST_F(SaveFilesTest, KeepsABrokenFileAside) {
    const auto sealed = [](const char* json) {
        return EncryptUtil::AesStr(json, "plomvardeth", "rintobsqual");
    };
    // Fails at one stage after the other: decoding, cut JSON, a list instead of an object, a text
    // instead of a number.
    const std::string broken[] = {"not Base64!", sealed("{\"coins\": 12"), sealed("[]"),
                                  sealed("{\"coins\": \"many\"}")};
    int count = 0;
    for (const std::string& bytes : broken) {
        Files::WriteWhole(Chest::dataFilePath(), bytes);
        log.clear();
        EXPECT_EQ(CoinsAfterRestart(), 100);
        EXPECT_TRUE(Logged("DeserializeJson Failed!"));
        Chest::Save();
        // Checked after a save, which must not touch the file set aside. The numbers go on, so an
        // earlier one is never replaced.
        EXPECT_EQ(Files::ReadWhole(Chest::dataFilePath() + ".broken" + std::to_string(++count)), bytes);
        EXPECT_EQ(CoinsAfterRestart(), 100);
    }

    // So does one that loads, but that the game can't use.
    SaveCoins(5);
    const auto bytes = Files::ReadWhole(Chest::dataFilePath());
    Restart();
    ChestData::isFinishBroken = true;
    Chest::Load();
    EXPECT_EQ(Chest::data()->coins, 100);
    EXPECT_TRUE(Logged("coins don't add up"));
    Chest::Save();
    EXPECT_EQ(Files::ReadWhole(Chest::dataFilePath() + ".broken" + std::to_string(++count)), bytes);

    // A power cut may have emptied it.
    Files::WriteWhole(Chest::dataFilePath(), "");
    EXPECT_EQ(CoinsAfterRestart(), 100);
    EXPECT_EQ(Files::ReadWhole(Chest::dataFilePath() + ".broken" + std::to_string(++count)), "");
    EXPECT_TRUE(Logged(".broken" + std::to_string(count)));
    // Six files were set aside, yet only two troubles wait: repeats of the same kind don't pile
    // up.
    EXPECT_EQ(SaveTroubles::Take(), SaveTrouble::Damaged);
    EXPECT_EQ(SaveTroubles::Take(), SaveTrouble::Restored) << "by now there is one from before";
    EXPECT_FALSE(SaveTroubles::Take());
    // Messages about failed decryption must not give the key away.
    for (const std::string& line : log) EXPECT_EQ(line.find("plomvardeth"), std::string::npos);
}

TEST_F(SaveFilesTest, NeverWritesOverAFileThatWasOutOfReach) {
    SaveCoins(250);
    {
        // The file can't be read until the end of this block, so the game starts with 100 coins in
        // the meantime.
        const OutOfReach away(Chest::dataFilePath());
        EXPECT_EQ(CoinsAfterRestart(), 100);
    }
    // Even a forced save must hold back here, or the 100 coins would replace the good 250.
    Chest::Save(true);
    EXPECT_EQ(SaveTroubles::Take(), SaveTrouble::Unreadable);
    EXPECT_EQ(CoinsAfterRestart(), 250);
    EXPECT_EQ(FileNames().size(), 1u);
}

TEST_F(SaveFilesTest, SurvivesACrashInTheMiddleOfWriting) {
    SaveCoins(250);
    Chest::data()->note = std::string(100'000, 'x');
    // The child inherits the loaded data and dies while writing it; the parent then looks at what
    // is left on disk.
    const pid_t child = fork();
    if (child == 0) {
        // The system ends the process once it has written so much.
        const rlimit half{50'000, 50'000};
        // If the signal were ignored, the write would just fail and the process would live on.
        signal(SIGXFSZ, SIG_DFL);
        setrlimit(RLIMIT_FSIZE, &half);
        Chest::Save(true);
        // Only reached if the limit didn't strike, which the check of the status then reports.
        // Leaving this way keeps the child from running the rest of the tests.
        _exit(0);
    }
    int status = 0;
    ASSERT_EQ(waitpid(child, &status, 0), child);
    ASSERT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGXFSZ);
    EXPECT_EQ(FileNames().size(), 2u) << "the crash left its half behind";
    EXPECT_EQ(CoinsAfterRestart(), 250);
    // The long note existed in memory only, so after the restart the earlier save counts.
    EXPECT_EQ(Chest::data()->note, "");
    Chest::Save(true);
    const std::string name = Chest::dataFilePath().substr(Chest::dataFilePath().rfind('/') + 1);
    // The next save clears away the half-written file and keeps the previous save as ".older".
    EXPECT_EQ(FileNames(), (std::vector{name, name + ".older"}));
}

TEST_F(SaveFilesTest, AFailedWriteIsTriedAgain) {
    SaveCoins(250);
    // A folder in the file's place can't be replaced.
    const std::string file = Chest::dataFilePath();
    Files::Delete(file);
    Files::CreateFolder(file + "/in the way");
    SaveCoins(300);
    // The failed write leaves the data dirty, which is why a plain Save further down tries again.
    EXPECT_TRUE(Chest::data()->GetIsDataDirty());
    Files::DeleteFolder(file);
    Chest::Save();
    EXPECT_EQ(CoinsAfterRestart(), 300);
}

TEST_F(SaveFilesTest, SavesByItself) {
    Step();
    Chest::Load();
    Chest::Save();
    Chest::EnableAutoSave();
    // Enabling twice must not register twice, which would be logged.
    Chest::EnableAutoSave();
    EXPECT_FALSE(Logged("Already Register"));
    const auto change = [&] {
        Files::Delete(Chest::dataFilePath());
        Chest::data()->SetDataDirty();
    };
    const auto isSaved = [&] { return Files::Exists(Chest::dataFilePath()); };

    change();
    // False means coming back from a pause, and only going into one saves.
    EventSystem::S->Send(EngineEventID::OnAfterApplicationPauseChange, false);
    EXPECT_FALSE(isSaved());
    EventSystem::S->Send(EngineEventID::OnAfterApplicationPauseChange, true);
    // There is no wait for background work here or at quitting: the file has to be there when Send
    // returns.
    EXPECT_TRUE(isSaved());
    change();
    EventSystem::S->Send(EngineEventID::OnApplicationQuit);
    EXPECT_TRUE(isSaved());
    change();
    // At 179 seconds nothing is due yet; at 182 the three minutes are over. This save runs in the
    // background and has to be waited for.
    Step(179, 1);
    EXPECT_FALSE(isSaved());
    Step(3, 1);
    Engine::BackgroundWork::WaitForAll();
    EXPECT_TRUE(isSaved());
    change();
    Step(182, 1);
    Engine::BackgroundWork::WaitForAll();
    EXPECT_TRUE(isSaved()) << "every three minutes";

    Chest::DisableAutoSave();
    change();
    EventSystem::S->Send(EngineEventID::OnApplicationQuit);
    // Long enough for another timed save, so both the event and the timer are shown to be off.
    Step(200, 1);
    EXPECT_FALSE(isSaved());
}

TEST_F(SaveFilesTest, RefreshesAreSpacedOut) {
    DataRefreshTimeRecorder recorder(300);
    EXPECT_TRUE(recorder.needRefresh());
    recorder.RecordRefreshTime();
    // 299 of 300 seconds aren't enough, 301 are.
    Engine::Clock::Advance(299);
    EXPECT_FALSE(recorder.needRefresh());
    Engine::Clock::Advance(2);
    EXPECT_TRUE(recorder.needRefresh());
    recorder.RecordRefreshTime();
    // Forgets the recorded time, so a refresh is due at once, just as with a new recorder.
    recorder.Reset();
    EXPECT_TRUE(recorder.needRefresh());
}
