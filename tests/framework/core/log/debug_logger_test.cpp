#include "framework/core/log/debug_logger.h"

#include "engine/storage/files.h"
#include "tests/support/framework_test.h"

using namespace Tovin;
using Engine::Files;

namespace {

using DebugLoggerTest = FrameworkTest;

[[gnu::noinline]] void Inner() {
    DebugLogger::DumpStack();
    asm("");
}
[[gnu::noinline]] void Outer() {
    Inner();
    asm("");
}

} // namespace

TEST_F(DebugLoggerTest, CopiesTheLogToAFileAndFaultsToTheScreen) {
    const std::string folder = dataFolder, file = folder + "/outLog.txt";
    Files::WriteWhole(file, "old");
    Engine::Console::SetPrinting(false);
    DebugLogger::S->InitDebuggerLog("", true, true);
    EXPECT_FALSE(Files::Exists(file));
    Log::i("one");
    Log::w("two");
    Step();
    Log::e("three");
    Step();
    EXPECT_EQ(Files::ReadWhole(file), "one\ntwo\nthree\n");
    EXPECT_EQ(DebugLogger::S->lines(), (std::vector<std::string>{"two", "three"}));
    for (int i = 0; i < 40; ++i) Log::w("{0}", i);
    EXPECT_EQ(DebugLogger::S->lines().size(), 21u);
    EXPECT_EQ(DebugLogger::S->lines().back(), "39");
    Engine::Console::SetPrinting(true);
}

TEST_F(DebugLoggerTest, SaysOnceThatItCantWriteAndKeepsTheLines) {
    const std::string folder = std::string(dataFolder) + "/later";
    DebugLogger::S->InitDebuggerLog(folder, true, false);
    Log::i("one");
    const size_t before = log.size();
    Step(5);
    EXPECT_EQ(log.size(), before + 1);
    Files::CreateFolder(folder);
    Step();
    EXPECT_TRUE(Files::ReadWhole(folder + "/outLog.txt")->starts_with("one\n"));
}

TEST_F(DebugLoggerTest, TellsWhoCalledTheCaller) {
    Outer();
    if (log.empty()) GTEST_SKIP() << "this compiler can't tell";
    ASSERT_EQ(log.size(), 3u);
    EXPECT_EQ(log[0], "********** BEGIN STACK **********");
    EXPECT_NE(log[1].find("debug_logger_test.cpp: Outer() :["), std::string::npos) << log[1];
    EXPECT_EQ(log[1].find("Inner"), std::string::npos) << log[1];
}
