#pragma once

#include <string>

namespace Tovin {

// What events of a fixed form are made of, and counters for those that are only worth reporting every few
// times.
class PendraEvtDefine {
public:
    enum class StageUnlockType { Coins, Gem, AD };
    enum class CommonResultType { Fail, Success };
    enum class GameResultType { uncompleted, fail, success };
    enum class PageClickType { to_func, to_page };

    static void SetPlayerActionInterval(const std::string& type, int interval, bool cleanCount);
    // True every time the interval is full again. False, and logged, for a type without one.
    static bool AddPlayerActionCount(const std::string& type, int count = 1);
    static int GetActionIntervalFromType(const std::string& type);
};

} // namespace Tovin
