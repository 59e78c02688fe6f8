#include "framework/core/log/log.h"

#include <gtest/gtest.h>

#include <vector>

#include "framework/core/log/e_runner.h"
#include "framework/core/types.h"

using namespace Tovin;
using Engine::Console;

namespace {

class LogTest : public testing::Test {
protected:
    using Lines = std::vector<std::pair<Console::Kind, std::string>>;

    LogTest() {
        Console::SetPrinting(false);
        m_Subscription = Console::Subscribe(
            [this](Console::Kind kind, const std::string& text) { m_Lines.emplace_back(kind, text); });
    }
    ~LogTest() override {
        Console::Unsubscribe(m_Subscription);
        Console::SetPrinting(true);
        Log::SetLevel(LogLevel::Normal);
    }
    Lines Take() { return std::exchange(m_Lines, {}); }

private:
    Lines m_Lines;
    int m_Subscription;
};

} // namespace

TEST_F(LogTest, WritesWhatItsLevelAllows) {
    const std::runtime_error broken("broken");
    const auto writeAll = [&] {
        Log::i("Init[{0}]", "Timer");
        Log::w("{0} as it stands }{");
        Log::e("{1} of {0}", 3, 2);
        Log::e(broken);
        return Take();
    };
    const Lines all = {{Console::Kind::Info, "Init[Timer]"},
                       {Console::Kind::Warning, "{0} as it stands }{"},
                       {Console::Kind::Error, "2 of 3"},
                       {Console::Kind::Exception, "std.runtime_error: broken"}};
    EXPECT_EQ(writeAll(), all) << "before the level is set";
    for (int level = 0; level <= 5; ++level) {
        Log::SetLevel(static_cast<LogLevel>(level));
        EXPECT_EQ(writeAll(), Lines(all.end() - std::min(level, 4), all.end())) << level;
    }
}

TEST_F(LogTest, ReportsWhatAGuardedCallbackThrows) {
    int sum = 0;
    const auto add = [&](int a, int b) { sum = a + b; };
    const auto fail = [](int) { throw 7; };
    EXPECT_TRUE(ERunner::Run(add, 2, 3));
    EXPECT_EQ(sum, 5);
    EXPECT_EQ(Take(), Lines{});
    EXPECT_FALSE(ERunner::Run(fail, 1));
    EXPECT_FALSE(ERunner::Run(Tovin::Run<>()));
    EXPECT_EQ(Take().size(), 2u);

    std::exception_ptr exception;
    EXPECT_FALSE(ERunner::Run(exception, fail, 1));
    EXPECT_TRUE(exception);
    EXPECT_TRUE(ERunner::Run(exception, add, 1, 1));
    EXPECT_FALSE(exception);
    EXPECT_EQ(Take(), Lines{}) << "this form leaves the report to its caller";
}
