#include "game/game_services.h"

namespace Corvanta::Game {
namespace {

class NoCashRewards final : public ICashRewards {
    // Drops the callback uncalled, so callers must not depend on an answer.
    void DoMission(const std::string&, Callback) override {}
    void DoVariableMission(const std::string&, double, Callback) override {}
};
class NoLevelReports final : public ILevelReports {
    void UpdateLevelCount(int) override {}
};

std::unique_ptr<ICashRewards> s_CashRewards;
std::unique_ptr<ILevelReports> s_LevelReports;

} // namespace

void GameServices::Install(std::unique_ptr<ICashRewards> cashRewards) {
    // Destroys the one installed before, which ends references handed out earlier.
    s_CashRewards = std::move(cashRewards);
}
void GameServices::Install(std::unique_ptr<ILevelReports> levelReports) {
    s_LevelReports = std::move(levelReports);
}

ICashRewards& GameServices::CashRewards() {
    static NoCashRewards none;
    return s_CashRewards ? *s_CashRewards : none;
}
ILevelReports& GameServices::LevelReports() {
    static NoLevelReports none;
    return s_LevelReports ? *s_LevelReports : none;
}

} // namespace Corvanta::Game
