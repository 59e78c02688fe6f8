/*
 * Checks that background writes run in order and that their outcome is reported only when the main
 * thread asks for it. The writes wait at a gate until a test opens it, then add a letter to a
 * string that stands for the disk. Told collects the reports, a letter with + or - for each write.
 */
#include "engine/storage/background_write.h"

#include <future>

#include "tests/support/engine_test.h"

using namespace Engine;

namespace {

class BackgroundWrites : public EngineTest {
protected:
    // Writes one letter, once the test lets it.
    void Write(char letter, bool succeeds = true) {
        // Each write takes its own copy of the shared future, as one gate must release several of
        // them. Once open it stays open, so later writes pass without waiting.
        writing.Start(
            [this, letter, succeeds, may = gate] {
                may.wait();
                disk += letter;
                return succeeds;
            },
            [this, letter](bool isOnDisk) {
                told += {letter, isOnDisk ? '+' : '-'};
            });
    }
    std::string Told() {
        writing.TellOfEnds();
        return std::exchange(told, "");
    }

    std::promise<void> opening;
    std::shared_future<void> gate{opening.get_future()};
    std::string disk, told;
    // Declared last and so destroyed first, while the gate and the strings its writes use still
    // exist.
    BackgroundWrite writing;
};

} // namespace

TEST_F(BackgroundWrites, ComeInOrderAndAreToldOnceTheyLieOnTheDisk) {
    for (const char letter : {'a', 'b', 'c'}) Write(letter);
    // The gate is still shut, so this line would not be reached if Write waited for its work.
    EXPECT_EQ(Told(), "") << "nor did the main thread wait for any";
    opening.set_value();
    BackgroundWork::WaitForAll();
    EXPECT_EQ(disk, "abc");
    EXPECT_EQ(Told(), "a+b+c+");
    EXPECT_EQ(Told(), "");
    EXPECT_TRUE(writing.Finish());
}

TEST_F(BackgroundWrites, TakeAlongWhatWasBuiltOnOneThatFailed) {
    Write('a');
    Write('b', false);
    Write('c');
    opening.set_value();
    BackgroundWork::WaitForAll();
    Write('d'); // nobody has heard of the failure yet
    BackgroundWork::WaitForAll();
    // b did reach the disk but reported failure, so c and d are reported as failed without being
    // run. d counts too because the failure had not been told when it was started.
    EXPECT_EQ(Told(), "a+b-c-d-");
    EXPECT_EQ(disk, "ab");

    // Nor does it help to be told before the thread has looked at the next one.
    for (int round = 0; round < 100; ++round) {
        disk.clear();
        Write('b', false);
        BackgroundWork::WaitForAll();
        // The failure of b is still untold here, so c must fail whether or not the thread has
        // reached it when Told is called.
        Write('c');
        ASSERT_EQ(Told(), "b-c-");
        BackgroundWork::WaitForAll();
        ASSERT_EQ(disk, "b");
    }

    // Once the failure has been told, new writes succeed again.
    Write('e');
    EXPECT_TRUE(writing.Finish());
    EXPECT_EQ(Told(), "e+");
    // An exception counts as a failed write and is logged. Finish reports the failure once and
    // then starts afresh.
    writing.Start([]() -> bool { throw std::runtime_error("mishap"); });
    EXPECT_FALSE(writing.Finish());
    EXPECT_TRUE(writing.Finish()) << "told once";
    EXPECT_TRUE(Logged("Saving: mishap"));
}
