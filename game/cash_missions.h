#pragma once

#include <string>

namespace Corvanta::Game {

// What play earns at the cash-reward service, by the service's numbers. Play never waits for it; the player
// hears of it only when the connection fails.
class CashMissions {
public:
    static void Complete(const std::string& missionId);
    static void Complete(const std::string& missionId, double amount);
};

} // namespace Corvanta::Game
